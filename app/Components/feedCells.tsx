import { memo, Suspense } from 'react';

import { log, pp } from '../foundation/log';
import { useSelectFeedItem } from '../hooks/lookups';
import type { FeedItemKey } from '../state/records';
import { findCell, type RecordCells } from './recordCells';

/**
 * The row that draws a record in any list. Import what the first screens show; give the rest to `lazyCell`:
 * `const LookCell = lazyCell(() => import('./LookCell').then(file => file.LookCell));`
 */
const feedCells: RecordCells = {};

/** Any item of any list. */
export const FeedCell = memo(function FeedCell({ feedItemKey }: { feedItemKey: FeedItemKey }) {
  const record = useSelectFeedItem(feedItemKey);
  if (!record) {
    log(`No item stored in entities with key ${pp(feedItemKey)}`);
    return null;
  }
  const draw = findCell(feedCells, record);
  if (!draw) {
    const { _model_type: type, pk } = record as { _model_type?: string; pk?: number };
    log(`Trying to render unsupported item: ${type} ${pk}`);
    return null;
  }
  return <Suspense fallback={null}>{draw(undefined)}</Suspense>;
});
