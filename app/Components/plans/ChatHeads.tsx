/*
 * Renders a stack of heads in which the first can be dragged and flung, and the others trail after
 * it. The pan gesture writes the leader's offset into shared values, and Followers nests one
 * component per head, each springing towards the offset of the head before. On release the
 * leader's target is worked out from its speed and kept within the box, and the chain follows
 * without any code of its own for that.
 */
import '../lists/mouseDrag';
import { Children, type ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  clamp,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  type SharedValue,
} from 'react-native-reanimated';

import { springs, springTo } from '../../foundation/motion';
import { TOUCHED_ANYWHERE } from '../../foundation/styles';

/** How far a flung head flies, in seconds of its speed. */
const FLIGHT = 0.2;

interface Offset {
  x: SharedValue<number>;
  y: SharedValue<number>;
}

const useOffsetStyle = ({ x, y }: Offset) =>
  useAnimatedStyle(() => ({ transform: [{ translateX: x.value }, { translateY: y.value }] }));

interface FollowersProps {
  heads: ReactNode[];
  leader: Offset;
  headStyle?: StyleProp<ViewStyle>;
  places?: readonly ViewStyle[];
}

/** Each head chases the one before it. */
function Followers({ heads: [head, ...rest], leader, headStyle, places = [] }: FollowersProps) {
  // This runs again whenever the leader's value changes, giving the spring a new goal while it is
  // still moving.
  const x = useDerivedValue(() => springTo(leader.x.value, springs.follow));
  const y = useDerivedValue(() => springTo(leader.y.value, springs.follow));
  const style = useOffsetStyle({ x, y });
  return (
    <>
      {rest.length > 0 && (
        <Followers heads={rest} leader={{ x, y }} headStyle={headStyle} places={places.slice(1)} />
      )}
      <Animated.View
        style={[styles.head, headStyle, places[0], style]}
        pointerEvents="box-none"
        hitSlop={TOUCHED_ANYWHERE}
      >
        {head}
      </Animated.View>
    </>
  );
}

interface Props {
  /** The first one leads. */
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
  headStyle?: StyleProp<ViewStyle>;
  /** Where each head starts, when they don't all start at one place. */
  places?: readonly ViewStyle[];
  /** Where heads come to rest, measured from where they start. */
  snapInsets?: { top: number; right: number; bottom: number; left: number };
}

/**
 * Insets apply to the offset, not to the head's outline. For a head that starts at the top left,
 * right and bottom must include its size if it is to rest wholly inside.
 */
const NO_INSETS = { top: 0, right: 0, bottom: 0, left: 0 };

/** A chain of heads that one can fling about. */
export function ChatHeads({ children, style, headStyle, places = [], snapInsets = NO_INSETS }: Props) {
  // Children.toArray drops null and booleans, so an absent child takes no place and the next head
  // moves up to its entry in places.
  const [leader, ...followers] = Children.toArray(children);
  const x = useSharedValue(0);
  const y = useSharedValue(0);
  // The offset from which the next drag counts, since a gesture's translation starts again from
  // zero each time.
  const rest = useSharedValue({ x: 0, y: 0 });
  const box = useSharedValue({ width: 0, height: 0 });

  const pan = Gesture.Pan()
    .onUpdate(({ translationX, translationY }) => {
      // While the finger is down the head may leave the box; the limits apply on release.
      x.set(rest.get().x + translationX);
      y.set(rest.get().y + translationY);
    })
    .onEnd(({ velocityX, velocityY }) => {
      const { top, right, bottom, left } = snapInsets;
      // With x at 100, a speed of 1000, a box 300 wide and a right inset of 60, the flight would
      // reach 100 + 0.2 * 1000 = 300, and the clamp stops it at 240.
      const target = {
        x: clamp(x.get() + FLIGHT * velocityX, left, box.get().width - right),
        y: clamp(y.get() + FLIGHT * velocityY, top, box.get().height - bottom),
      };
      rest.set(target);
      // Handing the finger's speed to the spring lets the head go on without a jolt at release.
      x.set(springTo(target.x, { ...springs.gentle, velocity: velocityX }));
      y.set(springTo(target.y, { ...springs.gentle, velocity: velocityY }));
    });
  const leaderStyle = useOffsetStyle({ x, y });

  return (
    <View
      style={style}
      pointerEvents="box-none"
      onLayout={({ nativeEvent: { layout } }) => box.set({ width: layout.width, height: layout.height })}
    >
      {followers.length > 0 && (
        <Followers heads={followers} leader={{ x, y }} headStyle={headStyle} places={places.slice(1)} />
      )}
      <GestureDetector gesture={pan}>
        <Animated.View style={[styles.head, headStyle, places[0], leaderStyle]}>{leader}</Animated.View>
      </GestureDetector>
    </View>
  );
}

const styles = StyleSheet.create({ head: { position: 'absolute' } });
