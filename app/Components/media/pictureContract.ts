import type { ImageStyle, StyleProp } from 'react-native';

export interface PictureProps {
  /** An address, or a picture of the app's own. */
  source: { uri?: string } | number;
  /** Fades in once it has arrived. */
  fadeMs?: number;
  /** Fetched while it still lies beside what shows; phones fetch whatever is drawn. */
  isNext?: boolean;
  onError?: () => void;
  style?: StyleProp<ImageStyle>;
}
