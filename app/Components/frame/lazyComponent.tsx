import { startTransition, useEffect, useState, type ComponentType, type FunctionComponent } from 'react';

import { sleep } from '../../foundation/timing';

const RETRY_AFTER_MS = 1000;
/** With 25 kB in a second the map takes 46 s. A page that loads anew, as after the second wait, would begin again. */
const LONGEST_WAIT_MS = 60_000;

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
      const timer = setTimeout(
        () => setFailure(new TypeError('Importing a module takes too long')),
        LONGEST_WAIT_MS,
      );
      return () => clearTimeout(timer);
    }, [Loaded]);
    if (failure) throw failure;
    return Loaded ? <Loaded {...props} /> : <Fallback />;
  }
  // Whoever opens it later sees what went wrong, if that still does.
  return Object.assign(LazyComponent, { preload: () => fetchCode().catch(() => false) });
}
