import type { EntityKind, FeedItemKey, Pk } from '../../app/state/records';
import { kindOfModelType, kinds } from '../../app/state/schemas';
import type { Kind, Row } from '../world/rows';
import { shapes } from './shapes';
import type { Shape, View } from './view';

// A feed's post shows its plan, whose members show their photos: that is as deep as any screen looks.
const DEEPEST = 4;

type Json = Record<string, unknown>;
type ShownKind = Kind & EntityKind;

const kindOf = (row: Row): ShownKind => kindOfModelType(row._model_type ?? '') as ShownKind;

/** The record as the viewer may see it, with its related records nested in place of their ids. */
export const show = (view: View, row: Row): Json => nest(view, kindOf(row), row, []);

function nest(view: View, kind: ShownKind, row: Row, above: string[]): Json {
  const shape = shapes[kind] as Shape<ShownKind> | undefined;
  const known = row as Row<ShownKind>;
  const record: Json = { ...row, ...shape?.fields?.(view, known, above.length) };
  for (const field of shape?.hidden ?? []) delete record[field];

  const path = [...above, `${kind}.${row.pk}`];
  const related = (relatedKind: ShownKind, pk: unknown) => {
    const other = view.world.get(relatedKind, pk as Pk);
    const isAbove = path.includes(`${relatedKind}.${String(pk)}`);
    return other && !isAbove && path.length < DEEPEST ? nest(view, relatedKind, other, path) : pk;
  };
  const item = ({ schema, id }: FeedItemKey) => related(schema as ShownKind, id);

  for (const [field, relation] of Object.entries(kinds[kind].relations ?? {})) {
    const value = record[field];
    if (value === undefined || value === null) continue;
    // A list of ids without their records would only puzzle the app.
    if (Array.isArray(relation) && path.length === DEEPEST) {
      delete record[field];
      continue;
    }
    if (relation === 'mixed') record[field] = item(value as FeedItemKey);
    else if (!Array.isArray(relation)) record[field] = related(relation as ShownKind, value);
    else if (relation[0] === 'mixed') record[field] = (value as FeedItemKey[]).map(item);
    else record[field] = (value as Pk[]).map(pk => related(relation[0] as ShownKind, pk));
  }
  return record;
}
