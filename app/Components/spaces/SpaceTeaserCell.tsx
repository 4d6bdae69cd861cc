/*
 * Draws a live room as a card whose status line changes by itself as time passes. useNow supplies
 * the time, statusOf turns it and the room's open_period into words and a flag, and the flag
 * colours the line. A press dispatches openUrl with an address made from the room's pk.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { serverNow } from '../../foundation/clock';
import { timeAgo, toCalendarTime } from '../../foundation/dates';
import { getRandomAccent, palette } from '../../foundation/theme';
import { useIsInSight } from '../../hooks/renders';
import { useNow } from '../../hooks/timing';
import { openUrl } from '../../state/navigationActions';
import type { Space } from '../../state/records';
import { PressableButton } from '../Buttons/PressableButton';
import { Image } from '../media/Image';
import { MovingPlayground } from './MovingPlayground';

const TICK_MS = 2000;

/**
 * The end is asked for before the beginning, because a period that is over has both behind it: for
 * 10:00 to 11:00, at 11:30 the other order would answer "Happening Now".
 */
function statusOf({ open_period: period }: Space, timeMs: number) {
  // A room without a period has no times to compare and counts as open.
  if (!period) return { text: 'Open Now', isOn: true };
  const { lower, upper } = period;
  if (upper && Date.parse(upper) < timeMs) return { text: `Ended ${timeAgo(upper, timeMs)}`, isOn: false };
  if (lower && Date.parse(lower) < timeMs) return { text: 'Happening Now', isOn: true };
  return { text: lower ? toCalendarTime(lower, timeMs) : '', isOn: false };
}

/** A live room as a card, with rockets for as long as one looks at it. */
export const SpaceTeaserCell = memo(function SpaceTeaserCell({ space }: { space: Space }) {
  const dispatch = useDispatch();
  const { pk, name, promo_image_url: uri, theme_color: color, tinsel } = space;
  // One reading of the clock serves both the comparisons and the words, so they can't contradict
  // each other within a render.
  const { text, isOn } = statusOf(space, useNow(TICK_MS, useIsInSight(), serverNow));
  return (
    <PressableButton
      overlayColor={getRandomAccent(0.32)}
      onPress={() => dispatch(openUrl({ url: `zephora://spaces/${pk}` }))}
      style={styles.card}
    >
      <View style={styles.top}>
        {!!uri && <Image source={{ uri }} style={styles.picture} />}
        <MovingPlayground color={color ?? palette.accent} style={styles.playground} />
      </View>
      <Text numberOfLines={2} style={styles.name}>
        {name}
      </Text>
      <Text style={[styles.line, isOn && { color: palette.accent }]}>{text}</Text>
      {!!tinsel && <Text style={styles.line}>{tinsel}</Text>}
    </PressableButton>
  );
});

/**
 * Padding leaves 184 of the card's 200, so the rockets get 104 beside a picture of 80, or all 184
 * without one.
 */
const styles = StyleSheet.create({
  card: { width: 200, padding: 8, borderRadius: 4, overflow: 'hidden', backgroundColor: palette.surface },
  top: { flexDirection: 'row' },
  picture: { width: 80, height: 60, marginBottom: 4, borderRadius: 4 },
  playground: { flex: 1, height: 60 },
  name: { fontSize: 18, fontWeight: '500', color: palette.text },
  line: { fontSize: 14, lineHeight: 20, color: palette.text },
});
