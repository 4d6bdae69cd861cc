import { useEffect, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { GONE, hasEnded, hasStatus } from '../../foundation/errors';
import { palette } from '../../foundation/theme';
import type { RecordFetch } from '../../hooks/useRecordFetch';
import { forgetRecord } from '../../state/entities';
import { kindOfModelType } from '../../state/schemas';
import { AwaitedRecord } from '../lists/AwaitedRecord';
import { LoadFailure } from '../lists/LoadFailure';
import { Outlines } from '../lists/Outlines';
import { PlaceholderNavbar } from './Navbar';

interface Props<Found> {
  record: Found | null | undefined;
  /** For a record that has ended without being hidden. */
  isOver?: boolean;
  fetch: RecordFetch;
  /** Stands above the page from the first moment. Give null where the content brings its own, once it is there. */
  navbar?: ReactNode;
  /** What shows until the record is there, as large as what comes. */
  outlines?: ReactNode;
  children: (record: Found) => ReactNode;
}

const isHidden = (record: object) => '_inactive' in record && !!record._inactive;

interface Known {
  _model_type?: string;
  pk?: number;
}

function useForgetGone(record: Known | null | undefined, error?: Error) {
  const dispatch = useDispatch();
  const { _model_type: type, pk } = record ?? {};
  const kind = kindOfModelType(type);
  const isGone = hasEnded(kind, error);
  useEffect(() => {
    if (isGone && kind && pk) dispatch(forgetRecord(kind, pk));
  }, [dispatch, isGone, kind, pk]);
}

/**
 * A page about one record: what the store knows shows at once, and the page says so when the record is on its way,
 * failed to come or is gone.
 */
export function RecordPage<Found extends object>({
  record,
  isOver = false,
  fetch,
  navbar = <PlaceholderNavbar />,
  outlines = <Outlines of="rows" />,
  children,
}: Props<Found>) {
  const isGone = isOver || (!!record && isHidden(record)) || hasStatus(fetch.error, 404);
  useForgetGone(record as Known, fetch.error);
  const draw = () => {
    if (isGone) return <LoadFailure text={GONE} />;
    return record ? children(record) : <AwaitedRecord fetch={fetch} outlines={outlines} />;
  };
  return (
    <View style={styles.page}>
      {navbar ?? ((isGone || !record) && <PlaceholderNavbar />)}
      {draw()}
    </View>
  );
}

const styles = StyleSheet.create({
  page: {
    flex: 1,
    backgroundColor: palette.background,
    // Else phones lay a banner, which goes behind the bar above it, behind the page's own colour as well.
    isolation: 'isolate',
  },
});
