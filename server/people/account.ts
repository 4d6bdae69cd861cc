/*
 * Turns a valid ID token into a person and keeps what that person tells about themselves. signIn
 * makes an inactive profile the first time, saveProfile fills and activates it, and patchProfile
 * takes the small changes. Names, handle and photos go into the peeps row, while e-mail, phone
 * number, birthday and switches go through changeOwnFields and changeSettings. Failed checks end
 * in refuse, which doesn't return, so the code after them can count on the checked value.
 */
import { HANDLE_MAX_LEN } from '../../app/foundation/handles';
import {
  DELETION_REQUEST_CHAR_LIMIT,
  EMAIL_REGEX,
  PROFILE_FIRST_NAME_LIMIT,
  PROFILE_LAST_NAME_LIMIT,
  PROFILE_TAGLINE_LIMIT,
} from '../../app/foundation/limits';
import { PEEP_MIN_AGE } from '../../app/foundation/people';
import { OKOVENT_NAMES } from '../../app/foundation/session';
import { toPlainLine } from '../../app/foundation/visibleText';
import type { Photo } from '../../app/state/records';
import type { ProfileEditFields } from '../../app/state/requestConfs';
import { get, need, patch, post, type Call } from '../http/endpoint';
import { makePhoto, photoOf } from '../http/photos';
import { found, refuse } from '../http/refusal';
import { accountOf, rememberToken } from '../identity/tokens';
import { allow } from '../rights';
import { expectWelcome, welcome } from '../seeds/welcome';
import { ownSpace, renameOwnSpace } from '../spaces/spaces';
import { areaAt, settle } from '../world/town';
import { dateIn, daysAfter, knownZone } from '../world/zones';
import {
  ALL_NOTIFICATIONS,
  byHandle,
  changeOwnFields,
  changeSettings,
  makePerson,
  settingsOf,
} from './person';

const GENDERS = ['f', 'm', 'o', ''] as const;
const MOST_PHOTOS = 6;

const own = ({ world, me }: Call) => found(world.get('peeps', me));

/** Everything but credentials: where the device is, what it runs, which language it speaks. */
function keepDevice({ world, body }: Call, me: number) {
  const [lat, lng] = [body.number('last_latitude'), body.number('last_longitude')];
  // Half a position counts as none. The comparison with undefined lets 0 through, which is a real
  // latitude and longitude.
  const position = lat !== undefined && lng !== undefined ? { lat, lng } : undefined;
  if (position) {
    settle(world, position);
    // The device's area only fills a gap: a location text that is there already stays.
    if (!world.get('peeps', me)?.location_text)
      world.update('peeps', me, { location_text: areaAt(world, position) });
  }
  changeSettings(world, me, {
    ...(position && { position }),
    device: {
      timezone: knownZone(body.text('timezone')),
      notifications_enabled: body.optionalFlag('notifications_enabled'),
    },
  });
  const country = body.text('locale_country');
  // The locale is a first guess at the country and doesn't replace one that is known.
  if (country && !settingsOf(world, me).own.country) changeOwnFields(world, me, { country });
}

function signIn(call: Call) {
  const { world, body } = call;
  const account =
    accountOf(world, 'ID', body.text('firebase_id_token')) ?? refuse(403, 'Please sign in again.');
  if (account.suspended) refuse(403, 'This account has been suspended.');
  // The name from the account serves where the request brings none: "Ann Lee Ray" gives "Ann" as
  // the first name and "Lee Ray" as the last.
  const [first = '', ...last] = account.display_name?.split(' ') ?? [];
  const peep =
    world.get('peeps', account.peep) ??
    makePerson(
      world,
      {
        active: false,
        first_name: toPlainLine(body.text('first_name') || first),
        last_name: toPlainLine(body.text('last_name') || last.join(' ')) || null,
        handle: null,
        photos: [],
        shows_age: true,
        shows_location: true,
      },
      { own: { email: account.email, phone_number: account.phone_number } },
    );
  // This link is what the next sign-in finds the person by; without it, each one would make
  // another person.
  if (!account.peep) world.update('accounts', account.pk, { peep: peep.pk });
  const socialToken = body.text('access_token');
  // The social token is filed under the same account, so either kind of credential leads to the
  // same person.
  if (socialToken) rememberToken(world, account.pk, 'SOCIAL', socialToken);
  keepDevice(call, peep.pk);
  // From here on the call belongs to this person; ownSpace gets nothing but the call and so needs
  // it set.
  call.me = peep.pk;
  // The flavour that is all about spaces begins in one's own.
  if (body.text('__app_name') === 'spaces') ownSpace(call);
  return peep;
}

/**
 * Gives the sentence to show, or undefined if the handle can be had. saveProfile and patchProfile
 * reach it through readHandle, and the validating endpoint asks it directly, so all judge alike.
 */
function handleProblem({ world, me }: Call, handle: string): string | undefined {
  if (!/^[a-zA-Z0-9_.]{2,}$/.test(handle))
    return 'A handle has at least 2 characters: letters, digits, "_" and ".".';
  if (handle.length > HANDLE_MAX_LEN) return `A handle has at most ${HANDLE_MAX_LEN} characters.`;
  // One's own handle is no problem, so the editor can send it back unchanged.
  const owner = byHandle(world, handle);
  return owner && owner.pk !== me ? `Somebody else is called @${handle} already.` : undefined;
}

/**
 * A missing or empty handle comes back as undefined, which means "leave it as it is" to both
 * callers.
 */
function readHandle(call: Call): string | undefined {
  const handle = call.body.text('handle');
  const problem = handle && handleProblem(call, handle);
  return problem ? refuse(400, problem) : handle || undefined;
}

/**
 * Gives the whole new list in the order sent, or undefined if the request names no photos, in
 * which case the stored ones stay. An entry with a pk is a photo that exists already; one without
 * is made from its address.
 */
function readPhotos(call: Call): Photo[] | undefined {
  const { body, origin } = call;
  const photos = body.records('photos');
  if (photos && photos.length > MOST_PHOTOS) refuse(400, `A profile has at most ${MOST_PHOTOS} photos.`);
  return photos?.map(photo => {
    const pk = photo.pk('pk');
    if (pk) return photoOf(call, pk);
    // A photo from the social network has only an address.
    const url = photo.text('url');
    // Only addresses under this server's own media path are taken, and they are stored without the
    // origin: origin plus "/media/a.jpg" becomes "/media/a.jpg". Uploads are left out here, as
    // they are to be named by their pk.
    const path = url?.startsWith(`${origin}/media/`) ? url.slice(origin.length) : undefined;
    const isSomebodys = path?.startsWith('/media/uploads/');
    if (!path || isSomebodys) return refuse(400, 'This photo can’t be used here.');
    return makePhoto(call, { url: path });
  });
}

const dayOf = (time: string | null | undefined) => time?.slice(0, 10);

/** A new profile's birthday is free to change; afterwards it can be put right once. */
function saveBirthday({ world, me, body }: Call) {
  const birthdayMs = body.number('birthday_ms');
  if (birthdayMs === undefined) return;
  const settings = settingsOf(world, me);
  const comingOfAge = new Date(birthdayMs);
  comingOfAge.setUTCFullYear(comingOfAge.getUTCFullYear() + PEEP_MIN_AGE);
  const today = dateIn(settings.device?.timezone ?? 'UTC', world.now());
  // The day on which the person reaches the age is compared with the start of tomorrow, so it
  // passes on that very day, as the device's time zone has it. Written as a negated "<", the check
  // also refuses a date that can't be read, since NaN compares as false; toISOString would throw
  // on it further down.
  if (!(comingOfAge.getTime() < Date.parse(daysAfter(today, 1))))
    refuse(400, `Zephora is for people of ${PEEP_MIN_AGE} and over.`);

  const birthday = new Date(birthdayMs).toISOString();
  // Sending the same day again must not use up the one correction. Just the first ten characters
  // count, which are year, month and day.
  if (dayOf(settings.own.birthday) === dayOf(birthday)) return;
  // Worked out before the new birthday is stored, because it asks whether there was one.
  const isNew = !world.get('peeps', me)?.active || !settings.own.birthday;
  if (settings.has_changed_birthday) refuse(403, 'You can change your birthday only once.');
  changeOwnFields(world, me, { birthday });
  if (!isNew) changeSettings(world, me, { has_changed_birthday: true });
}

/**
 * Drops the fields that a request didn't mention, so that spreading the rest over a stored row
 * doesn't blank them. Only undefined goes: null, false and empty text are real values and stay.
 */
const given = <T extends object>(fields: T): Partial<T> =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== undefined)) as Partial<T>;

/** Saves the profile editor; the last step of a new profile also activates it. */
function saveProfile(call: Call) {
  const { world, me, body } = call;
  const changes = given({
    first_name: body.line('first_name', PROFILE_FIRST_NAME_LIMIT),
    last_name: body.line('last_name', PROFILE_LAST_NAME_LIMIT),
    handle: readHandle(call),
    tagline: body.text('tagline', PROFILE_TAGLINE_LIMIT),
    gender: body.oneOf('gender', GENDERS),
    photos: readPhotos(call),
    shows_age: body.optionalFlag('shows_age'),
    shows_location: body.optionalFlag('shows_location'),
  } satisfies Omit<ProfileEditFields, 'activate' | 'birthday_ms'>);
  // Undefined would mean that the name wasn't sent, which is fine; a name that was sent empty
  // isn't.
  if (changes.first_name === '') refuse(400, 'Please tell us your first name.');
  const before = own(call);
  // The profile as it would be after saving. Activation is judged by it, so the last step can send
  // just what is still lacking. It isn't stored itself; the updates below write only the changes.
  const peep = { ...before, ...changes };
  if (body.flag('activate') && !(peep.first_name && peep.handle && peep.photos.length > 0))
    refuse(400, 'A profile needs a first name, a handle and a photo.');
  // This can still refuse, so it comes before the space is renamed and the row is written;
  // otherwise a bad birthday would leave the profile half saved.
  saveBirthday(call);
  renameOwnSpace(call, before.first_name, peep.first_name);
  if (!body.flag('activate')) return world.update('peeps', me, changes);
  // The changes never contain "active", so this is still the stored value: the welcome is for a
  // profile that wasn't active and has no joining date.
  if (!peep.active && !settingsOf(world, me).joined_on) expectWelcome(world, me);
  return world.update('peeps', me, { ...changes, active: true });
}

/** The small changes: switches, contact data, and what the app tells of its device at every start. */
function patchProfile(call: Call) {
  const { world, me, body } = call;
  keepDevice(call, me);
  welcome(world, me);
  const handle = readHandle(call);
  const email = body.text('email');
  if (email && !EMAIL_REGEX.test(email)) refuse(400, 'This is no e-mail address.');
  // The switches are read by the names in ALL_NOTIFICATIONS. One that isn't in the request is
  // undefined and dropped, so the app can send a single switch without touching the others.
  changeOwnFields(world, me, {
    ...given({ email, phone_number: body.text('phone_number') }),
    ...given(Object.fromEntries(Object.keys(ALL_NOTIFICATIONS).map(name => [name, body.optionalFlag(name)]))),
  });
  return handle ? world.update('peeps', me, { handle }) : own(call);
}

function requestDeletion({ world, me, body }: Call) {
  // A request without a time stores null, which takes an earlier wish back. Nothing is deleted
  // here; the time and the reason are only noted.
  const requested_deletion_on = body.time('requested_deletion_on') ?? null;
  const reason = body.text('reason_text', DELETION_REQUEST_CHAR_LIMIT);
  changeOwnFields(world, me, { requested_deletion_on });
  if (reason) changeSettings(world, me, { deletion_reason: reason });
  return world.get('peeps', me);
}

/**
 * Signing in is open because a new account has no peep yet, and personOf finds nobody for such an
 * account.
 */
export const accountEndpoints = [
  { ...post('/peeps', signIn), open: true },
  get('/peeps/validate_handle', call => {
    const message = handleProblem(call, call.query.text('handle') ?? '') ?? '';
    return { valid: !message, message };
  }),
  get('/peeps/handle/:handle', call => {
    const peep = byHandle(call.world, call.word('handle'));
    return allow(call, 'peeps', found(peep, 'This user could not be found.'));
  }),
  get('/peeps/:peep', call => need(call, 'peeps', 'peep')),
  get('/peeps/:me/profile', own),
  patch('/peeps/:me/profile', patchProfile),
  post('/peeps/:me/profile', saveProfile),
  post('/peeps/:me/upload_photo', call =>
    makePhoto(call, call.body.file('image') ?? refuse(400, 'Please pick a photo.')),
  ),
  post('/peeps/:me/deletion_request', requestDeletion),
  post('/peeps/:me/analytics', ({ body }) => ({ name: body.oneOf('name', OKOVENT_NAMES) })),
];
