import { hiddenReason } from '../../foundation/errors';
import type { Feed } from '../../hooks/useFeedFetch';
import { ActivityFooter } from './ActivityFooter';
import { LoadFailure } from './LoadFailure';
import { Outlines, type OutlineShape } from './Outlines';

interface Props {
  feed: Pick<Feed, 'refreshing' | 'error'> & { items: readonly object[]; fetchFeedInitial: () => void };
  /** What the list will consist of. */
  of: OutlineShape;
  /** What the list shows when it knows more than the feed has brought. */
  shown?: readonly unknown[];
  /** For a screen that loads more than this list. */
  onTryAgain?: () => void;
}

/** Stands below a list that has no items yet: their outlines while they load, and a way on when they failed to. */
export function FirstPageState({
  feed,
  of,
  shown = feed.items,
  onTryAgain = () => feed.fetchFeedInitial(),
}: Props) {
  const { items, refreshing, error } = feed;
  // What happens to be known already is rarely all of it.
  if (shown.length > 0) return refreshing && items.length === 0 ? <ActivityFooter animating /> : null;
  if (refreshing) return <Outlines of={of} />;
  if (!error || error.name === 'AbortError') return null;
  const reason = hiddenReason(error);
  return reason ? <LoadFailure text={reason} /> : <LoadFailure error={error} onTryAgain={onTryAgain} />;
}
