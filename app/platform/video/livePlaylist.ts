const PLAYLIST = 'application/vnd.apple.mpegurl';

/** Firefox plays no live playlists by itself. */
export const mustBeUnpacked = (uri: string) =>
  /\.m3u8(\?|$)/.test(uri) && !document.createElement('video').canPlayType(PLAYLIST);

/** Feeds the pieces of a playlist to a video; the answer ends it. */
export function unpackInto(video: HTMLVideoElement, uri: string, onLost: () => void): () => void {
  let stop: (() => void) | undefined;
  let isWanted = true;
  void import('hls.js').then(({ default: Hls }) => {
    if (!isWanted) return;
    const hls = new Hls();
    stop = () => hls.destroy();
    hls.on(Hls.Events.ERROR, (_, { fatal }) => {
      if (fatal) onLost();
    });
    hls.loadSource(uri);
    hls.attachMedia(video);
  }, onLost);
  return () => {
    isWanted = false;
    stop?.();
  };
}
