import { fetchBubbleSingle } from '../api/endpoints/bubbles';
import { useSelectBubble, type MaybePk } from './lookups';
import { useRecordFetch } from './useRecordFetch';

/** The community that a page belongs to. It is fetched when the app doesn't know it yet. */
export function useBubble(bubbleId: MaybePk) {
  const bubble = useSelectBubble(bubbleId);
  const fetch = useRecordFetch(fetchBubbleSingle, bubbleId && !bubble ? { bubbleId } : null);
  return { bubble, fetch };
}
