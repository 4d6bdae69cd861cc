import { memo, type ImgHTMLAttributes, type ReactElement } from 'react';
import { StyleSheet } from 'react-native';
// @ts-expect-error It brings no types.
import { unstable_createElement as createElement } from 'react-native-web';

import type { PictureProps } from './pictureContract';
import { useMissingPicture } from './useMissingPicture';

/** A browser draws a torn picture in place of one that didn't come. */
const NOTHING = 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg"/>';

/** What another page has shown already is there at once. */
function showKnown(image: HTMLImageElement | null) {
  if (image?.complete && image.naturalWidth) Object.assign(image.style, { transition: 'none', opacity: '1' });
}

const Img = (
  props: Omit<ImgHTMLAttributes<HTMLImageElement>, 'style'> &
    Pick<PictureProps, 'style'> & { ref?: (image: HTMLImageElement | null) => void },
) => createElement('img', props) as ReactElement;

/** Rows have many pictures. The one that phones need draws each of them three times in a browser. */
export const Picture = memo(function Picture({ source, fadeMs, isNext, onError, style }: PictureProps) {
  // Here the app's own pictures have addresses, too.
  const { uri } = source as { uri?: string };
  const [isMissing, onMissing] = useMissingPicture(uri);
  return (
    <Img
      // Another picture must not begin with the last one.
      key={uri}
      alt=""
      // Ahead of the address, which a browser would fetch at once.
      loading={isNext ? 'eager' : 'lazy'}
      src={isMissing ? NOTHING : uri}
      ref={fadeMs ? showKnown : undefined}
      onError={({ currentTarget }) => {
        // At once: until it is drawn anew, the torn one would flash up.
        currentTarget.src = NOTHING;
        onMissing();
        onError?.();
      }}
      onLoad={fadeMs ? ({ currentTarget }) => void (currentTarget.style.opacity = '1') : undefined}
      style={[styles.picture, !!fadeMs && [styles.awaited, { transitionDuration: `${fadeMs}ms` }], style]}
    />
  );
});

const styles = StyleSheet.create({
  picture: { width: '100%', height: '100%', objectFit: 'cover' },
  awaited: { opacity: 0, transitionProperty: 'opacity' } as object,
});
