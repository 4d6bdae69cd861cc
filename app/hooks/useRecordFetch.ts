import { useEffect, useRef, useState } from 'react';

import type { Endpoint } from '../api/endpoint';
import { useOnAppForeground } from './appState';
import { useOnReturn } from './renders';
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
 * Brings a page's record into the store: when the page opens, when it is about another one, and on each return to it or
 * to the app. The failure is told by the page itself. Nothing is asked while there is no request.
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

  const fetch = () => {
    if (!request || isFetching) return;
    askedKey.current = key;
    void ask(request);
  };
  const fetchWhenNew = useEffectEvent(() => {
    if (key !== askedKey.current) fetch();
  });
  useEffect(() => fetchWhenNew(), [key, isFetching]);
  useOnAppForeground(fetch);
  useOnReturn(fetch);

  const tryAgain = () => {
    setOutcome(undefined);
    fetch();
  };
  // What was answered once stands until the page hears otherwise.
  const isAnswered = !!outcome && outcome.key === key;
  return { isFetching, isAnswered, error: isAnswered ? outcome.error : undefined, tryAgain };
}
