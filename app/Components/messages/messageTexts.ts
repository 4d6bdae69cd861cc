import {
  ANNO_TYPE_HUDDLE_INTRO,
  ANNO_TYPE_PULSE,
  ANNO_TYPE_PULSE_RESPONSE,
  ANNO_TYPE_SUPERCRUSH,
} from '../../foundation/messages';
import type { LinkPreview } from '../../state/records';

/** The line above a message that came about in a special way. */
export function annoTypeToTopText(annoType?: string | null, firstName?: string): string {
  switch (annoType) {
    case ANNO_TYPE_HUDDLE_INTRO:
      return firstName ? `${firstName}'s initiation` : 'initiation';
    case ANNO_TYPE_PULSE:
      return firstName ? `${firstName}'s Pulse` : 'Pulse';
    case ANNO_TYPE_PULSE_RESPONSE:
      return 'Response to Pulse';
    case ANNO_TYPE_SUPERCRUSH:
      return 'Sent a Super Hey';
    default:
      return '';
  }
}

/** The text without the address at its end that the card below it stands for. */
export function textAboveCard(text?: string | null, link?: LinkPreview | null): string {
  if (!text || !link?.url) return text ?? '';
  const trimmed = text.trimEnd();
  return trimmed.toLowerCase().endsWith(link.url.toLowerCase())
    ? trimmed.slice(0, -link.url.length).trimEnd()
    : text;
}
