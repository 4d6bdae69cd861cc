import { memo } from 'react';

import { Image } from './Image';
import type { PictureProps } from './pictureContract';

/** A picture that fills its place. It says nothing to a screen reader; what it stands in does. */
export const Picture = memo(function Picture({ source, fadeMs, onError, style }: PictureProps) {
  const address = typeof source === 'number' ? undefined : source.uri;
  return <Image source={source} recyclingKey={address} transition={fadeMs} onError={onError} style={style} />;
});
