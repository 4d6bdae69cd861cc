export type UrlParams = Record<string, unknown>;

/** A query string whose keys stand in order, so that the same parameters always give the same text. */
export function objToUrlParams(params: UrlParams): string {
  return Object.keys(params)
    .filter(key => params[key] !== undefined)
    .toSorted()
    .map(key => `${key}=${encodeURIComponent(String(params[key]))}`)
    .join('&');
}

/** An address with these parameters beside the ones that it has already. */
export function buildUrl(base: string, params?: UrlParams): string {
  if (!params || Object.keys(params).length === 0) return base;
  const [address] = base.split('#', 1);
  const mark = address.includes('?') ? '&' : '?';
  return address + mark + objToUrlParams(params) + base.slice(address.length);
}

/** Whether a link handed over by the server may be opened. */
export const validDeeplink = (url?: string | null): url is string =>
  !!url && url !== 'zephora://' && url.includes('://');
