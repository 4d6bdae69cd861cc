/*
 * A button that leaves the chat's card and opens the chat itself.
 */
import { StyleSheet } from 'react-native';
import { useDispatch } from 'react-redux';

import { palette } from '../../foundation/theme';
import { useCloseScreen } from '../../hooks/useCloseScreen';
import { openUrl } from '../../state/navigationActions';
import type { Pk } from '../../state/records';
import { Button } from '../Buttons/Button';

/** For whoever is let in while they look at a chat's card. */
export function ChatButton({ convoPk }: { convoPk: Pk }) {
  const dispatch = useDispatch();
  const closeCard = useCloseScreen();
  // The card closes first; in the other order, the closing could hit the chat that has just been
  // opened.
  const open = () => {
    closeCard();
    dispatch(openUrl({ url: `zephora://convos/${convoPk}` }));
  };
  return <Button text="Open Chat" color={palette.huddle} onPress={open} style={styles.button} />;
}

const styles = StyleSheet.create({ button: { alignSelf: 'center' } });
