export interface Media {
  id: string;
  media_url?: string;
  thumbnail_url?: string;
  caption?: string;
}

const isMedia = (item: unknown): item is Media => typeof item === 'object' && item !== null && 'id' in item;

/** The text comes from an outside service, in whatever state that left it. */
export function readMedia(text?: string | null): Media[] {
  try {
    const { data } = JSON.parse(text || '{}') as { data?: unknown };
    return Array.isArray(data) ? data.filter(isMedia) : [];
  } catch {
    return [];
  }
}
