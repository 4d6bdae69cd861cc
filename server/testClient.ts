import type { FastifyInstance, InjectOptions } from 'fastify';
import { randomUUID } from 'node:crypto';
import { setTimeout as wait } from 'node:timers/promises';
import { afterAll, beforeAll } from 'vitest';

import { buildServer } from './app';

/** Runs for the tests of one file. */
export let app: FastifyInstance;
beforeAll(async () => {
  app = await buildServer();
});
afterAll(() => app.close());

interface Answer<T> {
  status: number;
  body: T;
}

type Method = 'GET' | 'POST' | 'PATCH' | 'DELETE';

/** What tests look at of an answer: the fields of a record, and pages of records. */
export interface Shown {
  pk: number;
  detail: string;
  results: Shown[];
  count: number;
  next: string | null;
  [field: string]: unknown;
}

/** A world of its own, in which people sign in one after the other. */
export class TestWorld {
  readonly cookie: string;

  constructor(seed = 'sample') {
    this.cookie = `world=${seed}.${randomUUID()}`;
  }

  async send(method: Method, url: string, payload?: object, headers: object = {}): Promise<Answer<Shown>> {
    // People are never so quick that what one does falls into the same millisecond as what the other did.
    await wait(2);
    const options: InjectOptions = { method, url, payload, headers: { cookie: this.cookie, ...headers } };
    const response = await app.inject(options);
    return { status: response.statusCode, body: response.json() };
  }

  identity = (path: string, payload: object = {}, idToken?: string) =>
    this.send('POST', `/identity/${path}`, payload, idToken ? { authorization: `Bearer ${idToken}` } : {});

  control = (path: string, payload: object) => this.send('POST', `/control/${path}`, payload);

  /** Opens the app as one of the sample people. */
  async as(personKey: string): Promise<TestPerson> {
    const session = await this.identity('sign-in', { provider: 'google', personKey });
    return this.enter(String(session.body.id_token));
  }

  async enter(idToken: string): Promise<TestPerson> {
    const { body } = await this.send('POST', '/api/v4_7/peeps', { firebase_id_token: idToken });
    return new TestPerson(this, body.pk, idToken);
  }
}

export class TestPerson {
  constructor(
    private readonly world: TestWorld,
    readonly pk: number,
    readonly idToken: string,
  ) {}

  /** "{me}" in a path stands for this person. */
  private readonly api = (method: Method) => (path: string, payload?: object, headers?: object) =>
    this.world.send(method, `/api/v4_7${path.replace('{me}', String(this.pk))}`, payload, {
      authentication: `FIREBASE_ID_TOKEN token=${this.idToken}`,
      ...headers,
    });

  get = this.api('GET');
  post = this.api('POST');
  patch = this.api('PATCH');
  delete = this.api('DELETE');
}
