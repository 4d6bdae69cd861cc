/*
 * Offers what can be done with one message in a popup beside its bubble: remove it, copy its text
 * or react to it. The message's fields decide which entries show, and each action closes the menu
 * through onDismiss, since the parent owns its visibility. Removing goes to the server for a
 * message with a pk, and only to the store for one that was never sent.
 */
import type { RefObject } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { deactivateHuddleMessage } from '../../api/endpoints/chat';
import { confirm } from '../../foundation/alert';
import { triggerHaptic } from '../../foundation/haptics';
import { logError } from '../../foundation/log';
import { REACTION_EMOJI, type ReactionKind } from '../../foundation/messages';
import { palette } from '../../foundation/theme';
import { useAsk } from '../../hooks/useAsk';
import { clipboard } from '../../platform/clipboard';
import type { Pk } from '../../state/records';
import { fetchSingleConvoConf, reactToPrivateMessageConf } from '../../state/requestConfs';
import type { MessageRow } from '../../state/selectors/messages';
import { confirmInSnack } from '../../state/slices/globalSnacks';
import { discardMessage } from '../../state/slices/privateMessages';
import { PressableOpacity } from '../Buttons/PressableOpacity';
import { MenuCell } from '../overlays/MenuCell';
import { PopupMenu } from '../overlays/PopupMenu';

/**
 * Pairs of the kind, which is sent, and the emoji, which is shown, in the order of REACTION_EMOJI.
 * The cast is needed because Object.entries types its keys as plain strings.
 */
const reactions = Object.entries(REACTION_EMOJI) as [ReactionKind, string][];

interface Props {
  message: MessageRow;
  /**
   * Only decides whether "Remove" shows. MessageCell sets it for the user's own messages and for
   * those who may moderate.
   */
  canDeactivate: boolean;
  visible: boolean;
  onDismiss: () => void;
  /** The bubble that the menu is about. */
  anchor: RefObject<View | null>;
  convoId: Pk;
}

/** What one can do with a message. */
export function MessageMenu({ message, canDeactivate, visible, onDismiss, anchor, convoId }: Props) {
  const dispatch = useDispatch();
  const { pk, text, pending } = message;
  const [askToRemove] = useAsk(deactivateHuddleMessage);

  // Closes the menu before asking. MessageCell then unmounts it, so the rest runs on the pk,
  // pending part and convoId captured here.
  const remove = async () => {
    onDismiss();
    const isSure = await confirm({
      title: 'Remove Message',
      text: 'Are you sure you want to remove this message?',
      confirm: 'Remove',
      destructive: true,
    });
    if (!isSure) return;
    // No pk means that the server has no message to name in a request, so the pending part is
    // dropped from the store and no request is made.
    if (!pk) {
      if (pending) dispatch(discardMessage({ convoPk: convoId, part: pending }));
      return;
    }
    // Without an answer the outcome is unknown, so the conversation is fetched again to show what
    // the server has.
    const answer = await askToRemove({ convoPk: convoId, messagePk: pk });
    // It may be gone all the same.
    if (!answer) dispatch(fetchSingleConvoConf.requestAction({ convoPk: convoId, verbose: true }));
  };

  // The menu closes without waiting for the clipboard. The snack comes only after the text was
  // written; a failure is logged and shows nothing.
  const copy = (copied: string) => {
    clipboard
      .setText(copied)
      .then(() => dispatch(confirmInSnack('Text copied to clipboard!')))
      .catch(logError);
    onDismiss();
  };

  // Sends the same request as a double tap on the bubble, with the chosen kind in place of HEART.
  // It only ever sets a reaction, as active is always true.
  const react = (privateMessagePk: Pk, emoji: ReactionKind) => {
    dispatch(reactToPrivateMessageConf.requestAction({ privateMessagePk, emoji, active: true }));
    triggerHaptic();
    onDismiss();
  };

  return (
    <PopupMenu
      isWide
      anchor={anchor}
      visible={visible}
      onDismiss={onDismiss}
      backdropColor={palette.backdrop}
    >
      {canDeactivate && <MenuCell title="Remove" onPress={() => void remove()} />}
      {!!text && <MenuCell title="Copy Text" onPress={() => copy(text)} />}
      {!!pk && (
        <View style={styles.reactions}>
          {reactions.map(([kind, emoji]) => (
            <PressableOpacity
              key={kind}
              aria-label={`React with ${emoji}`}
              onPress={() => react(pk, kind)}
              style={styles.reaction}
            >
              <Text style={styles.emoji}>{emoji}</Text>
            </PressableOpacity>
          ))}
        </View>
      )}
    </PopupMenu>
  );
}

/**
 * The row of reactions doesn't wrap, so each kind adds 52 to its width: six would need 312.
 */
const styles = StyleSheet.create({
  reactions: { flexDirection: 'row', justifyContent: 'center', paddingVertical: 4 },
  reaction: { width: 52, height: 52, alignItems: 'center', justifyContent: 'center' },
  emoji: { color: palette.text, fontSize: 25 },
});
