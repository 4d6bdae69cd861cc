import { useEffect, useState } from 'react';

import type { UrlParams } from '../foundation/urls';
import type { Pk } from '../state/records';
import { useEachMinute } from './present';
import { useOnReturn } from './renders';
import { useSearchFeed } from './useSearchFeed';

const PAGE_SIZE = 20;
const SHORTEST_SEARCH = 2;

/** One way to look at a forum. */
export interface ForumView {
  title: string;
  ordering: string;
  is_marketplace: 0 | 1;
}

/** What a link asks a forum's screen for. */
interface Asked {
  marketplaceSelected?: boolean;
  initialForumthreadId?: Pk;
}

interface Options {
  path: string;
  views: readonly ForumView[];
  /** What stands in every request beside the view. */
  query: UrlParams;
  asked?: Asked;
  setAsked: (asked: Asked) => void;
}

/** The posts of a place, in the view that the user or a link chose. */
export function useForum({ path, views, query, asked = {}, setAsked }: Options) {
  const { marketplaceSelected, initialForumthreadId } = asked;
  const [wanted, setWanted] = useState('');
  // The view that somebody waits for may only come with the place's record.
  const selectedIndex = Math.max(
    0,
    views.findIndex(({ title }) => title === wanted),
  );
  const { ordering, is_marketplace } = views[selectedIndex];
  const feed = useSearchFeed(
    path,
    { limit: PAGE_SIZE, ordering, is_marketplace, ...query },
    'q',
    SHORTEST_SEARCH,
  );

  // Below albums and crews alone, the first post moves nothing.
  const hasPosts = feed.items.some(({ schema }) => schema !== 'feedSections');
  useOnReturn(hasPosts ? feed.lookAgain : feed.takeInNews);
  useEachMinute(() => {
    if (!hasPosts) void feed.takeInNews();
  });

  // A link may ask for a post, which another view or an earlier search could leave out.
  const [shownPk, setShownPk] = useState(initialForumthreadId);
  if (shownPk !== initialForumthreadId) {
    setShownPk(initialForumthreadId);
    if (initialForumthreadId) {
      setWanted('');
      feed.setSearchText('');
    }
  }

  // A link may ask for the marketplace at any time; once it is shown, the user is free to leave it. What was searched
  // for before could hide the offer that one has just made.
  if (marketplaceSelected && wanted !== 'Marketplace') setWanted('Marketplace');
  if (marketplaceSelected && feed.searchText) feed.setSearchText('');
  useEffect(() => {
    if (marketplaceSelected) setAsked({ marketplaceSelected: false });
  }, [marketplaceSelected, setAsked]);

  const refresh = () => {
    // Without the post that a link asked for, the list is another one and starts over by itself.
    if (initialForumthreadId) setAsked({ initialForumthreadId: undefined });
    else feed.fetchFeedInitial();
  };
  return {
    feed,
    isMarketplace: is_marketplace === 1,
    refresh,
    titles: views.map(({ title }) => title),
    selectedIndex,
    select: (index: number) => setWanted(views[index].title),
  };
}

export type Forum = ReturnType<typeof useForum>;
