/*
 * Checks how a filter becomes the server's query and how the chips rewrite the filter. The toggles
 * return only the fields they change, so the tests spread each result over the filter before it
 * and carry that state into the next press.
 */
import { expect, test } from 'vitest';

import type { Bubble } from '../../state/records';
import { customRange, toEventsQuery, toggleUpcoming, togglePreset, type EventsFilter } from './eventsFilter';

const start: EventsFilter = { datePreset: 'ALL', orderedChrono: false, nearbySelected: true };
/**
 * Differs from the city's point, so that the expected text tells which of the two was used.
 */
const here = { lat: 1, lng: 2 };
const city = { pk: 4, latitude: 30, longitude: 40 } as unknown as Bubble;

test.each([
  ['nearby', start, { here }, '1,2'],
  ['nearby, but nobody knows where that is', start, {}, undefined],
  ['a city', { ...start, bubbleId: 4, nearbySelected: false }, { here, city }, '30,40'],
  ['everywhere', { ...start, nearbySelected: false }, { here }, undefined],
])('searching %s asks around %4$s', (_, filter, around, point) => {
  expect(toEventsQuery(filter, { text: '', ...around }).around_point).toBe(point);
});

test('the days of a link are asked for as they are written', () => {
  // In UTC the end is already 6 July, 07:00; expecting the 5th proves that the day is cut from the
  // text and not converted.
  const query = toEventsQuery(
    { ...start, dateStart: '2026-07-03', dateEnd: '2026-07-05T23:00:00-08:00' },
    { text: 'jazz' },
  );
  expect(query).toMatchObject({
    date_preset: 'ALL',
    date_start: '2026-07-03',
    date_end: '2026-07-05',
    q: 'jazz',
  });
});

test('each chip clears what another one had set', () => {
  const range = { ...start, ...customRange('2026-07-03', '2026-07-05') };
  expect(range.datePreset).toBe('CUSTOM');
  // The range brings its custom days along, so the nulls show that the preset removed them.
  const week = { ...range, ...togglePreset(range, 'WEEK_CURRENT') };
  expect(week).toMatchObject({ datePreset: 'WEEK_CURRENT', dateStart: null, dateEnd: null });
  expect(togglePreset(week, 'WEEK_CURRENT').datePreset).toBe('ALL');
  const upcoming = { ...week, ...toggleUpcoming(week) };
  expect(upcoming).toMatchObject({ datePreset: 'ALL', orderedChrono: true });
  expect(toggleUpcoming(upcoming).orderedChrono).toBe(false);
});
