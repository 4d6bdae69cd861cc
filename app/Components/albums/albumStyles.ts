import { StyleSheet } from 'react-native';

/** Dark only where the texts stand. */
export const TILE_SHADE = [
  [0, 0],
  [0.6, 0],
  [1, 0.9],
] as const;

export const albumStyles = StyleSheet.create({
  tile: { width: 150, height: 150, overflow: 'hidden' },
  icon: { width: 30, height: 22 },
});
