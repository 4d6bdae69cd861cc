import { useEffect } from 'react';

import { backButton } from '../platform/backButton';
import { useEffectEvent } from './useEffectEvent';

/**
 * Lets "back" on a phone or in a browser leave something that is no route: a dialog, a step of a page. The last
 * one that opened goes first, and always before the screens below.
 */
export function useBackButton(isOpen: boolean, goBack: () => void) {
  const leave = useEffectEvent(goBack);
  useEffect(() => (isOpen ? backButton.listen({ goBack: () => leave() }) : undefined), [isOpen]);
}
