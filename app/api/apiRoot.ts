import { requests } from './requests';
import { startWatchers } from './watchers';
import { chatWatchers } from './workers/chat';
import { communityWatchers } from './workers/communities';
import { contactWatchers } from './workers/contacts';
import { huddleWatchers } from './workers/huddles';
import { lookWatchers } from './workers/looks';
import { peopleWatchers } from './workers/people';
import { placeWatchers } from './workers/places';
import { planWatchers } from './workers/plans';
import { promptWatchers } from './workers/prompts';

export const apiWatchers = [
  ...requests,
  ...chatWatchers,
  ...huddleWatchers,
  ...peopleWatchers,
  ...communityWatchers,
  ...planWatchers,
  ...placeWatchers,
  ...promptWatchers,
  ...contactWatchers,
  ...lookWatchers,
];

/** Every worker that answers an action with a call of the app server. */
export const apiRoot = () => startWatchers(apiWatchers);
