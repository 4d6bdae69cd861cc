import { useEffect } from 'react';
import { useStore } from 'react-redux';
import type { Action } from 'redux';

import getEnvironment from '../foundation/environment';
import { useCurrentPeepPk } from '../hooks/lookups';
import { navigationRef, TUTORIAL_STORY } from '../navigation/helpers';
import { restart } from '../platform/restart';
import { isEqual } from '../state/equality';
import { openUrl, pushRoute, type PageTabs, type RouteParams } from '../state/navigationActions';
import type { Pk } from '../state/records';
import type { RootState } from '../state/rootReducer';
import { getActiveCircleId } from '../state/selectors/spaces';

interface OpenState {
  type?: string;
  index?: number;
  routes: { name: string; params?: object; state?: OpenState }[];
}

/** Whoever signs in next begins at home. */
const keptFor = (vxPk: Pk | null) => `zephora-page-${vxPk}`;

const reopen = (path: string) => openUrl({ url: `zephora:/${path}` });

const openBubbleOn = (screen: PageTabs['bubbleDetail'], bubbleId?: Pk | null) =>
  pushRoute('bubbleDetail', { bubbleId: Number(bubbleId), screen, initial: false, params: { bubbleId } });

type WaysBack = { [Name in keyof RouteParams]?: (params: RouteParams[Name]) => Action | undefined };

/** What the next start does to show a page again. */
const waysBack: WaysBack = {
  albumDetail: ({ albumId }) => reopen(`/albums/${albumId}`),
  bubbleDetail: ({ bubbleId }) => reopen(`/bubbles/${bubbleId}`),
  bubblePeople: ({ bubbleId }) => openBubbleOn('bubblePeople', bubbleId),
  bubbleGroupvents: ({ bubbleId }) => openBubbleOn('bubbleGroupvents', bubbleId),
  messaging: ({ convoPk }) => reopen(`/convos/${convoPk}`),
  placeDetail: ({ placeId }) => reopen(`/places/${placeId}`),
  planDetail: ({ planId }) => reopen(`/plans/${planId}`),
  planStoryViewer({ planIds, initialSelectedPlanIndex = 0 }) {
    const planId = planIds[initialSelectedPlanIndex];
    // The one that explains stories is no record.
    return planId === TUTORIAL_STORY
      ? pushRoute('planStoryViewer', { planIds: [planId] })
      : reopen(`/plans/${planId}`);
  },
  space: ({ spaceId } = {}) => reopen(`/spaces/${spaceId}`),
  threadDetail: ({ forumThreadPk }) => reopen(`/forum_threads/${forumThreadPk}`),
  // What was chosen before these two opened may have been changed there since; a new time stands in the parameters, too.
  livePlanCreator: ({ bubbleId, initialStartMs } = {}) =>
    pushRoute('livePlanCreator', { bubbleId, initialStartMs }),
  planStoryCreator: ({ initialPlanId } = {}) => pushRoute('planStoryCreator', { initialPlanId }),
};

/** The same for the cards to which invitations lead. */
const waysToCards: WaysBack = {
  bubbleModal: ({ bubbleId }) => reopen(`/bubbles/${bubbleId}`),
  gatheringPreview: ({ gatheringPk }) => reopen(`/convos/${gatheringPk}`),
  huddleModal: params => ('convoPk' in params ? reopen(`/convos/${params.convoPk}`) : undefined),
};

/** Tabs, lists, editors and people’s pages, which need nothing but their parameters. */
const reopened = new Set<string>([
  'zephoraLocal',
  'friendsFeed',
  'globalPotentials',
  'explorePage',
  'exploreEvents',
  'exploreFestivals',
  'exploreGroups',
  'explorePeeps',
  'zadav',
  'convos',
  'notifications',
  'profile',
  'settingsHome',
  'albumList',
  'bubblePlanList',
  'crewList',
  'diruva',
  'eventList',
  'friendRequests',
  'gatheringList',
  'peepDetailExtended',
  'peepFriendsList',
  'pulseInfo',
  'subbleDetail',
  'superHeyList',
  'bubbleEdit',
  'forumThreadCreate',
  'gatheringEdit',
  'huddleEdit',
  'planCreator',
  'profileEdit',
] satisfies (keyof RouteParams)[]);

function follow(ways: WaysBack, { name, params }: OpenState['routes'][number]) {
  const toAction = ways[name as keyof RouteParams] as ((given?: object) => Action | undefined) | undefined;
  return toAction?.(params);
}

function findWayBack({ routes, index = 0, type }: OpenState, isFirst = false): Action | undefined {
  // A card or a photo leaves the page that it lies over.
  const open = type === 'stack' ? routes.slice(0, isFirst ? 1 : index + 1).toReversed() : [routes[index]];
  for (const route of open) {
    const { name, params, state } = route;
    const action = (state && findWayBack(state, isFirst)) ?? follow(waysBack, route);
    if (action) return action;
    // Below another page the map would only keep that one waiting.
    if (reopened.has(name) && !(isFirst && name === 'zadav')) return pushRoute(name as 'profile', params);
  }
  return undefined;
}

/** The page in front, and before it the one with which its tab begins: "Back" leads there. */
function findWaysBack(root: OpenState): Action[] {
  const [first, front] = [findWayBack(root, true), findWayBack(root)];
  const card = follow(waysToCards, root.routes[root.index ?? 0]);
  return [first, isEqual(first, front) ? undefined : front, card].filter(action => !!action);
}

/**
 * What is still being opened. A browser that brings back a tab it had put away loads the page a second time, when that
 * leaves its old entries in the history.
 */
let opening: string | null = null;

export const endWaysBack = () => void (opening = null);

/** Whoever reloads the browser's page stays where they are, and so does who returns to a phone's app after a flight. */
export function useKeepPage() {
  const vxPk = useCurrentPeepPk();
  const store = useStore<RootState>();
  useEffect(
    () =>
      restart.prepare({
        key: keptFor(vxPk),
        getNote() {
          if (opening) return opening;
          const state = navigationRef.isReady() ? navigationRef.getRootState() : undefined;
          // Where there is nothing but rooms, the closed sheet would open over the room for its page.
          const isHidden = getEnvironment.justSpaces && !store.getState().spaceNav.mainSheetVisible;
          return state ? JSON.stringify(isHidden ? [] : findWaysBack(state)) : '';
        },
        // It would end their talk.
        isBusy: () => getActiveCircleId(store.getState()) !== null,
      }),
    [vxPk, store],
  );
}

/** After a new start what leads to where one was: nothing more for the first page. Undefined when the app was opened. */
export async function takeWaysBack(vxPk: Pk | null): Promise<Action[] | undefined> {
  // Some browsers refuse to keep anything.
  const note = await restart.takeNote(keptFor(vxPk)).catch(() => null);
  opening = note;
  return note ? (JSON.parse(note) as Action[]) : undefined;
}
