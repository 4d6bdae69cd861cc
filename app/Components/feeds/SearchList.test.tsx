// @vitest-environment jsdom
import { render, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Dimensions, Text } from 'react-native';
import { expect, test, vi } from 'vitest';

import type { Feed } from '../../hooks/useFeedFetch';
import { SearchList } from './SearchList';

// The list is reduced to its header, which is the part that `SearchList` puts together, and the
// feed's props are left out.
vi.mock('./FeedOkoList', () => ({
  FeedOkoList: (props: { CollapsibleHeaderComponent?: ReactNode }) => props.CollapsibleHeaderComponent,
  feedListProps: () => ({}),
}));

test('a list that failed while its page was missing, too, is asked for once the page is there', () => {
  const fetchFeedInitial = vi.fn();
  const listWith = (error: Error | null) => (
    <SearchList feed={{ items: [], refreshing: false, error, fetchFeedInitial } as unknown as Feed} />
  );
  // Here the error is present from the first render, which stands for a failure that came before
  // the page.
  render(listWith(new TypeError()));
  expect(fetchFeedInitial).toHaveBeenCalledOnce();
  // What fails in front of the user is for them to try again.
  render(listWith(null)).rerender(listWith(new TypeError()));
  // Still one call, the one from the first list: this second list began without an error and got
  // it later, by the rerender.
  expect(fetchFeedInitial).toHaveBeenCalledOnce();
});

// The top gives way only when both hold: a text is being searched for and the screen is short.
// Each of the other rows changes one of the two.
test.each([
  { height: 667, searchText: 'zo', isThere: false },
  { height: 667, searchText: '', isThere: true },
  { height: 844, searchText: 'zo', isThere: true },
])('above a search for “$searchText” the rest is there on a phone of $height points: $isThere', row => {
  // The height has to be in place before the render that reads it.
  vi.spyOn(Dimensions, 'get').mockReturnValue({ width: 375, height: row.height, scale: 1, fontScale: 1 });
  const feed = { items: [], searchText: row.searchText, setSearchText() {} } as unknown as Feed;
  render(<SearchList feed={feed} placeholder="Search" top={<Text role="heading">Add friends</Text>} />);
  // `queryByRole` returns null for a missing heading, where `getByRole` would throw.
  expect(screen.queryByRole('heading') !== null).toBe(row.isThere);
});
