/*
 * Shows a row of pictures that spring up from nothing and then hop without end, like a wave along
 * the row. OkoParty hands each Guest its index, which becomes the delay of its hops. A Guest keeps
 * scale and hop as separate shared values and joins them in one animated style. A source with only
 * an address is cropped to a circle, while others are shown whole.
 */
import { useEffect } from 'react';
import { StyleSheet, View, type ImageSourcePropType, type StyleProp, type ViewStyle } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

import { springTo } from '../../foundation/motion';
import { Image } from '../media/Image';

const SIZE = 40;
const HOP_HEIGHT = 14;
const HOP_MS = 320;
const DELAY_MS = 100;
const ENTRANCE = { mass: 1, damping: 9, stiffness: 160 };

/** The app's own pictures know their size; one that has nothing but an address is a person's. */
const isAddress = (source: ImageSourcePropType) =>
  typeof source === 'object' && Object.keys(source).join() === 'uri';

function Guest({ source, index }: { source: ImageSourcePropType; index: number }) {
  const scale = useSharedValue(0);
  const hop = useSharedValue(0);
  useEffect(() => {
    // Has no delay: the guests appear together, and only their hops are staggered.
    scale.set(springTo(1, ENTRANCE));
    // Slows towards the top and quickens on the way down, as a thrown ball does. A hop takes 640
    // ms and ends at 0, where the next begins without a jump.
    const upAndDown = withSequence(
      withTiming(-HOP_HEIGHT, { duration: HOP_MS, easing: Easing.out(Easing.quad) }),
      withTiming(0, { duration: HOP_MS, easing: Easing.in(Easing.quad) }),
    );
    // The delay stands outside the repeat, so it passes once and the offset stays: index 2 is 200
    // ms behind index 0 at every hop.
    hop.set(withDelay(index * DELAY_MS, withRepeat(upAndDown, -1)));
  }, [hop, index, scale]);
  // Moving comes before scaling, so a hop keeps its full height while the picture still grows.
  const motion = useAnimatedStyle(() => ({
    transform: [{ translateY: hop.get() }, { scale: scale.get() }],
  }));
  const isPerson = isAddress(source);
  return (
    <Animated.View style={motion}>
      <Image
        source={source as number}
        contentFit={isPerson ? 'cover' : 'contain'}
        style={[styles.picture, isPerson && styles.round]}
      />
    </Animated.View>
  );
}

interface Props {
  /** The app's own pictures, or addresses of photos. */
  photos: readonly ImageSourcePropType[];
  style?: StyleProp<ViewStyle>;
}

/** A row of pictures that can't keep still. */
export const OkoParty = ({ photos, style }: Props) => (
  <View style={[styles.row, style]} pointerEvents="none" aria-hidden>
    {photos.map((source, index) => (
      <Guest key={index} source={source} index={index} />
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  picture: { width: SIZE, height: SIZE },
  round: { borderRadius: SIZE / 2 },
});
