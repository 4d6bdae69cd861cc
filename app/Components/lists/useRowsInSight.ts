import { useState } from 'react';
import { Platform } from 'react-native';

import { useIsInSight } from '../../hooks/renders';

/**
 * The rows of a page that lies hidden have no height in browsers, and a list that took in others there would lose its
 * place. It does so when somebody sees it again.
 */
export function useRowsInSight<Item>(data: readonly Item[]) {
  const isInSight = useIsInSight();
  const [shown, setShown] = useState(data);
  const isWaiting = Platform.OS === 'web' && !isInSight && data.length > 0 && shown.length > 0;
  if (!isWaiting && shown !== data) setShown(data);
  return isWaiting ? shown : data;
}
