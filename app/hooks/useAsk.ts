import { useCallback, useRef, useState } from 'react';
import { useDispatch, useStore } from 'react-redux';
import type { Action } from 'redux';

import type { Endpoint } from '../api/endpoint';
import { plainWords } from '../foundation/errors';
import { logError, toError } from '../foundation/log';
import { syncEntities } from '../state/entities';
import type { NormalizedResponse } from '../state/records';
import type { RootState } from '../state/rootReducer';
import { selectRequester } from '../state/selectors/core';
import { rememberScreen, toAction, type Sequel } from '../state/sequels';
import { aboutRequest, enqueueGlobalSnack, withdrawGlobalSnacks } from '../state/slices/globalSnacks';
import { useIsComponentMounted } from './renders';
import { useLatest } from './useLatest';

interface Options<Payload, Answer> {
  /** Runs only while the asking component is still there; what must happen anyway follows the promise. */
  done?: (answer: Answer, payload: Payload) => void;
  /** What opens then, or is said, also when the component has gone. */
  next?: (answer: Answer) => Sequel | void;
  /** Gives the words of the snack, or what happens in its place. */
  failed?: (error: Error) => string | Sequel | void;
}

const hasRecords = (answer: unknown): answer is NormalizedResponse =>
  typeof answer === 'object' && answer !== null && 'entities' in answer;

/**
 * Asks the server for something, once at a time: a press while a request runs does nothing. Records of the answer
 * go into the store. The promise gives the answer, or nothing when it failed, which the user has been told by then.
 */
export function useAsk<Payload, Answer>(
  endpoint: Endpoint<Payload, Answer>,
  options: Options<Payload, Answer> = {},
) {
  const dispatch = useDispatch();
  const store = useStore<RootState>();
  const [isAsking, setIsAsking] = useState(false);
  const isRunning = useRef(false);
  const isMounted = useIsComponentMounted();
  const latest = useLatest({ endpoint, options });

  const ask = useCallback(
    async (payload: Payload): Promise<Answer | undefined> => {
      const requester = selectRequester(store.getState());
      if (!requester || isRunning.current) return undefined;
      isRunning.current = true;
      setIsAsking(true);
      // A menu or form that was opened anew tries the same as the one before.
      const { endpoint } = latest.current;
      const about = aboutRequest(endpoint, payload);
      dispatch(withdrawGlobalSnacks({ about }));
      const isInFront = rememberScreen();
      const follow = (action: Action | void) => void (action && dispatch(action));
      try {
        const answer = await endpoint(requester, payload);
        if (hasRecords(answer)) dispatch(syncEntities({ response: answer }));
        // The screen may be about to close itself.
        const wasInFront = isInFront();
        if (isMounted.current) latest.current.options.done?.(answer, payload);
        const sequel = latest.current.options.next?.(answer);
        if (sequel) follow(toAction(sequel, wasInFront));
        return answer;
      } catch (caught) {
        const error = toError(caught);
        // Nobody waits for this answer any more.
        if (error.name === 'AbortError') return undefined;
        logError(error);
        const { failed = plainWords } = latest.current.options;
        const told = failed(error);
        if (typeof told === 'object') follow(toAction(told, isInFront(), about));
        else if (told) dispatch(enqueueGlobalSnack({ text: told, about }));
        return undefined;
      } finally {
        isRunning.current = false;
        setIsAsking(false);
      }
    },
    [dispatch, isMounted, latest, store],
  );
  return [ask, isAsking] as const;
}
