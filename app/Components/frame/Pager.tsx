import '../lists/mouseDrag';
import {
  createContext,
  memo,
  useContext,
  useDeferredValue,
  useEffect,
  useState,
  type ReactNode,
  type RefObject,
} from 'react';
import {
  Platform,
  StyleSheet,
  View,
  type LayoutChangeEvent,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { Gesture, GestureDetector, type GestureType, type PanGesture } from 'react-native-gesture-handler';
import Animated, { clamp, useAnimatedStyle, useSharedValue, type SharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { springs, springTo } from '../../foundation/motion';
import { CLIP } from '../../foundation/styles';
import { useInert } from '../../hooks/useInert';
import { turnEndsPress } from '../Buttons/dragEndsPress';

/** How far a drag may pull beyond the first and the last page. */
const GIVE = 0.25;
/** A drag turns the page when it would come to rest beyond this share of the width. */
const TURN_AT = 0.35;
const GLIDE_SECONDS = 0.15;

/**
 * An iPhone's swipe back begins at the edge, and on all of the page once a finger has moved by 10 points in any
 * direction. To turn a page a finger needs less; where no page comes before, it goes back.
 */
function besideSwipeBack(swipe: PanGesture, isFirstPage: boolean) {
  swipe.hitSlop({ left: -16 }).activeOffsetX([-7, 7]);
  if (isFirstPage) swipe.failOffsetX(4);
}

interface Props {
  pageCount: number;
  page: number;
  onChangePage: (page: number) => void;
  renderPage: (page: number) => ReactNode;
  /** Follows the fingers: the page's number, with a fraction between two pages. */
  position?: SharedValue<number>;
  /** Which pages are there: the neighbours, ready to be swiped to, those that were ever shown, or all. */
  kept?: 'neighbours' | 'visited' | 'all';
  isSwipeable?: boolean;
  /** A drag beyond the first or the last page pulls it along a little. */
  canOverscroll?: boolean;
  style?: StyleProp<ViewStyle>;
  /** Lies over all pages and stays while they are turned. */
  children?: ReactNode;
}

interface PageProps {
  index: number;
  isCurrent: boolean;
  /** How many pages wide the row is. */
  rowPages: number;
  children: ReactNode;
}

const Page = ({ index, isCurrent, rowPages, children }: PageProps) => (
  <View
    {...useInert(!isCurrent)}
    style={[styles.page, { left: `${(100 * index) / rowPages}%`, width: `${100 / rowPages}%` }]}
  >
    {children}
  </View>
);

type PageSwipe = RefObject<GestureType | undefined>;

/** The swipe that turns the pages around; whatever moves sideways inside of them goes first by blocking it. */
export const PageSwipeContext = createContext<PageSwipe | null>(null);

/** Pages side by side, turned by swiping. */
export const Pager = memo(function Pager(props: Props) {
  const { pageCount, page, onChangePage, renderPage, kept = 'neighbours', isSwipeable = true, style } = props;
  const give = (props.canOverscroll ?? true) ? GIVE : 0;
  const ownPosition = useSharedValue(page);
  const position = props.position ?? ownPosition;
  const startPosition = useSharedValue(page);
  const width = useSharedValue(1);

  const [shownPages, setShownPages] = useState(() => new Set([page]));
  if (!shownPages.has(page)) setShownPages(new Set([...shownPages, page]));
  // The page in sight comes first.
  const isWhole = useDeferredValue(kept === 'all', false);

  useEffect(() => {
    // The pages on a longer way may not be drawn.
    const isNear = Math.abs(page - position.get()) <= 1;
    position.set(isNear ? springTo(page, springs.settle) : page);
  }, [page, position]);

  const outerSwipe = useContext(PageSwipeContext);
  const [swipeRef] = useState((): PageSwipe => ({ current: undefined }));
  const swipe = Gesture.Pan()
    .withRef(swipeRef)
    .enabled(isSwipeable && pageCount > 1)
    .maxPointers(1)
    .activeOffsetX([-10, 10])
    .failOffsetY([-14, 14])
    .onStart(() => startPosition.set(position.get()))
    .onUpdate(({ translationX }) =>
      position.set(clamp(startPosition.get() - translationX / width.get(), -give, pageCount - 1 + give)),
    )
    .onEnd(({ translationX, velocityX }, isReleased) => {
      const turned = isReleased ? -(translationX + GLIDE_SECONDS * velocityX) / width.get() : 0;
      const step = turned > TURN_AT ? 1 : turned < -TURN_AT ? -1 : 0;
      const target = clamp(page + step, 0, pageCount - 1);
      position.set(springTo(target, springs.settle));
      if (target !== page) scheduleOnRN(onChangePage, target);
    });
  if (outerSwipe) swipe.blocksExternalGesture(outerSwipe);
  if (Platform.OS === 'ios') besideSwipeBack(swipe, page === 0 && !give);

  // Outside of the view around it nothing scrolls on Android, and no text field takes a finger.
  const rowPages = Platform.OS === 'android' ? pageCount : 1;
  const rowStyle = useAnimatedStyle(() => ({
    transform: [{ translateX: `${(-100 * position.get()) / rowPages}%` }],
  }));
  const isKept = (index: number) =>
    kept === 'neighbours' ? Math.abs(index - page) <= 1 : isWhole || shownPages.has(index);
  const pages = Array.from({ length: pageCount }, (_, index) => index).filter(isKept);

  return (
    <GestureDetector gesture={swipe} touchAction="pan-y" userSelect="auto">
      <View
        {...turnEndsPress}
        style={[styles.window, style]}
        onLayout={({ nativeEvent }: LayoutChangeEvent) => width.set(nativeEvent.layout.width || 1)}
      >
        <PageSwipeContext value={swipeRef}>
          <Animated.View style={[styles.row, { width: `${100 * rowPages}%` }, rowStyle]}>
            {pages.map(index => (
              <Page key={index} index={index} isCurrent={index === page} rowPages={rowPages}>
                {renderPage(index)}
              </Page>
            ))}
          </Animated.View>
          {props.children}
        </PageSwipeContext>
      </View>
    </GestureDetector>
  );
});

const styles = StyleSheet.create({
  window: { flex: 1, overflow: CLIP },
  row: { flex: 1 },
  page: { position: 'absolute', top: 0, bottom: 0 },
});
