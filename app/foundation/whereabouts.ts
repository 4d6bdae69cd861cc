import { deviceInfo } from '../platform/deviceInfo';
import { location, type Position } from '../platform/location';
import { log, rlog, toError } from './log';
import { sleep } from './timing';

const POSITION_TIMEOUT_MS = 3000;
/** For where nobody waits for it: a phone that was off in a plane takes its time. */
export const PATIENTLY_MS = 30_000;

let lastPosition: Position | undefined;

/** The device's position when it was last read, for those who can't wait for it. */
export const getLastLocation = () => lastPosition;

/** The device's position, or nothing when it gives none in time. Nobody is asked to allow it. */
export async function getCurrentLocation(timeoutMs = POSITION_TIMEOUT_MS): Promise<Position | undefined> {
  try {
    lastPosition = await Promise.race([
      location.getPosition(),
      sleep(timeoutMs).then(() => {
        throw new Error(`no answer within ${timeoutMs} ms`);
      }),
    ]);
    log('Got location');
    return lastPosition;
  } catch (error) {
    rlog.warn(`Error getting position: ${toError(error).message}`);
    return undefined;
  }
}

export function getCurrentLocale(): string {
  const locales = deviceInfo.locales();
  log(`Locales: ${locales.join(', ')}`);
  return locales[0] || 'en-US';
}

export function getCurrentTimeZone(): string {
  const timeZone = deviceInfo.timeZone();
  log(`Timezone: ${timeZone}`);
  return timeZone;
}
