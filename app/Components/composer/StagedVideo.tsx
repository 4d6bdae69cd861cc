import { useIsFocused } from '@react-navigation/native';
import { StyleSheet } from 'react-native';

import { Video } from '../../platform/video';

/** Goes round while somebody writes about it, and waits when they look at something else. */
export const StagedVideo = ({ uri }: { uri: string }) => (
  <Video uri={uri} loop paused={!useIsFocused()} style={styles.video} />
);

const styles = StyleSheet.create({
  video: { ...StyleSheet.absoluteFill, borderRadius: 2, overflow: 'hidden' },
});
