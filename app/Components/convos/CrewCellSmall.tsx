/*
 * Shows a crew as a small card with its icon, name, a sentence of member names and a strip of
 * faces. The names are put together inside a store selector, while CrewPeeps fetches the faces by
 * itself from the same pk. The whole card is one button that opens the crew's conversation.
 */
import { memo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { palette, theme } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { nounString } from '../../foundation/wording';
import { useSelectGathering } from '../../hooks/lookups';
import { useInert } from '../../hooks/useInert';
import { useTSelector } from '../../hooks/useTSelector';
import { openUrl } from '../../state/navigationActions';
import type { Convo, Pk } from '../../state/records';
import type { RootState } from '../../state/rootReducer';
import { PressableButton } from '../Buttons/PressableButton';
import { Image } from '../media/Image';
import { CrewPeeps } from './CrewPeeps';
import { CrewText } from './CrewText';

const NAMED = 3;

/** "Mia, Theo, Noor, and 4 others" */
function namesOfCrew({ entities }: RootState, crew: Convo | null): string {
  // Members whose record or person isn't loaded drop out through the empty arrays, and so do
  // inactive ones. The cut comes last, so that those who dropped out don't use up one of the three
  // places.
  const names = (crew?.peep_convos ?? [])
    .flatMap(pk => entities.peepConvos.get(pk) ?? [])
    .filter(({ active }) => active)
    .flatMap(({ peep }) => entities.peeps.get(peep)?.first_name ?? [])
    .slice(0, NAMED);
  // Counted from the crew's total, not from the loaded people: 7 members give 4 others, and 3 give
  // none, which leaves just the names.
  const others = (crew?.num_peeps ?? 0) - NAMED;
  // Fewer than three known names are joined without a remainder: “Mia and Theo”, “Mia”, or an
  // empty string, for which the card leaves the line out.
  if (names.length < NAMED) return names.join(' and ');
  return others > 0 ? `${names.join(', ')}, and ${others} ${nounString('other', others)}` : names.join(', ');
}

interface Props {
  crewId: Pk;
  style?: StyleProp<ViewStyle>;
}

/** A crew as a card. */
export const CrewCellSmall = memo(function CrewCellSmall({ crewId, style }: Props) {
  const dispatch = useDispatch();
  const crew = useSelectGathering(crewId);
  const names = useTSelector(state => namesOfCrew(state, crew));
  // A crew that isn't loaded still gets its card, but disabled. The faces are pressable in
  // themselves; pointerEvents “none” lets a touch on them reach the card instead of opening a
  // person.
  return (
    <PressableButton
      disabled={!crew}
      onPress={() => dispatch(openUrl({ url: `zephora://convos/${crewId}` }))}
      style={[styles.card, style]}
    >
      <View style={styles.top}>
        {!!crew?.icon && <Image source={{ uri: crew.icon }} style={styles.icon} />}
        <CrewText />
        <View style={styles.filler} />
        {crew?.is_member && <Text style={styles.joined}>you&apos;re joined</Text>}
      </View>
      <Text numberOfLines={2} style={styles.name}>
        {crew?.name}
      </Text>
      {!!names && (
        <Text numberOfLines={2} style={type.caption}>
          {names}
        </Text>
      )}
      {/* They are named above. */}
      <View {...useInert(true)} pointerEvents="none">
        <CrewPeeps convoPk={crewId} showTotal={false} />
      </View>
    </PressableButton>
  );
});

const styles = StyleSheet.create({
  card: { width: 160, gap: 6, padding: 8, borderRadius: theme.roundness, backgroundColor: palette.surface },
  top: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  icon: { width: 40, height: 40 },
  filler: { flex: 1 },
  joined: { ...type.caption, color: palette.accent },
  name: { color: palette.text, fontSize: 13, fontWeight: '500' },
});
