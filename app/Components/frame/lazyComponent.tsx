import { startTransition, useEffect, useState, type ComponentType, type FunctionComponent } from 'react';

import { sleep } from '../../foundation/timing';

const RETRY_AFTER_MS = 1000;
/** As long as for data. */
const LONGEST_WAIT_MS = 30_000;
/** Browsers ask only once for a script that doesn't answer, so that soon the page had better load anew. */
const SECOND_WAIT_MS = 3000;

const Nothing = () => null;

export type LazyComponent<P> = FunctionComponent<P> & {
  /** Fetches the code before anybody has asked for it; gives false when it doesn't come. */
  preload: () => Promise<unknown>;
};

/**
 * A component whose code loads when it is first drawn. React's own `lazy` would keep the fallback for at least
 * 300 ms, however soon the code is there.
 */
export function lazyComponent<P extends object>(
  load: () => Promise<ComponentType<P>>,
  Fallback: ComponentType = Nothing,
): LazyComponent<P> {
  let known: ComponentType<P> | undefined;
  let waitMs = LONGEST_WAIT_MS;
  // The line may have failed for a moment only.
  const loadPatiently = () => load().catch(() => sleep(RETRY_AFTER_MS).then(load));
  const fetchCode = async () => (known ??= await loadPatiently());

  function LazyComponent(props: P) {
    const [Loaded, setLoaded] = useState(() => known);
    const [failure, setFailure] = useState<Error>();
    useEffect(() => {
      if (Loaded) return;
      // A transition is drawn bit by bit, so that a large screen doesn't hold up touches.
      fetchCode().then(component => startTransition(() => setLoaded(() => component)), setFailure);
      const timer = setTimeout(() => {
        waitMs = SECOND_WAIT_MS;
        setFailure(new TypeError('Importing a module takes too long'));
      }, waitMs);
      return () => clearTimeout(timer);
    }, [Loaded]);
    if (failure) throw failure;
    return Loaded ? <Loaded {...props} /> : <Fallback />;
  }
  // Whoever opens it later sees what went wrong, if that still does.
  return Object.assign(LazyComponent, { preload: () => fetchCode().catch(() => false) });
}
