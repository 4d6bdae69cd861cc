/*
 * Draws the navigation bar of a one-to-one conversation from two lookups in a row: the
 * conversation's id leads to the match, and the match's peep leads to the person. Until both are
 * found a placeholder bar takes the place. Avatar and name form one press target that opens the
 * person's page, and for friends a line under the name tells how long that has been so. The more
 * button depends on hasAccount.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { PressableOpacity } from '../../../Components/Buttons/PressableOpacity';
import { Navbar, PlaceholderNavbar } from '../../../Components/frame/Navbar';
import { Icon } from '../../../Components/media/Icon';
import { PeepAvatar } from '../../../Components/peeps/PeepAvatar';
import { PeepMoreButton } from '../../../Components/peeps/PeepMoreButton';
import { PeepName } from '../../../Components/peeps/PeepName';
import { AtPresent } from '../../../Components/texts/AtPresent';
import { timeSince } from '../../../foundation/dates';
import { palette } from '../../../foundation/theme';
import { useSelectMatchHead, useSelectPeep } from '../../../hooks/lookups';
import { openUrl } from '../../../state/navigationActions';
import type { Pk } from '../../../state/records';
import { hasAccount } from '../../../state/relations';

/** The bar above a talk between two people. */
export const MatchTitle = memo(function MatchTitle({ convoId }: { convoId: Pk }) {
  const dispatch = useDispatch();
  const match = useSelectMatchHead(convoId);
  // An absent match hands undefined to this lookup. Both lookups stand before the early return
  // below, because hooks must run in the same order at each render.
  const peep = useSelectPeep(match?.peep);
  if (!match || !peep) return <PlaceholderNavbar />;
  // Made after the guard, so peep is present when a press reads its pk. The referrer carries the
  // person's pk and not the conversation's id: for a peep with pk 7 it is "Convo|7".
  const openPeep = () =>
    dispatch(openUrl({ url: `zephora://peeps/${peep.pk}`, params: { referrer: `Convo|${peep.pk}` } }));
  return (
    <Navbar>
      <PressableOpacity onPress={openPeep} style={styles.title}>
        <PeepAvatar peep={peep} size={44} />
        <View style={styles.texts}>
          <PeepName peep={peep} numberOfLines={1} />
          {match.is_friend && (
            <View style={styles.friends}>
              <Icon name="account-multiple" size={12} color={palette.friend} />
              <Text style={styles.since}>
                <AtPresent>{nowMs => ` friends for ${timeSince(match.created_on ?? '', nowMs)}`}</AtPresent>
              </Text>
            </View>
          )}
        </View>
      </PressableOpacity>
      {hasAccount(peep) && <PeepMoreButton peepId={peep.pk} fromConvoId={convoId} />}
    </Navbar>
  );
});

/**
 * flexShrink lets the text column give up width, so that a long name is cut to its one line
 * instead of widening the row.
 */
const styles = StyleSheet.create({
  title: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  texts: { flexShrink: 1 },
  friends: { flexDirection: 'row', alignItems: 'center' },
  since: { color: palette.textMedium, fontSize: 11 },
});
