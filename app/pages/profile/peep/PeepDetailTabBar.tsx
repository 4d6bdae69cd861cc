import { useContext, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  clamp,
  useAnimatedReaction,
  useAnimatedStyle,
  useDerivedValue,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { TopTabBar, type TopTabBarProps } from '../../../Components/frame/TopTabs';
import { ListHeaderContext, ScrollAnimContext } from '../../../foundation/contexts';
import { PEEP_DETAIL_TABBAR_HEIGHT } from '../../../foundation/styles';
import { palette, withAlpha } from '../../../foundation/theme';
import { barTop, popOf, ridingTop } from './barPlace';

const SHRINKS_BY = 0.06;
/** Over the first part of the way the header's photo shines through the navigation bar. */
const NAVBAR_FADE = { from: 20, to: 100 };

interface Props extends TopTabBarProps {
  navbar: ReactNode;
  /** The tab key got to the tabs while they ride. */
  onFocusTabs: () => void;
}

/**
 * The bars of a person's page. The lower one rides on the header until it docks under the upper one; both follow the
 * list and the pages without a render.
 */
export function PeepDetailTabBar({ navbar, onFocusTabs, ...props }: Props) {
  const { headerHeight, navbarHeight } = useContext(ListHeaderContext);
  const { scrollAnimVal } = useContext(ScrollAnimContext);
  const { position, selectedIndex } = props;

  const riding = useDerivedValue(() =>
    ridingTop(scrollAnimVal?.get() ?? 0, headerHeight?.get() ?? 0, navbarHeight),
  );
  const frame = useAnimatedStyle(() => ({
    // On the first tab there is nothing to ride on yet.
    opacity: headerHeight?.get() || position.get() > 0 ? 1 : 0,
    transform: [
      { translateY: barTop(riding.get(), navbarHeight, position.get()) },
      { scale: 1 - SHRINKS_BY * popOf(position.get()) },
    ],
    borderRadius: (popOf(position.get()) * PEEP_DETAIL_TABBAR_HEIGHT) / 2,
  }));
  const tint = useAnimatedStyle(() => ({ opacity: popOf(position.get()) }));
  const background = useAnimatedStyle(() => {
    const scrolled = ((scrollAnimVal?.get() ?? 0) - NAVBAR_FADE.from) / (NAVBAR_FADE.to - NAVBAR_FADE.from);
    return { opacity: clamp(Math.max(scrolled, position.get()), 0, 1) };
  });

  const [isDocked, setIsDocked] = useState(false);
  useAnimatedReaction(
    () => riding.get() - navbarHeight < 1,
    (isNow, was) => {
      if (isNow !== was) scheduleOnRN(setIsDocked, isNow);
    },
  );

  return (
    <>
      <View pointerEvents="box-none" style={[styles.navbar, { height: navbarHeight }]}>
        <Animated.View pointerEvents="none" style={[styles.background, background]} />
        {navbar}
      </View>
      <Animated.View
        // While it rides, it is the list that is dragged and pressed there.
        pointerEvents={selectedIndex > 0 || isDocked ? 'box-none' : 'none'}
        onFocus={selectedIndex > 0 || isDocked ? undefined : onFocusTabs}
        style={[styles.frame, frame]}
      >
        <TopTabBar {...props} />
        <Animated.View pointerEvents="none" style={[styles.tint, tint]} />
      </Animated.View>
    </>
  );
}

const styles = StyleSheet.create({
  frame: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    height: PEEP_DETAIL_TABBAR_HEIGHT,
    overflow: 'hidden',
    zIndex: 1,
  },
  tint: { ...StyleSheet.absoluteFill, backgroundColor: withAlpha(palette.primary, 0.1) },
  navbar: { position: 'absolute', top: 0, left: 0, right: 0, justifyContent: 'flex-end', zIndex: 2 },
  background: { ...StyleSheet.absoluteFill, backgroundColor: palette.background },
});
