import type { StyleProp, ViewStyle } from 'react-native';

export interface VideoProps {
  uri: string;
  /** A video that has ended starts over when it is no longer paused. */
  paused?: boolean;
  muted?: boolean;
  /** Keeps the file on the phone, for one that is soon seen again. Live streams can't be kept. */
  isKept?: boolean;
  loop?: boolean;
  /** From 0 to 1. */
  volume?: number;
  controls?: boolean;
  fit?: 'cover' | 'contain';
  /** The stream of a room goes on beside the voices of its people, and while the app is in the background. */
  isInRoom?: boolean;
  style?: StyleProp<ViewStyle>;
  onReady?: () => void;
  /** It began to play, or stopped. */
  onPlayingChange?: (isPlaying: boolean) => void;
  onProgress?: (seconds: number, durationSeconds: number) => void;
  onEnd?: () => void;
  /** The phone has stopped it before its end, and won't go on by itself. */
  onStop?: () => void;
  onError?: (message: string) => void;
}
