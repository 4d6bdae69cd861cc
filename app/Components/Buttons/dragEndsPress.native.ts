import { PanResponder, Platform, type PanResponderGestureState, type ViewProps } from 'react-native';

/** By then a scroller inside has begun to scroll, which it could no longer do. */
const DRAGGED_PX = 20;

const isDragged = ({ dx, dy }: PanResponderGestureState) => Math.hypot(dx, dy) > DRAGGED_PX;
/** The middle of two fingers may not move at all. */
const isDraggedOrPinched = (way: PanResponderGestureState) => way.numberActiveTouches > 1 || isDragged(way);

const endsPress = (isDrag: (way: PanResponderGestureState) => boolean): ViewProps =>
  PanResponder.create({
    onMoveShouldSetPanResponderCapture: (_, way) => isDrag(way),
    onShouldBlockNativeResponder: () => false,
  }).panHandlers;

/**
 * For a map with buttons in it. Phones drag and enlarge it by themselves, which doesn't end the press that this began
 * with.
 */
export const mapDragEndsPress = endsPress(isDraggedOrPinched);

/**
 * For a view that is dragged, and has buttons in it. In the windows that an iPhone opens for cards, sheets and stories,
 * a drag doesn't end the press that it began with.
 */
export const dragEndsPress: ViewProps = Platform.OS === 'ios' ? endsPress(isDragged) : {};

/** The same for a photo, which two fingers enlarge. */
export const photoDragEndsPress: ViewProps = Platform.OS === 'ios' ? endsPress(isDraggedOrPinched) : {};

/**
 * The same for pages that are turned sideways. While a view has the finger for itself, an iPhone scrolls no list in it:
 * on a busy one, whoever flicks a list twice would see it stand still.
 */
export const turnEndsPress: ViewProps =
  Platform.OS === 'ios' ? endsPress(({ dx, dy }) => Math.abs(dx) > Math.max(DRAGGED_PX, Math.abs(dy))) : {};
