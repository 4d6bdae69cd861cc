import { useLayoutEffect, useRef } from 'react';
import { Platform, StyleSheet, useWindowDimensions, View } from 'react-native';

import { animateOnce } from '../../foundation/motion';
import { WIDEST_POST } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { ShimmeringView } from './ShimmeringView';

/**
 * Indexes 0 to 7, which serve as keys too. Shapes that need fewer blocks take a slice.
 */
const ROWS = Array.from({ length: 8 }, (_, index) => index);

/** A face, or a picture with corners, beside two lines. */
function Entry({ size, borderRadius = size / 2 }: { size: number; borderRadius?: number }) {
  // Half the size as radius makes a circle: a size of 50 gives 25. A radius of 4 keeps the picture
  // square with slightly rounded corners.
  return (
    <View style={styles.entry}>
      <ShimmeringView style={{ width: size, height: size, borderRadius }} />
      <View style={styles.lines}>
        <ShimmeringView style={[styles.line, styles.name]} />
        <ShimmeringView style={[styles.line, styles.detail]} />
      </View>
    </View>
  );
}

function Post() {
  const { width } = useWindowDimensions();
  // The last block is as high as the post is wide, since the post fills the width up to the same
  // limit. It is thus square where the list spans the window.
  return (
    <View style={styles.post}>
      <Entry size={52} />
      <ShimmeringView style={[styles.line, styles.message]} />
      <ShimmeringView style={{ height: Math.min(width, WIDEST_POST) }} />
    </View>
  );
}

/**
 * Each entry is a function, so only the blocks of the requested shape are created.
 */
const shapes = {
  posts: () => (
    <>
      <Post />
      <Post />
    </>
  ),
  rows: () =>
    ROWS.map(row => (
      <View key={row} style={styles.row}>
        <Entry size={50} />
      </View>
    )),
  /** Places, rooms and other things with a picture. */
  things: () =>
    ROWS.map(row => (
      <View key={row} style={styles.row}>
        <Entry size={48} borderRadius={4} />
      </View>
    )),
  /** Headings with cards that can be pushed sideways. */
  sections: () =>
    ROWS.slice(0, 4).map(section => (
      <View key={section} style={styles.section}>
        <ShimmeringView style={[styles.line, styles.detail]} />
        <View style={styles.carousel}>
          <ShimmeringView style={styles.sectionCard} />
          <ShimmeringView style={styles.sectionCard} />
        </View>
      </View>
    )),
  /** Communities and festivals. */
  banners: () => ROWS.map(banner => <ShimmeringView key={banner} style={styles.banner} />),
  /** Events. */
  cards: () => ROWS.map(card => <ShimmeringView key={card} style={styles.card} />),
  /** Photos, two in a row. */
  tiles: () => (
    <View style={styles.tiles}>
      {ROWS.map(tile => (
        <ShimmeringView key={tile} style={styles.tile} />
      ))}
    </View>
  ),
  fields: () => ROWS.slice(0, 5).map(field => <ShimmeringView key={field} style={styles.field} />),
};

/**
 * Taken from the table's keys, so a new entry there can be asked for at once, and a removed one
 * fails to compile where it is still used.
 */
export type OutlineShape = keyof typeof shapes;

const LEAVES_MS = 200;

/** Leaves a picture of it behind in a browser, which fades while what has come fades in. */
function leaveSoftly(outlines: HTMLElement) {
  let scroller = outlines.parentElement;
  // Climbs to the nearest ancestor that scrolls vertically by "auto". Without one the outlines
  // simply vanish.
  while (scroller && getComputedStyle(scroller).overflowY !== 'auto') scroller = scroller.parentElement;
  if (!scroller) return;
  const { top, left, width, height } = outlines.getBoundingClientRect();
  const frame = scroller.getBoundingClientRect();
  const picture = outlines.cloneNode(true) as HTMLElement;
  // The copy must not take focus or clicks from the content beneath, nor count as a second status.
  picture.inert = true;
  picture.removeAttribute('role');
  // Turns a place in the window into one in the scrolled content: outlines at 40 in a scroller at
  // 100 that is scrolled by 300 go to 240. The opacity of 0 keeps the copy unseen should the fade
  // end before the timer fires.
  Object.assign(picture.style, {
    position: 'absolute',
    top: `${top - frame.top + scroller.scrollTop}px`,
    left: `${left - frame.left}px`,
    width: `${width}px`,
    height: `${height}px`,
    opacity: '0',
  });
  scroller.append(picture);
  animateOnce(picture, { opacity: [1, 0] }, LEAVES_MS);
  // React knows nothing of the copy, so nothing else would take it away.
  setTimeout(() => picture.remove(), LEAVES_MS);
}

/** The shapes of what is on its way. */
export function Outlines({ of }: { of: OutlineShape }) {
  const view = useRef<View>(null);
  // The cleanup of a layout effect runs while the outlines are still in the document. That of a
  // plain effect would come after their removal, with no parent to climb from and nothing to
  // measure.
  useLayoutEffect(() => {
    const outlines = view.current as unknown as HTMLElement;
    return Platform.OS === 'web' ? () => leaveSoftly(outlines) : undefined;
  }, []);
  return (
    <View ref={view} role="status" aria-label="Loading" style={of === 'fields' && styles.form}>
      {shapes[of]()}
    </View>
  );
}

/**
 * Tiles are exactly half as wide as their parent, so a margin would push the second one onto the
 * next line. The gap is therefore a border in the background's colour.
 */
const styles = StyleSheet.create({
  post: {
    width: '100%',
    maxWidth: WIDEST_POST,
    alignSelf: 'center',
    gap: 12,
    paddingTop: 12,
    marginBottom: 4,
    backgroundColor: palette.surface,
  },
  row: { height: 72, justifyContent: 'center' },
  entry: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 12 },
  lines: { flex: 1, gap: 8 },
  line: { height: 12, borderRadius: 6 },
  name: { width: '55%' },
  detail: { width: '30%' },
  message: { marginHorizontal: 12 },
  section: { gap: 16, paddingLeft: 8, paddingTop: 16, paddingBottom: 8 },
  carousel: { flexDirection: 'row', gap: 8 },
  sectionCard: { width: 200, height: 120, borderRadius: 8 },
  banner: { height: 160, borderBottomWidth: 1, borderColor: palette.background },
  card: { height: 108, marginHorizontal: 8, marginBottom: 6, borderRadius: 8 },
  tiles: { flexDirection: 'row', flexWrap: 'wrap' },
  tile: { width: '50%', aspectRatio: 1, borderWidth: 1, borderColor: palette.background },
  form: { gap: 12, padding: 12 },
  field: { height: 72, borderRadius: 8 },
});
