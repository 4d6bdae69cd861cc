/*
 * Draws a section of a feed: an optional title row above its items, which lie in a grid for a
 * `VERTICAL` widget and in a carousel otherwise. The widget also decides on the padding, on small
 * cells and on a header that asks for photos or contacts. The title row and the carousel share
 * `pastEnd`, created here, so that the hint in the title can follow the finger without a render.
 * Pressing the title and pulling the row both end in `openMore`. A section with nothing to show
 * removes itself altogether.
 */
import { memo, useMemo, useState } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, {
  clamp,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  type SharedValue,
} from 'react-native-reanimated';
import { useDispatch } from 'react-redux';

import { sendEventWithName } from '../../foundation/analytics';
import { predefFeedSections } from '../../foundation/feedSections';
import { EMPTY_ARRAY } from '../../foundation/frozen';
import { type } from '../../foundation/type';
import { fromLeft } from '../../foundation/visibleText';
import { KEEPS_PLACE_MS, useOnLongAbsence } from '../../hooks/appState';
import { useTSelector } from '../../hooks/useTSelector';
import { feedKeyExtractor } from '../../state/feedItems';
import { openUrl } from '../../state/navigationActions';
import type { FeedSection } from '../../state/records';
import { NewAlbumPhoto } from '../albums/NewAlbumPhoto';
import { PressableOpacity } from '../Buttons/PressableOpacity';
import { LazyContactSyncPrompt } from '../contacts/LazyContactSyncPrompt';
import { Boundary } from '../frame/Boundary';
import { Icon } from '../media/Icon';
import { OVERSCROLL_FOR_MORE_DIST } from './rowPull';
import { SectionCarousel, type SectionItemCell } from './SectionCarousel';
import { FeedSectionItemCellHOC, useHasCards } from './sectionCells';

/**
 * In the grid this is a margin around each cell, and margins do not collapse in React Native, so
 * two neighbours lie 16 apart. The carousel gets the same number as its `gap`.
 */
const DEFAULT_GAP = 8;
const DEFAULT_PADDING = 4;

interface MoreProps {
  text?: string | null;
  pastEnd: SharedValue<number>;
}

/** Says what pulling the row further will do. */
function More({ text, pastEnd }: MoreProps) {
  // A style only follows the values that it reads itself.
  const pull = useDerivedValue(() => clamp(pastEnd.get() / OVERSCROLL_FOR_MORE_DIST, 0, 1));
  // The two texts fade into each other: at half of `OVERSCROLL_FOR_MORE_DIST` both have an opacity
  // of 0.5, and from the full distance on only the release text is left. The clamp keeps a
  // negative or longer pull within 0 to 1.
  const resting = useAnimatedStyle(() => ({ opacity: 1 - pull.get() }));
  const pulled = useAnimatedStyle(() => ({ opacity: pull.get() }));
  return (
    <View style={styles.more}>
      <Animated.View style={[styles.moreText, resting]}>
        {!!text && <Text style={styles.text}>{text}</Text>}
        <Icon name="chevron-right" size={20} color="white" />
      </Animated.View>
      <Animated.Text numberOfLines={1} style={[styles.text, styles.release, pulled]} aria-hidden>
        Release for more
      </Animated.Text>
    </View>
  );
}

/**
 * `cellStyle` reaches the cells of a grid only; the carousel is given the separation size but no
 * style.
 */
interface Props {
  feedSection: FeedSection;
  cellSeparationSize?: number;
  cellStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
  SectionCellComponent?: SectionItemCell;
}

/** A titled group of items within a feed: a row to swipe through, or a grid. */
export const FeedSectionCell = memo(function FeedSectionCell({
  feedSection,
  cellSeparationSize = DEFAULT_GAP,
  cellStyle,
  style,
  SectionCellComponent = FeedSectionItemCellHOC,
}: Props) {
  // The shared empty array stays the same object from render to render, where a fresh `[]` would
  // look like new items each time.
  const { key, title, items = EMPTY_ARRAY, widget, more_url: moreUrl } = feedSection;
  const dispatch = useDispatch();
  const pastEnd = useSharedValue(0);
  // `cellStyle` comes last, so a margin in it wins over the separation size.
  const itemStyle = useMemo(
    () => [{ margin: cellSeparationSize }, cellStyle],
    [cellSeparationSize, cellStyle],
  );

  // On the next day a row begins with its first item again, as its list does.
  const [numDays, setNumDays] = useState(0);
  // The count serves as the carousel's `key`. A new number makes React mount a new carousel, which
  // drops the old scroll position; an absence up to `KEEPS_PLACE_MS` leaves the row where it was.
  useOnLongAbsence(awayMs => {
    if (awayMs > KEEPS_PLACE_MS) setNumDays(num => num + 1);
  });

  const hasCards = useHasCards(items);
  // The app's own sections are headings of the rows that follow; any other title over nothing looks like a mistake.
  const isHeading = key in predefFeedSections;
  const asksForPhotos = widget?.type === 'BUBBLE_ALBUM';
  // Once contacts are authorized the prompt goes away, and a section that held nothing else goes
  // with it.
  const isAuthorized = useTSelector(state => state.user.isContactsAuthorized);
  const asksForContacts = widget?.type === 'CONTACT_SYNC_PROMPT' && !isAuthorized;
  // An unknown key with a title but no cards draws nothing, while the same section with a
  // `BUBBLE_ALBUM` widget stays, as its header is the content. A caller with its own cell
  // component keeps the section in any case. This return has to stay below the last hook.
  if (
    !hasCards &&
    !isHeading &&
    !asksForPhotos &&
    !asksForContacts &&
    SectionCellComponent === FeedSectionItemCellHOC
  )
    return null;

  // The carousel receives this function even when there is no address, so the check belongs here
  // and not only at the title.
  const openMore = () => {
    if (!moreUrl) return;
    sendEventWithName('VXOnPressFeedSectionCellMore', { feedSectionKey: key, moreUrl });
    dispatch(openUrl({ url: moreUrl }));
  };

  // `??` lets a padding of 0 from the widget stand; `||` would replace it with the default.
  return (
    <View
      style={[
        {
          paddingTop: widget?.padding_top ?? DEFAULT_PADDING,
          paddingBottom: widget?.padding_bottom ?? DEFAULT_PADDING,
        },
        style,
      ]}
    >
      {(!!title || !!moreUrl) && (
        <PressableOpacity
          onPress={moreUrl ? openMore : undefined}
          style={[styles.titleRow, !!moreUrl && styles.pressable]}
        >
          <Text role="heading" numberOfLines={1} style={[styles.text, styles.title]}>
            {fromLeft(title)}
          </Text>
          {!!moreUrl && <More text={feedSection.more_text} pastEnd={pastEnd} />}
        </PressableOpacity>
      )}
      {widget?.type === 'VERTICAL' ? (
        <View style={styles.grid}>
          {items.map(item => (
            <Boundary key={feedKeyExtractor(item)} name={`card ${feedKeyExtractor(item)}`} subject={item}>
              <SectionCellComponent feedSectionItemKey={item} style={itemStyle} />
            </Boundary>
          ))}
        </View>
      ) : (
        <SectionCarousel
          key={numDays}
          items={items}
          isMini={widget?.type === 'MINI_CELL'}
          gap={cellSeparationSize}
          ItemCell={SectionCellComponent}
          pastEnd={pastEnd}
          onPullForMore={openMore}
          header={
            asksForPhotos ? (
              <NewAlbumPhoto widget={widget} />
            ) : asksForContacts ? (
              <LazyContactSyncPrompt canRequestPermissions />
            ) : undefined
          }
        />
      )}
    </View>
  );
});

/**
 * The release text is positioned absolutely and lies over the resting one, so it adds no width of
 * its own; `minWidth` makes the room for it. `pressable` follows `titleRow` in the style list and
 * raises the height from 32 to 44 when there is a link.
 */
const styles = StyleSheet.create({
  titleRow: {
    minHeight: 32,
    paddingLeft: 12,
    paddingRight: 8,
    flexDirection: 'row',
    alignItems: 'center',
  },
  pressable: { minHeight: 44 },
  text: type.detail,
  title: { flex: 1 },
  // So that the longer text has its room.
  more: { minWidth: 116, alignItems: 'flex-end', justifyContent: 'center' },
  moreText: { flexDirection: 'row', alignItems: 'center' },
  release: { position: 'absolute', right: 4 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-evenly' },
});
