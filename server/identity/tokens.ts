/*
 * Issues, looks up and retires the tokens by which accounts are known. The table holds a SHA-256
 * digest in place of the token itself, so whoever searches has to hash first with digestOf. A
 * request's credential enters at personOf, which splits it, has accountOf check the token for the
 * kind its scheme calls for, and goes on from the account to its peep.
 */
import { createHash, randomUUID } from 'node:crypto';

import type { Pk } from '../../app/state/records';
import type { Row, Token } from '../world/rows';
import type { World } from '../world/world';

export const TOKEN_LIFETIME_S = 3600;

const digestOf = (token: string) => createHash('sha256').update(token).digest('hex');

export function rememberToken(
  world: World,
  account: Pk,
  kind: Token['kind'],
  token: string,
  device: string = randomUUID(),
): string {
  // An ID token lasts 3600 seconds by the world's clock; a token of another kind has no end.
  const ends_on = kind === 'ID' ? new Date(world.now() + TOKEN_LIFETIME_S * 1000).toISOString() : undefined;
  world.insert('tokens', { digest: digestOf(token), kind, account, device, ends_on });
  return token;
}

export const makeToken = (world: World, account: Pk, kind: Token['kind'], device?: string) =>
  rememberToken(world, account, kind, randomUUID(), device);

/** The page or phone that sends a credential, in whichever header. Renewing the credential doesn't change it. */
export function deviceOf(world: World, credential = ''): string | undefined {
  const [token = ''] = /[^ =]+$/.exec(credential) ?? [];
  return world.find('tokens', { digest: digestOf(token) })?.device;
}

/** The account that a valid token stands for. */
export function accountOf(
  world: World,
  kind: Token['kind'],
  token: string | undefined,
): Row<'accounts'> | undefined {
  if (!token) return undefined;
  const known = world.find('tokens', { digest: digestOf(token), kind });
  // Comparing the texts compares the times as long as both are ISO texts of one form. A token is
  // over at the very instant of ends_on.
  if (!known || (known.ends_on && known.ends_on <= world.nowIso())) return undefined;
  return world.get('accounts', known.account);
}

export function forgetToken(world: World, token: string | undefined) {
  const known = token && world.find('tokens', { digest: digestOf(token) });
  if (known) world.update('tokens', known.pk, { active: false });
}

const SCHEMES: Record<string, Token['kind']> = { FIREBASE_ID_TOKEN: 'ID', FB_ACCESS_TOKEN: 'SOCIAL' };

/** Who calls, by the app server's credential: a scheme, " token=" and the token. */
export function personOf(world: World, credential: string | undefined): Pk | undefined {
  const [, scheme, token] = /^(\w+) token=(.+)$/s.exec(credential ?? '') ?? [];
  const account = accountOf(world, SCHEMES[scheme], token);
  return account && !account.suspended ? (account.peep ?? undefined) : undefined;
}
