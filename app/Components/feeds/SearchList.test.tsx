// @vitest-environment jsdom
import { render } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import type { Feed } from '../../hooks/useFeedFetch';
import { SearchList } from './SearchList';

vi.mock('./FeedOkoList', () => ({ FeedOkoList: () => null, feedListProps: () => ({}) }));

test('a list that failed while its page was missing, too, is asked for once the page is there', () => {
  const fetchFeedInitial = vi.fn();
  const listWith = (error: Error | null) => (
    <SearchList feed={{ items: [], refreshing: false, error, fetchFeedInitial } as unknown as Feed} />
  );
  render(listWith(new TypeError()));
  expect(fetchFeedInitial).toHaveBeenCalledOnce();
  // What fails in front of the user is for them to try again.
  render(listWith(null)).rerender(listWith(new TypeError()));
  expect(fetchFeedInitial).toHaveBeenCalledOnce();
});
