import { now } from '../foundation/clock';
import { buildUrl, type UrlParams } from '../foundation/urls';
import { numberQuestion } from '../state/changes';
import { normalizeWithPeepMeta, type RawBody } from '../state/normalize';
import type { Entities, FeedItemKey } from '../state/records';
import { Schemas } from '../state/schemas';
import type { Requester } from '../state/selectors/core';
import { zephoraJsonGet } from './client';

export interface FeedPage<Item = FeedItemKey> {
  result: Item[];
  entities: Partial<Entities>;
  peepMeta?: Record<string, unknown>;
  askedAt?: number;
  nextPageUrl: string | null;
  totalCount: number | null;
  reset: boolean;
}

interface PagedBody extends RawBody {
  results: RawBody[];
  count: number | null;
  next: string | null;
  __peep_meta?: Record<string, unknown>;
}

/** Longer ago somebody may have posted. */
const EARLY_PAGE_LASTS_MS = 10_000;
const earlyPages = new Map<string, Promise<PagedBody>>();

/** Asks for a list's first page before the list is there to ask; its own first request gets the answer. */
export function getFeedEarly(requester: Requester | null, path: string, params: UrlParams) {
  const url = buildUrl(path, params);
  const page = zephoraJsonGet<PagedBody>(path, params, requester);
  const forget = () => earlyPages.delete(url);
  page.then(() => setTimeout(forget, EARLY_PAGE_LASTS_MS), forget);
  earlyPages.set(url, page);
}

function takeEarlyPage(path: string, params: UrlParams) {
  const url = buildUrl(path, params);
  const page = earlyPages.get(url);
  earlyPages.delete(url);
  const startMs = now();
  return page?.catch((error: unknown) => {
    // Nobody waits twice for a line that is dead.
    if (now() - startMs > EARLY_PAGE_LASTS_MS) throw error;
    // The list asks anew, and says so when that fails too.
    return undefined;
  });
}

/** One page of a list: the first one by path and parameters, the next ones by the server's own address. */
export async function getFeed(
  requester: Requester | null,
  { reset, nextPageUrl }: { reset: boolean; nextPageUrl?: string | null },
  path: string,
  params: UrlParams,
  abortController: AbortController,
  shouldSyncEntities: boolean,
): Promise<FeedPage<object>> {
  const askedAt = numberQuestion();
  const early = reset ? await takeEarlyPage(path, params) : undefined;
  const body =
    early ??
    (await zephoraJsonGet<PagedBody>(reset ? path : (nextPageUrl ?? path), reset ? params : null, requester, {
      abortController,
    }));
  // Whoever was not to be found, as somebody who had blocked the user, may be back.
  const isThere = (record: RawBody) => ({ ...record, _inactive: false });
  const { result, entities } = shouldSyncEntities
    ? normalizeWithPeepMeta<FeedItemKey[]>(
        { ...body, results: body.results?.map(isThere) },
        Schemas.FEED_ITEMS,
        'results',
      )
    : { result: body.results, entities: {} };
  return {
    result,
    entities,
    peepMeta: body.__peep_meta,
    askedAt,
    nextPageUrl: body.next,
    totalCount: body.count,
    reset,
  };
}
