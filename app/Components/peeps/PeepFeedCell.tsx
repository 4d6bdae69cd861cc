/*
 * Draws a person as a pressable row with photo, name, friend counts and, for friends, a way to
 * write to them. The outer component resolves the person and leaves out unknown or inactive ones,
 * so its two helpers can rely on a full record. Pressing the row opens the person or runs the
 * caller's handler, while the message button has its own action.
 */
import { memo } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { PERSON_ROW } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { nounString } from '../../foundation/wording';
import { useCurrentPeepPk, useSelectPeep } from '../../hooks/lookups';
import { openUrl } from '../../state/navigationActions';
import type { Peep, Pk } from '../../state/records';
import { getIsFriend, getMatchId } from '../../state/relations';
import { enqueueGlobalSnack } from '../../state/slices/globalSnacks';
import { Button } from '../Buttons/Button';
import { OkoIconButton } from '../Buttons/OkoIconButton';
import { PressableButton } from '../Buttons/PressableButton';
import { CroppedPhoto } from '../media/CroppedPhoto';
import { PeepName } from './PeepName';

/** From this width on, a button's text leaves room for a name. */
const ROOMY = 360;

/**
 * The total decides: with no friends, or none known, the mutual count is dropped as well. The
 * user's own row shows neither, as mutual friends with oneself mean nothing.
 */
function FriendCounts({ peep }: { peep: Peep }) {
  const isOwn = useCurrentPeepPk() === peep.pk;
  const { num_friends: friends, num_mutual_friends: mutuals } = peep;
  if (isOwn || !friends) return null;
  return (
    <Text style={styles.friends}>
      {!!mutuals && <Text style={styles.mutual}>{`${mutuals} ${nounString('mutual', mutuals)}  `}</Text>}
      {friends} {nounString('friend', friends)}
    </Text>
  );
}

/**
 * Being a friend and having a chat are separate here. Only friends get the button, yet one without
 * a match gets a message saying how a chat comes about.
 */
function MessageButton({ peep, compact }: { peep: Peep; compact: boolean }) {
  const dispatch = useDispatch();
  const { width } = useWindowDimensions();
  const matchId = getMatchId(peep);
  // Stands below the hooks because they must run in every render, for people who are not friends
  // too.
  if (!getIsFriend(peep)) return null;
  const openChat = () => {
    // The match's key is also the chat's key in the address, so no further lookup is needed.
    if (matchId) dispatch(openUrl({ url: `zephora://convos/${matchId}` }));
    else
      dispatch(
        enqueueGlobalSnack({
          text: `You and ${peep.first_name} have no chat yet. It opens once you both say Hey.`,
        }),
      );
  };
  // Where there is little room, the name needs it.
  if (compact || width < ROOMY) return <OkoIconButton icon="chat" label="message" onPress={openChat} />;
  // Reached only with a window of at least 360 and without `compact`; at 359 the icon above is
  // used.
  return (
    <Button text="message" icon="chat" mode="outlined" color={palette.text} compact onPress={openChat} />
  );
}

interface Props {
  peepId: Pk;
  /** In place of opening the person. */
  onPress?: () => void;
  /**
   * Does two things: it drops the margin of 4 around the row, and it reduces the message button to
   * its icon at any width.
   */
  compact?: boolean;
}

/** A person as a row. */
export const PeepFeedCell = memo(function PeepFeedCell({ peepId, onPress, compact = false }: Props) {
  const dispatch = useDispatch();
  const peep = useSelectPeep(peepId);
  if (!peep || peep._inactive) return null;
  // Used only when the caller gave no `onPress`, which replaces it entirely, referrer included.
  const openPeep = () =>
    dispatch(openUrl({ url: `zephora://peeps/${peepId}`, params: { referrer: 'PeepFeedCell' } }));
  return (
    <PressableButton
      role="article"
      aria-label={peep.first_name}
      onPress={onPress ?? openPeep}
      style={[styles.row, !compact && styles.spacious]}
    >
      <CroppedPhoto photo={peep.photos?.[0]} style={styles.photo} />
      <View style={styles.texts}>
        <PeepName peep={peep} separateLines handleFontSize={13} />
        <FriendCounts peep={peep} />
      </View>
      <MessageButton peep={peep} compact={compact} />
    </PressableButton>
  );
});

/**
 * The texts start from a width of 96 and may grow or shrink, so they absorb the difference between
 * the two message buttons.
 */
const styles = StyleSheet.create({
  row: { ...PERSON_ROW, paddingVertical: 6 },
  spacious: { margin: 4 },
  photo: { width: 50, height: 50, borderRadius: 25 },
  texts: { flexGrow: 1, flexShrink: 1, flexBasis: 96 },
  friends: type.detail,
  mutual: { color: palette.friend },
});
