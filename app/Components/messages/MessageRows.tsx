import {
  memo,
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
  type RefObject,
} from 'react';
import {
  ScrollView,
  StyleSheet,
  View,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
} from 'react-native';

import { animateOnce } from '../../foundation/motion';
import { useEffectEvent } from '../../hooks/useEffectEvent';
import type { MessageRow } from '../../state/selectors/messages';
import { AT_NEWEST, OLDEST_THRESHOLD, rowKey, type MessageRowsProps } from './rowsContract';
import { fitRange, followRows, type DrawnRows, type RowRange } from './rowWindow';

const FIRST_ROWS = 30;
/** What has come while nobody scrolled is gone through each time that there are so many more. */
const MANY_ROWS = 50;
/** Of a row that was never drawn. */
const USUAL_HEIGHT = 50;

/** The list's parts, which in a browser are elements. */
interface Parts {
  list: RefObject<(ScrollView & HTMLElement) | null>;
  /** Holds the header. */
  top: RefObject<(View & HTMLElement) | null>;
  /** The drawn rows, the oldest first, between the room for those before and after them. */
  log: RefObject<(View & HTMLElement) | null>;
}

/** Draws what is in sight, and what soon will be. Other rows are nothing but room, as high as they were. */
function useRowWindow(rows: readonly MessageRow[], { list, log }: Parts) {
  const [known] = useState(() => new Map<string, number>());
  const [last, setLast] = useState<DrawnRows>({ from: 0, to: FIRST_ROWS, rows });
  const drawn = followRows(last, rows);
  const heightOf = (row: MessageRow) => known.get(rowKey(row)) ?? USUAL_HEIGHT;
  const roomFor = (hidden: readonly MessageRow[]) => hidden.reduce((sum, row) => sum + heightOf(row), 0);

  const fit = () => {
    const box = list.current;
    const elements = log.current?.children;
    // In a sheet that is still closed nothing is in sight.
    if (!box?.clientHeight || !elements) return;
    // The browser tells of another size a moment late, when fewer rows may be drawn.
    if (elements.length < drawn.to - drawn.from + 2) return;
    const heights = rows.map(heightOf);
    for (let index = drawn.from; index < drawn.to; index++) {
      // The oldest one comes first, after the room for those before it.
      heights[index] = elements[drawn.to - index].getBoundingClientRect().height;
      known.set(rowKey(rows[index]), heights[index]);
    }
    // Offsets count from the bottom, and are negative.
    const range = fitRange(drawn, heights, -box.scrollTop, box.clientHeight - box.scrollTop);
    if (range !== drawn) setLast({ ...range, rows });
  };
  // New messages are drawn anyway; only what came before them may be missing.
  const olderRows = rows.length - drawn.to;
  // Those before it stay as they are while messages come and go below them.
  // oxlint-disable-next-line react-hooks/exhaustive-deps
  const olderRoom = useMemo(() => roomFor(rows.slice(drawn.to)), [last, olderRows]);
  const fitOlder = useEffectEvent(fit);
  const size = Math.floor((drawn.to - drawn.from) / MANY_ROWS);
  useLayoutEffect(() => fitOlder(), [olderRows, size]);
  return { drawn, olderRoom, newerRoom: roomFor(rows.slice(0, drawn.from)), fit };
}

const holdsPlace = globalThis.CSS?.supports?.('overflow-anchor', 'auto') ?? true;

/**
 * Whoever reads back stays at their message while others come in below, or turn out higher than their room. Browsers
 * see to that themselves, but for Safari, and for none of them under another page.
 */
function useReadersPlace(
  rows: readonly MessageRow[],
  drawn: RowRange,
  isReadBack: RefObject<boolean>,
  { list, log }: Parts,
) {
  const lowest = useRef<{ key: string; belowPx: number }>(null);
  const isCovered = useRef(false);
  const hold = useEffectEvent(() => {
    const box = list.current;
    const wasCovered = isCovered.current;
    isCovered.current = !box?.clientHeight;
    // One that still tries there returns to the oldest row.
    box?.style.setProperty('overflow-anchor', isCovered.current ? 'none' : 'auto');
    const newest = rows.at(drawn.from);
    if (!box?.clientHeight || !log.current || !newest) return;
    const { children } = log.current;
    const bottomOf = (index: number) => children[index].getBoundingClientRect().bottom;
    const below = (row: number) => Math.round(bottomOf(children.length - 1) - bottomOf(drawn.to - row));
    const before = lowest.current;
    const place = rows.findIndex(row => rowKey(row) === before?.key);
    const isDrawn = place >= drawn.from && place < drawn.to;
    if (wasCovered && !isReadBack.current) box.scrollTop = 0;
    else if (before && isDrawn && isReadBack.current && (wasCovered || !holdsPlace))
      box.scrollTop -= below(place) - before.belowPx;
    lowest.current = { key: rowKey(newest), belowPx: below(drawn.from) };
  });
  useLayoutEffect(() => hold());
  useLayoutEffect(() => {
    const observer = new ResizeObserver(() => hold());
    observer.observe(list.current as HTMLElement);
    return () => observer.disconnect();
  }, [list]);
}

const RISE_MS = 200;

/** What has moved, the browser holds in place for somebody who reads back only once it was laid out anew. */
function layOutAnew(element: HTMLElement) {
  element.style.paddingTop = '1px';
  element.getBoundingClientRect();
  element.style.paddingTop = '';
}

/** Whoever reads the newest messages sees them rise to make room for the next one. */
function useRise(rows: readonly MessageRow[], isReadBack: RefObject<boolean>, { list, top, log }: Parts) {
  const lastRows = useRef(rows);
  useLayoutEffect(() => {
    const [newest] = lastRows.current;
    const numNew = newest ? rows.findIndex(row => rowKey(row) === rowKey(newest)) : 0;
    lastRows.current = rows;
    const [box, moved] = [list.current, log.current];
    if (numNew < 1 || !box || !moved || isReadBack.current) return;
    const upPx = -box.scrollTop;
    box.scrollTop = 0;
    const { children } = moved;
    const topOf = (fromEnd: number) => children[children.length - fromEnd].getBoundingClientRect().top;
    const rise = upPx + topOf(1) - topOf(1 + numNew);
    // Stays at the top for as long as there is room.
    const above = box.scrollHeight - box.clientHeight;
    const wasInSight = above - rise < (top.current?.clientHeight ?? 0);
    const riseFrom = (y: number) => ({ transform: [`translateY(${y}px)`, 'none'] });
    animateOnce(moved, riseFrom(rise), RISE_MS)?.addEventListener('finish', () => layOutAnew(moved));
    if (above > 0 && wasInSight) animateOnce(top.current, riseFrom(Math.min(rise, above)), RISE_MS);
  }, [rows, isReadBack, list, top, log]);
}

/** Asks for one page each time that the oldest row comes near, also when the page fails. */
function usePaging(numRows: number, onReachOldest: () => void) {
  const wasNear = useRef(false);
  useEffect(() => {
    wasNear.current = false;
  }, [numRows]);
  return ({ contentOffset, contentSize, layoutMeasurement }: NativeScrollEvent) => {
    const distance = contentSize.height - layoutMeasurement.height + contentOffset.y;
    const isNear = distance < layoutMeasurement.height * OLDEST_THRESHOLD;
    if (isNear && !wasNear.current) onReachOldest();
    wasNear.current = isNear;
  };
}

const Room = ({ height }: { height: number }) => <View style={[styles.room, { height }]} />;

/** A new message leaves the others as they are. */
const Row = memo(({ row, renderRow }: { row: MessageRow } & Pick<MessageRowsProps, 'renderRow'>) => (
  <View style={row.pending && styles.unsent}>{renderRow(row)}</View>
));

/**
 * In a browser a column that runs upwards does it all: it starts at its end and keeps its distance from there,
 * whatever comes in above.
 */
export function MessageRows({ rows, renderRow, header, onReachOldest, ref }: MessageRowsProps) {
  const list: Parts['list'] = useRef(null);
  const top: Parts['top'] = useRef(null);
  const log: Parts['log'] = useRef(null);
  const parts = { list, top, log };
  const isReadBack = useRef(false);
  const { drawn, olderRoom, newerRoom, fit } = useRowWindow(rows, parts);
  useReadersPlace(rows, drawn, isReadBack, parts);
  useRise(rows, isReadBack, parts);
  const pageWhenNear = usePaging(rows.length, onReachOldest);

  useImperativeHandle(ref, () => ({
    scrollToNewest: () => {
      isReadBack.current = false;
      list.current?.scrollTo({ y: 0, animated: false });
      // Not only once the browser tells of the movement, which would show their room.
      if (drawn.from > 0) fit();
    },
    isReadBack: () => isReadBack.current,
  }));

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    // The last word comes a moment late, when another page may cover the list: then it tells of no place.
    if (!nativeEvent.layoutMeasurement.height) return;
    fit();
    isReadBack.current = nativeEvent.contentOffset.y < -AT_NEWEST;
    pageWhenNear(nativeEvent);
  };

  return (
    <ScrollView
      ref={list}
      onScroll={onScroll}
      onLayout={fit}
      scrollEventThrottle={16}
      style={styles.list}
      contentContainerStyle={styles.content}
    >
      <View ref={top} style={styles.header}>
        {header}
      </View>
      <View ref={log} role="log" style={styles.log}>
        <Room height={olderRoom} />
        {rows
          .slice(drawn.from, drawn.to)
          .toReversed()
          .map(row => (
            <Row key={rowKey(row)} row={row} renderRow={renderRow} />
          ))}
        <Room height={newerRoom} />
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  // What a scroller doesn't say itself, the browser takes sideways swipes to be its own.
  list: { flexDirection: 'column-reverse', overflowX: 'hidden', touchAction: 'pan-y' } as object,
  // The browser holds on to the uppermost thing in sight, which should be a message.
  header: { overflowAnchor: 'none' } as object,
  room: { overflowAnchor: 'none' } as object,
  // It moves up to its time when older messages come.
  unsent: { overflowAnchor: 'none' } as object,
  // It rises with each message. A layer made for that alone would be painted anew, and once more at the end.
  // A flexible column takes the browser four times as long to make room for a message.
  // The times wait beside it, where a browser that brings one into sight would leave the list askew.
  log: { display: 'block', overflowX: 'clip', willChange: 'transform' } as object,
  content: { flexGrow: 1, justifyContent: 'space-between', paddingBottom: 6 },
});
