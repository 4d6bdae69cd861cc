/** An answer that is here to its last word. */
export type Answer = Pick<Response, 'status' | 'ok' | 'headers' | 'text' | 'json'>;

export const LONGEST_WAIT_MS = 30_000;

/**
 * A line can die without a word, also in the midst of an answer. An iPhone would wait for minutes and Android for ever,
 * and a page with them.
 */
export async function fetchInTime(
  url: string,
  { signal, ...request }: RequestInit = {},
  limitMs = LONGEST_WAIT_MS,
): Promise<Answer> {
  const controller = new AbortController();
  const abort = () => controller.abort();
  if (signal?.aborted) abort();
  signal?.addEventListener('abort', abort, { once: true });
  let isLate = false;
  const timer = setTimeout(() => {
    isLate = true;
    abort();
  }, limitMs);
  try {
    const response = await fetch(url, { ...request, signal: controller.signal });
    const { status, ok, headers } = response;
    const text = await response.text();
    return { status, ok, headers, text: async () => text, json: async () => JSON.parse(text) as unknown };
  } catch (error) {
    throw isLate ? new TypeError('No answer in time', { cause: error }) : error;
  } finally {
    clearTimeout(timer);
  }
}
