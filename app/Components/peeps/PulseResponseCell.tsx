/*
 * Looks up who sent a pulse response and shows it as a row with an action button.
 */
import { memo } from 'react';

import { useSelectPeep } from '../../hooks/lookups';
import type { PulseResponse } from '../../state/records';
import { PeepCellActionButton } from './PeepCellActionButton';
import { ResponseRow } from './ResponseRow';

/** An answer to a pulse. A Hey takes up the talk. */
export const PulseResponseCell = memo(function PulseResponseCell({
  pulseResponse,
}: {
  pulseResponse: PulseResponse;
}) {
  const peep = useSelectPeep(pulseResponse.peep);
  // The response holds only the person's key, so nothing shows until their record is found.
  if (!peep) return null;
  return (
    <ResponseRow
      peep={peep}
      response={pulseResponse}
      end={<PeepCellActionButton peep={peep} referrer="Diruva" />}
    />
  );
});
