/*
 * Draws one person's card, with the photos filling it and the name and details on a shade above
 * them. The person, the pulse and the crew are read from the store by id, so the caller passes no
 * records. The measured height decides how many details are laid over the picture. A tap on the
 * middle of the photo and one on the text both end in onPress.
 */
import { memo } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { distString } from '../../foundation/places';
import { palette, theme } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { nounString } from '../../foundation/wording';
import { useComponentHeight } from '../../hooks/layout';
import { useSelectActivePulseForPeep, useSelectPeep } from '../../hooks/lookups';
import { useTSelector } from '../../hooks/useTSelector';
import type { Pk } from '../../state/records';
import { toStackId } from '../../state/slices/potentials';
import { PhotoShade } from '../media/PhotoShade';
import { PhotoSwiper } from '../media/PhotoSwiper';
import { PeepName } from '../peeps/PeepName';
import { PulseBar } from '../peeps/PulseBar';
import { PlanStoryProfileWidget } from './PlanStoryProfileWidget';
import { PotentialCrewWidget } from './PotentialCrewWidget';
import type { PlaceOfStack } from './usePotentials';

/** On a lower card, as below an event's head on small phones, more than the first lines would hide the face. */
const LOW_CARD = 280;

interface Props extends PlaceOfStack {
  peepId: Pk;
  onPress?: () => void;
}

/** One person of the card stack. */
export const PotentialCard = memo(function PotentialCard({ peepId, bubbleId, huddleId, onPress }: Props) {
  const peep = useSelectPeep(peepId);
  const pulse = useSelectActivePulseForPeep(peepId);
  const stack = toStackId(bubbleId, huddleId);
  // Crew data are kept by stack and then by person, because the same person may stand in several
  // stacks with different company. Either level can be missing, which leaves the crew undefined.
  const crew = useTSelector(({ potentials }) => potentials.extraDataByStackByPeep[stack]?.[peepId]);
  const [height, onLayout] = useComponentHeight<number>(LOW_CARD);
  // A card exactly 280 high still has everything. At 279 the plan, the pulse and the tagline go,
  // while name, crew, location, distance and mutual friends stay.
  const isLow = height < LOW_CARD;
  // Must stay below the hooks, whose number may not change between renders of the same card.
  if (!peep) return null;
  // The count of mutual friends is turned into a boolean before it guards any output below, since
  // React would print a bare 0.
  const { photos, num_mutual_friends: mutual, shows_location, location_text, tagline } = peep;
  // Shares a line with the mutual friends, which appears if either is there. Two non-breaking
  // spaces after the distance keep them apart.
  const distance = distString(peep);
  return (
    <View onLayout={onLayout} style={styles.card}>
      <PhotoSwiper
        photos={photos ?? []}
        scrollEnabled={false}
        showPageControl
        onPressCenter={onPress}
        style={StyleSheet.absoluteFill}
      />
      <PhotoShade style={styles.shade}>
        {!isLow && !!peep.featured_plan && <PlanStoryProfileWidget planId={peep.featured_plan} />}
        {!isLow && pulse && <PulseBar peepId={peepId} pulse={pulse} numberOfLines={2} showActionButton />}
        <Pressable role="button" onPress={onPress}>
          <View style={styles.line}>
            <View style={styles.name}>
              <PeepName peep={peep} fontSize={24} />
            </View>
            {!!bubbleId && <PotentialCrewWidget extraData={crew} bubbleId={bubbleId} style={styles.crew} />}
          </View>
          {shows_location && !!location_text && (
            <Text numberOfLines={1} style={type.body}>
              {location_text}
            </Text>
          )}
          {(!!distance || !!mutual) && (
            <Text style={type.body}>
              {distance && `${distance}\u00a0\u00a0`}
              {!!mutual && (
                <Text style={styles.friends}>{`${mutual} ${nounString('mutual friend', mutual)}`}</Text>
              )}
            </Text>
          )}
          {!isLow && !!tagline && (
            <Text style={type.body} numberOfLines={2}>
              {tagline}
            </Text>
          )}
        </Pressable>
      </PhotoShade>
    </View>
  );
});

/**
 * The card clips its content, as the photos reach its edges and would otherwise cover the rounded
 * corners.
 */
const styles = StyleSheet.create({
  card: { flex: 1, borderRadius: theme.roundness, overflow: 'hidden', backgroundColor: palette.surface },
  shade: { gap: 8 },
  line: { flexDirection: 'row', alignItems: 'flex-end', gap: 8 },
  name: { flex: 1 },
  // A large crew takes more rows, not the name's room.
  crew: { maxWidth: '55%' },
  friends: { color: palette.friend, fontWeight: '500' },
});
