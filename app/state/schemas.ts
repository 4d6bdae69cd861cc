import * as allKinds from './records';
import type { EntityKind, FeedItemKey, Kind, ModelTypeOf, Records, Relation } from './records';

type RawRecord = Record<string, unknown>;

/** One record of a kind, a list of them, one record of any kind, or a list that mixes kinds. */
export type Schema =
  | { kind: EntityKind }
  | { listOf: Schema }
  | { mixed: (record: RawRecord) => EntityKind | undefined };

/** The kinds of records and how they hang together. The store's tables and the server's type names follow them. */
export const kinds: { [K in EntityKind]: Kind<Records[K]> } = { ...allKinds };

const typedKinds = Object.entries(kinds).flatMap(([kind, { type }]) =>
  [type].flat().flatMap(name => (name ? [[name, kind as EntityKind] as const] : [])),
);
const kindByType = new Map<string, EntityKind>(typedKinds);

/** The kind of a record by its type name: a "Huddle" is kept under `convos`. */
export const kindOfModelType = (modelType?: string) => kindByType.get(modelType ?? '');

function schemaFromFeedItem({ _model_type: type }: RawRecord): EntityKind | undefined {
  const kind = kindOfModelType(type as string | undefined);
  return kind && !kinds[kind].staysRaw ? kind : undefined;
}

const schemaFromMutualFriend = (record: RawRecord): EntityKind => (record.pk ? 'peeps' : 'limitedFriends');

const anyRecord: Schema = { mixed: schemaFromFeedItem };

const toSchema = (relation: Relation): Schema => {
  if (Array.isArray(relation)) return { listOf: toSchema(relation[0]) };
  return relation === 'mixed' ? anyRecord : { kind: relation };
};

const relationSchemas = Object.fromEntries(
  Object.entries(kinds).map(([kind, { relations = {} }]) => [
    kind,
    Object.entries<Relation>(relations).map(([field, relation]) => [field, toSchema(relation)] as const),
  ]),
) as Record<EntityKind, (readonly [string, Schema])[]>;

/** "PeepBubble" as "_PEEP_BUBBLE". */
export type Shouted<Name> = Name extends `${infer First}${infer Rest}`
  ? `${First extends Uppercase<First> ? '_' : ''}${Uppercase<First>}${Shouted<Rest>}`
  : '';
type SchemaByType = {
  [K in EntityKind as Shouted<ModelTypeOf<Records[K]>> extends `_${infer Name}` ? Name : never]: { kind: K };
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
