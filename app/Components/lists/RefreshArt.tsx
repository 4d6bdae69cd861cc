/*
 * Places the spinning logo above a pulled list and hides it while nothing is pulled. The one
 * shared value that tells the pull drives both the box's position and, negated, the logo's own
 * progress, so neither needs a render.
 */
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  Extrapolation,
  interpolate,
  useAnimatedStyle,
  useDerivedValue,
  type SharedValue,
} from 'react-native-reanimated';

import { SpinningRefreshLogo } from './SpinningRefreshLogo';

interface Props {
  /** How far the list is down. */
  pulled: SharedValue<number>;
  /** From here on, letting go refreshes. */
  pullLength: number;
  headerHeight: number;
  refreshing: boolean;
  canShowParty: boolean;
}

/** The logo in the room that a list leaves above it while it is pulled. */
export const RefreshArt = memo(function RefreshArt({
  pulled,
  pullLength,
  headerHeight,
  refreshing,
  canShowParty,
}: Props) {
  // The logo expects a scroll offset, which is negative during a pull: 60 becomes -60.
  const offset = useDerivedValue(() => -pulled.get());
  const motion = useAnimatedStyle(() => {
    // With a header of 50 and a pull length of 120, the box goes from 10 to 90 over the first 120
    // of pull, then slowly on to 170 at 600, where it stops.
    const place = [headerHeight - pullLength / 3, headerHeight + pullLength / 3, headerHeight + pullLength];
    const way = [0, pullLength, 5 * pullLength];
    return {
      opacity: pulled.get() > 0 ? 1 : 0,
      transform: [{ translateY: interpolate(pulled.get(), way, place, Extrapolation.CLAMP) }],
    };
  });
  return (
    <Animated.View style={[styles.box, { height: pullLength }, motion]} pointerEvents="none">
      <SpinningRefreshLogo
        refreshing={refreshing}
        scrollAnim={offset}
        progressViewOffset={0}
        pullLength={pullLength}
        canShowParty={canShowParty}
      />
    </Animated.View>
  );
});

const styles = StyleSheet.create({ box: { position: 'absolute', top: 0, left: 0, right: 0 } });
