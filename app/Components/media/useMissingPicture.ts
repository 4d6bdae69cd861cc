import { useEffect, useState } from 'react';

import { onOutdated } from '../../api/line';

const FIRST_PAUSE_MS = 2000;
const LONGEST_PAUSE_MS = 60_000;

/** A picture that didn't come is missing until the line is back. Nobody may notice that, so it is also asked for at times. */
export function useMissingPicture(address: string | undefined) {
  const [state, setState] = useState({ address, isMissing: false, timesFailed: 0 });
  if (state.address !== address) setState({ address, isMissing: false, timesFailed: 0 });
  const { isMissing, timesFailed } = state;
  useEffect(() => {
    if (!isMissing) return undefined;
    const pauseMs = Math.min(FIRST_PAUSE_MS * 2 ** (timesFailed - 1), LONGEST_PAUSE_MS);
    const tryAgain = () => setState({ address, isMissing: false, timesFailed });
    const timer = setTimeout(tryAgain, pauseMs);
    const stopListening = onOutdated(tryAgain);
    return () => {
      clearTimeout(timer);
      stopListening();
    };
  }, [address, isMissing, timesFailed]);
  const onError = () => setState({ address, isMissing: true, timesFailed: timesFailed + 1 });
  return [isMissing, onError, timesFailed > 0] as const;
}
