// oxlint-disable-next-line no-restricted-imports
import { Image as ExpoImage, type ImageProps } from 'expo-image';
import { useContext } from 'react';
import { Image as PlainImage, Platform, type ImageProps as PlainProps } from 'react-native';

import { CapturedContext } from './CapturedView';
import { useMissingPicture } from './useMissingPicture';

const addressOf = (source: ImageProps['source']) =>
  typeof source === 'object' && source && 'uri' in source ? source.uri : String(source);

/** A screen reader passes over a picture without words; in browsers it would read out the address. */
export function Image({ alt = '', accessibilityLabel = alt, source, onError, ...rest }: ImageProps) {
  const address = addressOf(source);
  const [isMissing, onMissing] = useMissingPicture(address);
  const isCaptured = useContext(CapturedContext);
  // Android keeps the other pictures where only the screen can draw them.
  if (Platform.OS === 'android' && isCaptured)
    return (
      <PlainImage
        source={(typeof source === 'string' ? { uri: source } : source) as PlainProps['source']}
        style={rest.style as PlainProps['style']}
      />
    );
  return (
    <ExpoImage
      // VoiceOver would pass over the others as well.
      accessible={Platform.OS === 'ios' ? !!accessibilityLabel : undefined}
      accessibilityLabel={accessibilityLabel}
      // A browser frames a picture without an address.
      source={isMissing || !address ? null : source}
      onError={event => {
        onMissing();
        onError?.(event);
      }}
      {...rest}
    />
  );
}
