import { showAlert } from '../../foundation/alert';
import { alertError, HttpError } from '../../foundation/errors';
import { openUrl, popRoute } from '../../state/navigationActions';
import type { Pk } from '../../state/records';
import {
  createHuddleConf,
  fetchRecommendedHuddlesConf,
  joinHuddleConf,
  leaveHuddleConf,
  patchHuddleConf,
} from '../../state/requestConfs';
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

function explainRefusal(error: Error) {
  // Without an answer of the server there is nothing to tell; the crash reporter takes it.
  if (!(error instanceof HttpError)) throw error;
  if (error.statusCode === 403)
    showAlert(
      'Looks like you were booted from this group chat',
      'If you think this is a mistake, contact Oko!',
    );
  else alertError(error, isTooMany(error) ? SLOW_DOWN : error.message);
}

export const huddleWatchers: Watcher[] = [
  request(createHuddleConf, createHuddle, {
    // With a requirement, the creator's own answer was given on a card above the editor.
    onSuccess: ({ result }, { joinReqType }) => [
      popRoute(),
      ...(joinReqType === 'NONE' ? [] : [popRoute()]),
      openConvo(result),
    ],
  }),
  request(patchHuddleConf, patchHuddle, { onSuccess: () => popRoute() }),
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
