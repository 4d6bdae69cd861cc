import type { IsoTime, Pk } from '../../app/state/records';
import { modelTypeOf, type Kind, type Row } from './rows';

type Table = Map<Pk, Row>;
type Index = Map<unknown, Row[]>;
export type NewRow<K extends Kind> = Omit<Row<K>, 'pk'> & { pk?: Pk };

/**
 * Every record of one world, flat. A record is never changed in place: an update files a new one, so a
 * copy of a world shares its records with the original and costs next to nothing.
 */
export class World {
  /** How far this world's clock is ahead of the real one. */
  aheadMs = 0;
  private readonly indexes = new Map<Kind, Map<string, Index>>();
  private undo: (() => void)[] | undefined;
  /** Counts the changes, so that a copy on disk knows when it is old. */
  changes = 0;

  constructor(private readonly tables = new Map<Kind, Table>()) {}

  copy(): World {
    return new World(new Map([...this.tables].map(([kind, table]) => [kind, new Map(table)])));
  }

  toJSON() {
    return {
      aheadMs: this.aheadMs,
      tables: [...this.tables].map(([kind, table]) => [kind, [...table.values()]]),
    };
  }

  static fromJSON({ aheadMs, tables }: { aheadMs: number; tables: [Kind, Row[]][] }): World {
    const world = new World(
      new Map(tables.map(([kind, rows]) => [kind, new Map(rows.map(row => [row.pk, Object.freeze(row)]))])),
    );
    world.aheadMs = aheadMs;
    return world;
  }

  now(): number {
    return Date.now() + this.aheadMs;
  }

  nowIso(): IsoTime {
    return new Date(this.now()).toISOString();
  }

  /** A time that a device told; a clock that runs ahead of this world's counts as now. */
  upToNow(time: IsoTime | null | undefined): IsoTime {
    const now = this.nowIso();
    return time && time < now ? time : now;
  }

  private table<K extends Kind>(kind: K): Map<Pk, Row<K>> {
    let table = this.tables.get(kind);
    if (!table) this.tables.set(kind, (table = new Map()));
    return table as unknown as Map<Pk, Row<K>>;
  }

  get<K extends Kind>(kind: K, pk: Pk | null | undefined): Row<K> | undefined {
    return pk === null || pk === undefined ? undefined : this.table(kind).get(pk);
  }

  /** The active records whose fields have these values, in the order in which they were made. */
  where<K extends Kind>(kind: K, match: Partial<Row<K>> = {}): Row<K>[] {
    return this.everyOf(kind, match).filter(({ active }) => active !== false);
  }

  /** The same with those that have ended. */
  everyOf<K extends Kind>(kind: K, match: Partial<Row<K>> = {}): Row<K>[] {
    const [first, ...others] = Object.entries(match);
    const rows = first ? (this.index(kind, first[0]).get(first[1]) ?? []) : [...this.table(kind).values()];
    return (rows as Row<K>[]).filter(row =>
      others.every(([field, value]) => row[field as keyof Row<K>] === value),
    );
  }

  find<K extends Kind>(kind: K, match: Partial<Row<K>>): Row<K> | undefined {
    return this.where(kind, match)[0];
  }

  private index(kind: Kind, field: string): Index {
    let indexes = this.indexes.get(kind);
    if (!indexes) this.indexes.set(kind, (indexes = new Map()));
    let index = indexes.get(field);
    if (!index) {
      indexes.set(field, (index = new Map()));
      for (const row of this.table(kind).values()) {
        const value = row[field as keyof Row];
        const rows = index.get(value);
        if (rows) rows.push(row);
        else index.set(value, [row]);
      }
    }
    return index;
  }

  /** Tells records from other data. */
  static isRecord = (value: unknown): value is Row =>
    typeof value === 'object' && value !== null && '_model_type' in value && Object.isFrozen(value);

  private file<K extends Kind>(kind: K, row: Row<K>): Row<K> {
    const table = this.table(kind);
    const before = table.get(row.pk);
    this.changes += 1;
    this.undo?.push(() => {
      if (before) table.set(row.pk, before);
      else table.delete(row.pk);
      this.indexes.delete(kind);
    });
    Object.freeze(row);
    table.set(row.pk, row);
    this.indexes.delete(kind);
    return row;
  }

  /** All or nothing: work that fails leaves no trace. */
  attempt<T>(work: () => T): T {
    const undo: (() => void)[] = [];
    this.undo = undo;
    try {
      return work();
    } catch (error) {
      for (const step of undo.toReversed()) step();
      throw error;
    } finally {
      this.undo = undefined;
    }
  }

  private nextPk(kind: Kind): Pk {
    let highest = 0;
    for (const pk of this.table(kind).keys()) if (pk > highest) highest = pk;
    return highest + 1;
  }

  insert<K extends Kind>(kind: K, fields: NewRow<K>): Row<K> {
    const now = this.nowIso();
    const common = { _model_type: modelTypeOf(kind), active: true, created_on: now, updated_on: now };
    return this.file(kind, { ...common, pk: fields.pk ?? this.nextPk(kind), ...fields } as unknown as Row<K>);
  }

  update<K extends Kind>(kind: K, pk: Pk, changes: Partial<Row<K>>): Row<K> {
    const row = this.get(kind, pk);
    if (!row) throw new Error(`There is no record ${pk} among ${kind}`);
    return this.file(kind, { ...row, ...changes });
  }
}
