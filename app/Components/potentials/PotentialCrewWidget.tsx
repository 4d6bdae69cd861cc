/*
 * Draws a framed box with a community's icon, the size of somebody's crew and the crew's pictures.
 * The crew comes from the caller and the community from the store, and the box needs both, so it
 * is absent until the community is loaded.
 */
import { memo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { palette, theme, withAlpha } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectBubble } from '../../hooks/lookups';
import type { Peep, Pk } from '../../state/records';
import { CrewText } from '../convos/CrewText';
import { Image } from '../media/Image';

interface Props {
  /**
   * Just the two crew fields, so data kept per stack will do and no whole person is needed.
   */
  extraData?: Pick<Peep, 'crew_photo_urls' | 'num_crew_members'>;
  bubbleId: Pk | null;
  style?: StyleProp<ViewStyle>;
}

/** With whom somebody goes to an event. */
export const PotentialCrewWidget = memo(function PotentialCrewWidget({ extraData, bubbleId, style }: Props) {
  const bubble = useSelectBubble(bubbleId);
  // Missing data, a missing count and a count of 0 all end here, so the box never announces a crew
  // of 0.
  if (!extraData?.num_crew_members || !bubble) return null;
  // The two are independent: a count of 5 with 3 addresses shows the number 5 above 3 pictures.
  // Addresses are also the list keys, so they must differ within a crew.
  const { num_crew_members: count, crew_photo_urls: urls } = extraData;
  return (
    <View style={[styles.box, style]}>
      <View style={styles.line}>
        {!!bubble.icon_url && (
          <Image source={{ uri: bubble.icon_url }} contentFit="contain" style={styles.icon} />
        )}
        <Text>
          <CrewText />
          <Text style={styles.count}> {count}</Text>
        </Text>
      </View>
      {!!urls?.length && (
        <View style={[styles.line, styles.photos]}>
          {urls.map(uri => (
            <Image key={uri} source={{ uri }} style={styles.photo} />
          ))}
        </View>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  box: {
    padding: 4,
    gap: 4,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: palette.divider,
    borderRadius: theme.roundness,
    backgroundColor: withAlpha('#000000', 0.2),
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  photos: { flexWrap: 'wrap' },
  icon: { width: 40, height: 40 },
  count: type.detail,
  photo: {
    width: 40,
    height: 40,
    borderRadius: 20,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: palette.divider,
  },
});
