import type { FeedItemKey, Pk } from './records';
import type { RootState } from './rootReducer';

/** The stable text key of an item, in lists and in the set of those on screen. */
export const feedKeyExtractor = ({ schema, id }: FeedItemKey) => `${schema}:${id}`;

// Lists that skip the entity store hold raw records, which are the same when their kind and pk are.
const identify = (item: object) => {
  const { schema, id, _model_type: type, pk } = item as Partial<FeedItemKey> & Record<string, unknown>;
  if (schema !== undefined && id !== undefined) return `${schema}:${id}`;
  return pk === undefined ? item : `${String(type)}:${String(pk)}`;
};

/** Sections that hold nothing, removed posts and people who have left leave a list as empty as it was. */
export const holdNothing = (items: readonly FeedItemKey[], { entities }: RootState) =>
  items.every(({ schema, id }) => {
    if (schema === 'feedSections') return !entities.feedSections.get(id as string)?.items?.length;
    if (schema === 'peepConvos') return entities.peepConvos.get(id as Pk)?.access_level === 'UNJOINED';
    if (schema === 'peepPlans') return entities.peepPlans.get(id as Pk)?.active === false;
    return schema === 'forumThreads' && entities.forumThreads.get(id as Pk)?._inactive;
  });

/** All of the first list, then what only the second one has. Lists leave gaps where an item comes twice. */
export function unionFeedItems<T extends object>(first: readonly T[], second: readonly T[]): T[] {
  const known = new Set(first.map(identify));
  const isNew = (item: T) => {
    const identity = identify(item);
    return !known.has(identity) && !!known.add(identity);
  };
  return [...first, ...second.filter(isNew)];
}

/**
 * What a list shows and the newest first page no longer names where it stood. It may have moved as well as ended; what
 * stands behind the page's last row is on another one.
 */
export function findMissing(shown: readonly FeedItemKey[], page: readonly FeedItemKey[], isAll: boolean) {
  const keys = shown.map(feedKeyExtractor);
  const named = page.map(feedKeyExtractor);
  // A row that came up from far below says nothing of those it has passed.
  const last = named.findLast(key => keys.includes(key));
  const end = isAll ? keys.length : last ? keys.indexOf(last) : 0;
  return shown.slice(0, end).filter((_, index) => !named.includes(keys[index]));
}
