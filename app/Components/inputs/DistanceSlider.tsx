/*
 * Lets someone choose a distance in miles, with a line above the slider that puts it into words.
 * The parent owns the distance: a drag goes out through onChange and comes back as milesAway. The
 * same words are shown and read out by screen readers.
 */
import { StyleSheet, Text, View } from 'react-native';

import {
  POTENTIALS_MILES_AWAY_DEFAULT,
  POTENTIALS_MILES_AWAY_MAX,
  POTENTIALS_MILES_AWAY_MIN,
} from '../../foundation/people';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { OkoSlider } from './OkoSlider';

interface LineProps {
  title: string;
  value: string;
  color?: string;
}

/** What a slider is about, and where it stands. */
export const SliderLine = ({ title, value, color = palette.text }: LineProps) => (
  <View style={styles.line}>
    <Text style={type.body}>{title}</Text>
    <Text style={[styles.value, { color }]}>{value}</Text>
  </View>
);

interface Props {
  title?: string;
  milesAway?: number | null;
  /**
   * Gets null only if canBeEveryone is set and the slider is at its maximum; otherwise the maximum
   * is sent as a plain number.
   */
  onChange: (milesAway: number | null) => void;
  color: string;
  /** The far end stands for everyone, wherever they are. */
  canBeEveryone?: boolean;
  /** What it means that no distance is chosen. */
  unsetText?: string;
}

/** Chooses how far away people may be. */
export function DistanceSlider({
  title = 'Distance',
  milesAway,
  onChange,
  color,
  canBeEveryone = true,
  unsetText = 'Everyone',
}: Props) {
  // Without a distance the words are unsetText, while the thumb stands at
  // POTENTIALS_MILES_AWAY_DEFAULT.
  const text = milesAway ? `within ${milesAway} miles` : unsetText;
  return (
    <View>
      <SliderLine title={title} value={text} color={color} />
      <OkoSlider
        value={milesAway ?? POTENTIALS_MILES_AWAY_DEFAULT}
        minimum={POTENTIALS_MILES_AWAY_MIN}
        maximum={POTENTIALS_MILES_AWAY_MAX}
        onChange={miles => onChange(canBeEveryone && miles >= POTENTIALS_MILES_AWAY_MAX ? null : miles)}
        label={title}
        valueText={text}
        color={color}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', justifyContent: 'space-between', gap: 8 },
  value: { ...type.body, fontWeight: '600' },
});
