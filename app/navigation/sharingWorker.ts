/*
 * Carries out requests to share that arrive as store actions. A shareEntity action names a type
 * and a pk; the sharer for that type looks the record up in the store, describes it and opens the
 * share through the sharing functions. A person missing from the store is fetched first, while
 * other missing records end the request quietly. The friend link action takes the same road by
 * putting a shareEntity for the current user.
 */
import { call, put, select } from 'typed-redux-saga';

import { startWatchers, watch } from '../api/watchers';
import { sendEventWithName } from '../foundation/analytics';
import { logError, rlog } from '../foundation/log';
import { shareEntity, type ShareEntityType } from '../state/navigationActions';
import { fetchPeepConf } from '../state/requestConfs';
import type { RootState } from '../state/rootReducer';
import { selectCurrentPeepPk } from '../state/selectors/core';
import { shareAutoFriendLink } from '../state/slices/peeps';
import { fetchAndWait } from './fetchAndWait';
import { getTopRouteName } from './helpers';
import { openBubbleShare, openPeepShare, openPlanShare, shareThing } from './sharing';

type Request = ReturnType<typeof shareEntity>['payload'];
/**
 * Returns undefined when there is nothing to share; the saga then ends without telling the user.
 */
type Sharer = (request: Request, entities: RootState['entities']) => Promise<unknown> | undefined;

const PEEP_LIMIT_MS = 5000;

const sharers: Record<ShareEntityType, Sharer> = {
  Gathering({ pk, toPhoneNumber }, { convos }) {
    const gathering = convos.get(pk);
    return (
      gathering &&
      shareThing({
        title: gathering.name ?? '',
        description: gathering.description ?? undefined,
        deeplinkPath: `convos/${pk}`,
        feature: 'gathering',
        imageUrl: gathering.huddle_bubbles?.[0]?.bubble.icon_url,
        toPhoneNumber,
      })
    );
  },

  Album({ pk, toPhoneNumber }, { albums, bubbles, forumThreads, peeps }) {
    const album = albums.get(pk);
    if (!album) return undefined;
    const owner = peeps.get(album.peep)?.first_name;
    const place = bubbles.get(album.bubble)?.display_name;
    const [first] = album.items ?? [];
    // An unnamed album is titled from whatever is known: "Ada's Jazz Album" with owner and bubble,
    // "Jazz Album" without the owner, and just "Album" with neither. The picture comes from the
    // first item, and only if that is a forum thread found in the store.
    return shareThing({
      title: album.name || [owner && `${owner}'s`, place, 'Album'].filter(Boolean).join(' '),
      deeplinkPath: `albums/${pk}`,
      feature: 'album',
      imageUrl: first?.schema === 'forumThreads' ? forumThreads.get(first.id)?.image_full_url : undefined,
      toPhoneNumber,
    });
  },

  Plan({ pk, toPhoneNumber }, { peeps, plans }) {
    const plan = plans.get(pk);
    // The creator may be absent from the store; the plan is shared all the same, with a title that
    // needs no name.
    return plan && openPlanShare(plan, peeps.get(plan.creator), toPhoneNumber);
  },

  Bubble({ pk }, { bubbles }) {
    const bubble = bubbles.get(pk);
    return bubble && openBubbleShare(bubble);
  },

  Peep({ pk, autoFriend }, { peeps }) {
    const peep = peeps.get(pk);
    // Of somebody who is gone nothing is left to tell.
    return peep && !peep._inactive ? openPeepShare(peep, autoFriend) : undefined;
  },
};

function* sharingSaga({ payload }: ReturnType<typeof shareEntity>) {
  const { pk, entityType } = payload;
  const sharer = sharers[entityType];
  // The type promises a sharer for each entity type, but this also catches a value that slips past
  // it at run time.
  if (!sharer) {
    rlog.error(`Unsupported model type, cannot share entityType=${entityType} pk=${pk}`);
    return;
  }
  try {
    const selectPeep = ({ entities }: RootState) => entities.peeps.get(pk);
    if (entityType === 'Peep' && !(yield* select(selectPeep))) {
      // Waits at most five seconds for the person. Without a record the request is logged and
      // dropped, and no sheet opens.
      const { record: peep } = yield* fetchAndWait(fetchPeepConf, { peepId: pk }, selectPeep, PEEP_LIMIT_MS);
      if (!peep) {
        rlog.error(`Failed to get peep=${pk} while making link`);
        return;
      }
    }
    // The entities are selected only now, after the fetch, because a state read earlier would lack
    // the person just loaded.
    yield* call(sharer, payload, yield* select(({ entities }: RootState) => entities));
  } catch (error) {
    logError(error);
  }
}

/** Whoever opens this link may add the user as a friend at once. */
function* shareFriendLink() {
  const pk = yield* select(selectCurrentPeepPk);
  // With no current user neither the event nor the share takes place.
  if (!pk) return;
  sendEventWithName('shareFriendLink', { currentRouteName: getTopRouteName() });
  yield* put(shareEntity({ pk, entityType: 'Peep', autoFriend: true }));
}

const watchers = [
  watch(shareEntity, 'every', sharingSaga),
  watch(shareAutoFriendLink, 'latest', shareFriendLink),
];

export const sharingSagas = () => startWatchers(watchers);
