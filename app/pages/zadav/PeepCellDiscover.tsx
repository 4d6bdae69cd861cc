/*
 * Draws one person as a square photo tile, with the name and the number of mutual friends over a
 * shade. The person is read from the store by id, and nothing is drawn while the record is absent
 * or inactive. A tap dispatches a link: to the community's cards if the caller wants them, a
 * community is in the context and the person is no match yet, otherwise to the person's own page.
 */
import { memo, useContext } from 'react';
import { StyleSheet, Text } from 'react-native';
import { useDispatch } from 'react-redux';

import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { CroppedPhoto } from '../../Components/media/CroppedPhoto';
import { PhotoShade } from '../../Components/media/PhotoShade';
import { PeepName } from '../../Components/peeps/PeepName';
import { BubbleDetailContext } from '../../foundation/contexts';
import { palette } from '../../foundation/theme';
import { nounString } from '../../foundation/wording';
import { useSelectPeep } from '../../hooks/lookups';
import { openUrl } from '../../state/navigationActions';
import type { Pk } from '../../state/records';
import { getMatchId } from '../../state/relations';

const referrer = 'PeepCellDiscover';

interface Props {
  peepId: Pk;
  /** Opens the community's cards with this person on top, where there is a community. Friends have no card there. */
  linkToPotentials?: boolean;
}

/** Somebody to get to know, as a photo. */
export const PeepCellDiscover = memo(function PeepCellDiscover({ peepId, linkToPotentials = false }: Props) {
  const dispatch = useDispatch();
  // The community comes from the surrounding context, not from a prop. Without one,
  // linkToPotentials has no effect and the tap leads to the person's page.
  const bubbleId = useContext(BubbleDetailContext);
  const peep = useSelectPeep(peepId);
  if (!peep || peep._inactive) return null;
  // Zero and a missing number both leave out the line about friends. The double negation below
  // matters: a bare 0 would be rendered as text outside a Text, which React Native doesn't allow.
  const { num_mutual_friends: numFriends } = peep;
  const open = () =>
    dispatch(
      linkToPotentials && bubbleId && !getMatchId(peep)
        ? openUrl({
            url: `zephora://bubbles/${bubbleId}/potentials`,
            params: { referrer, initial_peep_id: peepId },
          })
        : openUrl({ url: `zephora://peeps/${peepId}`, params: { referrer } }),
    );
  return (
    <PressableOpacity onPress={open} aria-label={peep.first_name} style={styles.tile}>
      <CroppedPhoto photo={peep.photos?.[0]} bordered={false} style={StyleSheet.absoluteFill} />
      <PhotoShade stops={STOPS} color="black" />
      <PeepName peep={peep} nameOnly numberOfLines={1} />
      {!!numFriends && (
        <Text style={styles.friends}>
          <Text style={styles.count}>{numFriends} </Text>
          {nounString('mutual friend', numFriends)}
        </Text>
      )}
    </PressableOpacity>
  );
});

/**
 * It may stand below the component because it is read only on rendering, when the whole module has
 * run.
 */
const STOPS = [
  [0, 0],
  [0.7, 0.2],
  [1, 0.9],
] as const;

const styles = StyleSheet.create({
  tile: {
    width: 130,
    height: 130,
    padding: 4,
    justifyContent: 'flex-end',
    overflow: 'hidden',
    borderRadius: 4,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: palette.divider,
  },
  friends: { color: palette.textMedium, fontSize: 13 },
  count: { color: palette.friend, fontWeight: '600' },
});
