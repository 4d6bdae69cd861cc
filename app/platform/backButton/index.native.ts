/*
 * Hands Android's hardware back presses to `goBack`. `canGoBack` is asked anew at each press, so
 * `refresh` has nothing to do.
 */
import { BackHandler } from 'react-native';

import type { BackButton } from './types';

export const backButton: BackButton = {
  listen({ goBack, canGoBack = () => true }) {
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      const isPossible = canGoBack();
      if (isPossible) goBack();
      // False passes the press on to the listener registered before this one, and at last to the
      // system.
      return isPossible;
    });
    return () => subscription.remove();
  },
  refresh() {},
};
