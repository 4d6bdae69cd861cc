import type { ReactNode } from 'react';
import { useWindowDimensions } from 'react-native';

import { PageScroll } from '../frame/PageScroll';

/** Holds an unfolded text above something that has to stay on the screen. */
export const LongTextScroll = ({ children }: { children: ReactNode }) => (
  <PageScroll style={{ maxHeight: 0.3 * useWindowDimensions().height }}>{children}</PageScroll>
);
