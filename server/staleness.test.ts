/*
 * Checks that an app with old data, once it has read everything again, shows no more than one that
 * starts afresh. A Reader puts the server's answers into the app's own store by way of the app's
 * own normalizing. The test fills one Reader, lets other people leave, remove, block and unmatch,
 * and reads the same paths again. A second Reader, which has seen only the present state, then
 * serves as the measure.
 */
import { expect, test } from 'vitest';

import { createStore } from '../app/state/createStore';
import { syncEntities } from '../app/state/entities';
import { normalizeWithPeepMeta } from '../app/state/normalize';
import type { EntityKind, NormalizedResponse, Pk } from '../app/state/records';
import { kinds, Schemas } from '../app/state/schemas';
import { makeSelectConvoList } from '../app/state/selectors/chat';
import { loginSuccess } from '../app/state/slices/user';
import { TestWorld, type TestPerson } from './testClient';

type Fields = { pk: Pk; peep?: Pk; convo?: Pk; active?: boolean } & Record<string, unknown>;

/**
 * These are read first, because the records they bring supply the pks for the paths in PAGES.
 */
const LISTS = ['/convos/activity_sync', '/peeps/{me}/friends', '/peeps/{me}/peep_bubbles', '/forum_threads'];
const PAGES: [EntityKind, (pk: Pk) => string][] = [
  ['bubbles', pk => `/bubbles/${pk}`],
  ['peeps', pk => `/peeps/${pk}`],
  ['forumThreads', pk => `/forum_threads/${pk}/comments`],
  ['convos', pk => `/convos/${pk}`],
];

/** An app without screens: it reads what it is told to, and keeps it by the app's own rules. */
class Reader {
  private readonly store = createStore(function* nothing() {});

  constructor(private readonly person: TestPerson) {
    this.store.dispatch(loginSuccess(undefined, person.pk, true));
  }

  async read(paths: string[]) {
    for (const path of paths) {
      const { status, body } = await this.person.get(path);
      // Any other answer leaves the store as it was, for a page may have become unavailable by the
      // second round.
      if (status !== 200) continue;
      // A body with `results` is normalized as a list of items, any other as a single record.
      const response = body.results
        ? normalizeWithPeepMeta(body, Schemas.FEED_ITEMS, 'results')
        : normalizeWithPeepMeta(body, Schemas.GENERIC_ITEM);
      this.store.dispatch(syncEntities({ response: response as NormalizedResponse }));
    }
    return this;
  }

  all = (kind: EntityKind) => this.store.getState().entities[kind].all() as unknown as Fields[];
  chats = () => makeSelectConvoList()(this.store.getState(), {});

  /** The lists of all records, without what has ended. */
  lists() {
    const { entities } = this.store.getState();
    // Only `active: false` counts as ended. A pk whose record was never read stays in the list,
    // since undefined is not false.
    const isThere = (kind: EntityKind, pk: Pk) =>
      (entities[kind].get(pk) as Fields | undefined)?.active !== false;
    // Keys are made of kind, pk and field, so a list in one Reader can be found again in another.
    const lists = new Map<string, Pk[]>();
    for (const [kind, { relations = {} }] of Object.entries(kinds))
      for (const [field, relation] of Object.entries(relations)) {
        // Lists are the relations written as an array with the related kind in it. 'mixed' names
        // no single kind in which isThere could look, so those are left out.
        const related = Array.isArray(relation) && relation[0];
        if (!related || related === 'mixed') continue;
        for (const { pk, [field]: pks } of this.all(kind as EntityKind))
          if (pks)
            lists.set(
              `${kind} ${pk} ${field}`,
              (pks as Pk[]).filter(one => isThere(related, one)),
            );
      }
    return lists;
  }
}

test('an app that knew the town before others changed it shows nothing that is gone', async () => {
  const world = new TestWorld();
  const mara = await world.as('mara');
  const old = await new Reader(mara).read(LISTS);
  // Fixed before anything changes, so the second round also asks for records that are gone by
  // then.
  const pages = PAGES.flatMap(([kind, pathOf]) => old.all(kind).map(({ pk }) => pathOf(pk)));
  await old.read(pages);

  const handles = new Map(old.all('peeps').map(({ pk, handle }) => [pk, handle]));
  const done = new Set<string>();
  // Failed requests are passed over silently here; a success is noted under its name, and many of
  // one sort count once.
  const act = async (what: string, person: unknown, path: string, method = 'POST', body = {}) => {
    const { status } = await world.control('act', { person, method, path, body });
    if (status === 200) done.add(what);
  };
  // The index counts all records, Mara's own included. Of seven records, positions 0, 3 and 6 are
  // picked; if the one at 3 is hers, 0 and 6 remain.
  const everyThird = (kind: EntityKind) =>
    old
      .all(kind)
      .filter(({ peep }, index) => peep !== mara.pk && index % 3 === 0)
      .map(({ pk, peep, convo }) => ({ pk, convo, author: handles.get(peep ?? 0) }));
  for (const { convo, author } of everyThird('peepConvos'))
    await act('left a chat', author, `/convos/${convo}/leave`);
  for (const { pk, convo, author } of everyThird('privateMessages'))
    await act('removed a message', author, `/convos/${convo}/deactivate_message/${pk}`);
  for (const { pk, author } of everyThird('forumComments'))
    await act('removed a comment', author, `/forum_comments/${pk}`, 'DELETE');
  await act('is a friend no more', 'theo', `/peeps/${mara.pk}/unfriend`);
  await act('blocked', 'noor', `/peeps/${mara.pk}/block`);
  // A match is named by the pk of its chat, which is found through the handle of the person it
  // belongs to.
  const match = old.all('convos').find(({ peep }) => handles.get(peep ?? 0) === 'ruth');
  await act('unmatched', 'ruth', '/peeps/{me}/unmatch', 'POST', { match_id: match?.pk });
  // Six names stand for six sorts of change, each of which worked at least once. Without this the
  // comparison could pass although nothing had happened.
  expect(done.size).toBe(6);

  await old.read([...LISTS, ...pages]);
  const fresh = await new Reader(mara).read([...LISTS, ...pages]);
  expect(old.chats()).toEqual(fresh.chats());
  const truth = fresh.lists();
  const gone = [...old.lists()].flatMap(([list, pks]) => {
    // A list that the fresh Reader doesn't have gives undefined, not false, and is passed over.
    // With 4, 5, 6 in the old list and 4, 6 in the fresh one, 5 is reported.
    const extra = pks.filter(pk => truth.get(list)?.includes(pk) === false);
    return extra.length > 0 ? [`${list}: ${extra}`] : [];
  });
  expect(gone).toEqual([]);
});
