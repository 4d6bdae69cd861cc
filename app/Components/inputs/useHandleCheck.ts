import { useEffect, useRef, useState } from 'react';

import { validatePeepHandle } from '../../api/endpoints/people';
import { HANDLE_CHARS_REGEX } from '../../foundation/handles';
import { log, toError } from '../../foundation/log';
import { useCurrentPeep } from '../../hooks/lookups';
import { useEffectEvent } from '../../hooks/useEffectEvent';
import { useTSelector } from '../../hooks/useTSelector';
import { selectRequester } from '../../state/selectors/core';

const PAUSE_MS = 500;
const BEGINNING = /^[a-zA-Z0-9_.]?$/;
const RULE =
  'Can only container letters, numbers, underscores, and periods. Must be 2 or more characters long.';

interface Options {
  /** What the field holds already; it was typed at another time, so it is checked as well. */
  initialText?: string;
  /** Told when the server is asked and when it has answered. */
  setIsValidating?: (isValidating: boolean) => void;
  /** Told what is wrong with the handle; an empty text means nothing. */
  onVerdict: (message: string) => void;
}

/** Gives what is wrong with a handle, and the call that checks one while it is typed. */
export function useHandleCheck({ initialText, setIsValidating, onVerdict }: Options) {
  const requester = useTSelector(selectRequester);
  // Somebody may have none, and think better of one that they have begun.
  const ownHandle = useCurrentPeep()?.handle ?? '';
  const [message, setMessage] = useState('');
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // The handle that the server is or will be asked about.
  const asked = useRef<string | null>(null);
  useEffect(() => () => clearTimeout(timer.current), []);

  const report = (verdict: string) => {
    if (asked.current !== null) setIsValidating?.(false);
    asked.current = null;
    onVerdict(verdict);
  };
  const settle = (verdict: string) => {
    setMessage(verdict);
    report(verdict);
  };
  const ask = async (handle: string) => {
    let verdict = '';
    try {
      verdict = (await validatePeepHandle(requester, handle)).message ?? '';
    } catch (error) {
      log(`Error in validating handle: ${toError(error).message}`, true);
    }
    // The verdict on a text that has changed since says nothing about the one in the field.
    if (asked.current === handle) settle(verdict);
  };
  const check = (handle: string) => {
    if (!requester) return;
    clearTimeout(timer.current);
    // What was said is about another text.
    setMessage('');
    // What somebody is called already is theirs, whatever the rules are by now.
    if (handle === ownHandle) {
      settle('');
      return;
    }
    if (BEGINNING.test(handle)) {
      report(RULE);
      // Whoever types on needs no telling.
      timer.current = setTimeout(() => setMessage(RULE), PAUSE_MS);
      return;
    }
    if (HANDLE_CHARS_REGEX.exec(handle)?.[0] !== handle) {
      settle(RULE);
      return;
    }
    if (asked.current === null) setIsValidating?.(true);
    asked.current = handle;
    timer.current = setTimeout(() => void ask(handle), PAUSE_MS);
  };

  const checkInitialText = useEffectEvent(() => {
    if (initialText) check(initialText);
  });
  useEffect(() => {
    timer.current = setTimeout(() => checkInitialText(), 0);
  }, []);
  return [message, check] as const;
}
