/*
 * Lifts its children into a window overlay on iOS and renders them in place elsewhere.
 */
import { Platform } from 'react-native';
import { FullWindowOverlay } from 'react-native-screens';

import type { LayerProps, TopLayerProps } from './types';

export * from './types';

/**
 * Each flag has its system keep the view as one drawn image.
 */
export const ownLayer: LayerProps = { shouldRasterizeIOS: true, renderToHardwareTextureAndroid: true };

/** An iPhone puts cards and sheets above the whole app. */
export const TopLayer = ({ children }: TopLayerProps) =>
  Platform.OS === 'ios' ? (
    <FullWindowOverlay unstable_accessibilityContainerViewIsModal={false}>{children}</FullWindowOverlay>
  ) : (
    children
  );
