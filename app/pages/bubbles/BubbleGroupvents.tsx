/*
 * Lists what the groupvents endpoint of one bubble returns, with a limit of 12 sent along in the
 * query.
 */
import { useMemo } from 'react';

import { SearchList } from '../../Components/feeds/SearchList';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import type { ScreenProps } from '../../navigation/screenProps';

/** The group chats and gatherings of a festival. */
export function BubbleGroupvents({ route }: ScreenProps<'bubbleGroupvents'>) {
  // Memoised so that useFeedFetch gets the same object at each render.
  const query = useMemo(() => ({ limit: 12 }), []);
  const feed = useFeedFetch(`/bubbles/${route.params.bubbleId}/groupvents`, query);
  return <SearchList feed={feed} />;
}
