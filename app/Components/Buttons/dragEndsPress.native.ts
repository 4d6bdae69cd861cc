import { PanResponder, Platform, type ViewProps } from 'react-native';

/** By then a scroller inside has begun to scroll, which it could no longer do. */
const DRAGGED_PX = 20;

/** For a map with buttons in it. Phones drag it by themselves, which doesn't end the press that a drag began with. */
export const mapDragEndsPress: ViewProps = PanResponder.create({
  onMoveShouldSetPanResponderCapture: (_, { dx, dy }) => Math.hypot(dx, dy) > DRAGGED_PX,
  onShouldBlockNativeResponder: () => false,
}).panHandlers;

/**
 * For a view that is dragged, and has buttons in it. In the windows that an iPhone opens for cards, sheets and stories,
 * a drag doesn't end the press that it began with.
 */
export const dragEndsPress: ViewProps = Platform.OS === 'ios' ? mapDragEndsPress : {};
