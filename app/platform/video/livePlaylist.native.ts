/** Phones play live playlists by themselves. */
export const mustBeUnpacked = (_uri: string) => false;

export const unpackInto = (_video: unknown, _uri: string, _onLost: () => void) => () => {};
