/*
 * Draws RecordPage once for each outcome a fetch can have here, with no request sent. A table of
 * states pairs a hand-made fetch result with an optional record and optional outlines, and the
 * component turns each entry into an Example around a stage of fixed height. To show another
 * outcome, add an entry to the table.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Navbar } from '../../Components/frame/Navbar';
import { RecordPage } from '../../Components/frame/RecordPage';
import { Outlines } from '../../Components/lists/Outlines';
import { HttpError } from '../../foundation/errors';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import type { RecordFetch } from '../../hooks/useRecordFetch';
import type { Plan } from '../../state/records';
import { Example } from './Example';
import { story } from './samples';

/**
 * Hides the global fetch within this module. An error goes together with isAnswered true, as a
 * failed request has been answered, too.
 */
const fetch = (isAnswered: boolean, error?: Error): RecordFetch => ({
  isFetching: !isAnswered,
  isAnswered,
  error,
  tryAgain: () => {},
});

interface State {
  title: string;
  record?: Plan;
  fetch: RecordFetch;
  outlines?: ReactNode;
}
/**
 * Titles double as React keys, so no two may be equal. The last entry has both a record and a 404,
 * while the other failures have no record to fall back on.
 */
const states: State[] = [
  { title: 'filled', record: story, fetch: fetch(true) },
  { title: 'loading', fetch: fetch(false) },
  { title: 'loading a form', fetch: fetch(false), outlines: <Outlines of="fields" /> },
  { title: 'loading events', fetch: fetch(false), outlines: <Outlines of="cards" /> },
  { title: 'loading photos', fetch: fetch(false), outlines: <Outlines of="tiles" /> },
  { title: 'failed', fetch: fetch(true, new TypeError('Failed to fetch')) },
  { title: 'refused', fetch: fetch(true, new HttpError('Only members can see this plan.', 403)) },
  { title: 'gone', record: story, fetch: fetch(true, new HttpError('', 404)) },
];

export const PageExamples = () =>
  states.map(({ title, record, ...page }) => (
    <Example key={title} title={`RecordPage: ${title}`}>
      <View style={styles.stage}>
        <RecordPage record={record} {...page} navbar={<Navbar title="Plan" />}>
          {({ name }) => <Text style={[type.body, styles.text]}>{name}</Text>}
        </RecordPage>
      </View>
    </Example>
  ));

const styles = StyleSheet.create({
  stage: { height: 400, borderRadius: 8, overflow: 'hidden', borderWidth: 1, borderColor: palette.divider },
  text: { padding: 16 },
});
