/*
 * Renders a person as a card of fixed width: photo, QR code and name on top, wordmark and mascots
 * below. The `ref` goes to `CapturedView`, through which the owner can reach the view that becomes
 * the picture. Sizes are constants and do not follow the window, so the layout is the same on each
 * device.
 */
import type { Ref } from 'react';
import { Image, StyleSheet, View, type ImageSourcePropType } from 'react-native';
import QRCode from 'react-native-qrcode-svg';

import { CapturedView } from '../../Components/media/CapturedView';
import { CroppedPhoto } from '../../Components/media/CroppedPhoto';
import { PhotoShade } from '../../Components/media/PhotoShade';
import { PeepName } from '../../Components/peeps/PeepName';
import { zephoraMascots } from '../../foundation/images';
import { palette } from '../../foundation/theme';
import { useSelectPeep } from '../../hooks/lookups';
import { useFriendLink } from '../../navigation/useFriendLink';
import type { Pk } from '../../state/records';

/**
 * The path has to be a literal, since the bundler resolves `require` of an asset at build time.
 */
const wordmark: ImageSourcePropType = require('../../../assets/images/wordmark.png');

const WIDTH = 275;
/**
 * `as const` keeps the entries as pairs; without it the type would be plain arrays of numbers.
 */
const SHADE = [
  [0, 0],
  [0.7, 0.2],
  [1, 0.9],
] as const;

/** A person as a card that is sent as a picture. */
export function PeepShareScreen({ peepId, ref }: { peepId: Pk; ref?: Ref<View> }) {
  const peep = useSelectPeep(peepId);
  // Is called even while the person is unknown, because hooks may not follow the return below.
  const { link } = useFriendLink(peep);
  // Without a record nothing is rendered, and the `ref` then has no view. A missing link, by
  // contrast, only leaves out the QR code.
  if (!peep) return null;
  return (
    <CapturedView ref={ref} style={styles.card}>
      <View style={styles.picture}>
        <CroppedPhoto photo={peep.photos?.[0]} full bordered={false} style={StyleSheet.absoluteFill} />
        <PhotoShade stops={SHADE} color="black" />
        <View style={styles.person}>
          {link && (
            <QRCode value={link} size={50} quietZone={5} color="white" backgroundColor={palette.background} />
          )}
          <PeepName peep={peep} separateLines />
        </View>
      </View>
      <View style={styles.maker}>
        <Image source={wordmark} resizeMode="contain" style={styles.wordmark} />
        <Image source={zephoraMascots} resizeMode="contain" style={styles.mascots} />
      </View>
    </CapturedView>
  );
}

/**
 * Both images in the lower row are 30 high. Their widths and the padding take 113.1 + 38.4 + 16 =
 * 167.5 of the 275 points, and the rest falls between them.
 */
const styles = StyleSheet.create({
  card: { width: WIDTH, backgroundColor: palette.background },
  picture: { width: WIDTH, height: WIDTH, borderRadius: 4, overflow: 'hidden' },
  person: {
    position: 'absolute',
    left: 8,
    right: 8,
    bottom: 8,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
  },
  maker: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', padding: 8 },
  wordmark: { width: 113.1, height: 30 },
  mascots: { width: 38.4, height: 30 },
});
