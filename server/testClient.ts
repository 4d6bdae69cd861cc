import type { FastifyInstance } from 'fastify';
import { randomUUID } from 'node:crypto';

/** An answer's body. Tests look at the few fields they are about. */
export interface Body {
  [field: string]: never;
}

interface Answer<T> {
  status: number;
  body: T;
}

type Method = 'GET' | 'POST' | 'PATCH' | 'DELETE';

/** A world of its own, in which tests act as one person after the other. */
export class TestWorld {
  readonly cookie: string;

  constructor(
    private readonly app: FastifyInstance,
    seed = 'sample',
  ) {
    this.cookie = `world=${seed}.${randomUUID()}`;
  }

  async identity<T>(path: string, payload: object = {}, idToken?: string): Promise<Answer<T>> {
    const headers = { cookie: this.cookie, ...(idToken && { authorization: `Bearer ${idToken}` }) };
    const response = await this.app.inject({ method: 'POST', url: `/identity/${path}`, payload, headers });
    return { status: response.statusCode, body: response.json() };
  }

  async signIn(personKey: string) {
    const session = await this.identity<{ id_token: string }>('sign-in', { provider: 'google', personKey });
    return this.enter(session.body.id_token);
  }

  async enter(idToken: string, more: object = {}) {
    const response = await this.app.inject({
      method: 'POST',
      url: '/api/v4_7/peeps',
      payload: { firebase_id_token: idToken, ...more },
      headers: { cookie: this.cookie },
    });
    return new TestPerson(this.app, this.cookie, response.json().pk, idToken);
  }
}

export class TestPerson {
  constructor(
    private readonly app: FastifyInstance,
    private readonly cookie: string,
    readonly pk: number,
    readonly idToken: string,
  ) {}

  private async call<T>(method: Method, path: string, payload?: object): Promise<Answer<T>> {
    const response = await this.app.inject({
      method,
      url: `/api/v4_7${path.replace('{me}', String(this.pk))}`,
      payload,
      headers: { cookie: this.cookie, authentication: `FIREBASE_ID_TOKEN token=${this.idToken}` },
    });
    return { status: response.statusCode, body: response.json() };
  }

  get = <T>(path: string) => this.call<T>('GET', path);
  post = <T>(path: string, payload: object = {}) => this.call<T>('POST', path, payload);
  patch = <T>(path: string, payload: object = {}) => this.call<T>('PATCH', path, payload);
  delete = <T>(path: string) => this.call<T>('DELETE', path);
}
