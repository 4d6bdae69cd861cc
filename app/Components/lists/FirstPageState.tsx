import { Image, StyleSheet, Text, useWindowDimensions, View } from 'react-native';

import { zephoraOko1 } from '../../foundation/images';
import { palette } from '../../foundation/theme';
import type { Feed } from '../../hooks/useFeedFetch';
import { Button } from '../Buttons/Button';
import { ShimmeringView } from './ShimmeringView';

function Person({ size }: { size: number }) {
  return (
    <View style={styles.person}>
      <ShimmeringView style={{ width: size, height: size, borderRadius: size / 2 }} />
      <View style={styles.lines}>
        <ShimmeringView style={[styles.line, styles.name]} />
        <ShimmeringView style={[styles.line, styles.detail]} />
      </View>
    </View>
  );
}

function Post() {
  const { width } = useWindowDimensions();
  return (
    <View style={styles.post}>
      <Person size={52} />
      <ShimmeringView style={[styles.line, styles.message]} />
      <ShimmeringView style={{ height: Math.min(width, 600) }} />
    </View>
  );
}

const Posts = () => (
  <>
    <Post />
    <Post />
  </>
);

const Rows = () =>
  Array.from({ length: 8 }, (_, index) => (
    <View key={index} style={styles.row}>
      <Person size={40} />
    </View>
  ));

interface Props {
  feed: Pick<Feed, 'refreshing' | 'error' | 'fetchFeedInitial'> & { items: readonly object[] };
  /** What the list will consist of. */
  of: 'posts' | 'rows';
}

/** Stands below a list that has no items yet: their outlines while they load, and a way on when they failed to. */
export function FirstPageState({ feed: { items, refreshing, error, fetchFeedInitial }, of }: Props) {
  if (items.length > 0) return null;
  if (refreshing)
    return (
      <View role="status" aria-label="Loading">
        {of === 'posts' ? <Posts /> : <Rows />}
      </View>
    );
  if (!error || error.name === 'AbortError') return null;
  return (
    <View style={styles.failure}>
      <Image source={zephoraOko1} resizeMode="contain" style={styles.mascot} aria-hidden />
      <Text style={styles.text}>This didn’t make it here.</Text>
      <Button text="Try again" mode="outlined" color={palette.text} onPress={() => fetchFeedInitial()} />
    </View>
  );
}

const styles = StyleSheet.create({
  post: { gap: 12, paddingTop: 12, marginBottom: 4, backgroundColor: palette.surface },
  row: { height: 72, justifyContent: 'center' },
  person: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 12 },
  lines: { flex: 1, gap: 8 },
  line: { height: 12, borderRadius: 6 },
  name: { width: '55%' },
  detail: { width: '30%' },
  message: { marginHorizontal: 12 },
  failure: { alignItems: 'center', gap: 16, padding: 16, paddingTop: 72 },
  mascot: { width: 96, height: 96 },
  text: { color: palette.text, fontSize: 16 },
});
