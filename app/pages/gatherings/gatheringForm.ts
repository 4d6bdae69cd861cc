import dayjs from 'dayjs';

import type { GatheringForm } from '../../api/endpoints/gatherings';
import { getTimeZoneAt } from '../../api/outsidePlaces';
import { now } from '../../foundation/clock';
import type { GeoPoint, GooglePlace } from '../../foundation/places';
import type { Convo } from '../../state/records';
import { toDeviceTime, toPlaceTime } from './wallTime';

export interface GatheringDraft {
  name: string;
  description: string;
  additionalInfoForMembers: string;
  inviteRequired: boolean;
  /** As the clock at the place shows them. */
  start: Date;
  end: Date;
  place: GooglePlace | null;
  /** Says where a point without an address is. */
  locationDescription: string;
}

const hourAfter = (time: Date) => dayjs(time).add(1, 'hour').toDate();

function placeOf(gathering: Convo): GooglePlace | null {
  const { location_latitude: latitude, location_longitude: longitude } = gathering;
  if (typeof latitude !== 'number' || typeof longitude !== 'number') return null;
  return {
    location: { latitude, longitude },
    address: gathering.location_address ?? '',
    placeID: gathering.location_google_place_id ?? '',
    name: gathering.location_address ? (gathering.location_name ?? '') : '',
    types: [],
  };
}

export function gatheringDraft(gathering?: Convo | null, nowMs = now()): GatheringDraft {
  const start = gathering?.datetime_start
    ? toDeviceTime(gathering.datetime_start)
    : dayjs(nowMs).add(1, 'hour').startOf('hour').toDate();
  return {
    name: gathering?.name ?? '',
    description: gathering?.description ?? '',
    additionalInfoForMembers: gathering?.additional_info_for_members ?? '',
    inviteRequired: gathering ? !!gathering.invite_required : true,
    start,
    end: gathering?.datetime_end ? toDeviceTime(gathering.datetime_end) : hourAfter(start),
    place: gathering ? placeOf(gathering) : null,
    locationDescription: gathering?.location_address ? '' : (gathering?.location_name ?? ''),
  };
}

/** A new start takes the end along. */
export const withStart = (start: Date) => ({ start, end: hourAfter(start) });

/** Android's clock also offers the hours before the start. */
export const endAfter = (start: Date, end: Date) => (end > start ? end : hourAfter(start));

/** The start may have moved past a chosen end since: with the present, or because another host moved it. */
export const inOrder = (draft: GatheringDraft) => ({ ...draft, end: endAfter(draft.start, draft.end) });

export const isComplete = ({ start, end, place, locationDescription }: GatheringDraft) =>
  end > start && !!place && (place.address ? !!place.name : !!locationDescription.trim());

export const IN_THE_PAST = 'Start and end times must be in the future.';

/** No gathering can take place there. */
export class UnfitPlace extends Error {}

async function momentAt(point: GeoPoint, picked: Date) {
  const zone = await getTimeZoneAt(point, picked.getTime());
  const near = toPlaceTime(picked, zone);
  // Between that hour here and the same hour there, the clocks of the place may change.
  const zoneThen = near.getTime() === picked.getTime() ? zone : await getTimeZoneAt(point, near.getTime());
  return { timezone: zone.timeZoneId, time: toPlaceTime(picked, zoneThen).toISOString() };
}

/** What the server stores: the moments at which the clock at the place shows what was picked. */
export async function toWhenAndWhere(
  { start, end, locationDescription }: GatheringDraft,
  place: GooglePlace,
) {
  const point = { lat: place.location.latitude, lng: place.location.longitude };
  const [atStart, atEnd] = await Promise.all([momentAt(point, start), momentAt(point, end)]);
  if (atStart.timezone !== atEnd.timezone) throw new UnfitPlace('its time zone changes in between');
  return {
    locationAddress: place.address,
    locationGooglePlaceId: place.placeID,
    locationLatitude: place.location.latitude,
    locationLongitude: place.location.longitude,
    locationName: place.address ? place.name : locationDescription,
    locationTimezone: atStart.timezone,
    datetimeStart: atStart.time,
    datetimeEnd: atEnd.time,
  };
}

/** Whether these changes are about when or where it is. */
export const isMoved = ({ start, end, place, locationDescription }: Partial<GatheringDraft>) =>
  !!(start || end || place || locationDescription !== undefined);

/** When and where it is go out together, or not at all. */
export const toGatheringForm = (
  { name, description, additionalInfoForMembers, inviteRequired }: Partial<GatheringDraft>,
  whenAndWhere: Partial<Awaited<ReturnType<typeof toWhenAndWhere>>>,
): GatheringForm => ({ name, description, additionalInfoForMembers, inviteRequired, ...whenAndWhere });
