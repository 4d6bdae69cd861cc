import { memo } from 'react';

import { OKO_PK } from '../../foundation/people';
import { useRecord } from '../../hooks/lookups';
import type { FeedItemKey } from '../../state/records';
import { FeedCell } from '../feeds/feedCells';
import { ContactCell } from './ContactCell';
import { MatchAddCell } from './MatchAddCell';

/** A row of the lists from which people are added; nobody adds the mascot. */
export const PersonToAdd = memo(function PersonToAdd({ feedItemKey }: { feedItemKey: FeedItemKey }) {
  const { schema, id } = feedItemKey;
  const contact = useRecord('peepContacts', schema === 'peepContacts' ? id : null);
  const convo = useRecord('convos', schema === 'convos' ? id : null);
  if (contact) return <ContactCell peepContact={contact} />;
  if (convo?._model_type !== 'Match') return <FeedCell feedItemKey={feedItemKey} />;
  return convo.peep === OKO_PK ? null : <MatchAddCell convoPk={convo.pk} />;
});
