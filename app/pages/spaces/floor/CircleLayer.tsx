import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import Animated, { css } from 'react-native-reanimated';

import { Boundary } from '../../../Components/frame/Boundary';
import { Icon } from '../../../Components/media/Icon';
import { FONT_SYSTEM } from '../../../foundation/fonts';
import { palette, withAlpha } from '../../../foundation/theme';
import { useTSelector } from '../../../hooks/useTSelector';
import type { Pk } from '../../../state/records';
import { getActiveCircleId, getSortedCircleIds } from '../../../state/selectors/spaces';

const LABEL_ALPHA = 0.55;

/** A place on the floor where people see and hear one another. Whoever steps into it is among them. */
const CircleElement = memo(function CircleElement({ circleId }: { circleId: Pk }) {
  const circle = useTSelector(({ spaces }) => spaces.circles[circleId]);
  const isInside = useTSelector(state => getActiveCircleId(state) === circleId);
  // Who is host there, while the user and they keep apart, is nobody in this room.
  const isOpen = useTSelector(({ spaces }) => !circle?.host_ps || !!spaces.peepSpaces[circle.host_ps]);
  if (!circle?.center) return null;
  const { center, radius } = circle;
  const color = circle.color || withAlpha(palette.accent, 0.2);
  const place = {
    left: center.x - radius,
    top: center.y - radius,
    width: radius * 2,
    height: radius * 2,
    borderRadius: radius,
    // Whoever began it mostly stands in the middle, and would hide the words.
    paddingBottom: radius * 0.8,
    backgroundColor: color,
  };
  const label = withAlpha(color, LABEL_ALPHA);
  return (
    <Animated.View style={[styles.circle, appearing, place]}>
      {!isInside && isOpen && (
        <>
          <Icon name="video" size={32} color={label} />
          <Text style={[styles.label, { color: label }]}>tap to enter</Text>
        </>
      )}
    </Animated.View>
  );
});

export const CircleLayer = memo(function CircleLayer() {
  const ids = useTSelector(getSortedCircleIds);
  return (
    <View style={StyleSheet.absoluteFill} pointerEvents="none">
      {ids.map(id => (
        <Boundary key={id} name={`circle ${id}`}>
          <CircleElement circleId={Number(id)} />
        </Boundary>
      ))}
    </View>
  );
});

const appearing = {
  animationName: css.keyframes({ from: { opacity: 0 } }),
  animationDuration: 500,
} as const;

const styles = StyleSheet.create({
  circle: { position: 'absolute', alignItems: 'center', justifyContent: 'center' },
  label: { fontFamily: FONT_SYSTEM, fontSize: 14 },
});
