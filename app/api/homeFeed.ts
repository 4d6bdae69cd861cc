import type { Pk } from '../state/records';

// The first screen's list, whose first page is asked for while the screen is still being drawn.
export const HOME_FEED_PAGE = { limit: 20 };
export const homeFeedPath = (peepPk: Pk) => `/peeps/${peepPk}/home_feed`;
