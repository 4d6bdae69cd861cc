const BUCKETS = 1024;

type Id = number | string;
type Bucket<R> = ReadonlyMap<string, R>;

const EMPTY_BUCKET: Bucket<never> = new Map<string, never>();
const NO_BUCKETS: readonly Bucket<never>[] = Array.from({ length: BUCKETS }, () => EMPTY_BUCKET);

function bucketOf(key: string): number {
  let hash = 0;
  for (let index = 0; index < key.length; index++) hash = (hash * 31 + key.charCodeAt(index)) | 0;
  return hash & (BUCKETS - 1);
}

/**
 * All records of one kind, by id. A table never changes; `with` gives a new one that shares all but the
 * touched buckets. A plain object would do as well but for its size: copying one that holds 20,000 people
 * with scattered ids takes 15 to 20 ms, and records arrive with nearly every action.
 */
export class RecordTable<R> {
  static empty<R>(): RecordTable<R> {
    return new RecordTable<R>(NO_BUCKETS, 0);
  }

  private sorted: readonly R[] | null = null;

  private constructor(
    private readonly buckets: readonly Bucket<R>[],
    readonly size: number,
  ) {}

  /** The record under an id; a number and its decimal text find the same one. */
  get(id: Id | null | undefined): R | undefined {
    if (id === null || id === undefined) return undefined;
    const key = String(id);
    return this.buckets[bucketOf(key)].get(key);
  }

  /** Every record, by rising id. */
  all(): readonly R[] {
    this.sorted ??= this.buckets
      .flatMap(bucket => [...bucket])
      .toSorted(([a], [b]) => Number(a) - Number(b) || 0)
      .map(([, record]) => record);
    return this.sorted;
  }

  with(changes: ReadonlyMap<string, R>): RecordTable<R> {
    if (changes.size === 0) return this;
    const buckets = this.buckets.slice();
    const copied = new Map<number, Map<string, R>>();
    let added = 0;
    for (const [key, record] of changes) {
      const index = bucketOf(key);
      let bucket = copied.get(index);
      if (!bucket) {
        bucket = new Map(this.buckets[index]);
        copied.set(index, bucket);
        buckets[index] = bucket;
      }
      if (!bucket.has(key)) added++;
      bucket.set(key, record);
    }
    return new RecordTable(buckets, this.size + added);
  }
}
