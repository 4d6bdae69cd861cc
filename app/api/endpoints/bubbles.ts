/*
 * Builds the requests for bubbles, their members, artists and schedules, and turns the answers
 * into normalized entities plus the ids they hold. Apart from saveBubble, which sends its request
 * itself, the exports hand a path, an answer function and, where needed, a query or body to the
 * helpers of ../endpoint. fetchArtistBubbles and fetchSchedule also write the ids they found onto
 * the bubble's own record, so its lists can be reached from there.
 */
import { snakeCasedObj } from '../../foundation/wording';
import { normalizeWithPeepMeta } from '../../state/normalize';
import type { ArtistSubble, Entities, NormalizedResponse, Pk, Subble } from '../../state/records';
import type { PictureInfo } from '../../state/requestConfs';
import { Schemas } from '../../state/schemas';
import { zephoraJsonPost } from '../client';
import {
  get,
  listOf,
  one,
  oneOfAnyKind,
  partial,
  pictureChange,
  post,
  toggle,
  zeroOrOne,
  type Endpoint,
  type EndpointOf,
} from '../endpoint';

const toBubble = one(Schemas.BUBBLE);

export const fetchBubbleSingle: EndpointOf<'fetchBubbleSingleConf'> = get({
  path: ({ bubbleId }) => `/bubbles/${bubbleId}`,
  // The three include flags go out as 0 when not given, whereas mark_seen is left out unless it is
  // asked for.
  query: query => ({
    include_num_pcrushes_received: zeroOrOne(query.includeNumPcrushesReceived),
    include_friends: zeroOrOne(query.includeFriends),
    include_num_friends: zeroOrOne(query.includeNumFriends),
    mark_seen: query.markSeen ? 1 : undefined,
  }),
  answer: toBubble,
});

export const changeBubbleStatus: EndpointOf<'changeBubbleStatusConf'> = toggle({
  path: (_, me) => `/peeps/${me}/bubbles`,
  // The path names only the user, so the bubble has to be told apart here.
  per: ({ bubbleId }) => bubbleId,
  body: change => ({
    bubble_id: change.bubbleId,
    joined_status: change.joinedStatus,
    access_level: change.accessLevel,
    accepted_guidelines_on: change.acceptedGuidelinesOn,
    notifications_enabled: change.notificationsEnabled,
  }),
  answer: toBubble,
});

export interface BubbleSettings {
  /** Absent for a new community. */
  pk?: Pk;
  formKey?: string;
  name?: string;
  info?: string;
  /**
   * For an existing bubble null is a change of its own: iconInfo null sends icon as null, while
   * undefined does not ask for that.
   */
  coverPhotoInfo?: PictureInfo | null;
  iconInfo?: PictureInfo | null;
  communityGuidelines?: string;
  tagsText?: string;
}

/**
 * Creates or updates by whether pk is set: pk 3 gives a PATCH to /bubbles/3, no pk a POST to
 * /bubbles.
 */
export const saveBubble: Endpoint<BubbleSettings, NormalizedResponse<Pk>> = async (
  requester,
  { pk, formKey, name, coverPhotoInfo, iconInfo, ...fields },
) => {
  // The name is taken out of the spread fields because the server knows it as display_name.
  const body = {
    ...snakeCasedObj(fields),
    display_name: name,
    photo: pictureChange(coverPhotoInfo, !pk),
    icon: pictureChange(iconInfo, !pk),
  };
  const path = pk ? `/bubbles/${pk}` : '/bubbles';
  return toBubble(await zephoraJsonPost(path, body, requester, { patch: !!pk, formKey }));
};

export const getBubbleMods: Endpoint<Pk, NormalizedResponse<Pk[]>> = get({
  path: bubbleId => `/bubbles/${bubbleId}/mods`,
  answer: listOf(Schemas.PEEP_BUBBLE),
});

export const getPeepBubble: EndpointOf<'fetchPeepBubbleConf'> = get({
  path: ({ peepBubblePk }) => `/peep_bubbles/${peepBubblePk}`,
  answer: oneOfAnyKind,
});

export const updatePeepBubbleAccessLevel: EndpointOf<'updatePeepBubbleAccessLevelConf'> = toggle({
  path: ({ bubbleId }) => `/bubbles/${bubbleId}/update_peep_access_level`,
  // Two members of one bubble share the same path, so the person is the key.
  per: ({ peepId }) => peepId,
  body: ({ peepId, accessLevel, reasonText }) => ({
    peep_id: peepId,
    access_level: accessLevel,
    reason_text: reasonText,
  }),
  answer: one(Schemas.PEEP_BUBBLE),
});

export const fetchArtistBubbles: EndpointOf<'fetchArtistBubblesConf'> = get({
  path: ({ bubbleId }) => `/bubbles/${bubbleId}/artist_bubbles`,
  answer(body, { bubbleId }) {
    const { entities, result } = listOf(Schemas.ARTIST_BUBBLE)(body);
    // Spread last, the partial record takes the place of a bubbles table that came with the
    // answer.
    return { entities: { ...entities, ...partial('bubbles', bubbleId, { artist_bubbles: result }) }, result };
  },
});

/** The ids of the artist sets of each set of the lineup, in the order in which the sets first appear. */
function groupBySubble(artistSets: ArtistSubble[]): Map<Pk, Pk[]> {
  const groups = new Map<Pk, Pk[]>();
  // A Map keeps the order of insertion even for numeric keys: sets 1, 2, 3 in subbles 20, 10, 20
  // give 20 with [1, 3], then 10 with [2].
  for (const { pk, subble } of artistSets) groups.set(subble, [...(groups.get(subble) ?? []), pk]);
  return groups;
}

export const fetchSchedule: EndpointOf<'fetchScheduleConf'> = get({
  path: ({ bubbleId }) => `/bubbles/${bubbleId}/schedule`,
  answer(body, { bubbleId }) {
    // One body is normalized twice, since it holds two separate lists under different keys.
    const sets = normalizeWithPeepMeta<Pk[]>(body, [Schemas.ARTIST_SUBBLE], 'artist_subbles');
    const days = normalizeWithPeepMeta<Pk[]>(body, [Schemas.SCHEDULE_DAY], 'schedule_days');
    // An id without a record adds nothing instead of an undefined entry.
    const groups = groupBySubble(sets.result.flatMap(pk => sets.entities.artistSubbles?.[pk] ?? []));
    const subbles = Object.fromEntries(
      [...groups].map(([pk, artistSubbles]) => [
        pk,
        { ...sets.entities.subbles?.[pk], bubble: bubbleId, artist_subbles: artistSubbles } as Subble,
      ]),
    );
    // The merged subbles must follow the spread of sets.entities, or the records without their
    // artist_subbles would win.
    const entities: Partial<Entities> = {
      ...sets.entities,
      subbles: { ...sets.entities.subbles, ...subbles },
      scheduleDays: days.entities.scheduleDays ?? {},
      ...partial('bubbles', bubbleId, { subbles: [...groups.keys()], scheduleDays: days.result }),
    };
    return { entities, result: days.result };
  },
});

export const fetchSubble: EndpointOf<'fetchSubbleConf'> = get({
  path: ({ pk }) => `/subbles/${pk}`,
  answer: one(Schemas.SUBBLE),
});

export const postBubbleSuggestion: Endpoint<{ name: string }, NormalizedResponse<Pk>> = post({
  path: () => '/forum_threads',
  isPatient: true,
  // A suggestion travels as a forum thread, so the answer is a thread and not a bubble.
  body: ({ name }, me) => ({ peep_id: me, bubble_suggestion: { name } }),
  answer: one(Schemas.FORUM_THREAD),
});
