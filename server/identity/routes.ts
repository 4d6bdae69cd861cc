/*
 * Answers sign-in, session, phone and e-mail requests from accounts kept in the request's world.
 * Each POST goes through one table of handlers, which get the world, the parsed body and a way to
 * ask for the signed-in account. Handlers that sign somebody in find or create an account and end
 * in `openSession`, which sets the cookie and returns the tokens. Whatever goes wrong is thrown as
 * a failure with a code, and the error handler turns it into a 400 answer. Phone numbers take two
 * calls, a start that stores the number and a confirmation that names it by its id.
 */
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import { randomUUID } from 'node:crypto';

import { Input } from '../http/input';
import type { Account, Row } from '../world/rows';
import type { World } from '../world/world';
import { readCookie, worldOf } from '../world/worlds';
import { accountOf, deviceOf, forgetToken, makeToken, TOKEN_LIFETIME_S } from './tokens';

// A twin of the identity platform for browsers and tests: the same promises, the same error codes.

export const CODE = '123456';
const SESSION_COOKIE = 'identity';
const YEAR_S = 365 * 24 * 3600;
/**
 * Measured from `signed_in_on`, which a sign-in renews and a mere token refresh does not.
 */
const RECENT_LOGIN_MS = 5 * 60_000;
/**
 * Does two jobs: it is the note shown beside the person in the sign-in window, and the mark by
 * which new accounts are sorted first.
 */
const SIGNED_UP_HERE = 'Signed up here';

/** Phone numbers and e-mail addresses that make the platform fail, and the code with which it does. */
const provoked: Record<string, string> = {
  '+12025550190': 'auth/too-many-requests',
  '+12025550191': 'auth/popup-closed-by-user',
  '+12025550192': 'auth/internal-error',
  '+12025550193': 'auth/invalid-phone-number',
  'stale@zephora.example': 'auth/requires-recent-login',
  'expired@zephora.example': 'auth/user-token-expired',
  'taken@zephora.example': 'auth/email-already-in-use',
  'broken@zephora.example': 'auth/internal-error',
  'disabled@zephora.example': 'auth/user-disabled',
};
/** The platform confirms this number by itself, as phones do that read the text message. */
const SELF_CONFIRMING_NUMBER = '+12025550199';

/**
 * A code without an entry, such as auth/internal-error, gets the general sentence in
 * `IdentityFailure`.
 */
const messages: Record<string, string> = {
  'auth/too-many-requests': 'Too many requests came from this device.',
  'auth/popup-closed-by-user': 'The window was closed.',
  'auth/invalid-phone-number': 'The phone number is not valid.',
  'auth/missing-phone-number': 'The phone number is missing.',
  'auth/invalid-verification-code': 'The verification code is not valid.',
  'auth/credential-already-in-use': 'Another account uses this phone number.',
  'auth/provider-already-linked': 'User has already been linked to the given provider.',
  'auth/no-such-provider': 'The account is not linked to this provider.',
  'auth/requires-recent-login': 'The last sign-in is too long ago.',
  'auth/user-token-expired': 'The sign-in has expired.',
  'auth/email-already-in-use': 'Another account uses this e-mail address.',
  'auth/invalid-email': 'The e-mail address is not valid.',
  'auth/user-disabled': 'The account has been disabled.',
  'auth/user-mismatch': 'This is not the account that is signed in.',
  'auth/no-current-user': 'Nobody is signed in.',
  'auth/invalid-credential': 'The credential is not valid.',
};

class IdentityFailure extends Error {
  constructor(readonly code: string) {
    super(messages[code] ?? 'Something went wrong at the identity service.');
  }
}

/**
 * Returning `never` lets it stand after `??` or `||` without widening the type of the value that
 * is wanted.
 */
const fail = (code: string): never => {
  throw new IdentityFailure(code);
};

const bearerToken = (request: FastifyRequest) => request.headers.authorization?.replace('Bearer ', '');

/**
 * `account` is a function because some routes work for people who are not signed in yet; calling
 * it without a valid ID token fails with auth/no-current-user.
 */
interface Call {
  world: World;
  body: Input;
  /** The account that is signed in, by the ID token. */
  account: () => Row<'accounts'>;
  request: FastifyRequest;
  reply: FastifyReply;
}

/**
 * Names the fields that may leave the server. A pending e-mail change with its secret stays
 * behind, so don't replace this by the whole row.
 */
const userOf = ({ uid, email, phone_number, display_name, providers }: Account) => ({
  uid,
  email,
  phone_number,
  display_name,
  providers,
});

/** A session keeps its refresh token until the sign-out, which then ends all of it. */
function openSession(
  { world, request, reply }: Call,
  account: Row<'accounts'>,
  provider_id: string,
  refresh_token = makeToken(world, account.pk, 'REFRESH'),
) {
  // Stops the session before the cookie is set. The other provoking addresses do not matter here.
  if (account.email && provoked[account.email] === 'auth/user-disabled') fail('auth/user-disabled');
  // Without an age it would end with the browser's last window, and the app would find itself signed out.
  reply.header(
    'set-cookie',
    `${SESSION_COOKIE}=${refresh_token}; Path=/identity; Max-Age=${YEAR_S}; HttpOnly; SameSite=Lax`,
  );
  // The ID token is made anew each time, while the refresh token is the one passed in, if there
  // was one.
  return {
    id_token: makeToken(world, account.pk, 'ID', deviceOf(world, request.headers.authorization)),
    refresh_token,
    provider_id,
    expires_in: TOKEN_LIFETIME_S,
    user: userOf(account),
  };
}

function changeAccount(world: World, account: Row<'accounts'>, changes: Partial<Account>) {
  return { user: userOf(world.update('accounts', account.pk, changes)) };
}

/**
 * The set drops a provider that is linked already and keeps the order, so the first one stays
 * first; `refresh` reports that one.
 */
const withProvider = ({ providers }: Account, provider: string) => [...new Set([...providers, provider])];

/** The account of the person chosen in a provider's sign-in window. */
function chosenAccount({ world, body }: Call): { account: Row<'accounts'>; provider: string } {
  const name = body.oneOf('provider', ['google', 'apple', 'facebook']) ?? fail('auth/invalid-credential');
  const provider = `${name}.com`;
  // The key is an account's uid, as the list of people hands it out.
  const key = body.text('personKey');
  const person = body.record('newPerson');
  const email = person?.text('email') || null;
  // A key wins over an e-mail address, and an unknown key fails instead of creating somebody. With
  // neither a key nor a known address, a new account is made below.
  const known = key
    ? (world.find('accounts', { uid: key }) ?? fail('auth/invalid-credential'))
    : email && world.find('accounts', { email });
  const now = world.nowIso();
  if (known) {
    // The new time makes this count as a recent sign-in, which an e-mail change asks for.
    const changes = { providers: withProvider(known, provider), signed_in_on: now };
    return { provider, account: world.update('accounts', known.pk, changes) };
  }
  // "Ada" and "Moss" give "Ada Moss", one name stands alone, and none at all gives null.
  const names = [person?.text('given_name'), person?.text('family_name')].filter(Boolean);
  return { provider, account: newAccount(world, { email, display_name: names.join(' ') || null, provider }) };
}

/**
 * What the caller knows overrides the empty defaults, so it has to be spread after them.
 */
function newAccount(
  world: World,
  { provider, ...known }: Partial<Account> & { provider: string },
): Row<'accounts'> {
  return world.insert('accounts', {
    uid: randomUUID(),
    email: null,
    phone_number: null,
    display_name: null,
    peep: null,
    signed_in_on: world.nowIso(),
    sample_note: SIGNED_UP_HERE,
    ...known,
    providers: [provider],
  });
}

function startPhone({ world, body }: Call) {
  // Takes out spaces, brackets and hyphens: "+1 (202) 555-0170" becomes "+12025550170", the form
  // that is stored and compared.
  const number = body.text('phone_number')?.replace(/[\s()-]/g, '') || fail('auth/missing-phone-number');
  // Comes before the check of the form, because the listed numbers are well formed and must fail
  // with their own codes.
  if (provoked[number]) fail(provoked[number]);
  // A plus sign and 8 to 15 digits, the first of them not zero.
  if (!/^\+[1-9]\d{7,14}$/.test(number)) fail('auth/invalid-phone-number');
  const { verification_id } = world.insert('phoneCodes', {
    verification_id: randomUUID(),
    phone_number: number,
  });
  // For the self-confirming number the code goes along at once, so the app needs no input from the
  // user.
  return { verification_id, ...(number === SELF_CONFIRMING_NUMBER && { code: CODE }) };
}

/**
 * A wrong code and an unknown id fail alike. The number comes from the stored row, never from the
 * confirming request.
 */
function confirmedNumber({ world, body }: Call): string {
  const sent = world.find('phoneCodes', { verification_id: body.text('verification_id') });
  return sent && body.text('code') === CODE ? sent.phone_number : fail('auth/invalid-verification-code');
}

function linkPhone(call: Call) {
  const { world, body } = call;
  const account = call.account();
  const phone_number = confirmedNumber(call);
  const owner = world.find('accounts', { phone_number });
  // Checked before `replace` is looked at, so replacing can't take a number from another account.
  if (owner && owner.pk !== account.pk) fail('auth/credential-already-in-use');
  if (account.phone_number && !body.flag('replace')) fail('auth/provider-already-linked');
  return changeAccount(world, account, { phone_number, providers: withProvider(account, 'phone') });
}

function unlink(call: Call) {
  const account = call.account();
  const provider = call.body.text('provider') ?? '';
  if (!account.providers.includes(provider)) fail('auth/no-such-provider');
  // The number goes together with its provider, which leaves it free to be linked again, here or
  // elsewhere.
  return changeAccount(call.world, account, {
    providers: account.providers.filter(linked => linked !== provider),
    ...(provider === 'phone' && { phone_number: null }),
  });
}

/**
 * Stores the wish and leaves the address as it is; it changes when the link with the secret is
 * opened.
 */
function changeEmail(call: Call) {
  const { world, body, request } = call;
  const account = call.account();
  const email = body.text('email') ?? '';
  if (!/^\S+@\S+\.\S+$/.test(email)) fail('auth/invalid-email');
  if (provoked[email]) fail(provoked[email]);
  if (world.now() - Date.parse(account.signed_in_on) > RECENT_LOGIN_MS) fail('auth/requires-recent-login');
  const owner = world.find('accounts', { email });
  if (owner && owner.pk !== account.pk) fail('auth/email-already-in-use');
  const secret = randomUUID();
  // There is room for one pending change, so a second request makes the earlier link useless.
  world.update('accounts', account.pk, { pending_email: { email, secret } });
  // No mail is sent; whoever runs the server opens the link from the console.
  console.log(
    `Mail to ${email}: confirm your address at http://${request.host}/identity/confirm-email/${secret}`,
  );
  return {};
}

/**
 * Needs no sign-in, since the secret finds the account. Clearing the pending change makes the link
 * work once.
 */
function confirmEmail(world: World, secret: string): string {
  const account = world.where('accounts').find(({ pending_email }) => pending_email?.secret === secret);
  if (!account?.pending_email) return 'This link has been used already, or is too old.';
  const { email } = account.pending_email;
  world.update('accounts', account.pk, { email, pending_email: undefined });
  return `Thank you! Your address is now ${email}.`;
}

/** Who can be chosen in the sign-in windows: whoever signed up here comes first, to find the way back. */
function samplePeople(request: FastifyRequest) {
  const world = worldOf(request);
  const isNew = ({ sample_note }: Account) => Number(sample_note === SIGNED_UP_HERE);
  // Only accounts with a note and an active profile appear. The sort is stable, so within both
  // groups the world's order remains.
  return world
    .where('accounts')
    .filter(({ sample_note, peep }) => sample_note && world.get('peeps', peep)?.active)
    .toSorted((a, b) => isNew(b) - isNew(a))
    .map(({ uid, display_name, sample_note, peep: pk }) => {
      const peep = world.get('peeps', pk);
      return {
        key: uid,
        name: display_name ?? peep?.first_name,
        photo: `${request.protocol}://${request.host}${peep?.photos[0]?.image_thumb_url}`,
        note: sample_note,
      };
    });
}

const routes: Record<string, (call: Call) => object> = {
  'sign-in': call => {
    const { account, provider } = chosenAccount(call);
    return openSession(call, account, provider);
  },
  reauthenticate: call => {
    const { account, provider } = chosenAccount(call);
    // Somebody else may have been chosen in the window; that must not switch the session to their
    // account.
    if (account.pk !== call.account().pk) fail('auth/user-mismatch');
    const token = readCookie(call.request, SESSION_COOKIE);
    // The cookie's token is carried on only if it belongs to this account. Otherwise `undefined`
    // makes `openSession` create a new one.
    const isOwn = accountOf(call.world, 'REFRESH', token)?.pk === account.pk;
    return openSession(call, account, provider, isOwn ? token : undefined);
  },
  refresh: call => {
    // Clients without cookies send the token in the body, which goes first.
    const token = call.body.text('refresh_token') ?? readCookie(call.request, SESSION_COOKIE);
    const account = accountOf(call.world, 'REFRESH', token) ?? fail('auth/no-current-user');
    // A token doesn't tell which provider was used, so the account's first one is reported.
    return openSession(call, account, account.providers[0], token);
  },
  'phone/start': startPhone,
  'phone/confirm': call => {
    const phone_number = confirmedNumber(call);
    const known = call.world.find('accounts', { phone_number });
    // An unknown number signs up a new person here, whereas link-phone adds the number to the
    // account that is signed in.
    const account = known
      ? call.world.update('accounts', known.pk, { signed_in_on: call.world.nowIso() })
      : newAccount(call.world, { phone_number, provider: 'phone' });
    return openSession(call, account, 'phone');
  },
  'link-phone': linkPhone,
  unlink,
  'change-email': changeEmail,
  'sign-out': call => {
    // Forgets the refresh token and the ID token, so the latter does not live on until its hour is
    // over.
    for (const token of [readCookie(call.request, SESSION_COOKIE), bearerToken(call.request)])
      forgetToken(call.world, token);
    // The path has to be the one the cookie was set with, or the browser would keep it.
    call.reply.header('set-cookie', `${SESSION_COOKIE}=; Path=/identity; Max-Age=0; HttpOnly; SameSite=Lax`);
    return {};
  },
};

const signedInAccount = (world: World, request: FastifyRequest) =>
  accountOf(world, 'ID', bearerToken(request)) ?? fail('auth/no-current-user');

export async function identityRoutes(app: FastifyInstance) {
  // Fastify keeps this handler to the routes of this plugin. Errors of any other kind become
  // auth/internal-error.
  app.setErrorHandler((error, _, reply) => {
    const code = error instanceof IdentityFailure ? error.code : 'auth/internal-error';
    return reply.status(400).send({ code, message: (error as Error).message });
  });
  app.get('/people', request => samplePeople(request));
  app.get<{ Params: { secret: string } }>('/confirm-email/:secret', (request, reply) =>
    reply.type('text/plain; charset=utf-8').send(confirmEmail(worldOf(request), request.params.secret)),
  );
  for (const [path, run] of Object.entries(routes))
    app.post(`/${path}`, async (request, reply) => {
      const world = worldOf(request);
      const body = Input.from(request.body);
      // The account is looked up when a handler asks for it, so sign-in and refresh work without
      // an ID token.
      return run({ world, body, request, reply, account: () => signedInAccount(world, request) });
    });
}
