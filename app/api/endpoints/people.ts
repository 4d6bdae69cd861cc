/*
 * Covers the user's own account and the reading of other people: signing in, profiles, handles,
 * photos, contacts, app events and settings. Where an answer describes a person it is normalized
 * as one, so it updates the same stored record whichever request brought it. Reading somebody else
 * goes through one shared function that turns a missing person into null, and its callers decide
 * what that means. Changes to the profile take two routes, one for account settings with device
 * details and one for the fields of the profile editor.
 */
import { showAlert } from '../../foundation/alert';
import { maybeThrowResponse } from '../../foundation/errors';
import { withoutFullStop } from '../../foundation/handles';
import { PEEP_META_NUM_SUPERCRUSHES_LEFT } from '../../foundation/peepMeta';
import type { GeoPoint } from '../../foundation/places';
import { OKOVENT_NAMES, type OkoventName } from '../../foundation/session';
import type { DeviceContact } from '../../platform/contacts';
import type { RawBody } from '../../state/normalize';
import type { NormalizedResponse, Photo, Pk } from '../../state/records';
import type { ProfileEditFields } from '../../state/requestConfs';
import { Schemas } from '../../state/schemas';
import type { Requester } from '../../state/selectors/core';
import { rememberScreen } from '../../state/sequels';
import type { LookRecord } from '../../state/slices/looks';
import { NOTIFICATION_SWITCHES, type ProfilePatch } from '../../state/slices/user';
import { paramsWithMeta, zephoraJsonGet, zephoraJsonPost } from '../client';
import { getDeviceInfo, getFCMToken, pushTokenField, versionRecord } from '../deviceInfo';
import {
  asking,
  get,
  mixed,
  one,
  partial,
  photoFile,
  post,
  raw,
  toggle,
  type Endpoint,
  type EndpointOf,
} from '../endpoint';
import { MultipartForm } from '../MultipartForm';
import type { SignInData } from '../signIn';

const toPeep = one(Schemas.PEEP);

/** Finds or makes the person who has just signed in; nobody is signed in with the app server yet. */
export async function getOrCreatePeep(signIn: SignInData): Promise<NormalizedResponse<Pk>> {
  // Device details, sign-in data and push token end up in one object in that order, so a later one
  // wins if a name occurs twice. The null at the end of the call stands for the absent requester.
  const device = await getDeviceInfo();
  const token = await getFCMToken();
  return toPeep(
    await zephoraJsonPost('/peeps', paramsWithMeta({ ...device, ...signIn, ...pushTokenField(token) }), null),
  );
}

/** Reads a person whose answer tells its status in the body; null when there is no such person. */
async function readOtherPeep(path: string, requester: Requester | null, notFoundText?: string) {
  // Has to run before the request, while the screen that asked is still in front. Afterwards
  // isInFront tells whether the user has moved on, in which case no alert appears.
  const isInFront = rememberScreen();
  const body = await zephoraJsonGet(path, { __peep_meta: PEEP_META_NUM_SUPERCRUSHES_LEFT }, requester, {
    handleStatusManually: true,
  });
  // A body without a status code counts as 200.
  const status = Number(body.status_code ?? 200);
  if (status === 404) {
    // Without a text the miss stays silent, which lets a caller try another name first.
    if (notFoundText && isInFront()) showAlert('Not found', notFoundText);
    return null;
  }
  // The check expects something like a response, so the status and the text are put together from
  // the body that was already read.
  await maybeThrowResponse({ status, text: async () => JSON.stringify(body) });
  // Clears an inactive mark that the stored person may still carry.
  return toPeep({ ...body, _inactive: false });
}

export const fetchPeep: EndpointOf<'fetchPeepConf'> = asking(async (requester, { peepId }) => {
  // Compared as strings, so that '5' and 5 are the same person. One's own profile comes from a
  // different path and includes the space.
  if (String(peepId) === String(requester?.vxPk))
    return toPeep(await zephoraJsonGet(`/peeps/${peepId}/profile`, { include_space: true }, requester));
  // A person who is not found becomes a record marked inactive, stored under the numeric key.
  const peep = await readOtherPeep(`/peeps/${peepId}`, requester, 'This user could not be found.');
  return (
    peep ?? ({ entities: partial('peeps', Number(peepId), { _inactive: true }) } as NormalizedResponse<Pk>)
  );
});

export const fetchPeepByHandle: Endpoint<string, NormalizedResponse<Pk> | null> = asking(
  async (requester, handle) => {
    // Encoding keeps a character such as a slash in the handle from changing the path.
    const find = (name: string, notFoundText?: string) =>
      readOtherPeep(`/peeps/handle/${encodeURIComponent(name)}`, requester, notFoundText);
    // A handle copied out of a sentence may carry its full stop. For "ann." the exact handle is
    // tried first, silently, and then "ann", whose miss shows the alert. When nothing was
    // stripped, the first search is skipped, so "ann" is asked for once. The result is null if
    // nobody was found.
    const name = withoutFullStop(handle);
    return (
      (name !== handle && (await find(handle))) || (await find(name, `No one with handle ${name} exists`))
    );
  },
);

export const fetchPeepMeta: Endpoint<{ fields: string[] }, NormalizedResponse<Pk>> = get({
  path: (_, me) => `/peeps/${me}`,
  query: ({ fields }) => ({ __peep_meta: fields }),
  answer: toPeep,
});

export const validatePeepHandle: Endpoint<string, { valid: boolean; message?: string }> = get({
  path: () => '/peeps/validate_handle',
  query: handle => ({ handle }),
  // A missing verdict counts as not valid.
  answer: ({ valid, message }) => ({ valid: !!valid, message: message as string | undefined }),
});

/**
 * The server's name for each setting. The Record type makes the compiler complain when a key of
 * ProfilePatch has no name here.
 */
const PATCHED_FIELDS: Record<keyof ProfilePatch, string> = {
  ...NOTIFICATION_SWITCHES,
  notificationsEnabled: 'notifications_enabled',
  phoneNumber: 'phone_number',
  email: 'email',
  handle: 'handle',
};

export const patchProfile: Endpoint<
  ProfilePatch & { fcmToken?: string | null; position?: GeoPoint | null },
  NormalizedResponse<Pk>
> = async (requester, { fcmToken, position, ...changes }) => {
  // Renames just the settings that were passed: { phoneNumber: 'x' } becomes phone_number: 'x'.
  const changed = Object.entries(changes).map(([key, value]) => [
    PATCHED_FIELDS[key as keyof ProfilePatch],
    value,
  ]);
  // The changes are spread last, so they win over a device field of the same name. The token and
  // the position are kept out of them because they have no entry in PATCHED_FIELDS.
  const body = {
    ...(await getDeviceInfo(position)),
    ...pushTokenField(fcmToken),
    ...Object.fromEntries(changed),
  };
  return toPeep(await zephoraJsonPost(`/peeps/${requester?.vxPk}/profile`, body, requester, { patch: true }));
};

/**
 * The photos' order is taken from their place in the list, counting from 0, and replaces an order
 * they brought along. The third photo is sent with order 2.
 */
export const postProfileEdit: EndpointOf<'postProfileEditConf'> = toggle({
  path: (_, me) => `/peeps/${me}/profile`,
  isPatient: true,
  body: edit =>
    paramsWithMeta({
      gender: edit.gender,
      photos: edit.photos?.map((photo, order) => ({ ...photo, order })),
      tagline: edit.tagline,
      shows_age: edit.showsAge,
      shows_location: edit.showsLocation,
      activate: edit.activate,
      first_name: edit.firstName,
      handle: edit.handle,
      last_name: edit.lastName,
      birthday_ms: edit.birthdayMs,
    } satisfies ProfileEditFields),
  answer: toPeep,
});

export const postPhoto: Endpoint<{ imageUrl: string }, Photo> = post({
  path: (_, me) => `/peeps/${me}/upload_photo`,
  // The picture is the sole part of the form; the photo that comes back is handed to the caller
  // without a schema.
  body: ({ imageUrl }, me) => new MultipartForm([['image', photoFile(imageUrl, me)]]),
  answer: raw<Photo>,
});

export const postAccountDeletion: Endpoint<
  { requestedDeletionOn: string | null; reasonText?: string | null } | undefined,
  NormalizedResponse<Pk>
> = toggle({
  path: (_, me) => `/peeps/${me}/deletion_request`,
  // Without a request the body is an empty object, which is different from a request whose date is
  // null.
  body: request =>
    request ? { reason_text: request.reasonText, requested_deletion_on: request.requestedDeletionOn } : {},
  answer: toPeep,
});

export const instagramDisconnect: EndpointOf<'instagramDisconnectConf'> = post({
  path: (_, me) => `/peeps/${me}/instagram_disconnect`,
  body: () => null,
  // The answer is not read: both Instagram fields are emptied on the user's own record, whose key
  // is also the result.
  answer: (_, __, me) => ({
    entities: partial('peeps', me, { instagram_username: null, instagram_data: null }),
    result: me,
  }),
});

export const uploadContacts: Endpoint<{ contacts: DeviceContact[] }, RawBody> = post({
  path: () => '/contacts',
  body: ({ contacts }) => ({ contacts }),
  answer: raw,
});

export const postLooks: Endpoint<{ looks: LookRecord[] }, RawBody> = post({
  path: () => '/looks/',
  // The version is stated once for the whole batch of looks.
  body: ({ looks }) => ({ looks, ...versionRecord() }),
  answer: raw,
});

const postAppEvent = post<{ name: OkoventName }, RawBody>({
  path: (_, me) => `/peeps/${me}/analytics`,
  body: ({ name }) => ({ name }),
  answer: raw,
});

export const sendOkovent: Endpoint<{ name: OkoventName }, RawBody> = async (requester, { name }) => {
  // The type does not hold at run time, so the name is checked before anything is sent. As the
  // function is async, a wrong name rejects the promise.
  if (!OKOVENT_NAMES.includes(name)) throw new Error(`Invalid okovent name: "${name}"`);
  return postAppEvent(requester, { name });
};

export const getAppConfig: EndpointOf<'fetchAppConfigConf'> = get({
  path: () => '/app_config?__peep_meta=num_pcrushes_received_local',
  // Lifts the counters to the top level beside the settings, where they win over a setting of the
  // same name. A missing __peep_meta adds nothing.
  answer: body => ({ ...body, ...(body.__peep_meta as object) }),
});

export const postOkoGameScore: Endpoint<{ score: number }, NormalizedResponse> = post({
  // The limit belongs to the list of mixed feed items that comes back, not to the score in the
  // body.
  path: (_, me) => `/peeps/${me}/gameplay?limit=25`,
  body: ({ score }) => ({ score }),
  answer: mixed(Schemas.FEED_ITEMS),
});
