/*
 * Draws the cover that lies over an event's chat and people, with a button to join or share, a
 * count of missing members and up to two similar events. The membership, the store's record of a
 * removal and the huddle's size decide which of these show, and the same content then goes into
 * one of two frames: a measured view inside the map's sheet, or a scrolling page with floating
 * heads elsewhere. The component doesn't test canLookInside itself, so rendering it always draws
 * the cover. PlanDetailTabs uses that test to decide whether to mount the chat and people at all.
 */
import { useContext } from 'react';
import { Image, ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useDispatch } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import { useComesAndGoes } from '../../Components/Buttons/doubleTap';
import { RemovedNote } from '../../Components/convos/RemovedNote';
import { ChatHeads } from '../../Components/plans/ChatHeads';
import { PlanCellSmall } from '../../Components/plans/PlanCellSmall';
import { BottomSheetAnimValueContext } from '../../foundation/contexts';
import { zephoraOko1 } from '../../foundation/images';
import { HUDDLE_LOCK_THRESHOLD } from '../../foundation/limits';
import { palette, withAlpha, ZEPHORA_COLORS } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { nounString } from '../../foundation/wording';
import { useComponentHeight } from '../../hooks/layout';
import { belowSheetEdge } from '../../hooks/mapSheet';
import { useInBottomSheet } from '../../hooks/useInBottomSheet';
import { useJoinPlan, useWasRemoved } from '../../hooks/useJoinPlan';
import { useTSelector } from '../../hooks/useTSelector';
import { isEqual } from '../../state/equality';
import { shareEntity } from '../../state/navigationActions';
import type { Convo, Plan } from '../../state/records';

/** How many are missing until the chat of a verified event opens. */
const missingMembers = (plan: Pick<Plan, 'verified'>, huddle?: Pick<Convo, 'num_peeps'> | null) =>
  plan.verified && huddle ? Math.max(HUDDLE_LOCK_THRESHOLD - (huddle.num_peeps ?? 0), 0) : 0;

/** Whether somebody may look at an event's chat and people. */
export const canLookInside = (plan: Plan, huddle?: Convo | null) =>
  !!plan.is_member && missingMembers(plan, huddle) === 0;

/**
 * Created once at module level, so each render of Heads passes the same object.
 */
const SNAP_INSETS = { top: -100, right: 44, bottom: 160, left: 16 };

/**
 * The leading undefined gives one picture without a tint, followed by one for each Zephora colour.
 * The list is fixed, so the index is a stable key.
 */
const Heads = () => (
  <ChatHeads style={styles.strip} headStyle={styles.head} snapInsets={SNAP_INSETS}>
    {[undefined, ...ZEPHORA_COLORS].map((color, index) => (
      <Image key={index} source={zephoraOko1} tintColor={color} style={styles.oko} resizeMode="contain" />
    ))}
  </ChatHeads>
);

/** Hides what the low sheet of the map would cut. */
function useHiddenWhenCut(neededHeight: number) {
  const sheetTop = useContext(BottomSheetAnimValueContext);
  const [height, onLayout] = useComponentHeight(neededHeight);
  // The sheet's position is read inside the animated style, so the display follows a drag without
  // a React render. With 102 needed and a height of 300, an edge value of 220 leaves 80 and hides
  // the view, while 150 leaves 150 and shows it.
  const style = useAnimatedStyle(() => ({
    display: height - belowSheetEdge(sheetTop?.get()) < neededHeight ? 'none' : 'flex',
  }));
  return [style, onLayout] as const;
}

interface Props {
  plan: Plan;
  huddle: Convo;
}

/** Covers an event's chat and people until one has joined and enough others have, too. */
export function PlanDetailOverlay({ plan, huddle }: Props) {
  const dispatch = useDispatch();
  const { width } = useWindowDimensions();
  useComesAndGoes();
  const isInMap = useInBottomSheet();
  const [join, isJoining] = useJoinPlan(plan.pk);
  const wasRemoved = useWasRemoved(plan);
  // Somebody who was removed gets 0, which drops the count and the lock wording, since more
  // members wouldn't let them in. Otherwise, with a threshold of 5 and 3 people in the huddle,
  // this is 2.
  const missing = wasRemoved ? 0 : missingMembers(plan, huddle);
  // The cut to two comes before the filter, so an inactive event isn't replaced by the third: of
  // [4, 5, 6] with 4 inactive, only 5 stays. An event that the store doesn't hold counts as
  // inactive. The filter builds a new array on each run, and isEqual keeps that from causing a
  // render when the pks are the same.
  const similar = useTSelector(
    ({ entities }) =>
      (plan.similar_plans ?? [])
        .slice(0, 2)
        .filter(pk => (entities.plans.get(pk) ?? { active: false }).active !== false),
    isEqual,
  );
  // More height is needed while the line with the missing count stands below the button. The
  // result only matters in the map, where onLayout is attached and the style is applied.
  const [whileThereIsRoom, onLayout] = useHiddenWhenCut(missing ? 102 : 68);
  const content = (
    <>
      {!plan.is_member && (
        <Animated.View style={isInMap && whileThereIsRoom}>
          {wasRemoved ? (
            <RemovedNote />
          ) : (
            <Button
              icon={missing ? 'lock' : 'check'}
              text={missing ? 'Join to unlock group chat' : 'Join to see group chat'}
              loading={isJoining}
              onPress={join}
            />
          )}
        </Animated.View>
      )}
      {missing > 0 && (
        <Text style={[type.body, styles.missing]}>
          <Text style={styles.bold}>{missing}</Text> more {nounString('member', missing)} until Chat & People
          open
        </Text>
      )}
      {plan.is_member && (
        <Button
          icon="share"
          text="SHARE"
          color={palette.plan}
          onPress={() => dispatch(shareEntity({ pk: plan.pk, entityType: 'Plan' }))}
        />
      )}
      {!isInMap && similar.length > 0 && (
        <>
          <Text style={[type.title, styles.similar]}>Similar events</Text>
          {similar.map(pk => (
            <PlanCellSmall key={pk} planId={pk} style={{ width: Math.min(width - 24, 300) }} />
          ))}
        </>
      )}
    </>
  );
  // In the map the content is pushed to the bottom edge and the view's height is measured for
  // useHiddenWhenCut. For non-members overTabs comes last in the list, because its top and opaque
  // background must override those of cover.
  if (isInMap)
    return (
      <View
        onLayout={onLayout}
        style={[styles.cover, styles.content, styles.fromBottom, !plan.is_member && styles.overTabs]}
      >
        {content}
      </View>
    );
  return (
    <View style={styles.cover}>
      <ScrollView contentContainerStyle={styles.content}>{content}</ScrollView>
      <Heads />
    </View>
  );
}

const styles = StyleSheet.create({
  cover: {
    ...StyleSheet.absoluteFill,
    // Below the tabs and their line.
    top: 48 + StyleSheet.hairlineWidth,
    overflow: 'hidden',
    backgroundColor: withAlpha(palette.background, 0.9),
  },
  content: { alignItems: 'center', gap: 12, paddingVertical: 24 },
  fromBottom: { justifyContent: 'flex-end' },
  // On small phones the map's sheet has no room for both.
  overTabs: { top: 0, backgroundColor: palette.background },
  // Takes two lines on narrow screens.
  missing: { paddingHorizontal: 12, textAlign: 'center' },
  bold: { fontWeight: '700' },
  similar: { marginTop: 12 },
  strip: { position: 'absolute', left: 0, right: 0, bottom: 0, height: 250 },
  head: { left: -16, top: 100 },
  oko: { width: 60, height: 60 },
});
