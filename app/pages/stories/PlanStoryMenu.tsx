/*
 * Offers sharing, previewing and removing a plan from a menu sheet. Sharing combines a picture of
 * a summary card, rendered out of sight in this same sheet, with a message and a generated link.
 * Preview and removal are for the plan's creator; removal asks first and closes the menu once it
 * has succeeded.
 */
import { useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { deletePlan } from '../../api/endpoints/plans';
import { CapturedView } from '../../Components/media/CapturedView';
import { MenuCell } from '../../Components/overlays/MenuCell';
import { MenuSheet } from '../../Components/overlays/MenuSheet';
import { PlanSummaryWidget } from '../../Components/plans/PlanSummaryWidget';
import { TimeAgoText } from '../../Components/texts/TimeAgoText';
import { confirm } from '../../foundation/alert';
import { getRelativeWeekStr } from '../../foundation/dates';
import { notDone } from '../../foundation/errors';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useCurrentPeepPk, useSelectPeep, useSelectPlan } from '../../hooks/lookups';
import { usePresent } from '../../hooks/present';
import { useAsk } from '../../hooks/useAsk';
import { useCloseScreen } from '../../hooks/useCloseScreen';
import { navigate } from '../../navigation/helpers';
import type { ScreenProps } from '../../navigation/screenProps';
import { genPlanLink } from '../../navigation/sharing';
import { useSharePicture } from '../../navigation/useSharePicture';

/** What one can do with one's weekly story. */
export default function PlanStoryMenu({ route }: ScreenProps<'planStoryMenu'>) {
  const { planId } = route.params;
  const story = useSelectPlan(planId);
  // Decides which entries appear. Sharing isn't bound to it, so that entry is there for other
  // people's plans too.
  const isOwn = useCurrentPeepPk() === story?.creator;
  // Worded relative to the present, so it can change while the menu is open. It is empty when the
  // plan has no start, and both the heading and the shared message use it.
  const week = usePresent(nowMs => (story?.times?.lower ? getRelativeWeekStr(story.times.lower, nowMs) : ''));
  const creator = useSelectPeep(story?.creator);
  // Points at the summary card at the end of the sheet, which is rendered once the creator is
  // known. It is moved out of view and not left out, because a picture can only be taken of a view
  // that exists and has a layout.
  const card = useRef<View>(null);
  // The callback supplies what goes with the picture. It throws if the plan has left the store,
  // since neither link nor message can be made without it.
  const [share, isSharing] = useSharePicture(card, async () => {
    if (!story) throw new Error(`The plan ${planId} is gone`);
    // The link is awaited before the message is put together, because it is part of the text.
    const link = await genPlanLink(story, creator);
    return {
      shareEntityObj: { pk: planId, entityType: 'Plan' },
      shareOptions: {
        title: 'Check out my Plan on Zephora',
        message: `Check out my Plan for ${week} on Zephora! ${link}`,
      },
    };
  });
  const closeMenu = useCloseScreen();
  // The menu closes when the deletion is done. After a failure it stays open, and the user can try
  // again.
  const [remove, isRemoving] = useAsk(deletePlan, {
    done: closeMenu,
    failed: notDone('Your Plan', 'removed'),
  });
  // Nothing is sent until the user confirms; declining leaves the menu as it was.
  const askToRemove = async () => {
    const isSure = await confirm({
      title: 'Are you sure you want to remove this Plan?',
      confirm: 'Remove',
      destructive: true,
    });
    if (isSure) void remove({ planId });
  };
  // Each part has its own condition: the heading needs the story, Preview an own story that is a
  // container, Remove just an own one, and the hidden card the creator. While sharing or removing
  // runs, the entry's title says so, but the entry stays in place.
  return (
    <MenuSheet aria-label="Plan">
      {story && (
        <View style={styles.heading}>
          <Text style={type.heading}>{story.name || `Your Plan for ${week}`}</Text>
          {!!story.updated_on && (
            <Text style={type.detail}>
              updated <TimeAgoText timeIso={story.updated_on} />
            </Text>
          )}
        </View>
      )}
      <MenuCell
        icon="share"
        title={isSharing ? 'Taking the picture…' : 'Share'}
        onPress={() => void share()}
      />
      {isOwn && story?.is_container && (
        <MenuCell
          icon="view-carousel"
          title="Preview"
          onPress={() => navigate('planStoryViewer', { planIds: [planId] })}
        />
      )}
      {isOwn && (
        <MenuCell
          icon="delete"
          title={isRemoving ? 'Removing…' : 'Remove'}
          onPress={() => void askToRemove()}
        />
      )}
      {creator && (
        <CapturedView ref={card} aria-hidden style={styles.card}>
          <PlanSummaryWidget peepId={creator.pk} />
        </CapturedView>
      )}
    </MenuSheet>
  );
}

/**
 * The card is positioned absolutely, so it adds nothing to the height of the sheet. Its own
 * background keeps the picture from being see-through.
 */
const styles = StyleSheet.create({
  heading: { paddingHorizontal: 16, paddingBottom: 8 },
  /** Below everything: only the picture shows it. */
  card: {
    position: 'absolute',
    top: 5000,
    left: 0,
    right: 0,
    padding: 8,
    backgroundColor: palette.background,
  },
});
