import type { EntityKind, FeedItemKey, Pk } from '../../app/state/records';
import { kindOfModelType, kinds } from '../../app/state/schemas';
import { maySee } from '../rights';
import type { Kind, Row } from '../world/rows';
import { shapes } from './shapes';
import type { Place, Shape, View } from './view';

// A feed's post shows its plan, whose members show their photos: that is as far as any screen looks.
const FARTHEST = 4;

type Json = Record<string, unknown>;
type ShownKind = Kind & EntityKind;

const kindOf = (row: Row): ShownKind => kindOfModelType(row._model_type ?? '') as ShownKind;

/** The record as the viewer may see it, with its related records nested in place of their ids. */
export const show = (view: View, row: Row): Json => nest(view, kindOf(row), row, { steps: 0 });
export const showItem = (view: View, row: Row): Json => nest(view, kindOf(row), row, { steps: 1 });

function nest(view: View, kind: ShownKind, row: Row, place: Place): Json {
  const { steps } = place;
  const shape = shapes[kind] as Shape<ShownKind> | undefined;
  const record: Json = { ...row, ...shape?.fields?.(view, row as Row<ShownKind>, place) };
  for (const field of shape?.hidden ?? []) delete record[field];
  view.shown?.set(`${kind}.${row.pk}`, steps);

  // People stand beside what they do, also for those who keep apart from them.
  const isOpen = (other: Row) => other._model_type === 'Peep' || maySee(view, other);
  const item = ({ schema, id }: FeedItemKey) => {
    const other = view.world.get(schema as ShownKind, id as Pk);
    return other && isOpen(other)
      ? nest(view, schema as ShownKind, other, { steps: steps + 1, inside: row })
      : undefined;
  };
  // The app files every record under its id, so an answer needs to hold it once.
  const related = (relatedKind: ShownKind, pk: unknown) => {
    const other = view.world.get(relatedKind, pk as Pk);
    if (other && !isOpen(other)) return null;
    const isThere = (view.shown?.get(`${relatedKind}.${String(pk)}`) ?? Infinity) <= steps + 1;
    if (!other || isThere || steps === FARTHEST) return pk;
    return nest(view, relatedKind, other, { steps: steps + 1, inside: row });
  };

  for (const [field, relation] of Object.entries(kinds[kind].relations ?? {})) {
    const value = record[field];
    if (value === undefined || value === null) continue;
    if (!Array.isArray(relation))
      record[field] =
        relation === 'mixed' ? item(value as FeedItemKey) : related(relation as ShownKind, value);
    // A list of ids without their records would only puzzle the app.
    else if (steps === FARTHEST) delete record[field];
    else if (relation[0] === 'mixed')
      record[field] = (value as FeedItemKey[]).flatMap(key => item(key) ?? []);
    else record[field] = (value as Pk[]).flatMap(pk => related(relation[0] as ShownKind, pk) ?? []);
  }
  return record;
}
