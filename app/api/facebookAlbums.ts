/*
 * Reads the user's Facebook albums and the photos in one of them through the Graph API. Both
 * functions supply a path, the wanted fields and a conversion to one shared reader, which makes
 * the request and catches failures. Callers therefore cannot tell an empty album from a failed
 * request; the difference shows in the log alone.
 */
import { FACEBOOK_API_VERSION } from '../foundation/addresses';
import { maybeThrowResponse } from '../foundation/errors';
import { logError } from '../foundation/log';
import { config } from '../platform/config';
import { fetchInTime } from './fetchInTime';

/**
 * The configured address goes first, and the public one is used when it is null or undefined.
 */
const GRAPH = `${config.VX_FACEBOOK_GRAPH_URL ?? 'https://graph.facebook.com'}/${FACEBOOK_API_VERSION}`;

export interface FacebookAlbum {
  id: string;
  name: string;
  count: number;
  coverPhotoUrl?: string;
}

export interface FacebookPhoto {
  id: string;
  thumbUrl: string;
  sourceUrl: string;
  width: number;
  height: number;
}

interface AlbumsAnswer {
  albums: {
    data: { id: string; name: string; count: number; cover_photo?: { images: { source: string }[] } }[];
  };
}
interface PhotosAnswer {
  data: { id: string; picture: string; source: string; width: number; height: number }[];
}

/** Whatever goes wrong leaves an empty list. */
async function listFrom<Answer, Item>(
  path: string,
  query: string,
  accessToken: string,
  toList: (answer: Answer) => Item[],
): Promise<Item[]> {
  try {
    // The token is encoded because it may hold characters with a meaning in a query.
    const url = `${GRAPH}${path}?${query}&access_token=${encodeURIComponent(accessToken)}`;
    const response = await fetchInTime(url, { method: 'GET' });
    await maybeThrowResponse(response);
    // The conversion runs inside the try, so an answer of an unexpected shape also ends as an
    // empty list.
    return toList((await response.json()) as Answer);
  } catch (error) {
    logError(error);
    return [];
  }
}

export const getFacebookAlbums = (accessToken: string): Promise<FacebookAlbum[]> =>
  listFrom(
    '/me',
    'fields=albums.limit(100){id,name,count,cover_photo{images}}',
    accessToken,
    ({ albums }: AlbumsAnswer) =>
      albums.data.map(({ id, name, count, cover_photo }) => ({
        id,
        name,
        count,
        coverPhotoUrl: cover_photo?.images[0]?.source,
      })),
  );

/**
 * Asks for up to 200 photos in one request and does not follow further pages.
 */
export const getFbAlbum = (accessToken: string, albumId: string): Promise<FacebookPhoto[]> =>
  listFrom(
    `/${albumId}/photos`,
    'limit=200&fields=picture,source,width,height',
    accessToken,
    ({ data }: PhotosAnswer) =>
      data.map(({ id, picture, source, width, height }) => ({
        id,
        thumbUrl: picture,
        sourceUrl: source,
        width,
        height,
      })),
  );
