import { showAlert } from '../../foundation/alert';
import { alertError, HttpError } from '../../foundation/errors';
import { logError } from '../../foundation/log';
import { openUrl, popRoute } from '../../state/navigationActions';
import type { Pk } from '../../state/records';
import {
  createHuddleConf,
  fetchRecommendedHuddlesConf,
  joinHuddleConf,
  leaveHuddleConf,
  patchHuddleConf,
} from '../../state/requestConfs';
import { enqueueGlobalSnack } from '../../state/slices/globalSnacks';
import {
  createHuddle,
  fetchRecommendedHuddles,
  joinHuddle,
  leaveHuddle,
  patchHuddle,
} from '../endpoints/chat';
import { request } from '../requests';
import type { Watcher } from '../watchers';
import { isTooMany, SLOW_DOWN } from './chat';

const openConvo = (convoPk: Pk) => openUrl({ url: `zephora://convos/${convoPk}` });

/** What was written stays on screen, ready to be sent again. */
const tellThat = (text: string) => (error: Error) => {
  logError(error);
  return enqueueGlobalSnack({ text: `${text} Please try again.` });
};

function explainRefusal(error: Error) {
  if (!(error instanceof HttpError)) return tellThat('You couldn’t join just now.')(error);
  if (error.statusCode === 403)
    showAlert(
      'Looks like you were booted from this group chat',
      'If you think this is a mistake, contact Oko!',
    );
  else alertError(error, isTooMany(error) ? SLOW_DOWN : error.message);
  return undefined;
}

export const huddleWatchers: Watcher[] = [
  request(createHuddleConf, createHuddle, {
    // With a requirement, the creator's own answer was given on a card above the editor.
    onSuccess: ({ result }, { joinReqType }) => [
      popRoute(),
      ...(joinReqType === 'NONE' ? [] : [popRoute()]),
      openConvo(result),
    ],
    onFailure: tellThat('Your group chat couldn’t be created.'),
  }),
  request(patchHuddleConf, patchHuddle, {
    onSuccess: () => popRoute(),
    onFailure: tellThat('Your changes couldn’t be saved.'),
  }),
  request(joinHuddleConf, joinHuddle, {
    onSuccess: ({ result }) => [popRoute(), openConvo(result)],
    onFailure: explainRefusal,
  }),
  request(leaveHuddleConf, leaveHuddle, { onSuccess: () => popRoute() }),
  request(fetchRecommendedHuddlesConf, fetchRecommendedHuddles, {
    repeats: ['reset', 'onlyFeatured'],
    onFailure: () => {},
  }),
];
