// @vitest-environment jsdom
import { act, fireEvent, waitFor } from '@testing-library/react';
import { Platform } from 'react-native';
import { beforeEach, expect, test, vi } from 'vitest';

import { mountNavigator } from '../../test/navigator';
import { passTurns } from '../../test/turns';
import {
  closeBubblePages,
  popRoute,
  pushBubbleDetail,
  pushRoute,
  showHuddleModal,
  showMatchModal,
} from '../state/navigationActions';
import { navigateMerging, push, returnTo, updateScreen } from './helpers';

// Has to be repeated in each test file that mounts the navigator, because a mock applies to the
// file that declares it. The tests below look at which route is reached, not at what its screen
// draws.
vi.mock('../shell/routes', async importOriginal =>
  (await import('../../test/screens')).withPlainScreens(importOriginal),
);

const TABS = ['mainStack', 'mainTabNav'];
/**
 * `app.way()` lists route names from the outermost navigator down to the focused screen. This is
 * the full way of a freshly mounted app, and the tests compare with it to show that nothing is
 * left open.
 */
const HOME = [...TABS, 'feedTab', 'feed', 'homeFeed'];
/**
 * Testing Library gives up after one second by default. This is an upper limit for pages that open
 * with a delay, and the wait ends as soon as the expectation holds.
 */
const LATE = { timeout: 20_000 };

/**
 * Mounted anew for each test so that no open page carries over. It is a variable because the test
 * of the browser's address mounts a second app in its place.
 */
let app: Awaited<ReturnType<typeof mountNavigator>>;
beforeEach(async () => {
  app = await mountNavigator();
});

/**
 * The three helpers return the promise of dispatch and must be awaited before the way is read.
 * They push the outer page, while the way ends in the screen inside it: peepDetailExtended shows
 * peepDetailTabAll.
 */
const openPeep = (peepId: number) => app.dispatch(pushRoute('peepDetailExtended', { peepId }));
const openBubble = (bubbleId: number) => app.dispatch(pushRoute('bubbleDetail', { bubbleId }));
const openPlan = (planId: number) => app.dispatch(pushRoute('planDetail', { planId }));

test('people and communities open in the tab, plans above it', async () => {
  await openPeep(5);
  await openBubble(3);
  expect(app.way()).toEqual([...TABS, 'feedTab', 'bubbleDetail', 'bubbleForum']);
  await openPlan(21);
  expect(app.way()).toEqual(['mainStack', 'planDetail', 'planMessaging']);
  // The plan is the one page above the tabs, so a count of 2 closes it and goes no further. The
  // rest of the count is not spent on the tab's own stack, where it would have uncovered person 5.
  await app.dispatch(popRoute({ count: 2 }));
  expect(app.way()).toEqual([...TABS, 'feedTab', 'bubbleDetail', 'bubbleForum']);
  await app.dispatch(popRoute({ toTop: true }));
  expect(app.way()).toEqual(HOME);
  // With nothing left to close, a further pop changes nothing.
  await app.dispatch(popRoute());
  expect(app.way()).toEqual(HOME);
});

test('asking for an open entity again returns to it', async () => {
  await openBubble(3);
  await openPlan(21);
  await openPlan(22);
  // Going back to plan 21 drops plan 22 from above it. One pop therefore uncovers community 3,
  // where a second copy of 21 would have uncovered 22.
  await openPlan(21);
  await app.dispatch(popRoute());
  expect(app.way()).toEqual([...TABS, 'feedTab', 'bubbleDetail', 'bubbleForum']);
  await openPeep(5);
  await openPeep(6);
  // The same inside the tab: people 5 and 6 go, community 3 is on top again, and one pop reaches
  // home.
  await openBubble(3);
  await app.dispatch(popRoute());
  expect(app.way()).toEqual(HOME);
});

test('on an iPhone a story, and a page over one, wait until the card before them has left', async () => {
  // Takes the way before the card opens, then expects exactly that way after the push: the card is
  // gone, but the new page is not there yet. Only then does it wait for the page. Each call starts
  // where the last one ended.
  const openAfterCard = async (
    name: 'planStoryViewer' | 'bubbleDetail' | 'convos',
    params: object,
    way: string[],
  ) => {
    const before = app.way();
    await app.dispatch(pushRoute('contentCreationSheet'));
    // Some cards close first, and then open something.
    if (name === 'bubbleDetail') await app.dispatch(popRoute());
    // The cast is needed because the type of the parameters depends on which of the three names
    // was passed.
    await app.dispatch(pushRoute(name, params as never));
    expect(app.way()).toEqual(before);
    await waitFor(() => expect(app.way()).toEqual(way), LATE);
  };
  Platform.OS = 'ios';
  await openAfterCard('planStoryViewer', { planIds: [9] }, ['mainStack', 'planStoryViewer']);
  await openAfterCard('bubbleDetail', { bubbleId: 3 }, ['mainStack', 'bubbleDetail', 'bubbleForum']);
  // So do those that a notice closes, which leads elsewhere.
  await openAfterCard('convos', {}, [...TABS, 'convos', 'convos']);
  // Platform is one object shared by the whole file, so the tests that follow would otherwise run
  // as on an iPhone.
  Platform.OS = 'web';
});

test('a page that is pushed stands on itself', async () => {
  await openPeep(5);
  // Unlike the dispatched pushRoute, push adds a second copy even with the same peepId. The first
  // pop therefore still shows the person, and just the second reaches home. It is called directly,
  // so act has to flush the updates.
  await act(async () => push('peepDetailExtended', { peepId: 5 }));
  await app.dispatch(popRoute());
  expect(app.current()?.name).toBe('peepDetailTabAll');
  await app.dispatch(popRoute());
  expect(app.way()).toEqual(HOME);
});

test('a community opens on its market, from its own page and from elsewhere', async () => {
  const openMarket = () => app.dispatch(pushBubbleDetail(3, true));
  const inMarket = { name: 'bubbleForum', params: { bubbleId: 3, marketplaceSelected: true } };
  await openBubble(4);
  await app.dispatch(pushRoute('forumThreadCreate', {}));
  await openMarket();
  expect(app.current()).toMatchObject(inMarket);
  // This time a page of community 3 itself lies under the form, whereas the first round came from
  // community 4. Both must end in the forum with marketplaceSelected set, not merely back on a
  // page of community 3.
  await app.dispatch(pushRoute('bubblePeople', { bubbleId: 3 }));
  await app.dispatch(pushRoute('forumThreadCreate', {}));
  await openMarket();
  expect(app.current()).toMatchObject(inMarket);
});

test('whoever leaves a community leaves its pages, and no other', async () => {
  await openBubble(3);
  await app.dispatch(pushRoute('bubbleInfo', { bubbleId: 3 }));
  await openPeep(5);
  // Community 4 has no open page, so this must leave everything as it is. The call for community 3
  // then removes its two pages from beneath person 5, who stays in front.
  await app.dispatch(closeBubblePages({ bubbleId: 4 }));
  await app.dispatch(closeBubblePages({ bubbleId: 3 }));
  expect(app.way()).toEqual([...TABS, 'feedTab', 'peepDetailExtended', 'peepDetailTabAll']);
  // A single pop reaches home, which proves that neither page of community 3 was left underneath.
  await app.dispatch(popRoute());
  expect(app.way()).toEqual(HOME);
});

test('a chat opened over a modal stays over it; a community goes to the tab beneath', async () => {
  await app.dispatch(pushRoute('explorePage'));
  await app.dispatch(showMatchModal({ matchId: 7, extra: 1 } as { matchId: number }));
  expect(app.current()).toMatchObject({ name: 'matchModal', params: { matchId: 7 } });
  await app.dispatch(pushRoute('messaging', { convoPk: 7 }));
  // The way is a single name because the chat lies at the root, beside mainStack and not within
  // it.
  expect(app.way()).toEqual(['messaging']);
  await app.dispatch(showHuddleModal({ convoPk: 13 }));
  await openBubble(3);
  // explorePage had moved the focus to the explore tab, so the community opens there and not in
  // the feed tab. The chat and the modals above the tabs have to go for it to be seen.
  expect(app.way()).toEqual([...TABS, 'exploreTab', 'bubbleDetail', 'bubbleForum']);
});

test('only the focused route is popped by its key', async () => {
  await app.dispatch(pushRoute('settingsHome'));
  const { key } = app.current() ?? {};
  await app.dispatch(pushRoute('ownContent'));
  // settingsHome lies under ownContent here, so its key closes nothing. A screen that asks late to
  // be closed thus cannot take away the page above it. Once it is focused again, the same key does
  // close it.
  await app.dispatch(popRoute({ key }));
  expect(app.current()?.name).toBe('ownContent');
  await app.dispatch(popRoute());
  await app.dispatch(popRoute({ key }));
  expect(app.way()).toEqual(HOME);
});

test('a modal hands its choice back to the screen under it', async () => {
  await app.dispatch(pushRoute('convos', { filterKey: 'PEOPLE' }));
  await app.dispatch(pushRoute('convoFilter', {}));
  await act(async () => navigateMerging('convos', { miAway: 40 }));
  expect(app.way()).toEqual([...TABS, 'convos', 'convos']);
  // toEqual shows that the new value was merged: filterKey is still there beside miAway.
  expect(app.current()?.params).toEqual({ filterKey: 'PEOPLE', miAway: 40 });

  await app.dispatch(pushRoute('globalPotentials', { local: true }));
  const navigateToScreenKey = app.current()?.key ?? '';
  await app.dispatch(pushRoute('potentialFilterModal', { navigateToScreenKey, initialFilter: {} }));
  // Here the target is found by its key, which tells this very screen from others of the same
  // name. The modal closes, and gender joins the existing local.
  await act(async () => returnTo(navigateToScreenKey, { gender: 'f' }));
  expect(app.current()).toMatchObject({ key: navigateToScreenKey, params: { local: true, gender: 'f' } });
});

test('more stories reach their viewer under another page, and open none that was closed', async () => {
  const tell = () => act(async () => updateScreen('planStoryViewer', { planIds: [1, 2, 3] }));
  await app.dispatch(pushRoute('planStoryViewer', { planIds: [1, 2], initialSelectedPlanIndex: 1 }));
  await openPlan(21);
  // The viewer lies under the plan, so its parameters change while the plan keeps the focus.
  await tell();
  expect(app.way()).toEqual(['mainStack', 'planDetail', 'planMessaging']);
  await app.dispatch(popRoute());
  // planIds is replaced as a whole, while the untouched initialSelectedPlanIndex stays at 1.
  expect(app.current()?.params).toEqual({ planIds: [1, 2, 3], initialSelectedPlanIndex: 1 });
  await app.dispatch(popRoute());
  // The viewer is closed by now, so the same update finds no screen and must not open one.
  await tell();
  expect(app.way()).toEqual(HOME);
});

test("the browser's back button goes back one screen", async () => {
  // The browser goes back asynchronously, so turns of the event loop have to pass inside act
  // before the way is read.
  const goBack = () =>
    act(async () => {
      window.history.back();
      await passTurns();
    });
  await openPeep(5);
  await openBubble(3);
  await openPlan(21);
  await goBack();
  expect(app.way()).toEqual([...TABS, 'feedTab', 'bubbleDetail', 'bubbleForum']);
  // Back by the title bar in between must not cost a press of the browser's button.
  await app.dispatch(popRoute());
  expect(app.current()?.name).toBe('peepDetailTabAll');
  await goBack();
  expect(app.way()).toEqual(HOME);
  // Exactly one Feed tab shows that going back did not put a second set of tabs on top of the
  // first.
  expect(app.screen.getAllByRole('tab', { name: 'Feed' })).toHaveLength(1);
});

test('the page that a browser was opened with is a link', async () => {
  // The app from beforeEach has to go first, or two navigators would share one window and its
  // history. The address is set before mounting because it is the page the new app starts from.
  app.screen.unmount();
  window.history.replaceState(null, '', '/peeps/5?can_friend_peep=1');
  app = await mountNavigator();
  // The address is back to the root right after mounting, while the page it named may open later,
  // hence the wait below.
  expect(window.location.pathname).toBe('/');
  const way = [...TABS, 'feedTab', 'peepDetailExtended', 'peepDetailTabAll'];
  await waitFor(() => expect(app.way()).toEqual(way), LATE);
});

test('a tab keeps its screens; the map has one when it is on', async () => {
  const press = async (name: string) => {
    // void drops the boolean that fireEvent returns, so the callback of act yields nothing.
    await act(async () => void fireEvent.click(app.screen.getByRole('tab', { name })));
  };
  expect(app.screen.queryByRole('tab', { name: 'Map' })).toBeNull();
  await openPeep(5);
  await press('Explore');
  await press('Feed');
  expect(app.current()?.name).toBe('peepDetailTabAll');
  // Pressing the tab that is already focused keeps person 5 open and does not go back to the feed.
  await press('Feed');
  expect(app.current()?.name).toBe('peepDetailTabAll');
  // The tab appears in the running app, without mounting it again.
  await app.dispatch({ type: 'SET_DEV_ZADAV_VISIBILITY', payload: { visible: true } });
  expect(app.screen.getByRole('tab', { name: 'Map' })).toBeTruthy();
});
