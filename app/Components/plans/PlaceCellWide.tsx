import { memo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { pointDistString } from '../../foundation/places';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { isolated } from '../../foundation/visibleText';
import { nounString } from '../../foundation/wording';
import { useCurrentLocation, useSelectPlace } from '../../hooks/lookups';
import { openUrl } from '../../state/navigationActions';
import type { Pk, Place } from '../../state/records';
import { PressableButton } from '../Buttons/PressableButton';
import { Icon } from '../media/Icon';
import { Image } from '../media/Image';

interface Props {
  /**
   * Used for the page's address as well as the lookup, so opening the page works even before the
   * place is found.
   */
  placeId: Pk;
  /** Takes the place instead of opening its page. */
  onPress?: (place?: Place | null) => void;
  style?: StyleProp<ViewStyle>;
}

/** A venue or a city, and how much goes on there. */
export const PlaceCellWide = memo(function PlaceCellWide({ placeId, onPress, style }: Props) {
  const dispatch = useDispatch();
  const place = useSelectPlace(placeId);
  const distance = pointDistString(place?.location_point, useCurrentLocation(), false);
  // The filter drops a count that is null, undefined or 0, so no "0" is printed. With 12 visits
  // and no upcoming events one entry stays; with 12 and 3 both stay. The index used for the dash
  // is that of the filtered list, so a dash stands only between two shown counts.
  const counts = [
    { noun: 'visit', count: place?.attendance },
    { noun: 'upcoming event', count: place?.num_upcoming_events },
  ].filter(({ count }) => count);
  const open = () => dispatch(openUrl({ url: `zephora://places/${placeId}` }));
  // A caller's handler gets the place as it was found, which may be nothing, so it has to cope
  // with that.
  return (
    <PressableButton
      onPress={() => (onPress ? onPress(place) : open())}
      shouldRasterizeIOS
      renderToHardwareTextureAndroid
      style={[styles.row, style]}
    >
      <View style={styles.frame}>
        {place?.image_url ? (
          <Image source={{ uri: place.image_url }} style={StyleSheet.absoluteFill} />
        ) : (
          <Icon name="calendar-blank" size={20} color={palette.placeholder} />
        )}
      </View>
      <View style={styles.texts}>
        <View style={styles.line}>
          <Text numberOfLines={2} style={styles.name}>
            {isolated(place?.name)}
          </Text>
          {!!distance && <Text style={type.caption}>{distance}</Text>}
        </View>
        <Text style={type.detail}>
          {counts.map(({ noun, count }, index) => (
            <Text key={noun}>
              {index > 0 && ' - '}
              <Text style={styles.count}>{count}</Text> {nounString(noun, count)}
            </Text>
          ))}
        </Text>
      </View>
    </PressableButton>
  );
});

/**
 * The name takes the free width of its line, which keeps the distance at the right edge.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 72, paddingHorizontal: 12 },
  frame: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: 4,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: palette.divider,
  },
  texts: { flex: 1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { ...type.title, flex: 1, fontWeight: '700' },
  count: { fontWeight: '700' },
});
