/*
 * Shows a plan's place by name and distance, next to a button for a ride. The place is looked up
 * by its id; pressing the texts opens the place's own page, and the car button hands the whole
 * record to openUberToPlace. The plan's own name for the place changes the wording alone, not
 * where either press leads.
 */
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { logError } from '../../foundation/log';
import { openUberToPlace } from '../../foundation/outsideMaps';
import { pointDistString } from '../../foundation/places';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useCurrentLocation, useSelectPlace } from '../../hooks/lookups';
import { openUrl } from '../../state/navigationActions';
import type { Pk } from '../../state/records';

interface Props {
  placeId: Pk;
  /** What the plan calls the place. */
  nameOverride?: string | null;
  style?: StyleProp<ViewStyle>;
}

/** Where a plan is, how far that is, and a ride there. */
export function PlaceWidget({ placeId, nameOverride, style }: Props) {
  const dispatch = useDispatch();
  const place = useSelectPlace(placeId);
  const distance = pointDistString(place?.location_point, useCurrentLocation());
  // Comes after the hooks, which React needs in the same order on every render, so the distance
  // above has to cope with a missing place.
  if (!place) return null;
  // An empty override counts as none: '' gives place.name, while 'Rooftop' gives 'Rooftop'.
  const name = nameOverride || place.name;
  return (
    <View style={[styles.row, style]}>
      <PressableOpacity
        onPress={() => dispatch(openUrl({ url: `zephora://places/${placeId}` }))}
        style={styles.texts}
      >
        <Text style={styles.name} numberOfLines={2}>
          {name}
        </Text>
        {!!distance && (
          <Text style={type.caption} numberOfLines={1}>
            {distance}
          </Text>
        )}
      </PressableOpacity>
      <OkoIconButton
        icon="car"
        label={`Ride to ${name}`}
        size={20}
        onPress={() => void openUberToPlace(place).catch(logError)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', flexShrink: 1 },
  texts: { flexShrink: 1, minHeight: 44, justifyContent: 'center' },
  name: { ...type.detail, color: palette.placeLight, fontWeight: '700' },
});
