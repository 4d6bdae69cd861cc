import { vi } from 'vitest';

const API = 'http://zephora.test/api/v4_7';

interface Call {
  /** Method and path, such as "GET /plans/7". */
  line: string;
  headers: Record<string, string>;
  /** JSON as a value, a form as its parts in their order. */
  body: unknown;
}

const partOf = (value: FormDataEntryValue) =>
  typeof value === 'string' ? value : `${value.name} (${value.type})`;

const readBody = (body: unknown) =>
  body instanceof FormData
    ? [...body].map(([name, value]) => [name, partOf(value)])
    : typeof body === 'string'
      ? (JSON.parse(body) as unknown)
      : undefined;

/** Stands in for the app server: keeps what it is asked, and answers all of it alike. */
export function fakeServer() {
  const calls: Call[] = [];
  let answer: (line: string) => Response | Promise<Response>;

  const server = {
    calls,
    makesOnce: true,
    answerWith: (body: unknown, status = 200) => {
      answer = () => Response.json(body, { status });
    },
    /** Answers each call by its line: with a body, or with a status alone. */
    answerBy: (choose: (line: string) => object | number) => {
      answer = line => {
        const chosen = choose(line);
        return typeof chosen === 'number'
          ? Response.json({ detail: 'No.' }, { status: chosen })
          : Response.json(chosen);
      };
    },
    failWith: (error: Error) => {
      answer = () => Promise.reject(error);
    },
  };
  server.answerWith({});

  /** Sent again, its records are made once. */
  const withKey = (response: Response, key?: string) => {
    if (key && server.makesOnce) response.headers.set('Idempotency-Key', key);
    return response;
  };

  vi.stubGlobal('fetch', async (url: string, init: RequestInit = {}) => {
    if (url.startsWith('file:')) return new Response('content of a file');
    init.signal?.throwIfAborted();
    const line = `${init.method} ${url.replace(API, '')}`;
    const headers = { ...(init.headers as Record<string, string>) };
    calls.push({ line, headers, body: readBody(init.body) });
    return withKey(await answer(line), headers['Idempotency-Key']);
  });
  return server;
}
