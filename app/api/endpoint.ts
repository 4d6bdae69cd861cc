import type { RequestConf } from '../foundation/requestConf';
import type { UrlParams } from '../foundation/urls';
import type { UploadFile } from '../platform/upload';
import { numberQuestion } from '../state/changes';
import { isPlainRecord } from '../state/equality';
import { normalizeWithPeepMeta, type RawBody } from '../state/normalize';
import type { Entities, FeedItemKey, NormalizedResponse, Pk, Records } from '../state/records';
import type * as confs from '../state/requestConfs';
import { Schemas, type Schema } from '../state/schemas';
import type { Requester } from '../state/selectors/core';
import { deleteIfThere, zephoraJsonGet, zephoraJsonPost, zephoraJsonSwitch } from './client';

/** One call of the app server. */
export type Endpoint<Payload, Result> = (requester: Requester | null, payload: Payload) => Promise<Result>;

type Confs = typeof confs;
/** The app's requests, by the names that the store knows them by. */
export type RequestName = {
  [Name in keyof Confs]: Confs[Name] extends { requestName: string } ? Name : never;
}[keyof Confs];
export type Asked<Name extends RequestName> =
  Confs[Name] extends RequestConf<infer Payload, infer _S, infer _F> ? Payload : never;
type Success<Name extends RequestName> =
  Confs[Name] extends RequestConf<infer _P, infer Payload, infer _F> ? Payload : never;
export type ResponseOf<Name extends RequestName> =
  Success<Name> extends { response: infer Response } ? Response : never;
/** The call that answers a request. There is none when the success promises more than answer and request hold. */
export type EndpointOf<Name extends RequestName> =
  Asked<Name> & { response: ResponseOf<Name> } extends Success<Name>
    ? Endpoint<Asked<Name>, ResponseOf<Name>>
    : never;

interface Call<P, R> {
  /** The path; `me` is the signed-in user. */
  path: (payload: P, me: Pk) => string;
  query?: (payload: P) => UrlParams;
  body?: (payload: P, me: Pk) => unknown;
  formKey?: (payload: P) => string | undefined;
  isPatient?: boolean;
  isAsSent?: (body: RawBody, payload: P) => boolean;
  /** What the caller gets of the answer. */
  answer: (body: RawBody, payload: P, me: Pk) => R;
}

const meOf = (requester: Requester | null) => requester?.vxPk ?? 0;

/**
 * A question, whose answer must undo nothing that has changed meanwhile. Some change something, too: whoever opens a
 * chat has seen it.
 */
export const asking =
  <P, R>(
    endpoint: Endpoint<P, R>,
    changes = (payload: P) => isPlainRecord(payload) && !!payload.markSeen,
  ): Endpoint<P, R> =>
  async (requester, payload) => {
    const askedAt = numberQuestion();
    const answer = await endpoint(requester, payload);
    if (!isPlainRecord(answer) || !('entities' in answer)) return answer;
    return { ...answer, askedAt, isChange: changes(payload) };
  };

export const get = <P, R>({ path, query, answer }: Call<P, R>): Endpoint<P, R> =>
  asking(async (requester, payload) => {
    const me = meOf(requester);
    return answer(await zephoraJsonGet(path(payload, me), query?.(payload) ?? null, requester), payload, me);
  });

const send =
  (patch: boolean) =>
  <P, R>({ path, body, formKey, isPatient, isAsSent, answer }: Call<P, R>): Endpoint<P, R> =>
  async (requester, payload) => {
    const me = meOf(requester);
    const options = {
      patch,
      formKey: formKey?.(payload),
      isPatient,
      isAsSent: isAsSent && ((made: RawBody) => isAsSent(made, payload)),
    };
    return answer(
      await zephoraJsonPost(path(payload, me), body ? body(payload, me) : {}, requester, options),
      payload,
      me,
    );
  };

export const post = send(false);
export const patch = send(true);

interface Toggle<P, R> extends Pick<Call<P, R>, 'path' | 'body' | 'isPatient' | 'answer'> {
  /** The record that it is about, when the path doesn't tell: changes of others don't wait for it. */
  per?: (payload: P) => Pk;
}

/** A post that says how things shall be: said twice it changes no more, and another one may soon take it back. */
export const toggle =
  <P, R>({ path, body, per, isPatient, answer }: Toggle<P, R>): Endpoint<P, R> =>
  async (requester, payload) => {
    const me = meOf(requester);
    return answer(
      await zephoraJsonSwitch(path(payload, me), body?.(payload, me) ?? {}, requester, {
        about: per?.(payload),
        isPatient,
      }),
      payload,
      me,
    );
  };

/** Deletes on the server, and gives the mark that hides the record here. */
export const remove =
  <P>(
    path: (payload: P) => string,
    mark: (payload: P) => Partial<Entities>,
  ): Endpoint<P, NormalizedResponse> =>
  async (requester, payload) => {
    await deleteIfThere(path(payload), requester);
    return { entities: mark(payload), result: undefined };
  };

/** A record that holds only some fields, to be merged over what is stored. */
export const partial = <K extends keyof Records>(
  kind: K,
  pk: Pk,
  fields: Partial<Records[K]>,
): Partial<Entities> => ({ [kind]: { [pk]: { pk, ...fields } } }) as Partial<Entities>;

/** An answer with more about one of its records than the server told. */
export const withFields = <Response extends { entities?: Partial<Entities> }, K extends keyof Records>(
  response: Response,
  kind: K,
  pk: Pk,
  fields: Partial<Records[K]>,
) => {
  const table: Record<Pk, object> | undefined = response.entities?.[kind];
  const record = { pk, ...table?.[pk], ...fields };
  return { ...response, entities: { ...response.entities, [kind]: { ...table, [pk]: record } } };
};

// Forms of an answer
export const one =
  (schema: Schema) =>
  (body: RawBody): NormalizedResponse<Pk> =>
    normalizeWithPeepMeta<Pk>(body, schema);
/** One record whose kind its `_model_type` tells. */
export const oneOfAnyKind = (body: RawBody): NormalizedResponse<FeedItemKey> =>
  normalizeWithPeepMeta<FeedItemKey>(body, Schemas.GENERIC_ITEM);
export const listOf =
  (schema: Schema) =>
  (body: RawBody): NormalizedResponse<Pk[]> =>
    normalizeWithPeepMeta<Pk[]>(body, [schema], 'results');
export const mixed =
  (schema: Schema) =>
  (body: RawBody): NormalizedResponse =>
    normalizeWithPeepMeta(body, schema, 'results');
export const raw = <B = RawBody>(body: RawBody): B => body as B;

export const zeroOrOne = (value: unknown) => (value ? 1 : 0);

/** What an editor sends of a picture: its id, null when it was taken away, nothing when it stays as it is. */
export const pictureChange = (info: confs.PictureInfo | null | undefined, isNew: boolean) =>
  info === null && !isNew ? null : (info?.photo?.pk ?? undefined);

export const photoFile = (uri: string | null | undefined, me: Pk): UploadFile | undefined =>
  uri ? { uri, type: 'image/jpeg', name: `peep_${me}.jpg` } : undefined;
/** A video keeps its own type, so that the server can read it. */
export const videoFile = (
  uri: string | null | undefined,
  me: Pk,
  movieType?: string | null,
): UploadFile | undefined => {
  const type = movieType || 'video/mp4';
  return uri
    ? { uri, type, name: `peep_${me}.${type === 'video/quicktime' ? 'mov' : (type.split('/')[1] ?? 'mp4')}` }
    : undefined;
};
