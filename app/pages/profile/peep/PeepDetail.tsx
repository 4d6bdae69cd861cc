/*
 * Frames a person's page: fetches the record, builds the header and offers it, through a context,
 * to the lists in the tabs. The header's measured height goes along in the same context, and a
 * second one carries the scroll value that a list hands in. The real tab bar is drawn apart from
 * the lists, so the header ends in an empty bar that keeps its room and catches presses. The page
 * closes itself when a fresh answer leaves the person marked inactive, and shows a failure instead
 * of tabs when the fetch fails and nothing is known yet.
 */
import { useNavigation } from '@react-navigation/native';
import { memo, useEffect, useMemo, useRef, useState, type ReactNode, type Ref } from 'react';
import { Pressable, StyleSheet, Text, View, type LayoutChangeEvent } from 'react-native';
import { useSharedValue, type DerivedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { fetchPeep } from '../../../api/endpoints/people';
import { TopTabs, type TabsOf } from '../../../Components/frame/TopTabs';
import { LoadFailure } from '../../../Components/lists/LoadFailure';
import { ListHeaderContext, ScrollAnimContext } from '../../../foundation/contexts';
import { FONT_EMO_SEMIBOLD } from '../../../foundation/fonts';
import { OKO_PK } from '../../../foundation/people';
import { CLIP, commonStyles, NAVBAR_HEIGHT, PEEP_DETAIL_TABBAR_HEIGHT } from '../../../foundation/styles';
import { palette } from '../../../foundation/theme';
import { formatNumber, nounString } from '../../../foundation/wording';
import { useRecordLook } from '../../../hooks/activity';
import { useSelectPeep } from '../../../hooks/lookups';
import { useCloseScreen } from '../../../hooks/useCloseScreen';
import { useEffectEvent } from '../../../hooks/useEffectEvent';
import { useRecordFetch } from '../../../hooks/useRecordFetch';
import { useTSelector } from '../../../hooks/useTSelector';
import type { PageTabs } from '../../../state/navigationActions';
import type { Peep, Pk } from '../../../state/records';
import { selectPeep } from '../../../state/selectors/core';
import { PeepDetailHeader, type PeepDetailHeaderProps } from './PeepDetailHeader';
import { PeepDetailTabAll } from './PeepDetailTabAll';
import { PeepDetailTabBar } from './PeepDetailTabBar';
import { PeepDetailTabEvents } from './PeepDetailTabEvents';
import { PeepDetailTabFriends } from './PeepDetailTabFriends';
import { PeepDetailTabPosts } from './PeepDetailTabPosts';

type Tab = PageTabs['peepDetailExtended'];

/**
 * Ties each tab to the person's field that counts its entries and to the noun for them. The ghost
 * bar draws its cells in the order of these keys, so it has to match the order of the tabs in
 * tabsFor, or presses would lead to the wrong tab.
 */
const countedTabs = {
  peepDetailTabEvents: ['num_events', 'Event'],
  peepDetailTabPosts: ['num_forum_threads', 'Post'],
  peepDetailTabFriends: ['num_friends', 'Friend'],
} as const satisfies Partial<Record<Tab, [keyof Peep, string]>>;

/** How many there are, and of what. */
const createTabBarLabel = (peepId: Pk, tab: keyof typeof countedTabs) =>
  function TabLabel({ color }: { color: string }) {
    const [counter, noun] = countedTabs[tab];
    // An unknown person or a missing counter gives 0. The number is then left out and the noun
    // stands alone, so a label never starts with a zero.
    const count = useSelectPeep(peepId)?.[counter] ?? 0;
    return (
      <Text style={[styles.label, { color }]} numberOfLines={2}>
        {count > 0 && <Text style={styles.count}>{formatNumber(count)} </Text>}
        {nounString(noun, count)}
      </Text>
    );
  };

/**
 * Each call makes new label components, which React would take for different ones and mount
 * afresh. The caller therefore keeps the result for as long as peepId stays the same.
 */
function tabsFor(peepId: Pk): TabsOf<'peepDetailExtended'> {
  const isOko = peepId === OKO_PK;
  const initialParams = { peepId };
  const counted = (tab: keyof typeof countedTabs) => ({
    initialParams,
    Label: createTabBarLabel(peepId, tab),
  });
  // The mascot has the first tab alone, under another label. Null stands for a tab that isn't
  // offered, so the object has the same keys for everybody.
  return {
    peepDetailTabAll: {
      initialParams,
      screen: PeepDetailTabAll,
      Label: ({ color }) => <Text style={[styles.label, { color }]}>{isOko ? 'Posts' : 'Recent'}</Text>,
    },
    peepDetailTabEvents: isOko ? null : { screen: PeepDetailTabEvents, ...counted('peepDetailTabEvents') },
    peepDetailTabPosts: isOko ? null : { screen: PeepDetailTabPosts, ...counted('peepDetailTabPosts') },
    peepDetailTabFriends: isOko ? null : { screen: PeepDetailTabFriends, ...counted('peepDetailTabFriends') },
  };
}

/** Lies in the list below the tab bar while that rides on the header, and takes the presses meant for it. */
function GhostBar({ isOko, ref }: { isOko: boolean; ref: Ref<View> }) {
  // This is the navigation of the screen the bar is drawn in, so the bar must be rendered inside
  // one of the tabs for the tab names to be found. That is why it travels in the list header. The
  // first cell merely keeps the place of the first tab, so that the pressable ones line up with
  // theirs. The copies are hidden from screen readers and skipped by the Tab key.
  const { navigate } = useNavigation<{ navigate: (tab: Tab) => void }>();
  return (
    <View ref={ref} style={styles.ghost} aria-hidden>
      <View style={styles.cell} />
      {!isOko &&
        (Object.keys(countedTabs) as Tab[]).map(tab => (
          <Pressable key={tab} tabIndex={-1} onPress={() => navigate(tab)} style={styles.cell} />
        ))}
    </View>
  );
}

/**
 * isAnswered is left out because the page takes it from its own fetch.
 */
interface Props extends Omit<PeepDetailHeaderProps, 'isAnswered'> {
  /** What stands in the bar at the top, over the photo. */
  navbar: ReactNode;
}

/** A person: their photos and facts above what they did lately, and tabs with the rest. */
export const PeepDetail = memo(function PeepDetail({
  peepId,
  bubbleId,
  huddleId,
  referrer,
  autoFriend,
  navbar,
}: Props) {
  const { top } = useSafeAreaInsets();
  // Stays 0 until the header is first laid out. As a shared value it can change without rendering
  // the page again.
  const headerHeight = useSharedValue(0);
  const ghostBar = useRef<View>(null);
  // Null until a reader of the context hands in its scroll value through the setter.
  const [scrollAnimVal, onFocusScrollAnim] = useState<DerivedValue<number> | null>(null);
  const fetch = useRecordFetch(fetchPeep, { peepId });
  const { isAnswered } = fetch;
  // An empty name counts as known; a record without the field doesn't. This decides whether a
  // failed fetch takes over the page.
  const isKnown = useTSelector(state => selectPeep(state, { pk: peepId })?.first_name !== undefined);
  // Whoever was gone earlier may be back, which only this answer tells.
  const isGone = useTSelector(state => !!selectPeep(state, { pk: peepId })?._inactive) && isAnswered;
  const close = useEffectEvent(useCloseScreen());
  // Runs when isGone changes. An inactive mark left in the store from before does nothing until
  // the fetch is answered.
  useEffect(() => {
    if (isGone) close();
  }, [isGone]);
  useRecordLook({ content_type: 'Peep', object_id: peepId });

  // The measured view wraps the header without the ghost bar. A header 500 tall thus reports 500,
  // though the whole element is longer by the height of the tab bar. Memoising keeps the context
  // value below from changing at each render.
  const headerComponent = useMemo(
    () => (
      <>
        <View onLayout={({ nativeEvent }: LayoutChangeEvent) => headerHeight.set(nativeEvent.layout.height)}>
          <PeepDetailHeader {...{ peepId, bubbleId, huddleId, referrer, autoFriend, isAnswered }} />
        </View>
        <GhostBar ref={ghostBar} isOko={peepId === OKO_PK} />
      </>
    ),
    [peepId, bubbleId, huddleId, referrer, autoFriend, isAnswered, headerHeight],
  );
  // Carries the shared value itself, not its number, so a new layout of the header doesn't renew
  // the context. The navbar's height includes the safe area: with an inset of 47 it is 47 +
  // NAVBAR_HEIGHT.
  const listHeader = useMemo(
    () => ({ headerComponent, headerHeight, navbarHeight: top + NAVBAR_HEIGHT }),
    [headerComponent, headerHeight, top],
  );
  // The setter needs no place among the dependencies, as React keeps it the same between renders.
  const scrollAnim = useMemo(() => ({ scrollAnimVal, onFocusScrollAnim }), [scrollAnimVal]);
  const tabs = useMemo(() => tabsFor(peepId), [peepId]);
  // The tabs ride with the list, so it is the list that brings them into sight. Only browsers have that call.
  const showTabs = () =>
    (ghostBar.current as Partial<HTMLElement> | null)?.scrollIntoView?.({ block: 'nearest' });

  // The lists below would only say the same.
  if (fetch.error && !isKnown)
    return (
      <View style={[commonStyles.column, styles.page, { paddingTop: top }]}>
        {navbar}
        <LoadFailure error={fetch.error} onTryAgain={fetch.tryAgain} />
      </View>
    );
  // Also reached after a failed fetch if the store already knows the person: the page then shows
  // what it has. The navbar goes to the tab bar here, while the failure view above draws it
  // itself.
  return (
    <ListHeaderContext value={listHeader}>
      <ScrollAnimContext value={scrollAnim}>
        <View style={[commonStyles.column, styles.page]}>
          <TopTabs
            tabs={tabs}
            renderTabBar={props => <PeepDetailTabBar {...props} navbar={navbar} onFocusTabs={showTabs} />}
          />
        </View>
      </ScrollAnimContext>
    </ListHeaderContext>
  );
});

const styles = StyleSheet.create({
  page: { overflow: CLIP, backgroundColor: palette.background },
  label: { fontFamily: FONT_EMO_SEMIBOLD, fontSize: 14, lineHeight: 20, textAlign: 'center' },
  count: { fontSize: 18, fontWeight: '700', color: palette.text },
  ghost: { flexDirection: 'row', height: PEEP_DETAIL_TABBAR_HEIGHT },
  cell: { flex: 1 },
});
