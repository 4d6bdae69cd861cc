/*
 * Derives from a route's parameters a value that tells which entity the screen shows, so that two
 * requests for the same route name can be compared.
 */
import type { RouteName, RouteParams } from '../state/navigationActions';
import type { IdentityOf } from './resolve';

type Identities = { [N in RouteName]?: (params: NonNullable<RouteParams[N]>) => string | number | undefined };

/** The screens that show one entity each. Asking for the same one again returns to it. */
const identities: Identities = {
  // Only the first two ids count: 7, 8, 9 and 7, 8, 10 both give "7,8".
  planStoryViewer: ({ planIds }) => planIds.slice(0, 2).join(','),
  threadDetail: ({ forumThreadPk }) => forumThreadPk,
  planDetail: ({ planId }) => planId,
  peepDetailExtended: ({ peepId }) => peepId,
  bubbleDetail: ({ bubbleId }) => bubbleId,
  // An absent id becomes 0, so bubble 5 without a huddle gives "5|0".
  diruva: ({ bubbleId, huddleId }) => `${bubbleId ?? 0}|${huddleId ?? 0}`,
  albumDetail: ({ albumId }) => albumId,
  reactionList: ({ privateMessagePk }) => privateMessagePk,
  tooltipModal: ({ key }) => key,
};

export const identityOf: IdentityOf = (name, params) => {
  const identity = identities[name as RouteName] as
    | ((params: object) => string | number | undefined)
    | undefined;
  return params && identity?.(params);
};
