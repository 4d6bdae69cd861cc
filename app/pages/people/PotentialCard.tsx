/*
 * Draws one person as a full card: photos fill it, and the name, place, distance, mutual friends
 * and tagline stand on a shade at the bottom. Pressing the middle of the photos or the text calls
 * the same handler. The shade itself takes no touches, only its children do, so presses beside the
 * text reach the photos.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { PeepName } from '../../Components/peeps/PeepName';
import { PhotoSwiper } from '../../Components/media/PhotoSwiper';
import { palette, theme, withAlpha } from '../../foundation/theme';
import { distString } from '../../foundation/places';
import { nounString } from '../../foundation/wording';
import { useSelectPeep } from '../../hooks/lookups';
import type { Pk } from '../../state/records';

/**
 * Three colours go with the three stops 0, 0.4 and 1: the shade fades in over its upper 40 percent
 * and stays even below that, behind the text. The first is the same colour at zero opacity, so the
 * fade changes no hue.
 */
const SHADE = [
  withAlpha(palette.background, 0),
  withAlpha(palette.background, 0.65),
  withAlpha(palette.background, 0.65),
] as const;

interface Props {
  peepId: Pk;
  /**
   * Left out by a caller that only shows the card; the photos and the text then get no handler.
   */
  onPress?: () => void;
}

/** One person of the card stack. */
export const PotentialCard = memo(function PotentialCard({ peepId, onPress }: Props) {
  const peep = useSelectPeep(peepId);
  // An id may stand in the stack without its person being in the store, and the card then draws
  // nothing.
  if (!peep) return null;
  // The place needs both the person's consent flag and a text. A count of zero mutual friends
  // leaves out that part of the line.
  const { photos, num_mutual_friends: mutual, shows_location, location_text, tagline } = peep;
  const distance = distString(peep);
  return (
    <View style={styles.card}>
      <PhotoSwiper
        photos={photos ?? []}
        scrollEnabled={false}
        showPageControl
        onPressCenter={onPress}
        style={StyleSheet.absoluteFill}
      />
      <LinearGradient colors={SHADE} locations={[0, 0.4, 1]} style={styles.shade} pointerEvents="box-none">
        <Pressable onPress={onPress}>
          <PeepName peep={peep} fontSize={24} />
          {shows_location && !!location_text && <Text style={styles.text}>{location_text}</Text>}
          <Text style={styles.text}>
            {distance && `${distance}\u00a0\u00a0`}
            {!!mutual && (
              <Text style={styles.friends}>{`${mutual} ${nounString('mutual friend', mutual)}`}</Text>
            )}
          </Text>
          {!!tagline && (
            <Text style={styles.text} numberOfLines={2}>
              {tagline}
            </Text>
          )}
        </Pressable>
      </LinearGradient>
    </View>
  );
});

const styles = StyleSheet.create({
  card: { flex: 1, borderRadius: theme.roundness, overflow: 'hidden', backgroundColor: palette.surface },
  shade: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    paddingTop: 40,
    paddingHorizontal: 12,
    paddingBottom: 12,
  },
  text: { color: palette.text, fontSize: 15 },
  friends: { color: palette.friend, fontWeight: '500' },
});
