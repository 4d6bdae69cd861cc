import { memo } from 'react';

import { OKO_PK } from '../../foundation/people';
import { useRecord } from '../../hooks/lookups';
import type { FeedItemKey } from '../../state/records';
import { FeedCell } from '../feeds/feedCells';
import { MatchAddCell } from './MatchAddCell';

/** A row of the lists from which people are added; nobody adds the mascot. */
export const PersonToAdd = memo(function PersonToAdd({ feedItemKey }: { feedItemKey: FeedItemKey }) {
  const convo = useRecord('convos', feedItemKey.schema === 'convos' ? feedItemKey.id : null);
  if (convo?._model_type !== 'Match') return <FeedCell feedItemKey={feedItemKey} />;
  return convo.peep === OKO_PK ? null : <MatchAddCell convoPk={convo.pk} />;
});
