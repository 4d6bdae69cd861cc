/*
 * Shows one reaction as a row: its emoji and, once the person is found in the store, their photo
 * and name. A single tap opens the person's page, and a double tap on the user's own reaction
 * takes it back. The enter and delete keys get the same two functions through tapKeys, so touch
 * and keyboard do the same thing. Whether the reaction is the user's own is decided once and also
 * governs the hint.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { MultiTapHandler } from '../../../Components/frame/MultiTapHandler';
import { CroppedPhoto } from '../../../Components/media/CroppedPhoto';
import { tapKeys } from '../../../Components/messages/tapKeys';
import { PeepName } from '../../../Components/peeps/PeepName';
import { palette } from '../../../foundation/theme';
import { type } from '../../../foundation/type';
import { useCurrentPeepPk, useSelectPeep } from '../../../hooks/lookups';
import { openUrl } from '../../../state/navigationActions';
import type { Pk, Reaction } from '../../../state/records';
import { reactToPrivateMessageConf } from '../../../state/requestConfs';

interface Props {
  reaction: Reaction;
  /**
   * Taking back is asked for by message: the request carries this pk and nothing that names the
   * reaction.
   */
  privateMessagePk: Pk;
}

/** Who reacted, and how. */
export const ReactionCell = memo(function ReactionCell({ reaction, privateMessagePk }: Props) {
  const dispatch = useDispatch();
  // May be undefined. The row then shows just the emoji, but a tap still works, since openPeep
  // uses reaction.peep and not this record.
  const peep = useSelectPeep(reaction.peep);
  const isOwn = useCurrentPeepPk() === reaction.peep;
  const openPeep = () => dispatch(openUrl({ url: `zephora://peeps/${reaction.peep}` }));
  // Undefined for other people's reactions, so that neither the double tap nor the delete key has
  // anything to call. The function only sends the request; the row does not remove itself.
  const takeBack = isOwn
    ? () => dispatch(reactToPrivateMessageConf.requestAction({ privateMessagePk, active: false }))
    : undefined;
  return (
    <MultiTapHandler onSingleTap={openPeep} onDoubleTap={takeBack}>
      <View
        role="button"
        aria-label={`${reaction.emoji} ${peep?.first_name ?? ''}`}
        {...tapKeys({ enter: openPeep, delete: takeBack })}
        style={styles.row}
      >
        <Text style={styles.emoji}>{reaction.emoji}</Text>
        {peep && (
          <>
            <CroppedPhoto photo={peep.photos?.[0]} style={styles.photo} />
            <View style={styles.texts}>
              <PeepName peep={peep} />
              {isOwn && <Text style={styles.hint}>Double tap to remove Reaction</Text>}
            </View>
          </>
        )}
      </View>
    </MultiTapHandler>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 60,
    paddingHorizontal: 16,
    paddingVertical: 6,
  },
  emoji: { width: 40, color: palette.text, fontSize: 30, textAlign: 'center' },
  photo: { width: 40, height: 40, borderRadius: 20 },
  texts: { flex: 1 },
  hint: { ...type.body, color: palette.textMedium },
});
