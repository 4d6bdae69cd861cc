/*
 * Wraps an endpoint so that a component can call it without awaiting it: the requester comes from
 * the store, the answer is synced, and the outcome is told through callbacks only.
 */
import { useDispatch } from 'react-redux';

import type { Endpoint } from '../api/endpoint';
import { rlog, toError } from '../foundation/log';
import { syncEntities } from '../state/entities';
import type { NormalizedResponse } from '../state/records';
import { selectRequester } from '../state/selectors/core';
import { useTSelector } from './useTSelector';

/** Gives a call of the server whose records go straight into the store. */
export function useSyncedApiFunc<Payload, Answer extends NormalizedResponse>(
  apiFn: Endpoint<Payload, Answer>,
  onSuccess?: (response: Answer) => void,
  onError?: () => void,
) {
  const dispatch = useDispatch();
  const requester = useTSelector(selectRequester);

  const call = async (payload: Payload) => {
    // Without a requester nothing is sent, and neither callback runs.
    if (!requester) return;
    try {
      const response = await apiFn(requester, payload);
      dispatch(syncEntities({ response }));
      // Comes after the sync, so the callback finds the new records in the store. If it throws,
      // `onError` runs too.
      onSuccess?.(response);
    } catch (error) {
      rlog.error(`ERROR calling api func: ${toError(error).message}`);
      onError?.();
    }
  };
  return (payload: Payload) => void call(payload);
}
