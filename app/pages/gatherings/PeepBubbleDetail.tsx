/*
 * Shows one person's membership of a bubble: the bubble itself, how the person rsvped, their crews
 * and the people in them. The membership is read from the store by its key and leads to the peep
 * and the bubble, while a fetch loads it and adds the crews and members. A user who looks at their
 * own membership without any crew gets ways to find one instead of the lists. The same fetch also
 * serves pulling to refresh and the header that offers crews.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { getPeepBubble } from '../../api/endpoints/bubbles';
import { BubbleCellWide } from '../../Components/bubbles/BubbleCellWide';
import { Button } from '../../Components/Buttons/Button';
import { ConvoCell } from '../../Components/convos/ConvoCell';
import { CrewCellDiscover } from '../../Components/convos/CrewCellDiscover';
import { CrewText } from '../../Components/convos/CrewText';
import { Navbar } from '../../Components/frame/Navbar';
import { RecordPage } from '../../Components/frame/RecordPage';
import { OkoList } from '../../Components/lists/OkoList';
import { PeepCellSmall } from '../../Components/peeps/PeepCellSmall';
import { PeepName } from '../../Components/peeps/PeepName';
import { type } from '../../foundation/type';
import { useCurrentPeepPkOr0, useRecord, useSelectBubble, useSelectPeep } from '../../hooks/lookups';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import type { ScreenProps } from '../../navigation/screenProps';
import { userStringForPb } from '../../state/accessLevels';
import { openUrl } from '../../state/navigationActions';
import { CrewListHeader } from './CrewListHeader';

/**
 * Caps the tiles and not the count in the heading: with 130 members the heading says 130 above the
 * first 100 tiles.
 */
const MOST_TILES = 100;
/**
 * The list is given no data, as all the content sits in its header, so there is no row to draw.
 */
const drawNothing = () => null;

/** How somebody goes to an event, and with whom. */
export default function PeepBubbleDetail({ route }: ScreenProps<'peepBubbleDetail'>) {
  const { peepBubblePk } = route.params;
  const dispatch = useDispatch();
  // Undefined until the record is in the store. The hooks below must still run on each render,
  // hence the optional chaining instead of an early return.
  const membership = useRecord('peepBubbles', peepBubblePk);
  const peep = useSelectPeep(membership?.peep);
  const bubble = useSelectBubble(membership?.bubble);
  // Without a record the right side is undefined, which neither a key nor 0 equals, so the page is
  // not taken for the user's own before it is loaded.
  const isOwn = useCurrentPeepPkOr0() === membership?.peep;
  // Its tryAgain is handed on twice below: to the list for a refresh, and to CrewListHeader so
  // that crews which changed there can show up here.
  const fetch = useRecordFetch(getPeepBubble, { peepBubblePk });
  return (
    <RecordPage
      record={membership}
      fetch={fetch}
      navbar={<Navbar title={peep && bubble ? `${peep.first_name} at ${bubble.display_name}` : ''} />}
    >
      {({ crews = [], crew_members: people = [], num_crew_members: numPeople, ...pb }) => (
        <OkoList
          renderItem={drawNothing}
          onRefresh={fetch.tryAgain}
          ListHeaderComponent={
            <View style={styles.content}>
              <BubbleCellWide bubbleId={pb.bubble} />
              {peep && !isOwn && (
                <Text style={[type.body, styles.line]}>
                  <PeepName peep={peep} /> rsvped as {userStringForPb(pb)}
                </Text>
              )}
              {isOwn && crews.length === 0 && bubble ? (
                <>
                  <CrewListHeader bubbleId={bubble.pk} refreshCrews={fetch.tryAgain} />
                  <Text style={[type.detail, styles.centered]}>or see</Text>
                  <Button
                    mode="text"
                    text={`all ${bubble.display_name} crews`}
                    onPress={() =>
                      dispatch(openUrl({ url: 'zephora://crews', params: { bubblePk: String(bubble.pk) } }))
                    }
                  />
                </>
              ) : (
                <>
                  <Text style={[type.detail, styles.heading]}>
                    {peep ? `${peep.first_name}'s ` : ''}
                    <CrewText plural />
                  </Text>
                  {crews.map(pk =>
                    isOwn ? (
                      <ConvoCell key={pk} convoPk={pk} />
                    ) : (
                      <CrewCellDiscover key={pk} gatheringPk={pk} />
                    ),
                  )}
                  {!!numPeople && (
                    <Text style={[type.detail, styles.heading]}>Crew members ({numPeople})</Text>
                  )}
                  <View style={styles.tiles}>
                    {people.slice(0, MOST_TILES).map(pk => (
                      <PeepCellSmall key={pk} peepId={pk} />
                    ))}
                  </View>
                </>
              )}
            </View>
          }
        />
      )}
    </RecordPage>
  );
}

/**
 * Text lines and headings bring their own side padding, because the content box has none and lets
 * the cells span the full width.
 */
const styles = StyleSheet.create({
  content: { gap: 12, paddingBottom: 32 },
  line: { paddingHorizontal: 12 },
  heading: { paddingHorizontal: 12, fontWeight: '600' },
  centered: { textAlign: 'center' },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-evenly', gap: 8 },
});
