/**
 * Computes great-circle kilometres from coordinates in degrees, beside two distance constants.
 */
export const KM_TO_MILES_FACTOR = 0.621371;
export const ZEPHORA_LOCAL_KM_THRESHOLD = 160;

const EARTH_DIAMETER_KM = 12742;

/** Great-circle distance in km. */
export function haversine(lat1: number, lng1: number, lat2: number, lng2: number): number {
  const [a, b, deltaLat, deltaLng] = [lat1, lat2, lat2 - lat1, lng2 - lng1].map(
    degrees => (degrees * Math.PI) / 180,
  );
  // Half of 1 - cos(x) is sin²(x/2), the haversine term; equal points give 0.
  const part = 0.5 - Math.cos(deltaLat) / 2 + (Math.cos(a) * Math.cos(b) * (1 - Math.cos(deltaLng))) / 2;
  return EARTH_DIAMETER_KM * Math.asin(Math.sqrt(part));
}
