/*
 * Creates the app's store with its root worker, socket middleware and fetch for missed messages,
 * then lends its dispatch to the navigation code. Work that needs the saved user waits for
 * rehydration.
 */
import { getFeedEarly } from '../api/feedPages';
import { HOME_FEED_PAGE, homeFeedPath } from '../api/homeFeed';
import { fetchMissedMessages } from '../api/missedMessages';
import { createSocketMiddleware } from '../api/socket/middleware';
import { lendDispatch } from '../navigation/sharing';
import { keptFiles } from '../platform/keptFiles';
import { createStore } from '../state/createStore';
import { selectRequester } from '../state/selectors/core';
import { root } from './rootWorker';

const RECONNECT_MS = 4000;

export const store = createStore(
  root,
  createSocketMiddleware({ reconnectInterval: RECONNECT_MS, reconnectOnClose: true }),
  fetchMissedMessages,
);

lendDispatch(store.dispatch);

void store.rehydrated.then(() => {
  const state = store.getState();
  const { vxPk, active } = state.user;
  if (vxPk && active) getFeedEarly(selectRequester(state), homeFeedPath(vxPk), HOME_FEED_PAGE);
  // Passed as a function, so the whole state is turned into text only if keptFiles calls it.
  if (vxPk) keptFiles.forgetAllBut(() => JSON.stringify(state));
});
