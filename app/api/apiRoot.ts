import type { RequestName } from './endpoint';
import { requests } from './requests';
import { startWatchers, type Watcher } from './watchers';
import { chatRequests, chatWatchers } from './workers/chat';
import { commentWatchers } from './workers/comments';
import { communityRequests, communityWatchers } from './workers/communities';
import { contactRequests, contactWatchers } from './workers/contacts';
import { decisionRequests, decisionWatchers } from './workers/decisions';
import { lookWatchers } from './workers/looks';
import { peopleRequests, peopleWatchers } from './workers/people';
import { placeWatchers } from './workers/places';
import { planRequests } from './workers/plans';
import { promptWatchers } from './workers/prompts';
import { spaceEntryWatchers } from './workers/spaceEntry';
import { spaceWatchers } from './workers/spaces';

/** Who answers each request. One that nobody answers is missed here. */
const answers: Record<RequestName, Watcher> = {
  ...requests,
  ...chatRequests,
  ...peopleRequests,
  ...decisionRequests,
  ...communityRequests,
  ...planRequests,
  ...contactRequests,
};

/** Every worker that answers an action with a call of the app server. */
export const apiRoot = () =>
  startWatchers([
    ...Object.values(answers),
    ...chatWatchers,
    ...peopleWatchers,
    ...decisionWatchers,
    ...communityWatchers,
    ...commentWatchers,
    ...placeWatchers,
    ...promptWatchers,
    ...contactWatchers,
    ...lookWatchers,
    ...spaceEntryWatchers,
    ...spaceWatchers,
  ]);
