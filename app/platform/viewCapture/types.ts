import type { View } from 'react-native';

export interface ViewCapture {
  /** What a view shows, as the data address of a PNG; the view need not be on screen. */
  toPng(view: View): Promise<string>;
}
