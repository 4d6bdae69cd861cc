/*
 * Shows a chosen place as a button that opens the picker. It keeps no state: the picker receives
 * `onChange` directly, and the new place comes back through the `place` prop once the form has
 * stored it.
 */
import { StyleSheet, Text, View } from 'react-native';

import { PressableButton } from '../../Components/Buttons/PressableButton';
import { Icon } from '../../Components/media/Icon';
import { ICON_PLACE } from '../../foundation/icons';
import type { GooglePlace } from '../../foundation/places';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { navigate } from '../../navigation/helpers';

interface Props {
  /**
   * Null shows "Select Location". With only an address, that takes the large line and is not
   * repeated below; with both, the address stands under the name.
   */
  place: GooglePlace | null;
  /**
   * Passed to the picker as it is, undefined included.
   */
  nearby?: boolean;
  onChange: (place: GooglePlace) => void;
}

/** A form's place; a press chooses another one. */
export const PlaceField = ({ place, nearby, onChange }: Props) => (
  <PressableButton
    onPress={() =>
      navigate('placePicker', { initialSearchText: place?.name, nearby, onChangePlace: onChange })
    }
    style={styles.field}
  >
    <Icon name={ICON_PLACE} size={28} color={palette.place} />
    <View style={styles.texts}>
      <Text style={type.title} numberOfLines={2}>
        {place?.name || place?.address || 'Select Location'}
      </Text>
      {!!place?.name && !!place.address && (
        <Text style={type.detail} numberOfLines={2}>
          {place.address}
        </Text>
      )}
    </View>
  </PressableButton>
);

const styles = StyleSheet.create({
  field: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 64 },
  texts: { flex: 1 },
});
