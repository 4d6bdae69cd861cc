/*
 * Draws one row for a place from the outside search: its name, how far it is from here, and a
 * button that opens it in maps. Pressing the row reports the choice through onPress, which carries
 * no argument, so the caller has to know which place the row stands for. Photo and ratings are
 * extras that a caller has to ask for.
 */
import { memo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { refToPhotoUri, type FoundPlace } from '../../api/outsidePlaces';
import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { PressableButton } from '../../Components/Buttons/PressableButton';
import { Icon } from '../../Components/media/Icon';
import { Image } from '../../Components/media/Image';
import { triggerHaptic } from '../../foundation/haptics';
import { logError } from '../../foundation/log';
import { openGooglePlace } from '../../foundation/outsideMaps';
import { pointDistString } from '../../foundation/places';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { isolated } from '../../foundation/visibleText';
import { nounString } from '../../foundation/wording';
import { useCurrentLocation } from '../../hooks/lookups';

interface Props {
  placeData: FoundPlace;
  showPhoto?: boolean;
  showRatings?: boolean;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A place that the outside search has found. */
export const PlacePickerCell = memo(function PlacePickerCell({
  placeData,
  showPhoto = false,
  showRatings = false,
  onPress,
  style,
}: Props) {
  // A place may lack a rating, and the 0 keeps toFixed from failing on undefined. The number of
  // ratings gets no default, as a missing or zero count hides that line altogether.
  const { name, place_id: placeId, photos, rating = 0, user_ratings_total: numRatings } = placeData;
  const distance = pointDistString(placeData.geometry.location, useCurrentLocation());
  const choose = () => {
    triggerHaptic('impactMedium');
    onPress();
  };
  // The double negations matter: a count of 0 would otherwise become a child of the View itself,
  // and React Native accepts bare text only inside Text. An empty distance leaves its line out in
  // the same way.
  return (
    <PressableButton onPress={choose} style={[styles.row, style]}>
      {showPhoto && photos?.[0] && (
        <Image source={{ uri: refToPhotoUri(photos[0].photo_reference) }} style={styles.photo} />
      )}
      <View style={styles.texts}>
        <Text style={styles.name}>{isolated(name)}</Text>
        {!!distance && <Text style={type.caption}>{distance}</Text>}
        {showRatings && !!numRatings && (
          <Text style={type.caption}>
            {numRatings} {nounString('rating', numRatings)}
            {'   '}
            {rating.toFixed(1)} <Icon name="star" size={12} color={palette.textMedium} />
          </Text>
        )}
      </View>
      {!!placeId && (
        <OkoIconButton
          icon="google"
          label="Open in maps"
          size={20}
          onPress={() => void openGooglePlace(name, placeId).catch(logError)}
        />
      )}
    </PressableButton>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 64, paddingHorizontal: 12 },
  photo: { width: 60, height: 60, borderRadius: 4 },
  texts: { flex: 1 },
  name: { ...type.title, fontWeight: '700' },
});
