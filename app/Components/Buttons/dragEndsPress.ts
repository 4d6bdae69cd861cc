import type { ViewProps } from 'react-native';

// Browsers end a press themselves once its finger drags.
export const mapDragEndsPress: ViewProps = {};
export const dragEndsPress = mapDragEndsPress;
export const photoDragEndsPress = mapDragEndsPress;
export const turnEndsPress = mapDragEndsPress;
