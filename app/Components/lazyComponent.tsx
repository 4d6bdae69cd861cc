import { useEffect, useState, type ComponentType } from 'react';

const Nothing = () => null;

/**
 * A component whose code loads when it is first drawn. React's own `lazy` would keep the fallback for at least
 * 300 ms, however soon the code is there.
 */
export function lazyComponent<P extends object>(
  load: () => Promise<ComponentType<P>>,
  Fallback: ComponentType = Nothing,
): ComponentType<P> {
  let known: ComponentType<P> | undefined;
  return function LazyComponent(props: P) {
    const [Loaded, setLoaded] = useState(() => known);
    const [failure, setFailure] = useState<Error>();
    useEffect(() => {
      if (Loaded) return;
      load().then(component => {
        known = component;
        setLoaded(() => component);
      }, setFailure);
    }, [Loaded]);
    if (failure) throw failure;
    return Loaded ? <Loaded {...props} /> : <Fallback />;
  };
}
