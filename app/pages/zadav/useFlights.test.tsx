// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { expect, test, vi } from 'vitest';

import { MapCameraContext, MapRefContext, type CameraHandle } from '../../foundation/contexts';
import { syncEntities } from '../../state/entities';
import rootReducer from '../../state/rootReducer';
import { useFlights } from './useFlights';

test('a city that comes late leaves the map where somebody has taken it, until they choose another', async () => {
  // The hook waits on a timer before it flies, so the test has to run the clock itself.
  vi.useFakeTimers();
  const store = createStore(rootReducer);
  const flights: unknown[] = [];
  // Each flight marks the map as taken, as a moving map might. The later flights only happen if
  // the hook withdraws that mark after its own.
  const camera: CameraHandle = {
    setCamera({ centerCoordinate }) {
      flights.push(centerCoordinate);
      hook.result.current.isTaken.current = true;
    },
  };
  const map = { getZoom: async () => 1, insertItem: () => {} };
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>
      <MapRefContext value={{ current: map }}>
        <MapCameraContext value={{ current: camera }}>{children}</MapCameraContext>
      </MapRefContext>
    </Provider>
  );
  const hook = renderHook((city: number) => useFlights(city), { wrapper, initialProps: 1 });
  // Emptying the list with splice lets each expectation see just the flights its own step caused.
  const flightsAfter = async (work: () => void) => {
    await act(async () => work());
    await vi.runAllTimersAsync();
    return flights.splice(0);
  };
  // A city's pk serves as both its coordinates, so a flight to [1, 1] can only mean city 1.
  const learn = (pk: number) => {
    const bubbles = { [pk]: { pk, latitude: pk, longitude: pk } };
    store.dispatch(syncEntities({ response: { entities: { bubbles } } }));
  };

  expect(await flightsAfter(() => hook.result.current.onUserLocation([9, 9]))).toEqual([[9, 9]]);
  expect(store.getState().user.isPatching).toBe(true);
  expect(await flightsAfter(() => learn(1))).toEqual([[1, 1]]);
  // City 2 isn't in the store yet, so the goal falls back to the user at [9, 9].
  expect(await flightsAfter(() => hook.rerender(2))).toEqual([[9, 9]]);
  hook.result.current.isTaken.current = true;
  expect(await flightsAfter(() => learn(2))).toEqual([]);
  // Choosing another city clears the mark, and city 1 is already known, so the map flies again.
  expect(await flightsAfter(() => hook.rerender(1))).toEqual([[1, 1]]);
});
