/*
 * Makes a friend link for a person when the component mounts, and again whenever the person
 * changes or a new attempt is asked for.
 */
import { useEffect, useState } from 'react';

import { rlog, toError } from '../foundation/log';
import { useOnReturn } from '../hooks/renders';
import type { Peep } from '../state/records';
import { genPeepLink } from './sharing';

/** The link by which others become this person's friends. */
export function useFriendLink(peep: Peep | null | undefined) {
  const [link, setLink] = useState<string>();
  const [hasFailed, setHasFailed] = useState(false);
  // The effect depends on this number, so raising it makes the link anew for the same person.
  const [attempt, setAttempt] = useState(0);

  useEffect(() => {
    if (!peep) return undefined;
    let isCurrent = true;
    genPeepLink(peep, true).then(
      made => isCurrent && setLink(made),
      error => {
        rlog.error(`Error generating peep link: ${toError(error).message}`);
        if (isCurrent) setHasFailed(true);
      },
    );
    // A result that arrives after the person changed or the component left is ignored.
    return () => {
      isCurrent = false;
    };
  }, [peep, attempt]);

  const tryAgain = () => {
    setHasFailed(false);
    setAttempt(attempt + 1);
  };
  useOnReturn(() => {
    if (hasFailed) tryAgain();
  });
  // A failure is reported only while there is no link to show.
  return { link, hasFailed: hasFailed && !link, tryAgain };
}
