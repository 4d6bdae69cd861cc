/*
 * Shows the reader's own story cell: a story ring if their plan can show this week, otherwise
 * their photo, each with a badge in the corner. Two separate questions steer it. Whether a story
 * is current picks the ring, the badge's icon and the text below; whether one can be created now
 * picks the badge's colour and what a press does.
 */
import { memo } from 'react';
import {
  StyleSheet,
  Text,
  View,
  type GestureResponderEvent,
  type StyleProp,
  type ViewStyle,
} from 'react-native';

import { darkenColor } from '../../foundation/colors';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useCurrentPeepPk, useCurrentPlanForPeep } from '../../hooks/lookups';
import { useCanCreatePlan } from '../../hooks/planCreation';
import { usePresent } from '../../hooks/present';
import { useGoToUrl } from '../../hooks/useGoToUrl';
import { useTSelector } from '../../hooks/useTSelector';
import { showStoryTutorial } from '../../navigation/helpers';
import { planCanShowThisWeek } from '../../state/planTimes';
import { selectMyPhotoThumbUrl } from '../../state/selectors/core';
import { PressableOpacity } from '../Buttons/PressableOpacity';
import { Icon } from '../media/Icon';
import { Image } from '../media/Image';
import { PlanStoryActivityPreview } from './PlanStoryActivityPreview';
import { PlanStoryRing } from './PlanStoryCell';

/**
 * Besides setting the cell's width, this is handed to showStoryTutorial together with the image
 * size.
 */
export const OWN_STORY_CELL_WIDTH = 102;
const RING_WIDTH = 3;
const CLOSED = darkenColor(palette.plan, 3);

/** Says that no story can be made now. */
const LockOverlay = ({ iconSize }: { iconSize: number }) => (
  <View style={styles.lock}>
    <Icon name="lock" size={iconSize} color={palette.textDisabled} />
  </View>
);

interface Props {
  imageSize?: number;
  /**
   * When false, the fixed width goes as well as the text. The "Your Plan" label sits inside the
   * pressable, but the activity preview of a current story sits outside it, so pressing the
   * preview doesn't run this cell's press.
   */
  textVisible?: boolean;
  /** Of what it stands on. */
  innerRingColor?: string;
  style?: StyleProp<ViewStyle>;
}

/** One's own weekly story: the way to write it, or to learn what it is while none can be made. */
export const PlanOwnStoryCell = memo(function PlanOwnStoryCell({
  imageSize = 72,
  textVisible = true,
  innerRingColor = palette.background,
  style,
}: Props) {
  const goToUrl = useGoToUrl();
  const story = useCurrentPlanForPeep(useCurrentPeepPk());
  const photo = useTSelector(selectMyPhotoThumbUrl);
  // The lock needs both a closed creation and a known start. While the start is unknown, only the
  // badge's darker colour tells that creation is closed.
  const { canCreatePlan, planCreationStart } = useCanCreatePlan();
  // Judged against the present time, so a story found by the lookup isn't enough by itself:
  // without this flag it is treated as absent and the photo comes back.
  const isThisWeek = usePresent(nowMs => planCanShowThisWeek(story, nowMs));
  const current = isThisWeek ? story : null;
  // Being allowed to create leads to the create_story page whether or not a story exists; the
  // pencil and the plus go the same way.
  const press = (event: GestureResponderEvent) => {
    if (canCreatePlan) goToUrl('zephora://plans/create_story');
    else showStoryTutorial(event, imageSize, OWN_STORY_CELL_WIDTH);
  };
  // The photo gets a margin of RING_WIDTH on each side, so it is made smaller by twice that: 72
  // gives a face of 66, and 66 plus 3 and 3 is 72 again. Photo and story ring thus take the same
  // room.
  const face = imageSize - 2 * RING_WIDTH;
  return (
    <View style={style}>
      <PressableOpacity
        onPress={press}
        aria-label="Your Plan"
        style={[styles.cell, textVisible && styles.wide]}
      >
        <View>
          {current ? (
            <PlanStoryRing planId={current.pk} size={imageSize} />
          ) : (
            <Image
              source={photo || undefined}
              style={[
                styles.photo,
                { width: face, height: face, borderRadius: face / 2, borderColor: innerRingColor },
              ]}
            />
          )}
          {!canCreatePlan && !!planCreationStart && <LockOverlay iconSize={imageSize / 3} />}
          <View
            style={[
              styles.badge,
              { borderColor: innerRingColor, backgroundColor: canCreatePlan ? palette.plan : CLOSED },
            ]}
          >
            <Icon name={isThisWeek ? 'pencil' : 'plus'} size={imageSize / 4} color="black" />
          </View>
        </View>
        {textVisible && !current && (
          <Text numberOfLines={1} style={[styles.text, styles.under]}>
            Your Plan
          </Text>
        )}
      </PressableOpacity>
      {textVisible && current && (
        <PlanStoryActivityPreview planId={current.pk} style={[styles.activity, styles.under]} />
      )}
    </View>
  );
});

/**
 * The lock and the badge are positioned within the view that wraps the face, not the whole cell,
 * so the label's width and height don't move them.
 */
const styles = StyleSheet.create({
  cell: { alignItems: 'center' },
  wide: { width: OWN_STORY_CELL_WIDTH },
  photo: { margin: RING_WIDTH, borderWidth: RING_WIDTH, backgroundColor: palette.surface },
  lock: {
    position: 'absolute',
    top: 4,
    right: 4,
    bottom: 4,
    left: 4,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 100,
    backgroundColor: '#00000080',
  },
  badge: { position: 'absolute', right: 0, bottom: 0, padding: 3, borderWidth: 2, borderRadius: 14 },
  under: { marginTop: 6 },
  activity: { alignSelf: 'center' },
  text: { ...type.caption, fontSize: 11, fontWeight: '500', lineHeight: 14 },
});
