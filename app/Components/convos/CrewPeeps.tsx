/*
 * Lays out a crew in one line: on request the events it goes to, then the member total, then a
 * strip of faces that scrolls sideways. The crew comes from the store by its pk, and its members
 * are found in two steps, from the pks in peep_convos to the memberships and from those to the
 * people. Each item opens its own address through one shared helper.
 */
import { memo } from 'react';
import { ScrollView, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { ICON_FRIEND } from '../../foundation/icons';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectGathering } from '../../hooks/lookups';
import { useTSelector } from '../../hooks/useTSelector';
import { isShallowEqual } from '../../state/equality';
import { openUrl } from '../../state/navigationActions';
import type { Pk } from '../../state/records';
import { PressableOpacity } from '../Buttons/PressableOpacity';
import { GoesFirst } from '../lists/GoesFirst';
import { sideways } from '../lists/sideways';
import { CroppedPhoto } from '../media/CroppedPhoto';
import { Icon } from '../media/Icon';
import { Image } from '../media/Image';
import { CrewText } from './CrewText';

/**
 * The strip ends after this many faces; the total beside it still counts the whole crew.
 */
const FACES = 6;

interface Props {
  convoPk: Pk;
  /** The events that the crew goes to. */
  showBubble?: boolean;
  /**
   * On unless switched off, whereas showBubble is off unless asked for.
   */
  showTotal?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Who is in a crew, its founder with a star. */
export const CrewPeeps = memo(function CrewPeeps({
  convoPk,
  showBubble = false,
  showTotal = true,
  style,
}: Props) {
  const dispatch = useDispatch();
  const crew = useSelectGathering(convoPk);
  // Builds a new array on each run, so it needs isShallowEqual: compared by identity, the list
  // would look changed after every store update and render again. Inactive members and people not
  // loaded turn into empty arrays, which flatMap removes before the cut to six.
  const members = useTSelector(
    ({ entities }) =>
      (crew?.peep_convos ?? [])
        .map(pk => entities.peepConvos.get(pk))
        .flatMap(place => (place?.active && entities.peeps.get(place.peep)) || [])
        .slice(0, FACES),
    isShallowEqual,
  );
  // Stands below the selector because hooks may not be skipped; the selector copes with a missing
  // crew by giving an empty list.
  if (!crew) return null;
  const open = (path: string) => () => dispatch(openUrl({ url: `zephora://${path}` }));
  return (
    <View style={[styles.row, style]}>
      {showBubble &&
        crew.huddle_bubbles?.map(({ bubble }) => (
          <PressableOpacity key={bubble.pk} onPress={open(`bubbles/${bubble.pk}`)}>
            <View style={styles.bubble}>
              {!!bubble.icon_url && (
                <Image source={{ uri: bubble.icon_url }} contentFit="contain" style={styles.icon} />
              )}
              <CrewText />
            </View>
            <Text numberOfLines={1} style={styles.bubbleName}>
              {bubble.display_name}
            </Text>
          </PressableOpacity>
        ))}
      {showTotal && (
        <PressableOpacity
          aria-label="Members"
          onPress={open(`huddles/${convoPk}/members`)}
          style={styles.total}
        >
          <Icon name={ICON_FRIEND} size={16} color={palette.accent} />
          <Text style={type.detail}>{crew.num_peeps}</Text>
        </PressableOpacity>
      )}
      <GoesFirst>
        <ScrollView {...sideways}>
          <View style={styles.people}>
            {members.map(({ pk, photos, first_name: name }) => (
              <PressableOpacity
                key={pk}
                onPress={open(`peeps/${pk}`)}
                style={styles.person}
                aria-label={name}
              >
                <CroppedPhoto photo={photos?.[0]} style={styles.photo} />
                {pk === crew.owner && (
                  <Icon name="star" size={16} color={palette.accent} style={styles.star} />
                )}
                <Text numberOfLines={1} style={styles.name}>
                  {name}
                </Text>
              </PressableOpacity>
            ))}
          </View>
        </ScrollView>
      </GoesFirst>
    </View>
  );
});

/**
 * A photo of 30 is centred in a column of 40 and so begins 5 from the left. The star, 16 high from
 * 18 down, covers its lower left edge; a change of photo size has to move it.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  bubble: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  icon: { width: 50, height: 34 },
  bubbleName: { ...type.caption, maxWidth: 96 },
  people: { flexDirection: 'row', gap: 4 },
  person: { width: 40, alignItems: 'center' },
  photo: { width: 30, height: 30, borderRadius: 15 },
  star: { position: 'absolute', left: 0, top: 18 },
  name: { ...type.caption, fontSize: 11 },
  total: { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 44 },
});
