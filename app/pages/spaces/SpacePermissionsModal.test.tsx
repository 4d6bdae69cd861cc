// @vitest-environment jsdom
import { act, fireEvent, render, screen } from '@testing-library/react';
import { AppState, type AppStateStatus } from 'react-native';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { expect, test, vi } from 'vitest';

import { permissions } from '../../platform/permissions';
import rootReducer from '../../state/rootReducer';
import { spacePermAccepted, spacePermModalShow } from '../../state/slices/spaces';
import { SpacePermissionsModal } from './SpacePermissionsModal';

// Holds the permission request open, reports the app as active in the meantime, and expects no
// dispatch until the request is answered.
test('the moment between the questions about camera and microphone is no refusal', async () => {
  const listeners: ((state: AppStateStatus) => void)[] = [];
  // Collects the listeners so that the test can play the app state changes itself.
  vi.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    listeners.push(listener);
    return { remove() {} };
  });
  let answerLast = () => {};
  // The microphone is still denied here, so a status check made during the request would count as
  // a refusal and hide the modal.
  vi.spyOn(permissions, 'check').mockResolvedValue({ camera: 'granted', microphone: 'denied' });
  vi.spyOn(permissions, 'request').mockReturnValue(
    new Promise(resolve => {
      answerLast = () => resolve({ camera: 'granted', microphone: 'granted' });
    }),
  );
  const store = createStore(rootReducer);
  store.dispatch(spacePermModalShow());
  // Spied on only after the modal has been opened, so the recorded calls are the component's own.
  const dispatch = vi.spyOn(store, 'dispatch');
  render(
    <Provider store={store}>
      <SpacePermissionsModal />
    </Provider>,
  );

  fireEvent.click(screen.getByRole('button', { name: 'continue' }));
  await act(async () => listeners.forEach(listener => listener('active')));
  expect(dispatch).not.toHaveBeenCalled();
  await act(async () => answerLast());
  // Exactly one action in total: the acceptance, with no hide before or after it.
  expect(dispatch.mock.calls).toEqual([[spacePermAccepted()]]);
});
