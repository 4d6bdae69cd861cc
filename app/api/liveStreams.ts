/*
 * Turns a room's stream fields into an address that a player can load. findStream takes a YouTube
 * video first, then a Twitch channel, then a plain address. A video needs one request; a channel
 * needs two, as the playlist is asked for with the token from the first. The helpers throw when a
 * channel gives nothing to play, and findStream logs that and returns undefined.
 */
import { logError, pp, rlog } from '../foundation/log';
import { buildUrl } from '../foundation/urls';
import { camelCase } from '../foundation/wording';
import { config } from '../platform/config';
import type { LivestreamData } from '../state/records';
import { fetchInTime, type Answer } from './fetchInTime';

// Where the streams of other sites can be played from.

interface PlayerAnswer {
  streamingData?: { hlsManifestUrl?: string };
  videoDetails?: { thumbnail?: { thumbnails?: { url: string }[] } };
}

/** What the video site's own player would play; nothing when the site can't be reached. */
export async function getYTVideoInfo(videoId: string) {
  const url = buildUrl(`${config.VX_YOUTUBE_URL ?? 'https://www.youtube.com'}/youtubei/v1/player`, {
    key: config.VXYoutubeApiKey ?? '',
  });
  const body = {
    context: {
      client: {
        hl: 'en',
        clientName: 'WEB',
        clientVersion: '2.20210721.00.00',
        clientFormFactor: 'UNKNOWN_FORM_FACTOR',
        clientScreen: 'WATCH',
        mainAppWebInfo: { graftUrl: `/watch?v=${videoId}` },
      },
      user: { lockedSafetyMode: false },
      request: { useSsl: true, internalExperimentFlags: [], consistencyTokenJars: [] },
    },
    videoId,
    playbackContext: {
      contentPlaybackContext: {
        vis: 0,
        splay: false,
        autoCaptionsDefaultOn: false,
        autonavState: 'STATE_NONE',
        html5Preference: 'HTML5_PREF_WANTS',
        lactMilliseconds: '-1',
      },
    },
    racyCheckOk: false,
    contentCheckOk: false,
  };
  // Declared outside so that the try covers the request alone. An answer that isn't JSON throws
  // further down and reaches the catch in findStream, which logs it as an error.
  let response: Answer;
  try {
    response = await fetchInTime(url, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(body),
    });
  } catch (error) {
    rlog.info(`Youtube video info fetch failed: ${pp(error)}`);
    return undefined;
  }
  const { streamingData, videoDetails } = (await response.json()) as PlayerAnswer;
  // Either field may be undefined. Of several thumbnails the last is taken: of small.jpg and
  // large.jpg, the second.
  return {
    hlsUrl: streamingData?.hlsManifestUrl,
    thumbUrl: videoDetails?.thumbnail?.thumbnails?.at(-1)?.url,
  };
}

/**
 * One entry of a channel's playlist, as readVariants puts it together from three kinds of lines.
 */
interface StreamVariant {
  /** Such as "720p30". */
  quality: string;
  resolution?: string;
  url: string;
}

/**
 * Reads one attribute of a playlist line. The name has to follow a colon or comma, so that it
 * isn't found at the end of a longer name; quotes are optional. From
 * RESOLUTION=1280x720,VIDEO="720p30" the name VIDEO gives 720p30.
 */
const fieldOf = (line: string, name: string) => new RegExp(`[:,]${name}="?([^",]+)`).exec(line)?.[1];

/** The variants of a playlist of playlists: each is described by the lines above its address. */
function readVariants(playlist: string): StreamVariant[] {
  // Blank lines have to go before anything is counted, as the address is found by its place right
  // after the stream line.
  const lines = playlist.split(/\r?\n/).filter(Boolean);
  // Labels stand on lines of their own and are matched to the streams by group id.
  const names = new Map(
    lines
      .filter(line => line.startsWith('#EXT-X-MEDIA:'))
      .map(line => [fieldOf(line, 'GROUP-ID'), fieldOf(line, 'NAME')]),
  );
  return lines.flatMap((line, index) => {
    if (!line.startsWith('#EXT-X-STREAM-INF:')) return [];
    const group = fieldOf(line, 'VIDEO');
    // Without a label the group id serves as quality, and without a group the empty text, which
    // never equals the preferred quality.
    const quality = names.get(group) ?? group ?? '';
    return [{ quality, resolution: fieldOf(line, 'RESOLUTION'), url: lines[index + 1] }];
  });
}

const TOKEN_QUERY =
  'query($login: String!) { streamPlaybackAccessToken(channelName: $login, params: {platform: "web", playerBackend: "mediaplayer", playerType: "site"}) { value signature } }';

interface TokenAnswer {
  data?: { streamPlaybackAccessToken?: { value: string; signature: string } | null };
}

/** The qualities in which a channel streams now; fails while it doesn't. */
async function getChannelStreams(channel: string): Promise<StreamVariant[]> {
  // The channel travels as a variable of the query, so its name needs no escaping inside the query
  // text.
  const answer = await fetchInTime(`${config.VX_TWITCH_URL ?? 'https://gql.twitch.tv'}/gql`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', 'Client-ID': config.VXTwitchClientId ?? '' },
    body: JSON.stringify({ query: TOKEN_QUERY, variables: { login: channel } }),
  });
  const token = ((await answer.json()) as TokenAnswer).data?.streamPlaybackAccessToken;
  // An absent token and one that is null both end here, before a playlist is asked for.
  if (!token) throw new Error(`There is no channel ${channel}.`);
  const playlists = `${config.VX_TWITCH_PLAYLIST_URL ?? 'https://usher.ttvnw.net'}/api/channel/hls`;
  const playlist = await fetchInTime(
    buildUrl(`${playlists}/${encodeURIComponent(channel)}.m3u8`, {
      sig: token.signature,
      token: token.value,
      allow_source: true,
    }),
  );
  // A refused playlist and one without variants are treated alike, as a channel that is offline.
  const variants = playlist.ok ? readVariants(await playlist.text()) : [];
  if (variants.length === 0) throw new Error(`The channel ${channel} is offline.`);
  // Holds at least one variant, which lets findStream fall back on the first without a check.
  return variants;
}

/**
 * Compared as a whole: 720p60 is no match. From 1080p60 and 720p30 the second is played; where
 * 480p30 stands alone, that one is.
 */
const PREFERRED_QUALITY = '720p30';

interface Stream {
  url?: string;
  thumbnail?: string;
}

/** The address that a room's stream plays from, and its still picture; nothing when a site's answer says neither. */
export async function findStream(data: LivestreamData): Promise<Stream | undefined> {
  // Rooms spell these fields in several ways.
  const { youtubeVideoId, twitchChannel, livestreamUrl } = Object.fromEntries(
    Object.entries(data).map(([name, value]) => [camelCase(name), value as string | undefined]),
  );
  try {
    if (youtubeVideoId) {
      const video = await getYTVideoInfo(youtubeVideoId);
      // When the video site couldn't be reached this is still an object, with both fields
      // undefined; the outcome undefined is kept for what was thrown.
      return { url: video?.hlsUrl, thumbnail: video?.thumbUrl };
    }
    if (!twitchChannel) return { url: livestreamUrl };
    const variants = await getChannelStreams(twitchChannel);
    return { url: (variants.find(({ quality }) => quality === PREFERRED_QUALITY) ?? variants[0]).url };
  } catch (error) {
    // A channel that is offline is no fault of the app.
    if (youtubeVideoId) logError(error);
    else rlog.warn(`Error setting livestream data: ${pp(error)}`);
    return undefined;
  }
}
