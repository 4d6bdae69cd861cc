/*
 * A press asks the server for a new crew, puts its records into the store, tells the caller
 * through `onCreated` and then opens the chat by a link, with `creating` true meanwhile. A failure
 * is logged and not passed on, so the caller only sees `creating` fall back to false.
 */
import { useState } from 'react';
import { useDispatch } from 'react-redux';

import { createCrew } from '../api/endpoints/gatherings';
import { rlog, toError } from '../foundation/log';
import { syncEntities } from '../state/entities';
import { openUrl } from '../state/navigationActions';
import type { Pk } from '../state/records';
import { selectRequester } from '../state/selectors/core';
import { useTSelector } from './useTSelector';

/** Gives a call that starts a crew in a community and opens its chat. */
export function useCreateCrewOnPress(bubbleId: Pk | null | undefined, onCreated?: () => void) {
  const dispatch = useDispatch();
  const requester = useTSelector(selectRequester);
  const [creating, setCreating] = useState(false);

  const onCreatePress = async () => {
    if (!requester || !bubbleId) return;
    setCreating(true);
    try {
      const response = await createCrew(requester, { bubbleId });
      // The records go in before the link is dispatched, so the chat can find its crew on opening.
      dispatch(syncEntities({ response }));
      onCreated?.();
      dispatch(openUrl({ url: `zephora://convos/${response.result.id}` }));
    } catch (error) {
      rlog.error(`Error creating crew: ${toError(error).message}`);
    }
    setCreating(false);
  };

  return { onCreatePress: () => void onCreatePress(), creating };
}
