/*
 * Holds the filters of the chat list and derives from them the request query, the order of the
 * feed and the sentences above the results. A filter key is the common input: text from a link is
 * first narrowed to a known key, then `filterOf` supplies the settings that the query and the
 * wording share. Everything here is a pure function of its arguments.
 */
import { KM_TO_MILES_FACTOR } from '../../foundation/distances';
import { unionFeedItems } from '../../state/feedItems';
import type { FeedItemKey, Pk } from '../../state/records';

export const FIRST_PAGE_SIZE = 15;

interface ConvoFilter {
  title: string;
  modelType?: string;
  isFriend?: true;
  hasPlanPrimary?: true;
  /** One-to-one chats, which can be near or far, and of which the newest stand on top. */
  isAboutPeople?: true;
}

const GROUPS = 'Huddle,Gathering';

/**
 * `satisfies` checks each entry against `ConvoFilter` yet keeps the exact keys, from which
 * `ConvoFilterKey` is taken.
 */
export const convoFilters = {
  ALL: { title: 'All', isAboutPeople: true },
  PEOPLE: { title: 'People', modelType: 'Match', isAboutPeople: true },
  FRIENDS: { title: 'Friends', modelType: 'Match', isFriend: true, isAboutPeople: true },
  GROUP_CHAT: { title: 'Group Chats', modelType: GROUPS },
  EVENT_CHAT: { title: 'Event Chats', modelType: GROUPS, hasPlanPrimary: true },
} satisfies Record<string, ConvoFilter>;

export type ConvoFilterKey = keyof typeof convoFilters;

/**
 * Widens the entry to `ConvoFilter`, so that optional fields can be read whichever key is given.
 */
export const filterOf = (key: ConvoFilterKey): ConvoFilter => convoFilters[key];

/** Links may carry any text. */
export const toFilterKey = (key?: string): ConvoFilterKey =>
  key && Object.hasOwn(convoFilters, key) ? (key as ConvoFilterKey) : 'ALL';

export interface Narrowing {
  searchText: string;
  bubbleId?: Pk | null;
  miAway?: number | null;
}

/**
 * Unset options become undefined rather than null or ''. The distance is sent just for filters
 * about people and for a nonzero `miAway`; dividing by the factor turns miles into km, so 100
 * becomes 160 after rounding down.
 */
export function toConvoQuery(key: ConvoFilterKey, { searchText, bubbleId, miAway }: Narrowing) {
  const { modelType, isFriend, hasPlanPrimary, isAboutPeople } = filterOf(key);
  return {
    limit: FIRST_PAGE_SIZE,
    name_contains: searchText || undefined,
    bubble_id: bubbleId ?? undefined,
    model_type: modelType,
    is_friend: isFriend,
    has_plan_primary: hasPlanPrimary,
    km_away: isAboutPeople && miAway ? Math.floor(miAway / KM_TO_MILES_FACTOR) : undefined,
  };
}

const RECENT_MESSAGES: FeedItemKey = { schema: 'feedSections', id: 'predefConvo1' };
const ALL_CONVOS: FeedItemKey = { schema: 'feedSections', id: 'predefConvo2' };

/** The latest talks with people under a heading of their own, then all the others, `count` in all. */
export function withPreviews(
  previews: readonly FeedItemKey[],
  convos: readonly FeedItemKey[],
  count: number,
): FeedItemKey[] {
  // The union puts the previews first and drops repeats, so cutting at `previews.length` leaves
  // the other chats. With previews [3], chats [1, 2, 3, 4] and a count of 3, the union is [3, 1,
  // 2, 4] and the slice gives [1, 2].
  const others = unionFeedItems(previews, convos).slice(previews.length, count);
  // Without previews there is nothing to set apart, so neither heading appears.
  if (previews.length === 0) return others;
  return [RECENT_MESSAGES, ...previews, ...(others.length > 0 ? [ALL_CONVOS, ...others] : [])];
}

interface Described extends Omit<Narrowing, 'bubbleId'> {
  bubbleName?: string;
}

const searched = (searchText: string) => searchText && `for "${searchText}"`;
/**
 * Drops empty parts before joining, so a missing search text, bubble or distance, or a count of 0,
 * leaves no double space.
 */
const inWords = (...parts: (string | 0 | false | null | undefined)[]) => parts.filter(Boolean).join(' ');

/** People for "an" within 20 miles (3) */
export function describeResults(
  key: ConvoFilterKey,
  { searchText, bubbleName, miAway }: Described,
  count: number | null,
): string {
  const { title, isAboutPeople } = filterOf(key);
  return inWords(
    key === 'ALL' ? 'All Results' : title,
    searched(searchText),
    bubbleName && `in ${bubbleName.trim()}`,
    isAboutPeople && miAway && `within ${miAway} miles`,
    count && `(${count})`,
  );
}

/**
 * Leaves out the distance even if one is given.
 */
export const describeNoResults = (key: ConvoFilterKey, { searchText, bubbleName }: Described): string =>
  inWords(
    'No results',
    searched(searchText),
    'in your',
    key === 'ALL' ? 'Convos' : filterOf(key).title,
    bubbleName && `in ${bubbleName}`,
  );
