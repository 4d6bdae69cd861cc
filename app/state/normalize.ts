import type { Entities, NormalizedResponse } from './records';
import { normalize, type Schema } from './schemas';

export type RawBody = Record<string, unknown>;

/**
 * The records of a server answer, with the answer's per-user counters beside them.
 * `schema` may be a list of one schema; `key` names the field that holds the records.
 */
export function normalizeWithPeepMeta<Result = unknown>(
  body: RawBody,
  schema: Schema | [Schema],
  key?: string,
): NormalizedResponse<Result> {
  const { entities, result } = normalize(
    key ? body[key] : body,
    Array.isArray(schema) ? { listOf: schema[0] } : schema,
  );
  // Whoever had blocked the user was not to be found. Of them alone the server doesn't tell how the two stand.
  for (const peep of Object.values(entities.peeps ?? {}))
    if (peep.friendship_status) peep._inactive ??= false;
  return {
    ...(body.__peep_meta as object),
    entities: entities as Partial<Entities>,
    result: result as Result,
  };
}
