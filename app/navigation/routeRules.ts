/*
 * Holds what navigation has to know about single routes, in two tables read by name. `identityOf`
 * tells whether two requests mean the same entry, which lets a stack go back to an open screen
 * rather than push another. `wayTo` gives the routes to pass through to a screen of the tabs. Both
 * give undefined for a name that their table lacks.
 */
import type { RouteName, RouteParams } from '../state/navigationActions';
import type { IdentityOf } from './resolve';

type Identities = { [N in RouteName]?: (params: NonNullable<RouteParams[N]>) => string | number | undefined };

/** The screens that show one entity each. Asking for the same one again returns to it. */
const identities: Identities = {
  // Only the first two plans count: [4, 5, 6] and [4, 5, 9] both give '4,5' and so mean the same
  // entry.
  planStoryViewer: ({ planIds }) => planIds.slice(0, 2).join(','),
  threadDetail: ({ forumThreadPk }) => forumThreadPk,
  planDetail: ({ planId }) => planId,
  peepDetailExtended: ({ peepId }) => peepId,
  bubbleDetail: ({ bubbleId }) => bubbleId,
  // The fixed places keep the two kinds of number apart: bubble 7 alone gives '7|0', huddle 7
  // alone '0|7'.
  diruva: ({ bubbleId, huddleId }) => `${bubbleId ?? 0}|${huddleId ?? 0}`,
  albumDetail: ({ albumId }) => albumId,
  reactionList: ({ privateMessagePk }) => privateMessagePk,
  tooltipModal: ({ key }) => key,
};

export const identityOf: IdentityOf = (name, params) => {
  const identity = identities[name as RouteName] as
    | ((params: object) => string | number | undefined)
    | undefined;
  // Without parameters there is no identity, and a stack then compares whole parameters with the
  // current screen only.
  return params && identity?.(params);
};

/**
 * Each way runs from the outside in and starts below `mainTabNav`; `wayTo` puts the two outer
 * routes before it, so 'feed' gives mainStack, mainTabNav, feedTab.
 */
const ways: Partial<Record<RouteName, readonly RouteName[]>> = {
  feed: ['feedTab'],
  homeFeed: ['feedTab', 'feed'],
  zephoraLocal: ['feedTab', 'feed'],
  friendsFeed: ['feedTab', 'feed'],
  globalPotentials: ['feedTab', 'feed'],
  explorePage: ['exploreTab'],
  exploreAll: ['exploreTab', 'explorePage'],
  exploreEvents: ['exploreTab', 'explorePage'],
  exploreFestivals: ['exploreTab', 'explorePage'],
  exploreGroups: ['exploreTab', 'explorePage'],
  explorePeeps: ['exploreTab', 'explorePage'],
  convos: ['convos'],
  notifications: ['notifications'],
  profile: ['profile'],
};

/** The screens that the tabs hold exactly once, and the routes around each of them. */
export function wayTo(name: RouteName): readonly RouteName[] | undefined {
  const way = ways[name];
  return way && ['mainStack', 'mainTabNav', ...way];
}
