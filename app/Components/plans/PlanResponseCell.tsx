/*
 * Looks up who sent a plan response and draws it as a row, ending in an action button whose
 * referrer names the response by its pk.
 */
import { memo } from 'react';

import { useSelectPeep } from '../../hooks/lookups';
import type { PlanResponse } from '../../state/records';
import { PeepCellActionButton } from '../peeps/PeepCellActionButton';
import { ResponseRow } from '../peeps/ResponseRow';

/** What somebody answered to the user's week. */
export const PlanResponseCell = memo(function PlanResponseCell({
  planResponse,
}: {
  planResponse: PlanResponse;
}) {
  const peep = useSelectPeep(planResponse.peep);
  // While the lookup gives no peep, the row is left out altogether.
  if (!peep) return null;
  return (
    <ResponseRow
      peep={peep}
      response={planResponse}
      end={
        <PeepCellActionButton
          peep={peep}
          referrer={`planResponse|${planResponse.pk}`}
          showHeySnack
          showAcceptInsteadOfHey
        />
      }
    />
  );
});
