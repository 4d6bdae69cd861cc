import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { OkoSegmentedControl } from '../../Components/Buttons/OkoSegmentedControl';
import { EmptyFeed } from '../../Components/lists/EmptyFeed';
import { FeedOkoList } from '../../Components/feeds/FeedOkoList';
import { palette } from '../../foundation/theme';
import { sleep } from '../../foundation/timing';
import type { FeedItemKey } from '../../state/records';
import { Example } from './Example';
import { faceless, groups, june, longName, longPlan, mara, seenStory, story, theo } from './samples';

const keysOf = (schema: FeedItemKey['schema'], records: { pk: number }[]): FeedItemKey[] =>
  records.map(({ pk }) => ({ schema, id: pk }));
const KEYS = [
  ...keysOf('peeps', [mara, theo, june]),
  ...keysOf('plans', [story, longPlan, seenStory]),
  ...keysOf('peeps', [longName, faceless]),
  ...keysOf('convos', groups),
];

const STATES = {
  Filled: { data: KEYS },
  Empty: { data: [] },
  Loading: { refreshing: true },
  Failed: { data: KEYS, error: new Error('Sorry, something went wrong with code 500') },
};
const TITLES = Object.keys(STATES) as (keyof typeof STATES)[];
const REFRESH_MS = 1500;

export function ListExamples() {
  const [selected, setSelected] = useState(0);
  const [isRefreshing, setIsRefreshing] = useState(false);
  const refresh = async () => {
    setIsRefreshing(true);
    await sleep(REFRESH_MS);
    setIsRefreshing(false);
  };
  return (
    <Example title="FeedOkoList: pull it, and scroll to hide its header">
      <OkoSegmentedControl
        values={TITLES}
        selectedIndex={selected}
        onChange={({ nativeEvent }) => setSelected(nativeEvent.selectedSegmentIndex)}
      />
      <View style={styles.stage}>
        <FeedOkoList
          key={selected}
          refreshing={isRefreshing}
          {...STATES[TITLES[selected]]}
          onRefresh={() => void refresh()}
          CollapsibleHeaderComponent={<Text style={styles.header}>A header that makes room</Text>}
          hasDynamicCollapsibleHeaderBorder
          EmptyComponent={<EmptyFeed text="Nobody here yet" />}
        />
      </View>
    </Example>
  );
}

const styles = StyleSheet.create({
  stage: { height: 560 },
  header: {
    padding: 14,
    color: palette.text,
    fontSize: 16,
    backgroundColor: palette.background,
  },
});
