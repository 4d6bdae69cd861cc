import { Fragment, useEffect, useImperativeHandle, useRef } from 'react';
import {
  ScrollView,
  StyleSheet,
  View,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
} from 'react-native';

import { OLDEST_THRESHOLD, rowKey, type MessageRowsProps } from './rowsContract';

/**
 * In a browser a column that runs upwards does it all: it starts at its end and keeps its distance from there,
 * whatever comes in above.
 */
export function MessageRows({ rows, renderRow, header, onReachOldest, ref }: MessageRowsProps) {
  const list = useRef<ScrollView>(null);
  useImperativeHandle(
    ref,
    () => ({ scrollToNewest: () => list.current?.scrollTo({ y: 0, animated: false }) }),
    [],
  );

  // One page for each time that the end comes near, also when the page fails.
  const wasNear = useRef(false);
  useEffect(() => {
    wasNear.current = false;
  }, [rows.length]);
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    // Offsets count from the bottom, and are negative.
    const distance = contentSize.height - layoutMeasurement.height + contentOffset.y;
    const isNear = distance < layoutMeasurement.height * OLDEST_THRESHOLD;
    if (isNear && !wasNear.current) onReachOldest();
    wasNear.current = isNear;
  };

  return (
    <ScrollView
      ref={list}
      onScroll={onScroll}
      scrollEventThrottle={16}
      style={styles.list}
      contentContainerStyle={styles.content}
    >
      <View style={styles.header}>{header}</View>
      <View role="log">
        {rows.toReversed().map(row => (
          <Fragment key={rowKey(row)}>{renderRow(row)}</Fragment>
        ))}
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  list: { flexDirection: 'column-reverse', overflowX: 'hidden' } as object,
  // The browser holds on to the uppermost thing in sight, which should be a message.
  header: { overflowAnchor: 'none' } as object,
  content: { flexGrow: 1, justifyContent: 'space-between', paddingBottom: 6 },
});
