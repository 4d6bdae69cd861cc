import type { PushMessage } from '../platform/push';

const CREDENTIAL_FIELD =
  /^(fbToken|code|nonce|authorization|password|secret|.*(token|(auth|authorization|confirmation|verification)_?code|verification_?id))$/i;

/** Where somebody is concerns no log. The map's part of the world lies around them. */
export const POSITION_FIELD = /^(lat|lng|bounds)$|latitude$|longitude$/i;

/** A copy of a record, fit for a log line: every field that holds a credential is left out, at any depth. */
export function withoutCredentials(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(withoutCredentials);
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(
    Object.entries(value)
      .filter(([name]) => !CREDENTIAL_FIELD.test(name))
      .map(([name, field]) => [name, withoutCredentials(field)]),
  );
}

/** A copy that tells only how long its texts are: what people write to each other is no log's business. */
export function withoutTexts(value: unknown): unknown {
  if (typeof value === 'string') return `${value.length} characters`;
  if (Array.isArray(value)) return value.map(withoutTexts);
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(Object.entries(value).map(([name, field]) => [name, withoutTexts(field)]));
}

/** An address, fit for a log line: credentials and positions are masked. */
export function maskUrl(url: string): string {
  return url.replace(/([?&#])([^=&#]+)=([^&#]*)/g, (whole, mark: string, name: string) =>
    [CREDENTIAL_FIELD, POSITION_FIELD].some(field => field.test(decodeName(name)))
      ? `${mark}${name}=***`
      : whole,
  );
}

/** What a push message is about; what somebody wrote in it stays out of the log. */
export const subjectOf = (message: PushMessage | null) => maskUrl(message?.data?.custom ?? 'none');

function decodeName(name: string): string {
  try {
    return decodeURIComponent(name);
  } catch {
    return name;
  }
}
