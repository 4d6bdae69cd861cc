import type { EntityKind, FeedItemKey } from './records';

type RawRecord = Record<string, unknown>;

/** One record of a kind, a list of them, one record of any kind, or a list that mixes kinds. */
export type Schema =
  | { kind: EntityKind }
  | { listOf: Schema }
  | { mixed: (record: RawRecord) => EntityKind | undefined };

type Relation = EntityKind | [EntityKind] | 'mixed' | ['mixed'];

interface Kind {
  idField?: string;
  relations?: Record<string, Relation>;
  /** Relations that the server may send as a bare id, under the name with "_id" appended. */
  folded?: string[];
}

const byPeep = { relations: { peep: 'peeps' } } as const satisfies Kind;
const betweenPeeps = { relations: { peep_from: 'peeps', peep_to: 'peeps' } } as const satisfies Kind;

/** The kinds of records and how they hang together. */
export const kinds: Record<EntityKind, Kind> = {
  peeps: {
    relations: {
      pulse: 'pulses',
      peep_bubbles: ['peepBubbles'],
      peep_plans: ['peepPlans'],
      featured_plan: 'plans',
    },
    folded: ['featured_plan'],
  },
  bubbles: {
    relations: { artist_bubbles: ['artistBubbles'], peep_bubbles: ['peepBubbles'], friends: ['peeps'] },
  },
  peepBubbles: {
    relations: { peep: 'peeps', bubble: 'bubbles', crew_members: ['peeps'], crews: ['convos'] },
    folded: ['peep', 'bubble'],
  },
  convos: {
    relations: {
      messages: ['privateMessages'],
      peep_convos: ['peepConvos'],
      owner: 'peeps',
      peep: 'peeps',
      gathering_requests: ['gatheringRequests'],
      plan_primary: 'plans',
      plans: ['plans'],
    },
    folded: ['plan_primary'],
  },
  peepConvos: { relations: { peep: 'peeps', convo: 'convos' }, folded: ['peep', 'convo'] },
  privateMessages: {
    relations: { peep: 'peeps', convo: 'convos', anno_plan: 'plans' },
    folded: ['peep', 'convo', 'anno_plan'],
  },
  reactions: byPeep,
  forumThreads: {
    relations: {
      peep: 'peeps',
      bubble: 'bubbles',
      plan: 'plans',
      album: 'albums',
      likes: ['threadLikes'],
      comments: ['forumComments'],
      peep_tags: ['peeps'],
    },
    folded: ['bubble', 'plan', 'album'],
  },
  forumComments: {
    relations: {
      peep: 'peeps',
      child_comments: ['forumComments'],
      parent_comment: 'forumComments',
      likes: ['commentLikes'],
    },
  },
  threadLikes: byPeep,
  commentLikes: byPeep,
  albums: {
    relations: { peep: 'peeps', bubble: 'bubbles', cover_forum_thread: 'forumThreads', items: ['mixed'] },
  },
  plans: {
    relations: {
      creator: 'peeps',
      huddle_primary: 'convos',
      place: 'places',
      child_plans: ['plans'],
      peep_plans: ['peepPlans'],
      parent: 'plans',
      similar_plans: ['plans'],
      forum_threads: ['forumThreads'],
    },
    folded: ['huddle_primary', 'creator', 'parent'],
  },
  peepPlans: {
    relations: { peep: 'peeps', peep_contact: 'peepContacts', plan: 'plans' },
    folded: ['plan', 'peep'],
  },
  planResponses: { relations: { peep: 'peeps', plan: 'plans' }, folded: ['plan'] },
  places: { relations: { neighborhood: 'neighborhoods' } },
  neighborhoods: {},
  notifications: { relations: { content_link_object: 'mixed' } },
  gatheringRequests: {
    relations: { peep_to: 'peeps', peep_contact_to: 'peepContacts', peep_from: 'peeps', gathering: 'convos' },
  },
  friendRequests: betweenPeeps,
  crushes: betweenPeeps,
  pulses: byPeep,
  pulseResponses: byPeep,
  peepContacts: { relations: { linked_peep: 'peeps' } },
  looks: byPeep,
  peepBlocks: { relations: { peep_to: 'peeps' } },
  spaces: { relations: { space_zones: ['spaceZones'], peep_spaces: ['peepSpaces'], circles: ['circles'] } },
  rassets: {},
  rassetCollections: { relations: { rassets: ['rassets'] } },
  feedSections: { idField: 'key', relations: { items: ['mixed'] } },
  limitedFriends: { idField: 'token' },
  artists: { relations: { artist_bubbles: ['artistBubbles'] } },
  artistBubbles: { relations: { artist: 'artists', bubble: 'bubbles', huddle: 'convos' } },
  artistSubbles: { relations: { artist: 'artists', subble: 'subbles', artist_bubble: 'artistBubbles' } },
  subbles: { relations: { artist_subbles: ['artistSubbles'], stage: 'stages' } },
  stages: {},
  scheduleDays: {},
  peepSpaces: {},
  spaceZones: {},
  circles: {},
};

const OUTSIDE_MIXED_LISTS = new Set<EntityKind>([
  'limitedFriends',
  'artists',
  'artistBubbles',
  'artistSubbles',
  'subbles',
  'stages',
  'scheduleDays',
  'peepSpaces',
  'spaceZones',
  'circles',
]);

const IRREGULAR: Record<string, EntityKind> = {
  crushs: 'crushes',
  matchs: 'convos',
  huddles: 'convos',
  gatherings: 'convos',
};

/** The kind of a record by its type name: "PeepBubble" is kept under `peepBubbles`. */
export function kindOfModelType(modelType: string): string {
  const plural = `${modelType.charAt(0).toLowerCase()}${modelType.slice(1)}s`;
  return IRREGULAR[plural] ?? plural;
}

function kindInMixedList(record: RawRecord): EntityKind | undefined {
  const kind = kindOfModelType(String(record._model_type ?? ''));
  return kind in kinds && !OUTSIDE_MIXED_LISTS.has(kind as EntityKind) ? (kind as EntityKind) : undefined;
}

const schemaFromMutualFriend = (record: RawRecord): EntityKind => (record.pk ? 'peeps' : 'limitedFriends');

const anyRecord: Schema = { mixed: kindInMixedList };

const toSchema = (relation: Relation): Schema => {
  if (Array.isArray(relation)) return { listOf: toSchema(relation[0]) };
  return relation === 'mixed' ? anyRecord : { kind: relation };
};

const relationSchemas = Object.fromEntries(
  Object.entries(kinds).map(([kind, { relations = {} }]) => [
    kind,
    Object.entries(relations).map(([field, relation]) => [field, toSchema(relation)] as const),
  ]),
) as Record<EntityKind, (readonly [string, Schema])[]>;

export const Schemas = {
  BUBBLE: { kind: 'bubbles' },
  PEEP: { kind: 'peeps' },
  PEEP_BUBBLE: { kind: 'peepBubbles' },
  PRIVATE_MESSAGE: { kind: 'privateMessages' },
  CONVO: { kind: 'convos' },
  PEEP_CONVO: { kind: 'peepConvos' },
  FORUM_THREAD: { kind: 'forumThreads' },
  ALBUM: { kind: 'albums' },
  FORUM_COMMENT: { kind: 'forumComments' },
  THREAD_LIKE: { kind: 'threadLikes' },
  COMMENT_LIKE: { kind: 'commentLikes' },
  NOTIFICATION: { kind: 'notifications' },
  ARTIST_BUBBLE: { kind: 'artistBubbles' },
  ARTIST_SUBBLE: { kind: 'artistSubbles' },
  SUBBLE: { kind: 'subbles' },
  SCHEDULE_DAY: { kind: 'scheduleDays' },
  SPACE: { kind: 'spaces' },
  PEEP_SPACE: { kind: 'peepSpaces' },
  PLAN: { kind: 'plans' },
  PLACE: { kind: 'places' },
  CRUSH: { kind: 'crushes' },
  CIRCLE: { kind: 'circles' },
  GATHERING_REQUEST: { kind: 'gatheringRequests' },
  FEED_SECTION: { kind: 'feedSections' },
  PULSE: { kind: 'pulses' },
  PULSE_RESPONSE: { kind: 'pulseResponses' },
  FRIEND_REQUEST: { kind: 'friendRequests' },
  PEEP_PLAN_SCHEMA: { kind: 'peepPlans' },
  LOOK: { kind: 'looks' },
  PLAN_RESPONSE: { kind: 'planResponses' },
  PEEP_BLOCK: { kind: 'peepBlocks' },
  FEED_ITEMS: { listOf: anyRecord },
  GENERIC_ITEM: anyRecord,
  MUTUAL_FRIENDS: { listOf: { mixed: schemaFromMutualFriend } },
} satisfies Record<string, Schema>;

/** Gives relations that came as bare ids their proper names. A nested record wins over the bare id. */
export function maybeReplaceIdProps(record: RawRecord, names: string[]): RawRecord {
  const copy = { ...record };
  for (const name of names) {
    const idField = `${name}_id`;
    if (!(idField in copy)) continue;
    if (copy[name] === undefined) copy[name] = copy[idField];
    delete copy[idField];
  }
  return copy;
}

type Tables = Partial<Record<EntityKind, Record<string, RawRecord>>>;

const isRecord = (value: unknown): value is RawRecord => typeof value === 'object' && value !== null;

function file(record: RawRecord, kind: EntityKind, tables: Tables): number | string {
  const { idField = 'pk', folded } = kinds[kind];
  const id = record[idField] as number | string;
  const prepared = folded ? maybeReplaceIdProps(record, folded) : { ...record };
  for (const [field, schema] of relationSchemas[kind])
    if (isRecord(prepared[field])) prepared[field] = visit(prepared[field], schema, tables);
  const table = (tables[kind] ??= {});
  const earlier = table[id];
  table[id] = earlier ? Object.assign(earlier, prepared) : prepared;
  return id;
}

function visit(value: unknown, schema: Schema, tables: Tables): unknown {
  if ('listOf' in schema) {
    return Array.isArray(value) ? value.map(item => visit(item, schema.listOf, tables)) : value;
  }
  if (!isRecord(value)) return value;
  if ('kind' in schema) return file(value, schema.kind, tables);
  const kind = schema.mixed(value);
  return kind ? ({ id: file(value, kind, tables), schema: kind } satisfies FeedItemKey) : value;
}

/** Files every record of an answer under its kind and id, and puts ids in the place of nested records. */
export function normalize(value: unknown, schema: Schema): { entities: Tables; result: unknown } {
  const entities: Tables = {};
  return { result: visit(value, schema, entities), entities };
}
