/*
 * Shows another person's page from the route's parameters: they are split between the shared
 * person view, which does the fetching and the tabs, and a navbar with back, name, friendship and
 * more buttons. peepId and autoFriend go to both, so the two agree on whom they are about.
 */
import { memo, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { NavBackButton } from '../../../Components/frame/Navbar';
import { PeepMoreButton } from '../../../Components/peeps/PeepMoreButton';
import { PeepName } from '../../../Components/peeps/PeepName';
import { NAVBAR_HEIGHT } from '../../../foundation/styles';
import { useSelectPeep } from '../../../hooks/lookups';
import { useRelation } from '../../../hooks/relations';
import { useTutorial } from '../../../hooks/tutorials';
import type { ScreenProps } from '../../../navigation/screenProps';
import { PeepDetail } from './PeepDetail';
import { PeepFriendButton } from './PeepFriendButton';

type Props = ScreenProps<'peepDetailExtended'>;

function PeepNavbar({ peepId, autoFriend, bootableFromConvoId }: Props['route']['params']) {
  const peep = useSelectPeep(peepId);
  const { tie } = useRelation(peep, autoFriend);
  // False while the person is unknown or has no friendship status, and for ties other than these
  // two.
  const offersFriendship = !!peep?.friendship_status && (tie === 'mayAsk' || tie === 'stranger');
  // Hooks can't be skipped, so null is passed when there is nothing to point at.
  const { tooltipSourceRef } = useTutorial(offersFriendship ? 'FriendTooltip' : null, {
    tooltip: true,
    dependsOn: 'HeyTooltip',
    delay: 700,
  });
  // The wrapper around the friend button is there for the tooltip's ref. Without
  // collapsable={false} Android may flatten such a plain view away, leaving nothing to measure.
  return (
    <View pointerEvents="box-none" style={styles.navbar}>
      <NavBackButton />
      <View pointerEvents="none" style={styles.name}>
        {peep && <PeepName peep={peep} fontSize={20} separateLines />}
      </View>
      <View ref={tooltipSourceRef} collapsable={false}>
        <PeepFriendButton peepId={peepId} autoFriend={autoFriend} />
      </View>
      <PeepMoreButton peepId={peepId} bootableFromConvoId={bootableFromConvoId} />
    </View>
  );
}

/** Another person's page. */
const PeepDetailExtended = memo(function PeepDetailExtended({ route }: Props) {
  const { peepId, bubbleId, huddleId, referrer, autoFriend, bootableFromConvoId } = route.params;
  // PeepDetail is memoised, so the navbar must stay the same element until one of its own
  // parameters changes.
  const navbar = useMemo(
    () => <PeepNavbar {...{ peepId, autoFriend, bootableFromConvoId }} />,
    [peepId, autoFriend, bootableFromConvoId],
  );
  return <PeepDetail {...{ peepId, bubbleId, huddleId, referrer, autoFriend, navbar }} />;
});

export default PeepDetailExtended;

const styles = StyleSheet.create({
  navbar: { flexDirection: 'row', alignItems: 'center', height: NAVBAR_HEIGHT, paddingHorizontal: 4 },
  name: { flex: 1, marginHorizontal: 8 },
});
