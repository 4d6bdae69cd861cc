import { toDateRangeRepr } from '../../foundation/dates';
import type { Bubble, Convo, Pk, Place } from '../../state/records';

// What cells and headers say about a record.

export function convoTypeRepr({ _model_type: type, is_crew }: Partial<Convo>): string {
  switch (type) {
    case 'Match':
      return 'Match';
    case 'Huddle':
      return 'Group Chat';
    case 'Gathering':
      return is_crew ? 'Crew' : 'Gathering';
    default:
      return 'Convo';
  }
}

/** When a festival is, by the days where it takes place; nothing for a community. */
export const toBubbleDateStr = (
  bubble: Pick<Bubble, 'date_start' | 'date_end' | 'timezone'> | null | undefined,
  nowMs: number,
) =>
  bubble?.date_start && bubble.date_end
    ? toDateRangeRepr(bubble.date_start, bubble.date_end, nowMs, true, bubble.timezone)
    : '';

const ESTABLISHMENT_TYPES = ['establishment', 'street_address'];

/** A venue, in contrast to a city or a region. */
export const isEstablishment = ({ place_types: types }: Pick<Place, 'place_types'>) =>
  !types?.length || types.some(type => ESTABLISHMENT_TYPES.includes(type));

/** Tells a person's page from which list it was opened. */
export function getReferrer(bubbleId?: Pk | null, huddleId?: Pk | null): string {
  if (bubbleId) return `Potentials|${bubbleId}`;
  return huddleId ? `Potentials|Huddle=${huddleId}` : 'Potentials|';
}
