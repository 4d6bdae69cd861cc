import { showAlert } from '../../foundation/alert';
import { alertError, HttpError } from '../../foundation/errors';
import { logError } from '../../foundation/log';
import { openUrl, popRoute } from '../../state/navigationActions';
import type { Pk } from '../../state/records';
import { enqueueGlobalSnack } from '../../state/slices/globalSnacks';
import { answering } from '../answering';
import {
  createHuddle,
  fetchRecommendedHuddles,
  joinHuddle,
  leaveHuddle,
  patchHuddle,
} from '../endpoints/chat';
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

export const huddleRequests = answering({
  createHuddleConf: {
    endpoint: createHuddle,
    // With a requirement, the creator's own answer was given on a card above the editor.
    onSuccess: ({ result }, { joinReqType }) => [
      popRoute(),
      ...(joinReqType === 'NONE' ? [] : [popRoute()]),
      openConvo(result),
    ],
    onFailure: tellThat('Your group chat couldn’t be created.'),
  },
  patchHuddleConf: {
    endpoint: patchHuddle,
    onSuccess: () => popRoute(),
    onFailure: tellThat('Your changes couldn’t be saved.'),
  },
  joinHuddleConf: {
    endpoint: joinHuddle,
    onSuccess: ({ result }) => [popRoute(), openConvo(result)],
    onFailure: explainRefusal,
  },
  leaveHuddleConf: { endpoint: leaveHuddle, onSuccess: () => popRoute() },
  fetchRecommendedHuddlesConf: { endpoint: fetchRecommendedHuddles, onFailure: () => {} },
});
