import { requests } from './requests';
import { startWatchers } from './watchers';

/** Every worker that answers an action with a call of the app server. */
export const apiRoot = () => startWatchers(requests);
