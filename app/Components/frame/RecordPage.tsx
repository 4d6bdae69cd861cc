import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { HttpError } from '../../foundation/errors';
import { palette } from '../../foundation/theme';
import type { RecordFetch } from '../../hooks/useRecordFetch';
import { LoadFailure } from '../lists/LoadFailure';
import { Outlines } from '../lists/Outlines';
import { PlaceholderNavbar } from './Navbar';

const GONE = 'This isn’t here any more.';

interface Props<Found> {
  record: Found | null | undefined;
  fetch: RecordFetch;
  /** Stands above the page from the first moment. Give null where the content brings its own. */
  navbar?: ReactNode;
  /** What shows until the record is there, as large as what comes. */
  outlines?: ReactNode;
  children: (record: Found) => ReactNode;
}

const isHidden = (record: object) => '_inactive' in record && !!record._inactive;

/** What no further request can mend, in words. */
function finalReason(record: object | null | undefined, error?: Error) {
  if (record && isHidden(record)) return GONE;
  if (!(error instanceof HttpError)) return undefined;
  if (error.statusCode === 404) return GONE;
  return !record && error.statusCode === 403 ? error.message || GONE : undefined;
}

/**
 * A page about one record: what the store knows shows at once, and the page says so when the record is on its way,
 * failed to come or is gone.
 */
export function RecordPage<Found extends object>({
  record,
  fetch,
  navbar = <PlaceholderNavbar />,
  outlines = <Outlines of="rows" />,
  children,
}: Props<Found>) {
  const reason = finalReason(record, fetch.error);
  const draw = () => {
    if (reason) return <LoadFailure text={reason} />;
    if (record) return children(record);
    return fetch.isAnswered ? <LoadFailure onTryAgain={fetch.tryAgain} /> : outlines;
  };
  return (
    <View style={styles.page}>
      {navbar}
      {draw()}
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: palette.background } });
