import { finalReason } from '../../foundation/errors';
import type { Feed } from '../../hooks/useFeedFetch';
import { LoadFailure } from './LoadFailure';
import { Outlines, type OutlineShape } from './Outlines';

interface Props {
  feed: Pick<Feed, 'refreshing' | 'error' | 'fetchFeedInitial'> & { items: readonly object[] };
  /** What the list will consist of. */
  of: OutlineShape;
}

/** Stands below a list that has no items yet: their outlines while they load, and a way on when they failed to. */
export function FirstPageState({ feed: { items, refreshing, error, fetchFeedInitial }, of }: Props) {
  if (items.length > 0) return null;
  if (refreshing) return <Outlines of={of} />;
  if (!error || error.name === 'AbortError') return null;
  const reason = finalReason(error);
  return reason ? <LoadFailure text={reason} /> : <LoadFailure onTryAgain={() => fetchFeedInitial()} />;
}
