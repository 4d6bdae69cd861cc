// oxlint-disable-next-line no-restricted-imports
import { Image as ExpoImage, type ImageProps } from 'expo-image';

import { useMissingPicture } from './useMissingPicture';

const addressOf = (source: ImageProps['source']) =>
  typeof source === 'object' && source && 'uri' in source ? source.uri : String(source);

/** A screen reader passes over a picture without words; in browsers it would read out the address. */
export function Image({ alt = '', source, onError, ...rest }: ImageProps) {
  const [isMissing, onMissing] = useMissingPicture(addressOf(source));
  return (
    <ExpoImage
      accessibilityLabel={alt}
      source={isMissing ? null : source}
      onError={event => {
        onMissing();
        onError?.(event);
      }}
      {...rest}
    />
  );
}
