/*
 * Ties the two huddle requests to their endpoints and says what follows. A join that succeeds
 * leaves the current route for the chat; one that fails gets its words from explainRefusal. Failed
 * recommendations pass without a word.
 */
import { showAlert } from '../../foundation/alert';
import { alertError, HttpError } from '../../foundation/errors';
import { openUrl, popRoute } from '../../state/navigationActions';
import { answering, tellThat } from '../answering';
import { fetchRecommendedHuddles, joinHuddle } from '../endpoints/chat';
import { isTooMany, SLOW_DOWN } from './chat';

function explainRefusal(error: Error) {
  // Only an HttpError has a status to go by, so everything else gets the general words.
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
  joinHuddleConf: {
    endpoint: joinHuddle,
    onSuccess: ({ result }) => [popRoute(), openUrl({ url: `zephora://convos/${result}` })],
    onFailure: explainRefusal,
  },
  fetchRecommendedHuddlesConf: { endpoint: fetchRecommendedHuddles, onFailure: () => {} },
});
