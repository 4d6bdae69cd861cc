/*
 * Draws the strip that tells with whom somebody goes to an event: a row with the crew label and
 * counts, and under it a few faces with first names. The membership record holds just the members'
 * keys; the people are looked up in the store, and a press dispatches the link to that
 * membership's page. Without members nothing is drawn.
 */
import { memo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { PressableOpacity } from '../../../Components/Buttons/PressableOpacity';
import { CrewText } from '../../../Components/convos/CrewText';
import { CroppedPhoto } from '../../../Components/media/CroppedPhoto';
import { Icon } from '../../../Components/media/Icon';
import { ICON_FRIEND } from '../../../foundation/icons';
import { palette, theme } from '../../../foundation/theme';
import { type } from '../../../foundation/type';
import { useTSelector } from '../../../hooks/useTSelector';
import { isShallowEqual } from '../../../state/equality';
import { openUrl } from '../../../state/navigationActions';
import type { PeepBubble } from '../../../state/records';

const FACES = 4;

interface Props {
  peepBubble: PeepBubble;
  style?: StyleProp<ViewStyle>;
}

/** With whom somebody goes to an event. */
export const CrewWidget = memo(function CrewWidget({ peepBubble, style }: Props) {
  const dispatch = useDispatch();
  // The defaults turn missing lists into empty ones. The count has no default: when it is missing
  // or 0, its number is left out.
  const { pk, crews = [], crew_members: members = [], num_crew_members: count } = peepBubble;
  // The cut comes before the lookup: of members 1 to 6 the first four are looked up, and if 2 is
  // unknown three faces show; 5 doesn't move up. The selector builds a new array at each run, so
  // without the shallow comparison unrelated store changes would render the strip again.
  const people = useTSelector(
    ({ entities }) => members.slice(0, FACES).flatMap(member => entities.peeps.get(member) ?? []),
    isShallowEqual,
  );
  if (members.length === 0) return null;
  // The number of crews is told from two on; a single crew gets the singular label alone.
  const hasMany = crews.length > 1;
  return (
    <PressableOpacity
      aria-label="Crew"
      onPress={() => dispatch(openUrl({ url: `zephora://peep_bubbles/${pk}` }))}
      style={[styles.box, style]}
    >
      <View style={styles.top}>
        <CrewText plural={hasMany} />
        {hasMany && <Text style={type.caption}>{crews.length}</Text>}
        <View style={styles.filler} />
        <Icon name={ICON_FRIEND} size={16} color={palette.accent} />
        {!!count && <Text style={type.caption}>{count}</Text>}
      </View>
      <View style={styles.people}>
        {people.map(({ pk: peepId, photos, first_name: name }) => (
          <View key={peepId} style={styles.person}>
            <CroppedPhoto photo={photos?.[0]} style={styles.photo} />
            <Text numberOfLines={1} style={styles.name}>
              {name}
            </Text>
          </View>
        ))}
      </View>
    </PressableOpacity>
  );
});

/**
 * Four faces need 4 × 40 + 3 × 2 = 166 across. In a row 130 wide three fit (124), and the fourth
 * wraps below the fixed height.
 */
const styles = StyleSheet.create({
  box: {
    flexShrink: 1,
    justifyContent: 'center',
    gap: 4,
    padding: 6,
    borderTopRightRadius: theme.roundness,
    borderBottomRightRadius: theme.roundness,
    backgroundColor: palette.surface,
  },
  top: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  filler: { flex: 1 },
  // On narrow screens those who find no room are left out.
  people: { flexDirection: 'row', flexWrap: 'wrap', gap: 2, height: 56, overflow: 'hidden' },
  person: { width: 40, alignItems: 'center' },
  photo: { width: 40, height: 40, borderRadius: 20 },
  name: { ...type.caption, fontSize: 11 },
});
