import { createContext, type ReactElement, type RefObject } from 'react';
import type { DerivedValue, SharedValue } from 'react-native-reanimated';

import type { CameraStop } from '../platform/map/types';
import { EMPTY_SET } from './frozen';

// Values that reach a whole subtree. Each belongs to the screen that provides it; outside of one, readers
// get the default. References start empty, and whoever owns the object fills them.

/** The bubble that a group of screens is about. */
export const BubbleDetailContext = createContext<number | null>(null);

/** The plan whose tabs are shown. */
export const PlanDetailContext = createContext<number | null>(null);

export interface MapHandle {
  getZoom(): Promise<number>;
  /** Shows a record that the map's own fetches have not brought yet. */
  insertItem(item: { schema: string; id: number | string }): void;
}
export const MapRefContext = createContext<RefObject<MapHandle | null> | null>(null);

export interface CameraHandle {
  setCamera(stop: CameraStop): void;
}
export const MapCameraContext = createContext<RefObject<CameraHandle | null> | null>(null);

/** A sheet that others can move: to one of its heights, or below all of them with -1. */
export interface SheetHandle {
  snapToIndex(index: number, onlyUpwards?: boolean): void;
}
/** The bottom sheet of the map tab. */
export const BottomSheetOuterContext = createContext<RefObject<SheetHandle | null> | null>(null);
/** How far that sheet's top edge is from the highest place it could take. */
export const BottomSheetAnimValueContext = createContext<DerivedValue<number> | null>(null);

/** The list that moves a page's header and bars. */
export interface ScrollAnim {
  /** Takes the scroll offset of the list whose tab was just shown. */
  onFocusScrollAnim: ((scrollAnim: DerivedValue<number>) => void) | null;
  scrollAnimVal: DerivedValue<number> | null;
}
export const ScrollAnimContext = createContext<ScrollAnim>({ onFocusScrollAnim: null, scrollAnimVal: null });

/** What the tabs of a person's page share: the first one's list begins with the header, the others below the bars. */
export interface ListHeader {
  headerComponent?: ReactElement;
  /** 0 until the header has been laid out. */
  headerHeight: SharedValue<number> | null;
  navbarHeight: number;
}
export const ListHeaderContext = createContext<ListHeader>({ headerHeight: null, navbarHeight: 0 });

/** What the explore pages are searching for. */
export const SearchContext = createContext('');

/**
 * The keys of the feed items that are on screen. They change with each row that passes, and few rows follow them: those
 * watch, while a changing value would have every row of the list looked through.
 */
export interface VisibleKeys {
  get: () => ReadonlySet<string>;
  watch: (watcher: () => void) => () => void;
}
export const FeedVisibilityContext = createContext<VisibleKeys>({
  get: () => EMPTY_SET,
  watch: () => () => {},
});

/** The fields of a phone contact that its row's accessory may need. */
export interface ContactOfRow {
  pk: number;
  given_name?: string | null;
  phone_number?: string | null;
  linked_peep?: number | null;
}
/** Draws the end of a phone contact's row in place of the row's own accessory. */
export const ContactRenderAccessoryContext = createContext<((contact: ContactOfRow) => ReactElement) | null>(
  null,
);

/** Runs when a match is chosen from a list. */
export const OnSelectPeepContext = createContext<((peepId: number) => void) | null>(null);

/** Notes that the user went off to write a post, so that the list can show it afterwards. */
export const ThreadTrackerContext = createContext<(() => void) | null>(null);
