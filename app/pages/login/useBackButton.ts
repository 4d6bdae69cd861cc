import { useEffect, useEffectEvent } from 'react';
import { BackHandler, Platform } from 'react-native';

import { listenToBrowserBack, syncBrowserHistory } from '../../navigation/browserHistory';

/** Lets the back button of the phone or the browser go back within a page that is no route. */
export function useBackButton(canGoBack: boolean, goBack: () => void) {
  const isPossible = useEffectEvent(() => canGoBack);
  const leave = useEffectEvent(goBack);

  useEffect(() => {
    if (Platform.OS === 'web')
      return listenToBrowserBack({ canGoBack: () => isPossible(), goBack: () => leave() });
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      if (!isPossible()) return false;
      leave();
      return true;
    });
    return () => subscription.remove();
  }, []);
  useEffect(() => syncBrowserHistory({ canGoBack: () => canGoBack }), [canGoBack]);
}
