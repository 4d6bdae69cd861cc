import { useEffect, useRef, useState } from 'react';
import { AppState } from 'react-native';

import { changesAnswered, countConfirmed } from '../api/client';
import type { Endpoint } from '../api/endpoint';
import { hasStatus } from '../foundation/errors';
import { useOnAppForeground } from './appState';
import { useEachMinute } from './present';
import { useNavigationOptional, useOnReturn } from './renders';
import { useAsk } from './useAsk';
import { useEffectEvent } from './useEffectEvent';

export interface RecordFetch {
  isFetching: boolean;
  /** The request has an answer, good or bad. */
  isAnswered: boolean;
  error?: Error;
  tryAgain: () => void;
}

/**
 * Brings a page's record into the store: when the page opens, when it is about another one, on each return to it or to
 * the app, and each minute, as others change it. The failure is told by the page itself. Nothing is asked while there is
 * no request.
 */
export function useRecordFetch<Request extends object>(
  endpoint: Endpoint<Request, unknown>,
  request: Request | null,
): RecordFetch {
  const key = request && JSON.stringify(request);
  const askedKey = useRef<string | null>(null);
  const [outcome, setOutcome] = useState<{ key: string | null; error?: Error }>();
  const [ask, isFetching] = useAsk(endpoint, {
    done: () => setOutcome({ key: askedKey.current }),
    failed: error => setOutcome({ key: askedKey.current, error }),
  });

  const fetch = async () => {
    if (!request) return;
    // An answer that is on its way may tell of the time before, and another one follows it.
    askedKey.current = isFetching ? null : key;
    if (isFetching) return;
    await ask(request);
  };
  const fetchWhenNew = useEffectEvent(() => {
    if (key !== askedKey.current) void fetch();
  });
  useEffect(() => fetchWhenNew(), [key, isFetching]);
  useOnAppForeground(() => void fetch());
  useEachMinute(() => {
    // What is gone stays gone.
    if (!hasStatus(outcome?.error, 404)) void fetch();
  });
  const navigation = useNavigationOptional();
  // Some answers count as read.
  const isLookedAt = () => AppState.currentState === 'active' && navigation?.isFocused() !== false;
  useOnReturn(async () => {
    const before = countConfirmed();
    await fetch();
    // What was changed on the screen before may arrive only now, and this answer tells of the time before.
    await changesAnswered();
    if (countConfirmed() !== before && askedKey.current === key && isLookedAt()) await fetch();
  });

  const tryAgain = () => {
    setOutcome(undefined);
    void fetch();
  };
  // What was answered once stands until the page hears otherwise.
  const isAnswered = !!outcome && outcome.key === key;
  return { isFetching, isAnswered, error: isAnswered ? outcome.error : undefined, tryAgain };
}
