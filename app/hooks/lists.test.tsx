// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { createRef, type ReactNode } from 'react';
import { Dimensions } from 'react-native';
import { beforeEach, expect, test, vi } from 'vitest';

import { MapCameraContext, MapRefContext, type CameraHandle, type MapHandle } from '../foundation/contexts';
import { EMPTY_SET } from '../foundation/frozen';
import { feedKeyExtractor, unionFeedItems } from '../state/feedItems';
import type { FeedItemKey } from '../state/records';
import { useRefreshOnReturn, useSegmentedConf, useViewableCells, useViewableFeedCells } from './lists';
import { useZoomToLocation } from './mapSheet';
import type { Feed } from './useFeedFetch';

const screen = vi.hoisted(() => ({ isFocused: true }));
vi.mock('./renders', () => ({
  useIsInSight: () => screen.isFocused,
  useOnReturn: (callback: () => void) => callback(),
}));
vi.mock('@react-navigation/native', () => ({ useFocusEffect: () => {} }));
vi.mock('@gorhom/bottom-sheet', () => ({ useBottomSheetInternal: () => null }));
vi.mock('../platform/location', () => ({ location: {} }));

beforeEach(() => {
  screen.isFocused = true;
});

const key = (schema: FeedItemKey['schema'], id: number | string): FeedItemKey => ({ schema, id });

test('a union keeps the first list and adds what is new, once', () => {
  const plan = { ...key('plans', 7), isNew: true };
  expect(unionFeedItems([plan], [key('peeps', 7), key('plans', 7), key('peeps', 7)])).toEqual([
    plan,
    key('peeps', 7),
  ]);
  const raw = { pk: 1, _model_type: 'Peep' };
  expect(
    unionFeedItems(
      [raw],
      [
        { ...raw, name: 'x' },
        { pk: 1, _model_type: 'Plan' },
      ],
    ),
  ).toHaveLength(2);
});

test.each<[string, Partial<Feed>, string[]]>([
  ['a short list is fetched anew', { items: [key('plans', 7)] }, ['fetch']],
  ['one that was read on stays where it is', { items: [key('plans', 7)], hasReadOn: true }, ['look']],
  ['an empty one stays still', { items: [] }, ['look']],
  ['one that failed is left to its feed', { items: [], error: new TypeError() }, []],
  ['one that refreshes already goes on', { items: [key('plans', 7)], refreshing: true }, []],
])('when one returns, %s', (_, feed, done) => {
  const calls: string[] = [];
  const lookAgain = async () => {
    calls.push('look');
    return undefined;
  };
  const fetchFeedInitial = () => void calls.push('fetch');
  renderHook(() => useRefreshOnReturn({ ...feed, lookAgain, fetchFeedInitial } as Feed));
  expect(calls).toEqual(done);
});

test('nothing on a hidden screen counts as seen', () => {
  const { result, rerender } = renderHook(() => useViewableFeedCells(() => null));
  const report = () =>
    act(() =>
      result.current.onViewableItemsChanged({ viewableItems: [{ key: feedKeyExtractor(key('plans', 7)) }] }),
    );
  report();
  const { get } = result.current.visibleKeys;
  const keys = get();
  expect([...keys]).toEqual([feedKeyExtractor(key('plans', 7))]);
  report();
  expect(get()).toBe(keys);
  screen.isFocused = false;
  rerender();
  expect(get()).toBe(EMPTY_SET);
});

test('a component that follows what is in sight is drawn anew only when that differs', () => {
  const draw = vi.fn(useViewableCells);
  const { result } = renderHook(draw);
  const report = (...keys: string[]) =>
    act(() => result.current.onViewableItemsChanged({ viewableItems: keys.map(name => ({ key: name })) }));
  report('a', 'b');
  expect([...result.current.viewableKeys]).toEqual(['a', 'b']);
  report('b', 'a');
  expect(draw).toHaveBeenCalledTimes(2);
});

test('a segmented control starts where it is told to', () => {
  const confs = [
    { key: 'a', title: 'All' },
    { key: 'b', title: 'Best' },
  ];
  const { result } = renderHook(() => useSegmentedConf(confs, 'b'));
  expect(result.current).toMatchObject({
    selectedIndex: 1,
    selectedKey: 'b',
    controlValues: ['All', 'Best'],
  });
  act(() => result.current.onChange({ nativeEvent: { selectedSegmentIndex: 0 } }));
  expect(result.current.selectedConf).toBe(confs[0]);
});

test('the map keeps a closer view when asked to', async () => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  const setCamera = vi.fn<CameraHandle['setCamera']>();
  const camera = Object.assign(createRef<CameraHandle>(), { current: { setCamera } });
  const map = Object.assign(createRef<MapHandle>(), {
    current: { getZoom: async () => 15, insertItem() {} },
  });
  const wrapper = ({ children }: { children: ReactNode }) => (
    <MapCameraContext value={camera}>
      <MapRefContext value={map}>{children}</MapRefContext>
    </MapCameraContext>
  );
  const { result } = renderHook(() => useZoomToLocation(), { wrapper });
  await result.current({ lat: 1, lng: 2 }, 13);
  await result.current({ lat: 1, lng: 2 }, 13, true);
  await result.current(null, 13);
  expect(
    setCamera.mock.calls.map(([{ centerCoordinate, zoomLevel }]) => [centerCoordinate, zoomLevel]),
  ).toEqual([
    [[2, 1], 13],
    [[2, 1], 15],
  ]);

  // A tablet was turned, and the sheet with it.
  vi.spyOn(Dimensions, 'get').mockReturnValue({ width: 1280, height: 756, scale: 1, fontScale: 1 });
  await result.current({ lat: 1, lng: 2 }, 13);
  expect(setCamera.mock.lastCall?.[0].padding?.paddingBottom).toBe(0.63 * 700);
});
