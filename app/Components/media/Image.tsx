// oxlint-disable-next-line no-restricted-imports
import { Image as ExpoImage, type ImageProps } from 'expo-image';

/** A screen reader passes over a picture without words; in browsers it would read out the address. */
export const Image = ({ alt = '', ...rest }: ImageProps) => <ExpoImage accessibilityLabel={alt} {...rest} />;
