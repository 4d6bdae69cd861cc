/*
 * Shows one person's week as a page of the story viewer, with quick answers below it for others,
 * or activity and an update button for its owner. Records are read from the store by `planId`, and
 * the selected page requests its plan again when it is selected and every minute. Rendering comes
 * in stages: the person first, then the rest, then the reply field once `canReactToKeyboard`
 * allows it. Taps at the sides go to `onTurn`, and messages from both the bar and the overlay pass
 * through the one `reply` of `useStoryReply`.
 */
import { memo, useDeferredValue, useEffect, useRef } from 'react';
import {
  Pressable,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
  type GestureResponderEvent,
} from 'react-native';
import type { PanGesture } from 'react-native-gesture-handler';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import { inParts } from '../../Components/Buttons/inParts';
import { XButton } from '../../Components/Buttons/OkoIconButton';
import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { LoadFailure } from '../../Components/lists/LoadFailure';
import { OkoActivityIndicator } from '../../Components/lists/OkoActivityIndicator';
import { Icon } from '../../Components/media/Icon';
import { PeepAvatar } from '../../Components/peeps/PeepAvatar';
import { PeepName } from '../../Components/peeps/PeepName';
import { PlanScheduleWidget } from '../../Components/plans/PlanScheduleWidget';
import { PlanStoryActivityPreview } from '../../Components/plans/PlanStoryActivityPreview';
import { StoryGradient } from '../../Components/plans/StoryGradient';
import { ExpandableText } from '../../Components/texts/ExpandableText';
import { IconText } from '../../Components/texts/IconText';
import { TimeAgoText } from '../../Components/texts/TimeAgoText';
import { GONE } from '../../foundation/errors';
import { logError } from '../../foundation/log';
import { openGooglePlace } from '../../foundation/outsideMaps';
import { peepPlaceString } from '../../foundation/places';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useCurrentPeepPkOr0, useSelectPeep, useSelectPlace, useSelectPlan } from '../../hooks/lookups';
import { useEachMinute } from '../../hooks/present';
import { useGoToUrl } from '../../hooks/useGoToUrl';
import { useTSelector } from '../../hooks/useTSelector';
import { isEqual } from '../../state/equality';
import { getInitialPeepPlanViews } from '../../state/planTimes';
import type { Peep, Pk, Plan } from '../../state/records';
import { fetchPlanConf } from '../../state/requestConfs';
import type { Step } from './paging';
import { PeepPlanListWidget } from './PeepPlanListWidget';
import { PlanResponseBar } from './PlanResponseBar';
import { PlanCellSmall2, useEventsThisWeek } from './PlanScheduleCreationWidget';
import { PlanStoryActionOverlay, type PlanStoryActionOverlayHandle } from './PlanStoryActionOverlay';
import { StoryScroller } from './StoryScroller';
import { useShownOnMap } from './useShownOnMap';
import { useStoryReply } from './useStoryReply';

/**
 * Delay between one event and the next: the first starts at once, the third, with index 2, after
 * 300 ms.
 */
const EVENTS_FOLLOW_MS = 150;
const FACE = 50;
/**
 * Rough width of a letter, used to estimate the room a creator needs. A name of four letters asks
 * for 50 + 8 + 40 = 98, where 8 is the gap beside the face; a missing name counts as no letters.
 * If the days do not fit beside that, the wrapping row puts them below.
 */
const LETTER = 10;

function Creator({ creator, isOwn }: { creator: Peep; isOwn: boolean }) {
  const goToUrl = useGoToUrl();
  // Empty for one's own story, which leaves out the line with the map marker.
  const where = isOwn ? '' : peepPlaceString(creator, true);
  return (
    <PressableOpacity
      onPress={() => goToUrl(`zephora://peeps/${creator.pk}`, { referrer: 'story' })}
      // On narrow screens the days move below a long name.
      style={[styles.creator, { flexBasis: FACE + 8 + LETTER * (creator.first_name?.length ?? 0) }]}
    >
      <PeepAvatar peep={creator} size={FACE} canShowStory={false} />
      <View style={styles.names}>
        <PeepName peep={creator} fontSize={17} numberOfLines={2} />
        {!!where && <IconText iconName="map-marker" text={where} />}
      </View>
    </PressableOpacity>
  );
}

function Content({ plan }: { plan: Plan }) {
  const place = useSelectPlace(plan.place);
  // Compared by `isEqual`, so that a newly built list with equal entries does not cause another
  // render.
  const people = useTSelector(state => getInitialPeepPlanViews(plan, state, true), isEqual);
  const events = useEventsThisWeek(plan.creator);
  // Text of nothing but spaces becomes empty here and is not shown.
  const text = plan.description_public?.trim();
  // The row with place and people is left out when it would have neither, so it adds no gap. A
  // place without a `google_place_id` shows its name but gets no `onPress`.
  return (
    <>
      {!!text && <ExpandableText text={text} style={styles.text} />}
      {(!!place?.name || people.length > 0) && (
        <View style={styles.row}>
          {!!place?.name && (
            <IconText
              iconName="map-marker"
              text={place.name}
              onPress={
                place.google_place_id
                  ? () => void openGooglePlace(place.name ?? '', place.google_place_id ?? '').catch(logError)
                  : undefined
              }
            />
          )}
          {people.length > 0 && (
            <View style={styles.people}>
              <Icon name="tag" size={16} color={palette.text} />
              <PeepPlanListWidget peepPlanViews={people} avatarSize={40} />
            </View>
          )}
        </View>
      )}
      {events.map(({ pk }, index) => (
        <PlanCellSmall2 key={pk} planId={pk} animationDelay={index * EVENTS_FOLLOW_MS} style={styles.event} />
      ))}
    </>
  );
}

interface Props {
  planId: Pk;
  /**
   * Decides whether this page requests its plan, and is passed on to `useShownOnMap`.
   */
  isSelected: boolean;
  /**
   * The reply overlay is mounted only while this is true, and never on one's own story.
   */
  canReactToKeyboard: boolean;
  /** The gesture that closes the viewer. */
  pull: PanGesture;
  onTurn: (step: Step) => void;
  onClose: () => void;
}

/** One person's week. */
export const PlanStory = memo(function PlanStory(props: Props) {
  const { planId, isSelected, canReactToKeyboard, pull, onTurn, onClose } = props;
  const dispatch = useDispatch();
  const goToUrl = useGoToUrl();
  const plan = useSelectPlan(planId);
  const creator = useSelectPeep(plan?.creator);
  const isOwn = useCurrentPeepPkOr0() === plan?.creator;
  const { width } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  // Null as long as the overlay is not mounted, which `write` relies on to tell whether the field
  // can be focused yet.
  const overlay = useRef<PlanStoryActionOverlayHandle>(null);
  // Remembers a press on Custom that came before the overlay was there. It is a ref because
  // nothing on screen depends on it.
  const isFieldAwaited = useRef(false);
  const { reply, sending, sent } = useStoryReply(plan, creator);
  useShownOnMap(plan, isSelected);
  // A page that is not selected sends no request. Becoming selected sends one, and so does a new
  // `planId` while selected.
  useEffect(() => {
    if (isSelected) dispatch(fetchPlanConf.requestAction({ planId }));
  }, [dispatch, isSelected, planId]);
  // Its author may change it while it is read.
  useEachMinute(() => {
    if (isSelected) dispatch(fetchPlanConf.requestAction({ planId }));
  });

  // The first frame is the colours and the person; the rest follows while the story grows.
  const isWhole = useDeferredValue(true, false);
  // Starts as false even if the prop is already true on mounting, so the overlay comes in a later
  // render and does not hold up the first one.
  const canReply = useDeferredValue(canReactToKeyboard, false);
  // The field may come later than the press that asks for it.
  useEffect(() => {
    // Effects run after the commit, so an overlay that was mounted by this change has already
    // filled the ref.
    if (canReply && isFieldAwaited.current) overlay.current?.focusTextInput();
    // Cleared whether or not the field was focused, so that an old press cannot bring up the
    // keyboard when the overlay appears some other time.
    isFieldAwaited.current = false;
  }, [canReply]);
  // Focuses the field at once if it is there, and otherwise leaves the wish for the effect above
  // to fulfil.
  const write = () => {
    if (overlay.current) overlay.current.focusTextInput();
    else isFieldAwaited.current = true;
  };

  // The outer thirds turn the page and the middle does nothing. On a width of 390, a tap at 300
  // gives 1, one at 100 gives -1, and one at 200 neither. It reads `pageX` because the handler
  // also serves the narrower Pressable inside the scroller, where a position relative to the view
  // would be shifted.
  const pressSide = ({ nativeEvent: { pageX } }: GestureResponderEvent) => {
    if (pageX > (2 * width) / 3) onTurn(1);
    else if (pageX < width / 3) onTurn(-1);
  };
  // Whoever was blocked from here leaves with their story.
  const isGone = plan?.active === false || !!creator?._inactive;
  // Two cases share this page. If the story is gone, it says so, and taps at the sides still turn,
  // so one is not stuck here. If plan or creator is not in the store yet, it shows a spinner and a
  // tap closes the viewer. Below this point both records exist.
  if (isGone || !plan || !creator)
    return (
      <Pressable
        {...inParts}
        tabIndex={-1}
        onPress={isGone ? pressSide : onClose}
        style={[styles.card, { paddingTop: top }]}
      >
        <XButton onPress={onClose} style={styles.close} />
        <View style={styles.loading}>{isGone ? <LoadFailure text={GONE} /> : <OkoActivityIndicator />}</View>
      </Pressable>
    );
  // On one's own story neither the response bar nor the overlay is rendered, so `write` and
  // `reply` are used only for somebody else's. The overlay comes last so that it is drawn above
  // the story and the bar.
  return (
    <Pressable
      role="article"
      aria-label={`${creator.first_name}’s week`}
      {...inParts}
      tabIndex={-1}
      onPress={pressSide}
      style={styles.card}
    >
      <View style={[styles.story, { paddingTop: top }]}>
        <StoryGradient planId={planId} />
        <XButton onPress={onClose} style={styles.close} />
        <View style={styles.top}>
          <Creator creator={creator} isOwn={isOwn} />
          {isWhole && <PlanScheduleWidget planId={planId} />}
        </View>
        {isWhole && (
          <>
            <StoryScroller pull={pull}>
              {/* Taps beside its parts still turn the page. */}
              <Pressable {...inParts} tabIndex={-1} onPress={pressSide} style={styles.content}>
                <Content plan={plan} />
              </Pressable>
            </StoryScroller>
            {!!plan.updated_on && (
              <Text style={styles.updated}>
                updated <TimeAgoText timeIso={plan.updated_on} />
              </Text>
            )}
          </>
        )}
      </View>
      {isWhole && (
        <View style={[styles.below, { paddingBottom: bottom + 12 }]} pointerEvents="box-none">
          {isOwn ? (
            <View style={styles.own}>
              <PlanStoryActivityPreview planId={planId} small={false} />
              <Button icon="pencil" text="Update" onPress={() => goToUrl('zephora://plans/create_story')} />
            </View>
          ) : (
            <PlanResponseBar
              plan={plan}
              onSubmitMessage={message => void reply(message)}
              onPressCustomMessage={write}
              sending={sending}
            />
          )}
        </View>
      )}
      {canReply && !isOwn && (
        <PlanStoryActionOverlay
          ref={overlay}
          plan={plan}
          onSubmitMessage={message => void reply(message)}
          confirmationProgress={sent}
        />
      )}
    </Pressable>
  );
});

/**
 * The story hides its overflow so that the gradient follows the rounded lower corners. In `top`,
 * wrapping is what lets the days move below the creator. `content` grows to fill the scroller, so
 * the empty room under a short text can be tapped as well.
 */
const styles = StyleSheet.create({
  card: { flex: 1, cursor: 'auto' },
  loading: { flex: 1, justifyContent: 'center' },
  story: {
    flex: 1,
    gap: 12,
    paddingHorizontal: 12,
    overflow: 'hidden',
    borderBottomLeftRadius: 16,
    borderBottomRightRadius: 16,
  },
  close: { alignSelf: 'flex-end' },
  top: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  creator: { flexGrow: 1, flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
  names: { flex: 1, gap: 2 },
  content: { flexGrow: 1, gap: 16, paddingHorizontal: 12, paddingVertical: 4 },
  text: type.body,
  row: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  // However long the place's name is.
  people: {
    flexGrow: 1,
    flexShrink: 0,
    flexBasis: '50%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
  },
  /** Leaves the side free that turns to the next story. */
  event: { width: '66%' },
  updated: { ...type.caption, alignSelf: 'flex-end', paddingBottom: 12, color: palette.text },
  below: { paddingTop: 12, paddingHorizontal: 12 },
  own: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
});
