// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import type { FeedPage } from '../api/feedPages';
import { tellOutdated } from '../api/line';
import type { UrlParams } from '../foundation/urls';
import type { FeedItemKey } from '../state/records';
import rootReducer from '../state/rootReducer';
import { loginSuccess, logout } from '../state/slices/user';
import { useFeedFetch } from './useFeedFetch';

type GetFeed = typeof import('../api/feedPages').getFeed;
/**
 * The mock must exist before the factory below runs, which is lifted above the imports. Answers
 * queued with `Once` are used up in order before a standing one.
 */
const getFeed = vi.hoisted(() => vi.fn<GetFeed>());
vi.mock('../api/feedPages', () => ({ getFeed }));

const key = (id: number, schema: FeedItemKey['schema'] = 'peeps'): FeedItemKey => ({ schema, id });
const ids = (items: FeedItemKey[]) => items.map(({ id }) => id);

/**
 * By default this is a whole list in one page: nothing follows, the total is its own length, and
 * `reset` marks a first page. Further pages must set `reset: false`.
 */
const page = (itemIds: number[], rest: Partial<FeedPage<object>> = {}): FeedPage<object> => ({
  result: itemIds.map(id => key(id)),
  entities: {},
  nextPageUrl: null,
  totalCount: itemIds.length,
  reset: true,
  ...rest,
});

/** Answers after a while, as a server does, and gives up when it is told to. */
const answerAfter =
  (ms: number, answer: FeedPage<object> | Error): GetFeed =>
  (_requester, _request, _path, _params, { signal }) =>
    new Promise((resolve, reject) => {
      setTimeout(() => (answer instanceof Error ? reject(answer) : resolve(answer)), ms);
      // The timer is not cleared on abort. When it fires later it settles a promise that is
      // already rejected, which has no effect.
      signal.addEventListener('abort', () => reject(new DOMException('Aborted', 'AbortError')));
    });

let store: ReturnType<typeof makeStore>;
function makeStore() {
  const created = createStore(rootReducer);
  // Signed in from the start, because the hook asks nothing for a visitor without an account. The
  // real reducer is used, since it also holds the remembered lists.
  created.dispatch(loginSuccess(undefined, 7));
  return created;
}

const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;

/**
 * The parameters are the hook's prop, so `rerender` changes the query of the same instance, while
 * path and options stay fixed.
 */
const show = (params: UrlParams | null = null, path = '/peeps', options = {}) =>
  renderHook((query: UrlParams | null) => useFeedFetch(path, query, options), {
    wrapper,
    initialProps: params,
  });

/**
 * The async variant also lets promises settle between timers, and `act` brings the resulting state
 * into `result.current`.
 */
const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'info').mockImplementation(() => {});
  vi.spyOn(console, 'error').mockImplementation(() => {});
  // A reset also throws away queued answers that an earlier test did not use.
  getFeed.mockReset();
  store = makeStore();
});
afterEach(() => void vi.useRealTimers());

test('pages follow one another, and a repeated item shows once', async () => {
  getFeed.mockImplementationOnce(answerAfter(50, page([1, 2], { nextPageUrl: 'next', totalCount: 3 })));
  const { result } = show();
  await wait(10);
  expect(result.current.refreshing).toBe(true);
  await wait(50);
  expect(result.current).toMatchObject({ refreshing: false, hasMoreData: true, totalCount: 3 });

  getFeed.mockImplementationOnce(answerAfter(50, page([2, 3], { reset: false, totalCount: 3 })));
  act(() => {
    // Two calls in a row, as a list may send while it is being scrolled, lead to one request: the
    // total below is two with the first page.
    result.current.fetchFeedNext({ distanceFromEnd: 0 });
    result.current.fetchFeedNext({ distanceFromEnd: 0 });
  });
  expect(result.current).toMatchObject({ isFetchingMore: true, refreshing: false });
  await wait(50);
  expect(getFeed).toHaveBeenCalledTimes(2);
  expect(getFeed.mock.calls[1][1]).toEqual({ reset: false, nextPageUrl: 'next' });
  // Row 2 came in both pages and keeps its first place.
  expect(ids(result.current.items)).toEqual([1, 2, 3]);

  // The last page had no `nextPageUrl`, so there is nothing left to ask for.
  act(() => result.current.fetchFeedNext());
  expect(getFeed).toHaveBeenCalledTimes(2);
});

test('a page that fails to follow is asked for again, and the list keeps what it has', async () => {
  getFeed.mockImplementationOnce(answerAfter(0, page([1], { nextPageUrl: 'next' })));
  const { result } = show();
  await wait(1);
  expect(result.current.retryMore).toBeUndefined();
  // This failure stands until it is replaced, so a retry before the next mock would fail as well.
  getFeed.mockImplementation(answerAfter(0, new Error('Network request failed')));
  act(() => result.current.fetchFeedNext());
  await wait(1);
  expect(ids(result.current.items)).toEqual([1]);

  getFeed.mockImplementation(answerAfter(0, page([2], { reset: false })));
  act(() => result.current.retryMore?.());
  await wait(1);
  // The retry asks for the same URL as the failed request and does not begin again from the top.
  expect(getFeed.mock.lastCall?.[1]).toEqual({ reset: false, nextPageUrl: 'next' });
  expect(ids(result.current.items)).toEqual([1, 2]);
  expect(result.current.retryMore).toBeUndefined();
});

test('rows that moved up into earlier pages, because others have left, are not skipped', async () => {
  let rows = Array.from({ length: 14 }, (_, index) => index);
  getFeed.mockImplementation(async (_requester, { reset, nextPageUrl }) => {
    // The URL of a page is simply its offset, four rows a page, which is what lets rows slip past
    // the reader.
    const start = reset ? 0 : Number(nextPageUrl);
    const end = start + 4;
    const result = rows.slice(start, end).map(id => key(id));
    const next = end < rows.length ? String(end) : null;
    return { result, entities: {}, nextPageUrl: next, totalCount: rows.length, reset };
  });
  const { result } = show();
  await wait(1);
  const goOn = async () => {
    act(() => result.current.fetchFeedNext());
    await wait(1);
  };
  await goOn();
  // The list holds 0 to 7 and would go on at offset 8. Of the nine rows left, 1 and 6 to 13, that
  // offset gives only 13, so 8 to 12 would be lost unless earlier pages are read again.
  rows = rows.filter(row => ![0, 2, 3, 4, 5].includes(row));
  await goOn();
  // Rows that have left the server's list stay in the one on the screen.
  expect(ids(result.current.items)).toEqual([0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13]);
  expect(result.current.hasMoreData).toBe(false);
});

test('a page that holds only known rows, because others have added as many on top, is followed by the next', async () => {
  getFeed.mockResolvedValueOnce(page([1, 2], { nextPageUrl: 'second' }));
  const { result } = show();
  await wait(1);
  // The second page adds nothing new, so the hook goes on to `third` by itself. Otherwise the list
  // would not grow, although there is more.
  getFeed.mockResolvedValueOnce(page([1, 2], { reset: false, nextPageUrl: 'third' }));
  getFeed.mockResolvedValueOnce(page([3, 4], { reset: false, nextPageUrl: 'fourth' }));
  const onDone = vi.fn<() => void>();
  act(() => result.current.fetchFeedNext(onDone));
  await wait(1);
  expect(ids(result.current.items)).toEqual([1, 2, 3, 4]);
  // The caller hears once, after the page that brought something, and not after the empty step
  // between.
  expect(onDone).toHaveBeenCalledOnce();
  expect(getFeed).toHaveBeenCalledTimes(3);
});

// The further page takes 200 ms, so the refresh answers once before it and once after it.
test.each([100, 300])(
  'a further page overtaken by a refresh of %i ms is no part of the list, and asked for again',
  async refreshMs => {
    const further = (itemIds: number[], nextPageUrl: string) => page(itemIds, { reset: false, nextPageUrl });
    getFeed.mockImplementationOnce(answerAfter(0, page([1, 2], { nextPageUrl: 'second' })));
    // Without this option the refresh would last at least 400 ms, and its end would no longer fall
    // on its answer.
    const { result } = show(null, '/peeps', { delayInitialCompletion: false });
    await wait(1);
    getFeed.mockImplementationOnce(answerAfter(0, further([3, 4], 'third')));
    act(() => result.current.fetchFeedNext());
    await wait(1);
    getFeed.mockImplementationOnce(answerAfter(200, further([5, 6], 'fourth')));
    act(() => result.current.fetchFeedNext());
    getFeed.mockImplementationOnce(answerAfter(refreshMs, page([1, 2], { nextPageUrl: 'second' })));
    act(() => result.current.fetchFeedInitial());
    // In the case of 300 ms the further page has already answered by now, which must not end the
    // refresh.
    await wait(refreshMs - 1);
    expect(result.current.refreshing).toBe(true);
    await wait(200);
    // Putting 5 and 6 behind 1 and 2 would leave a hole where 3 and 4 belong. The list therefore
    // goes on from `second`, not from `fourth`.
    expect(ids(result.current.items)).toEqual([1, 2]);
    expect(getFeed.mock.lastCall?.[1]).toEqual({ reset: false, nextPageUrl: 'second' });
  },
);

test('whoever reached the end before the first answer came gets the next page after it', async () => {
  getFeed.mockImplementationOnce(answerAfter(50, page([1, 2], { nextPageUrl: 'second', totalCount: 3 })));
  const { result } = show();
  // No next URL is known yet, so the wish is kept and carried out once the first page is there.
  act(() => result.current.fetchFeedNext());
  getFeed.mockImplementationOnce(answerAfter(0, page([3], { reset: false, totalCount: 3 })));
  await wait(50);
  await wait(1);
  expect(ids(result.current.items)).toEqual([1, 2, 3]);
});

test('of two refreshes the later one counts, also when the first one answers or fails after it', async () => {
  // Nothing is asked on mounting, so the queued answers belong to the two refreshes below.
  const { result } = show(null, '/peeps', { manualInitialFetch: true });
  for (const late of [page([1]), new Error('Network request failed')]) {
    // This one is asked first but answers 2000 ms later, once with rows and once with an error.
    // Neither may replace row 2 or set `error`.
    getFeed.mockImplementationOnce(answerAfter(2000, late));
    act(() => result.current.fetchFeedInitial());
    getFeed.mockImplementationOnce(answerAfter(0, page([2])));
    act(() => result.current.fetchFeedInitial());
    await wait(3000);
    expect(result.current).toMatchObject({ items: [key(2)], error: null, refreshing: false });
  }
});

// The columns are the answer's time, the options, the time until the refresh ends, and the least
// time the caller demands. By default 120 ms is stretched to 400, while 500 is already long
// enough.
test.each([
  [120, {}, 400],
  [500, {}, 500],
  [120, { delayInitialCompletion: false }, 120],
  // On return nobody has asked for it, and what one has just removed would stay that long.
  [120, {}, 120, 0],
])(
  'a refresh answered in %i ms with %j is over after %i ms',
  async (answerMs, options, totalMs, leastMs?) => {
    getFeed.mockImplementation(answerAfter(answerMs, page([1])));
    const { result } = show(null, '/peeps', { manualInitialFetch: true, ...options });
    const onDone = vi.fn();
    act(() => result.current.fetchFeedInitial(onDone, leastMs));
    // Stopping one millisecond short and then taking the last one fixes the end exactly.
    await wait(totalMs - 1);
    expect(result.current.refreshing).toBe(true);
    await wait(1);
    expect(result.current.refreshing).toBe(false);
    expect(onDone).toHaveBeenCalledOnce();
  },
);

test('other parameters empty the list, and a late answer for the old ones changes nothing', async () => {
  getFeed.mockImplementation(answerAfter(50, page([1])));
  const { result, rerender } = show({ q: 'a' });
  await wait(50);
  // This refresh answers after 50 ms but is held until 400, so the parameters change while its
  // rows are still waiting to be shown.
  act(() => result.current.fetchFeedInitial());
  // The refresh has its answer and only waits for its time to pass.
  await wait(200);
  getFeed.mockImplementation(answerAfter(500, page([2])));
  rerender({ q: 'b' });
  await wait(0);
  expect(result.current).toMatchObject({ items: [], totalCount: null, refreshing: true, error: null });
  // The old refresh would have ended by now, 500 ms after it began. Had its rows been let through,
  // row 1 would stand in the list for `b`.
  await wait(300);
  expect(result.current).toMatchObject({ items: [], refreshing: true, error: null });
  await wait(200);
  expect(ids(result.current.items)).toEqual([2]);
});

test('a list starts from what it showed last time, also after a failure', async () => {
  getFeed.mockImplementationOnce(answerAfter(0, page([1, 2], { nextPageUrl: 'next' })));
  const first = show({ b: 1, a: 2 });
  await wait(1);
  getFeed.mockImplementationOnce(answerAfter(0, new Error('Network request failed')));
  act(() => first.result.current.fetchFeedInitial());
  // A failure is told as soon as it comes, without waiting out the 400 ms of a refresh.
  await wait(1);
  expect(first.result.current.error?.message).toBe('Network request failed');
  expect(ids(first.result.current.items)).toEqual([1, 2]);
  first.unmount();

  getFeed.mockImplementation(answerAfter(50, page([3])));
  // The parameters come in another order and still find the same remembered list.
  const second = show({ a: 2, b: 1 });
  expect(ids(second.result.current.items)).toEqual([1, 2]);
  // The place to go on from is remembered along with the rows.
  expect(second.result.current.hasMoreData).toBe(true);
  await wait(49);
  expect(ids(second.result.current.items)).toEqual([1, 2]);
  await wait(1);
  expect(ids(second.result.current.items)).toEqual([3]);

  expect(show({ a: 2, b: 1 }, '/peeps', { useCache: false }).result.current.items).toEqual([]);
});

test('a list that is left before its answer came leaves no empty memory behind', async () => {
  getFeed.mockImplementationOnce(answerAfter(0, page([1])));
  const first = show({ q: 'a' });
  await wait(1);
  first.rerender({ q: 'b' });
  first.unmount();
  // The memory is keyed by path and query. An empty entry for `b` would make the next visit start
  // from nothing as if that were the known list.
  expect(store.getState().feedCache.urlToRes['/peeps?q=b']).toBeUndefined();
  expect(store.getState().feedCache.urlToRes['/peeps?q=a'].items).toEqual([key(1)]);
});

test('whoever waits for a further page hears of the one that another caller has asked for, or that none follows', async () => {
  getFeed.mockResolvedValueOnce(page([1], { nextPageUrl: 'next', totalCount: 2 }));
  const { result } = show();
  await wait(1);
  getFeed.mockImplementationOnce(answerAfter(50, page([2], { reset: false, totalCount: 2 })));
  const onDone = vi.fn<() => void>();
  act(() => {
    // The first call starts the request without a callback. The second starts none, but its
    // `onDone` is still tied to the answer under way.
    result.current.fetchFeedNext();
    result.current.fetchFeedNext(onDone);
  });
  expect(onDone).not.toHaveBeenCalled();
  await wait(50);
  expect(onDone).toHaveBeenCalledOnce();
  // Nothing follows any more, so the callback runs at once. Without that, whoever waits would do
  // so for good.
  act(() => result.current.fetchFeedNext(onDone));
  expect(onDone).toHaveBeenCalledTimes(2);
});

test('whoever scrolls a known list before its first page has come again keeps their place', async () => {
  const begins = () => page([1, 2], { nextPageUrl: 'next', totalCount: 4 });
  getFeed.mockResolvedValueOnce(begins());
  const first = show();
  await wait(1);
  // The second page completes the list of four, which the store remembers after the unmount.
  getFeed.mockResolvedValueOnce(page([3, 4], { reset: false, totalCount: 4 }));
  act(() => first.result.current.fetchFeedNext());
  await wait(1);
  first.unmount();

  getFeed.mockImplementationOnce(answerAfter(50, begins()));
  getFeed.mockImplementationOnce(answerAfter(50, page([5, 4], { reset: false, totalCount: 4 })));
  const { result } = show();
  // The reader is at 3, beyond the two rows of the first page, so cutting the list down to that
  // page would take their place away.
  result.current.followReader(() => 3);
  await wait(60);
  // The first page came after 50 ms, yet the list keeps all four rows while the hook fetches the
  // second page on its own.
  expect(ids(result.current.items)).toEqual([1, 2, 3, 4]);
  await wait(50);
  // Now both pages are there again, and the fresh rows replace the old ones in one step: 3 has
  // given way to 5.
  expect(ids(result.current.items)).toEqual([1, 2, 5, 4]);
  expect(result.current).toMatchObject({ hasReadOn: true, hasMoreData: false });
});

test('a new item goes behind the leading sections', async () => {
  const sections = [key(1, 'feedSections'), key(2, 'feedSections')];
  getFeed.mockImplementationOnce(answerAfter(0, { ...page([]), result: [...sections, key(3), key(4)] }));
  const { result, rerender } = show();
  await wait(1);
  // Row 4 already stands at the end. It moves up behind the two sections, to index 2, and is not
  // shown twice.
  act(() => result.current.insertItem(key(4)));
  expect(ids(result.current.items)).toEqual([1, 2, 4, 3]);
  expect(result.current.lastInsertInfo?.index).toBe(2);
  // With `false` the item goes to the very top, above the sections.
  act(() => result.current.insertItem(key(5), false));
  expect(ids(result.current.items)).toEqual([5, 1, 2, 4, 3]);

  // Its place says nothing about another list.
  rerender({ q: 'marketplace' });
  await wait(1);
  expect(result.current.lastInsertInfo).toBeNull();
});

test('nobody is signed in: nothing is asked, nothing is shown', async () => {
  getFeed.mockImplementation(answerAfter(50, page([1])));
  const { result } = show();
  await wait(10);
  // The sign-out falls 10 ms into a request of 50, so the answer would arrive during the next
  // wait. It must neither fill the list nor lead to another request.
  act(() => void store.dispatch(logout()));
  await wait(100);
  expect(result.current).toMatchObject({ items: [], refreshing: false });
  expect(getFeed).toHaveBeenCalledOnce();
});

test('a look at a list that failed, or had nothing, brings what there is now', async () => {
  getFeed.mockRejectedValueOnce(new Error('no line'));
  const { result } = show();
  await wait(10);
  expect(result.current.error).toBeTruthy();
  // A section without anything in it shows nothing either.
  const hollow = key(9, 'feedSections');
  const look = async (...now: number[]) => {
    getFeed.mockResolvedValue(page([], { result: [hollow, ...now.map(id => key(id))] }));
    await act(result.current.lookAgain);
    // Read before the wait, because a visible refresh is over once the 400 ms have passed.
    const wasRefreshed = result.current.refreshing;
    await wait(400);
    return [wasRefreshed, !!result.current.error, ids(result.current.items)];
  };
  // After a failure the look is a visible refresh and clears the error. The second look finds the
  // same hollow section and shows no refresh. The third brings rows, so it does.
  expect(await look()).toEqual([true, false, [9]]);
  expect(await look()).toEqual([false, false, [9]]);
  expect(await look(1, 2)).toEqual([true, false, [9, 1, 2]]);
});

test('whoever returns to a list finds what is new on top, unless more has come than a page holds', async () => {
  getFeed.mockResolvedValueOnce(page([2, 1], { nextPageUrl: 'next', totalCount: 4 }));
  const { result } = show();
  await wait(1);
  const catchUp = async (...newest: number[]) => {
    getFeed.mockResolvedValueOnce(page(newest, { nextPageUrl: 'next', totalCount: 9 }));
    await act(result.current.catchUp);
    return ids(result.current.items);
  };
  // The fresh page still contains row 2, so it joins the known list without a gap, and 4 and 3 go
  // on top.
  expect(await catchUp(4, 3, 2)).toEqual([4, 3, 2, 1]);
  // Row 3 is missing from the answer but stays, since catching up only adds.
  expect(await catchUp(4, 2, 1)).toEqual([4, 3, 2, 1]);
  // None of these rows is known, so there may be others between 7 and 4. The list is left as it
  // is, without a hidden gap.
  expect(await catchUp(9, 8, 7)).toEqual([4, 3, 2, 1]);
});

test('what a lost line kept back comes once it is there, and nobody who has read on loses their place', async () => {
  const { result } = show();
  const lineReturns = async () => {
    // Plays the moment at which the connection is back and what is shown may be out of date.
    await act(async () => tellOutdated());
    await wait(1);
    const { error, items } = result.current;
    return [!!error, ids(items)];
  };
  getFeed.mockRejectedValueOnce(new TypeError('no line'));
  await wait(1);
  expect(result.current.error).toBeTruthy();
  getFeed.mockResolvedValueOnce(page([1, 2], { nextPageUrl: 'next', totalCount: 3 }));
  expect(await lineReturns()).toEqual([false, [1, 2]]);

  getFeed.mockRejectedValueOnce(new TypeError('no line'));
  act(() => result.current.fetchFeedNext());
  await wait(1);
  expect(result.current.retryMore).toBeTruthy();
  getFeed.mockResolvedValueOnce(page([3], { reset: false, totalCount: 3 }));
  // What failed here was the further page, so that page is asked for, and the rows already shown
  // stay.
  expect(await lineReturns()).toEqual([false, [1, 2, 3]]);

  getFeed.mockRejectedValueOnce(new TypeError('no line'));
  act(() => result.current.fetchFeedInitial());
  await wait(1);
  expect(result.current.error).toBeTruthy();
  getFeed.mockResolvedValueOnce(page([0, 1], { nextPageUrl: 'next' }));
  // The failed refresh is made up for and its error is gone, but the reader has two pages by now.
  // Taking over the answer would cut the list to 0 and 1.
  expect(await lineReturns()).toEqual([false, [1, 2, 3]]);
});

test('what failed is asked for once, though its screen looks again at the same moment', async () => {
  getFeed.mockResolvedValueOnce(page([1]));
  const { result } = show();
  await wait(1);
  getFeed.mockRejectedValueOnce(new TypeError('no line'));
  act(() => result.current.fetchFeedInitial());
  await wait(1);
  // Forgets the calls counted so far, so the number below covers only what the two triggers cause.
  getFeed.mockClear();
  getFeed.mockResolvedValue(page([2]));
  await act(async () => {
    // Both triggers fall into one `act`, and the look joins the request that the first one
    // started.
    tellOutdated();
    await result.current.lookAgain();
  });
  expect(getFeed).toHaveBeenCalledOnce();
  expect(ids(result.current.items)).toEqual([2]);
});

test('what others add to an open list stands at its end, and never in another list', async () => {
  getFeed.mockResolvedValue(page([2, 1]));
  const { result, rerender } = show({ status: 'new' });
  await wait(10);
  getFeed.mockResolvedValue(page([3, 2, 1]));
  await act(result.current.takeInNews);
  // Row 3 is first in the answer but goes to the end, so the rows on the screen don't move.
  expect(ids(result.current.items)).toEqual([2, 1, 3]);
  getFeed.mockResolvedValueOnce(page([3, 2], { totalCount: 4, nextPageUrl: '/more' }));
  getFeed.mockResolvedValueOnce(page([1, 0], { reset: false, totalCount: 4 }));
  await act(result.current.takeInNews);
  // The first page brings nothing new but the total is 4 and three rows are known, so the next
  // page is read too and gives row 0.
  expect(ids(result.current.items)).toEqual([2, 1, 3, 0]);

  getFeed.mockImplementationOnce(answerAfter(50, page([4, 3, 2, 1])));
  act(() => void result.current.takeInNews());
  getFeed.mockResolvedValue(page([7]));
  // The parameters change while the news are still under way. Row 4 belongs to the old list and
  // must not turn up in this one.
  rerender({ status: 'old' });
  await wait(100);
  expect(ids(result.current.items)).toEqual([7]);
});

// The known list is 1, 2, 3, 4. In the first case 2 is missing between 1 and 3, while 4 may simply
// be on the next page. In the last, 4 has moved to the top, so its place tells nothing about 3.
test.each([
  ['what stood between rows that are still there', [9, 1, 3], 'next', [2]],
  ['all that a list without a further page no longer names', [1, 2], null, [3, 4]],
  ['nothing when only newer rows came', [8, 9, 1], 'next', []],
  ['nothing when a row from below has passed the others', [4, 1, 2], 'next', []],
])('a look at a list that stays as it is asks about %s', async (_, now, nextPageUrl, askedAbout) => {
  const posts = (pks: number[], next: string | null) => ({
    ...page([], { nextPageUrl: next }),
    result: pks.map(id => key(id, 'forumThreads')),
  });
  // The spy is set before the hook renders, so it sees the very function that the hook is given.
  const dispatch = vi.spyOn(store, 'dispatch');
  getFeed.mockResolvedValueOnce(posts([1, 2, 3, 4], 'next'));
  const { result } = show();
  await wait(10);
  getFeed.mockResolvedValueOnce(posts(now, nextPageUrl));
  await act(result.current.lookAgain);
  // Other actions pass through `dispatch` as well, so only the requests for a single thread are
  // kept.
  const questions = dispatch.mock.calls
    .map(([action]) => action as { type: string; payload: { forumThreadPk: number } })
    .filter(({ type }) => type === 'FETCH_SINGLE_THREAD_REQUEST');
  expect(questions.map(({ payload }) => payload.forumThreadPk)).toEqual(askedAbout);
  // The look asks about the missing threads but takes no row out by itself.
  expect(ids(result.current.items)).toEqual([1, 2, 3, 4]);
});
