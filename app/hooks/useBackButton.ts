import { useEffect } from 'react';

import { backButton } from '../platform/backButton';
import { useIsInSight } from './renders';
import { useEffectEvent } from './useEffectEvent';

/**
 * Lets "back" on a phone or in a browser leave something that is no route: a dialog, a step of a page. The last
 * one that opened goes first, and always before the screens below. While another page covers it, that one goes.
 */
export function useBackButton(isOpen: boolean, goBack: () => void) {
  const leave = useEffectEvent(goBack);
  const isInFront = useIsInSight() && isOpen;
  useEffect(() => (isInFront ? backButton.listen({ goBack: () => leave() }) : undefined), [isInFront]);
}
