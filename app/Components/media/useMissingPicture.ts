import { useEffect, useState } from 'react';

const FIRST_PAUSE_MS = 2000;
const LONGEST_PAUSE_MS = 60_000;

/** A picture that didn't come is missing for a while and then asked for again: the line may be back. */
export function useMissingPicture(address: string | undefined) {
  const [state, setState] = useState({ address, isMissing: false, timesFailed: 0 });
  if (state.address !== address) setState({ address, isMissing: false, timesFailed: 0 });
  const { isMissing, timesFailed } = state;
  useEffect(() => {
    if (!isMissing) return undefined;
    const pauseMs = Math.min(FIRST_PAUSE_MS * 2 ** (timesFailed - 1), LONGEST_PAUSE_MS);
    const timer = setTimeout(() => setState({ address, isMissing: false, timesFailed }), pauseMs);
    return () => clearTimeout(timer);
  }, [address, isMissing, timesFailed]);
  const onError = () => setState({ address, isMissing: true, timesFailed: timesFailed + 1 });
  return [isMissing, onError, timesFailed > 0] as const;
}
