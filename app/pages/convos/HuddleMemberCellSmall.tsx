/*
 * Draws one member with avatar, name, role and joining time, and opens the profile on a press. The
 * person is looked up in the store by the pk in the membership, while the role and the date come
 * from the membership itself. What the current user may change about that membership decides both
 * whether a removed member is shown and whether the menu appears.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { PressableButton } from '../../Components/Buttons/PressableButton';
import { PeepAvatar } from '../../Components/peeps/PeepAvatar';
import { PeepCellActionButton } from '../../Components/peeps/PeepCellActionButton';
import { PeepMemberMenu, useAllowedChanges } from '../../Components/peeps/PeepMemberMenu';
import { PeepName } from '../../Components/peeps/PeepName';
import { TimeAgoText } from '../../Components/texts/TimeAgoText';
import { ACCESS_LEVEL_DISPLAY_MAP } from '../../foundation/access';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectPeep } from '../../hooks/lookups';
import { isMod } from '../../state/accessLevels';
import { openUrl } from '../../state/navigationActions';
import type { PeepConvo } from '../../state/records';

/** A member of a chat as a row. */
export const HuddleMemberCellSmall = memo(function HuddleMemberCellSmall({
  peepConvo,
}: {
  peepConvo: PeepConvo;
}) {
  // The membership holds pks for the person and the chat, not their records.
  const { peep: peepId, convo, access_level: level, created_on: joinedOn } = peepConvo;
  const dispatch = useDispatch();
  // With at least one allowed change, a member with the level REMOVED gets a row and a menu; with
  // none, the row isn't drawn. Other members lose just the menu.
  const mayChange = useAllowedChanges(peepConvo).length > 0;
  // The record may be absent from the store; the row is then left out, after the hooks have run.
  const peep = useSelectPeep(peepId);
  // Whoever was removed stays in sight of those who may take them back; whoever has left is gone.
  if (!peep || level === 'UNJOINED' || (level === 'REMOVED' && !mayChange)) return null;
  // Shared by the row and the menu, so both lead to the same profile. The referrer names the chat:
  // for chat 12 it is "Convo|12".
  const openPeep = () =>
    dispatch(openUrl({ url: `zephora://peeps/${peepId}`, params: { referrer: `Convo|${convo}` } }));
  // The label gives the whole row the first name to be read out. Without a joining date, the role
  // stands alone and the comma is dropped with the rest.
  return (
    <PressableButton role="article" aria-label={peep.first_name} onPress={openPeep} style={styles.row}>
      <PeepAvatar peep={peep} size={50} showFriendIcon innerRingColor={palette.surface} />
      <View style={styles.texts}>
        <PeepName peep={peep} numberOfLines={1} />
        <Text numberOfLines={2} style={styles.since}>
          <Text style={isMod(level) && styles.mod}>{ACCESS_LEVEL_DISPLAY_MAP[level]}</Text>
          {!!joinedOn && (
            <>
              , joined <TimeAgoText timeIso={joinedOn} />
            </>
          )}
        </Text>
      </View>
      <View style={styles.actions}>
        {mayChange && <PeepMemberMenu peepRel={peepConvo} navigateToProfile={openPeep} />}
        <PeepCellActionButton isRound peep={peep} showHeySnack referrer="HuddleMemberCellSmall" />
      </View>
    </PressableButton>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 12, paddingVertical: 6 },
  texts: { flex: 1 },
  actions: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  since: type.detail,
  mod: { color: palette.text, fontWeight: '700' },
});
