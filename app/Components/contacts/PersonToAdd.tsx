import { OKO_PK } from '../../foundation/people';
import { feedCellWith } from '../feeds/feedCells';
import { MatchAddCell } from './MatchAddCell';

/** A row of the lists from which people are added; nobody adds the mascot. */
export const PersonToAdd = feedCellWith({
  Match: ({ pk, peep }) => (peep === OKO_PK ? null : <MatchAddCell convoPk={pk} />),
});
