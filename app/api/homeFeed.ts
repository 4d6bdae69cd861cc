import type { NormalizedResponse, Pk } from '../state/records';
import { Schemas } from '../state/schemas';
import { get, mixed, type Endpoint } from './endpoint';

// The first screen's list, whose first page is asked for while the screen is still being drawn.
export const HOME_FEED_PAGE = { limit: 20 };
export const homeFeedPath = (peepPk: Pk) => `/peeps/${peepPk}/home_feed`;

export const fetchHomeFeed: Endpoint<undefined, NormalizedResponse> = get({
  path: (_, me) => homeFeedPath(me),
  query: () => HOME_FEED_PAGE,
  answer: mixed(Schemas.FEED_ITEMS),
});
