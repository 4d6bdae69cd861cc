import type { ZoneAnswer } from '../../api/outsidePlaces';
import { toNaiveDateRepr } from '../../foundation/dates';

// What one picks is the clock on the wall at the place. The wheels know only the device's own clock, so a time is held
// as the moment at which the device shows the same digits.

/** The device's moment with the digits of a stored time. */
export const toDeviceTime = (stored: string) => new Date(toNaiveDateRepr(stored));

/** The moment at which the clock at the place shows the digits that were picked here. */
export function toPlaceTime(picked: Date, { rawOffset, dstOffset }: ZoneAnswer): Date {
  const deviceOffsetMs = -picked.getTimezoneOffset() * 60_000;
  return new Date(picked.getTime() + deviceOffsetMs - (rawOffset + dstOffset) * 1000);
}
