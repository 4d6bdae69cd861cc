import type { ReactNode } from 'react';

import { hiddenReason } from '../../foundation/errors';
import type { RecordFetch } from '../../hooks/useRecordFetch';
import { LoadFailure } from './LoadFailure';
import { OkoActivityIndicator } from './OkoActivityIndicator';

interface Props {
  fetch: RecordFetch;
  /** What shows while the record is on its way. */
  outlines?: ReactNode;
}

/** Stands in for a record that the store doesn't have. */
export function AwaitedRecord({ fetch, outlines = <OkoActivityIndicator /> }: Props) {
  const { error, isAnswered, tryAgain } = fetch;
  const reason = hiddenReason(error);
  if (reason) return <LoadFailure text={reason} />;
  return isAnswered ? <LoadFailure error={error} onTryAgain={tryAgain} /> : outlines;
}
