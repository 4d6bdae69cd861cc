import { memo, useState } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { palette } from '../../foundation/theme';
import { useCurrentPeepPk } from '../../hooks/lookups';
import { useTSelector } from '../../hooks/useTSelector';
import { navigate, navigateMerging } from '../../navigation/helpers';
import { openHuddleShare } from '../../navigation/sharing';
import { isShallowEqual } from '../../state/equality';
import { shareEntity } from '../../state/navigationActions';
import type { Convo, Peep, Pk } from '../../state/records';
import { getMatchId } from '../../state/relations';
import { Button } from '../Buttons/Button';
import { getReferrer } from '../texts/entityTexts';
import { HuddleMemberTile } from './HuddleMemberTile';
import { selectFaces } from './memberFaces';

const FACES = 6;
const FACES_IN_ROW = 3;
const FACE_SIZE = 80;
const GAP = 8;

function shuffled<T>(list: readonly T[]): T[] {
  const result = [...list];
  for (let last = result.length - 1; last > 0; last--) {
    const other = Math.floor(Math.random() * (last + 1));
    [result[last], result[other]] = [result[other], result[last]];
  }
  return result;
}

/** Some of them, by chance. Whoever is shown stays where they are when news of the group comes. */
function useSomeOf(members: Peep[]): Peep[] {
  const [chosen, setChosen] = useState<Pk[]>([]);
  const shown = chosen.flatMap(pk => members.find(peep => peep.pk === pk) ?? []);
  const others = members.filter(peep => !shown.includes(peep));
  if (shown.length < FACES && others.length > 0)
    setChosen([...shown, ...shuffled(others)].slice(0, FACES).map(({ pk }) => pk));
  return shown;
}

interface Props {
  huddle: Convo;
  style?: StyleProp<ViewStyle>;
}

/** Where the talk of a group began: some of its faces, and the way to bring in more. */
export const HuddleChatHeader = memo(function HuddleChatHeader({ huddle, style }: Props) {
  const dispatch = useDispatch();
  const shown = useSomeOf(useTSelector(state => selectFaces(state, huddle), isShallowEqual));
  const { pk, plan_primary: planId, num_peeps: numPeeps = 0 } = huddle;
  // Neither the button below nor the first faces may move when the rest of them comes.
  const rows = Math.ceil(Math.min(FACES, numPeeps) / FACES_IN_ROW);
  const grid: ViewStyle = {
    minHeight: rows * (FACE_SIZE + GAP) - GAP,
    justifyContent: numPeeps < FACES ? 'center' : 'flex-start',
  };
  const ownPk = useCurrentPeepPk();

  const openMember = (peep: Peep) => {
    const peepId = peep.pk;
    // Among the others one would say Hey to oneself, or to somebody one has a chat with.
    if (planId && peepId !== ownPk && !getMatchId(peep))
      navigateMerging('planPotentials', { huddleId: pk, initialPeepId: peepId });
    else navigate('peepDetailExtended', { peepId, huddleId: pk, referrer: getReferrer(null, pk) });
  };
  const share = () => {
    if (planId) dispatch(shareEntity({ pk: planId, entityType: 'Plan' }));
    else void openHuddleShare(huddle);
  };

  return (
    <View style={[styles.header, style]} pointerEvents="box-none">
      <View style={[styles.grid, grid]} pointerEvents="box-none">
        {shown.map(peep => (
          <HuddleMemberTile key={peep.pk} peep={peep} size={FACE_SIZE} onPress={() => openMember(peep)} />
        ))}
      </View>
      <Button
        text={`SHARE ${planId ? 'EVENT' : 'GROUP CHAT'} LINK`}
        mode="outlined"
        color={planId ? palette.plan : palette.primaryLight}
        compact
        onPress={share}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  header: { alignItems: 'center', gap: 12, paddingTop: 16, paddingBottom: 16 },
  grid: {
    width: FACES_IN_ROW * (FACE_SIZE + GAP) - GAP,
    flexDirection: 'row',
    // From below, where the button is: the first row stays when a second one comes.
    flexWrap: 'wrap-reverse',
    alignContent: 'flex-start',
    gap: GAP,
  },
});
