/*
 * Draws a small button with the mascot's picture and the person's high score in the game, if they
 * have one; a press runs the call that the prompt hook gives.
 */
import { Image, StyleSheet, Text } from 'react-native';

import { PressableOpacity } from '../../../Components/Buttons/PressableOpacity';
import { type } from '../../../foundation/type';
import { useSelectPeep } from '../../../hooks/lookups';
import { useMaybeShowOkoGame } from '../../../hooks/prompts';
import { nativeModules } from '../../../platform/nativeModules';
import type { Pk } from '../../../state/records';

const oko = require('../../../../assets/images/mascotButton.png') as number;

/** Below a person's lists: their score in the mascot's game, and the way to it. */
export function OkoGameButton({ peepId }: { peepId: Pk }) {
  // Undefined for an unknown person as well as for one without a score. A score of 0 is still
  // shown.
  const score = useSelectPeep(peepId)?.game_high_score;
  const showGame = useMaybeShowOkoGame();
  // Where the native bridge reports no game there is no button. The check stands after the hooks,
  // which must run in the same order at each render.
  if (!nativeModules.bridge.hasOkoGame) return null;
  return (
    <PressableOpacity aria-label="Oko’s game" hasHitSlop onPress={showGame} style={styles.button}>
      <Image source={oko} style={styles.oko} />
      {score !== undefined && <Text style={styles.score}>{score}</Text>}
    </PressableOpacity>
  );
}

const styles = StyleSheet.create({
  button: { alignSelf: 'flex-end', alignItems: 'center', padding: 8 },
  oko: { width: 16, height: 16, resizeMode: 'contain' },
  score: { ...type.caption, fontSize: 11 },
});
