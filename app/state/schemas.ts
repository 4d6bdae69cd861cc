import type { EntityKind, FeedItemKey, Records } from './records';

type RawRecord = Record<string, unknown>;

/** One record of a kind, a list of them, one record of any kind, or a list that mixes kinds. */
export type Schema =
  | { kind: EntityKind }
  | { listOf: Schema }
  | { mixed: (record: RawRecord) => EntityKind | undefined };

type Relation = EntityKind | [EntityKind] | 'mixed' | ['mixed'];

/** What a record calls itself. */
type ModelType<K extends EntityKind> = Records[K] extends { _model_type?: infer T } ? NonNullable<T> : null;

interface Kind<K extends EntityKind = EntityKind> {
  type: ModelType<K> | ModelType<K>[];
  idField?: string;
  relations?: Partial<Record<keyof Records[K], Relation>>;
  /** Relations that the server may send as a bare id, under the name with "_id" appended. */
  folded?: string[];
  /** Lists that mix kinds leave such a record as it is. */
  staysRaw?: boolean;
}

const byPeep = { relations: { peep: 'peeps' } } as const;
const betweenPeeps = { relations: { peep_from: 'peeps', peep_to: 'peeps' } } as const;

/** The kinds of records and how they hang together. The store's tables and the server's type names follow them. */
export const kinds: { [K in EntityKind]: Kind<K> } = {
  peeps: {
    type: 'Peep',
    relations: {
      pulse: 'pulses',
      peep_bubbles: ['peepBubbles'],
      peep_plans: ['peepPlans'],
      featured_plan: 'plans',
    },
    folded: ['featured_plan'],
  },
  bubbles: {
    type: 'Bubble',
    relations: { artist_bubbles: ['artistBubbles'], peep_bubbles: ['peepBubbles'], friends: ['peeps'] },
  },
  peepBubbles: {
    type: 'PeepBubble',
    relations: { peep: 'peeps', bubble: 'bubbles', crew_members: ['peeps'], crews: ['convos'] },
    folded: ['peep', 'bubble'],
  },
  convos: {
    type: ['Match', 'Huddle', 'Gathering'],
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
  peepConvos: { type: 'PeepConvo', relations: { peep: 'peeps', convo: 'convos' }, folded: ['peep', 'convo'] },
  privateMessages: {
    type: 'PrivateMessage',
    relations: { peep: 'peeps', convo: 'convos', anno_plan: 'plans' },
    folded: ['peep', 'convo', 'anno_plan'],
  },
  reactions: { type: 'Reaction', ...byPeep },
  forumThreads: {
    type: 'ForumThread',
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
    type: 'ForumComment',
    relations: {
      peep: 'peeps',
      child_comments: ['forumComments'],
      parent_comment: 'forumComments',
      likes: ['commentLikes'],
    },
  },
  threadLikes: { type: 'ThreadLike', ...byPeep },
  commentLikes: { type: 'CommentLike', ...byPeep },
  albums: {
    type: 'Album',
    relations: { peep: 'peeps', bubble: 'bubbles', cover_forum_thread: 'forumThreads', items: ['mixed'] },
  },
  plans: {
    type: 'Plan',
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
    type: 'PeepPlan',
    relations: { peep: 'peeps', peep_contact: 'peepContacts', plan: 'plans' },
    folded: ['plan', 'peep'],
  },
  planResponses: { type: 'PlanResponse', relations: { peep: 'peeps', plan: 'plans' }, folded: ['plan'] },
  places: { type: 'Place', relations: { neighborhood: 'neighborhoods' } },
  neighborhoods: { type: 'Neighborhood' },
  notifications: { type: 'Notification', relations: { content_link_object: 'mixed' } },
  gatheringRequests: {
    type: 'GatheringRequest',
    relations: { peep_to: 'peeps', peep_contact_to: 'peepContacts', peep_from: 'peeps', gathering: 'convos' },
  },
  friendRequests: { type: 'FriendRequest', ...betweenPeeps },
  crushes: { type: 'Crush', ...betweenPeeps },
  pulses: { type: 'Pulse', ...byPeep },
  pulseResponses: { type: 'PulseResponse', ...byPeep },
  peepContacts: { type: 'PeepContact', relations: { linked_peep: 'peeps' } },
  looks: { type: 'Look', ...byPeep },
  peepBlocks: { type: 'PeepBlock', relations: { peep_to: 'peeps' } },
  spaces: {
    type: 'Space',
    relations: { space_zones: ['spaceZones'], peep_spaces: ['peepSpaces'], circles: ['circles'] },
  },
  rassets: { type: 'Rasset' },
  rassetCollections: { type: 'RassetCollection', relations: { rassets: ['rassets'] } },
  feedSections: { type: 'FeedSection', idField: 'key', relations: { items: ['mixed'] } },
  limitedFriends: { type: null, staysRaw: true, idField: 'token' },
  artists: { type: 'Artist', staysRaw: true, relations: { artist_bubbles: ['artistBubbles'] } },
  artistBubbles: {
    type: 'ArtistBubble',
    staysRaw: true,
    relations: { artist: 'artists', bubble: 'bubbles', huddle: 'convos' },
  },
  artistSubbles: {
    type: 'ArtistSubble',
    staysRaw: true,
    relations: { artist: 'artists', subble: 'subbles', artist_bubble: 'artistBubbles' },
  },
  subbles: {
    type: 'Subble',
    staysRaw: true,
    relations: { artist_subbles: ['artistSubbles'], stage: 'stages' },
  },
  stages: { type: 'Stage', staysRaw: true },
  scheduleDays: { type: 'ScheduleDay', staysRaw: true },
  peepSpaces: { type: 'PeepSpace', staysRaw: true },
  spaceZones: { type: 'SpaceZone', staysRaw: true },
  circles: { type: 'Circle', staysRaw: true },
};

const typedKinds = Object.entries(kinds).flatMap(([kind, { type }]) =>
  [type].flat().flatMap(name => (name ? [[name, kind as EntityKind] as const] : [])),
);
const kindByType = new Map<string, EntityKind>(typedKinds);

/** The kind of a record by its type name: a "Huddle" is kept under `convos`. */
export const kindOfModelType = (modelType?: string) => kindByType.get(modelType ?? '');

function kindInMixedList({ _model_type: type }: RawRecord): EntityKind | undefined {
  const kind = kindOfModelType(type as string | undefined);
  return kind && !kinds[kind].staysRaw ? kind : undefined;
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

/** "PeepBubble" as "_PEEP_BUBBLE". */
type Shouted<Name> = Name extends `${infer First}${infer Rest}`
  ? `${First extends Uppercase<First> ? '_' : ''}${Uppercase<First>}${Shouted<Rest>}`
  : '';
type SchemaByType = {
  [K in EntityKind as Shouted<ModelType<K>> extends `_${infer Name}` ? Name : never]: { kind: K };
};
const schemaByType = Object.fromEntries(
  typedKinds.map(([type, kind]) => [type.replaceAll(/\B[A-Z]/g, '_$&').toUpperCase(), { kind }]),
) as SchemaByType;

/** What an answer holds: a record by its type, as in `PEEP_BUBBLE`, or a mixture. */
export const Schemas = {
  ...schemaByType,
  CONVO: { kind: 'convos' },
  PEEP_PLAN_SCHEMA: schemaByType.PEEP_PLAN,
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
