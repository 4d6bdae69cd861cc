/*
 * Mounts the app's own navigator in a test, over a new store in which a person is already signed
 * in, and gives back the means to drive it and to ask where it stands. The sign-in and the records
 * go in before the first render. What follows goes through the returned dispatch, which lets React
 * catch up.
 */
import { act, render } from '@testing-library/react';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { afterAll } from 'vitest';

import { sleep } from '../app/foundation/timing';
import { getCurrentRoute, getRootRouteNameList } from '../app/navigation/helpers';
import { navigationRootSaga } from '../app/navigation/router';
import RootNavigator from '../app/shell/RootNavigator';
import { createStore } from '../app/state/createStore';
import { syncEntities } from '../app/state/entities';
import { openUrl } from '../app/state/navigationActions';
import type { Entities } from '../app/state/records';
import { loginSuccess } from '../app/state/slices/user';

export const OWN_PK = 1;

// The browser tells late where its back button has led.
afterAll(() => sleep(50));

/** The app's own navigator with its links, for a person who is signed in. */
export async function mountNavigator(entities: Partial<Entities> = {}) {
  const store = createStore(navigationRootSaga);
  // Signing in waits for this, so that a late restore can't land on top of it.
  await store.rehydrated;
  store.dispatch(loginSuccess(undefined, OWN_PK, true));
  store.dispatch(syncEntities({ response: { result: null, entities } }));
  const screen = render(
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      <Provider store={store}>
        <RootNavigator />
      </Provider>
    </SafeAreaProvider>,
  );
  const dispatch = async (action: Parameters<typeof store.dispatch>[0]) => {
    // The pause is inside act, so updates that follow within that turn are applied before the
    // caller goes on.
    await act(async () => {
      store.dispatch(action);
      await sleep(0);
    });
  };
  // Lets effects and promises of the first render finish before a test looks.
  await act(async () => {});
  const open = (path: string) => dispatch(openUrl({ url: `zephora://${path}` }));

  return {
    screen,
    store,
    dispatch,
    open,
    /** The names of the open routes, from the root down. */
    way: () => getRootRouteNameList(),
    current: () => getCurrentRoute(),
  };
}
