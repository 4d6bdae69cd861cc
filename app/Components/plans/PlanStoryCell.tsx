/*
 * Draws a story as its creator's photo inside a coloured ring, with the name and public
 * description below. A press runs in two steps: touching down starts measuring the ring and keeps
 * its centre in a ref, and the press then hands that centre to the parent, or measures again if
 * none is there yet. Without a handler from the parent, the press opens the creator's page
 * instead.
 */
import { memo, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import type { Frame } from '../../foundation/geometry';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectPeep, useSelectPlan } from '../../hooks/lookups';
import { measureInWindow } from '../../hooks/measure';
import { ownLayer } from '../../platform/layers';
import { openUrl } from '../../state/navigationActions';
import type { Pk } from '../../state/records';
import { getMatchId } from '../../state/relations';
import { PressableOpacity } from '../Buttons/PressableOpacity';
import { ShimmeringView } from '../lists/ShimmeringView';
import { CroppedPhoto } from '../media/CroppedPhoto';
import { FriendMark } from '../peeps/FriendMark';
import { StoryRing } from './StoryGradient';

export const STORY_CELL_WIDTH = 90;
const RING_SIZE = 80;
const RING_WIDTH = 3;

interface RingProps {
  planId: Pk;
  size: number;
}

/** The creator of a story, ringed by its colours. */
export const PlanStoryRing = memo(function PlanStoryRing({ planId, size }: RingProps) {
  // Plan, creator and photo may each be missing; the shimmering circle of the same size then
  // stands in, so the layout doesn't jump.
  const photo = useSelectPeep(useSelectPlan(planId)?.creator)?.photos?.[0];
  // A size of 80 gives 80 - 2 * 3 = 74, which leaves 3 points of the ring's colours visible on
  // each side. The face has a border of the same width in the background colour, which sets the
  // photo off from the ring.
  const diameter = size - 2 * RING_WIDTH;
  const face = [styles.face, { width: diameter, height: diameter, borderRadius: diameter / 2 }];
  return (
    <StoryRing planId={planId} size={size}>
      {photo ? <CroppedPhoto photo={photo} style={face} /> : <ShimmeringView style={face} />}
    </StoryRing>
  );
});

interface Props {
  planId: Pk;
  /** Gets the centre and the size of the ring. */
  onPress?: (planId: Pk, centre?: Frame) => void;
}

/** One person's weekly story in a row of them. */
export const PlanStoryCell = memo(function PlanStoryCell({ planId, onPress }: Props) {
  const dispatch = useDispatch();
  const plan = useSelectPlan(planId);
  const creator = useSelectPeep(plan?.creator);
  const ring = useRef<View>(null);
  // A ref rather than state, since a new measurement needs no new drawing.
  const centre = useRef<Frame>(undefined);
  if (!plan?.active) return null;

  const measure = async () => {
    // Cleared first, so that a press can't use the centre of an earlier touch after the row has
    // been scrolled.
    centre.current = undefined;
    const frame = await measureInWindow(ring);
    // Moves the origin from the corner to the middle and keeps width and height: x 100 with width
    // 80 becomes 140. A missing frame stays missing, which onPress allows.
    centre.current = frame && { ...frame, x: frame.x + frame.width / 2, y: frame.y + frame.height / 2 };
    return centre.current;
  };
  const press = () => {
    if (!onPress) {
      // Until the creator is known there is no page to open, and the press does nothing.
      if (creator)
        dispatch(openUrl({ url: `zephora://peeps/${creator.pk}`, params: { referrer: 'PlanStoryCell' } }));
    } else if (centre.current) onPress(planId, centre.current);
    // Only a quick click comes before the answer.
    else void measure().then(found => onPress(planId, found));
  };
  return (
    <PressableOpacity
      {...ownLayer}
      aria-label={creator ? `${creator.first_name}’s week` : 'A week'}
      // While the finger is on its way up again, there is time to find out where the story grows from.
      onPressIn={() => void measure()}
      onPress={press}
      style={styles.cell}
    >
      <View ref={ring} collapsable={false}>
        <PlanStoryRing planId={planId} size={RING_SIZE} />
        {!!getMatchId(creator) && <FriendMark />}
      </View>
      {creator ? (
        <>
          <Text numberOfLines={1} style={styles.name}>
            {creator.handle || creator.first_name}
          </Text>
          {!!plan.description_public && (
            <Text numberOfLines={1} style={[styles.text, styles.detail]}>
              {plan.description_public}
            </Text>
          )}
        </>
      ) : (
        <ShimmeringView style={styles.awaited} />
      )}
    </PressableOpacity>
  );
});

const text = { ...type.caption, fontSize: 11, fontWeight: '500' } as const;

const styles = StyleSheet.create({
  cell: { width: STORY_CELL_WIDTH, alignItems: 'center' },
  face: { borderWidth: RING_WIDTH, borderColor: palette.background },
  text,
  name: { ...text, marginTop: 6, paddingHorizontal: 2, color: palette.text },
  detail: { paddingHorizontal: 2 },
  awaited: { width: 50, height: 12, marginTop: 8 },
});
