import { memo } from 'react';
import { Image, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { Pressable as GesturePressable } from 'react-native-gesture-handler';
import { useDispatch } from 'react-redux';

import { log } from '../../foundation/log';
import { motion } from '../../foundation/motion';
import { palette } from '../../foundation/theme';
import { openUrl } from '../../state/navigationActions';
import type { Photo, Pk } from '../../state/records';
import { PressableOpacity } from '../Buttons/PressableOpacity';
import { Picture } from './Picture';
import { useMissingPicture } from './useMissingPicture';

const genericProfile = require('../../../assets/images/genericProfile.png') as number;

export interface CroppedPhotoProps {
  photo?: Partial<Photo> | null;
  /** The frame: its size, corners and margins. */
  style?: StyleProp<ViewStyle>;
  /** Prefers the large picture to the thumbnail. */
  full?: boolean;
  bordered?: boolean;
  /** Shows the upper part of a square picture in a frame that is lower than it is wide. */
  squishFromTop?: boolean;
  useFastImage?: boolean;
  onPress?: () => void;
  /** Takes taps through the gesture kit, for photos inside of pagers. */
  useGestureTouchable?: boolean;
  label?: string;
}

export function photoAddress(photo: Partial<Photo>, full = false): string {
  const large = photo.image_full_url || photo.image_url || '';
  return full ? large : photo.image_thumb_url || large;
}

/** One photo, clipped to its frame. */
export const CroppedPhoto = memo(function CroppedPhoto({
  photo,
  style,
  full = false,
  bordered = true,
  squishFromTop = false,
  useFastImage = true,
  onPress,
  useGestureTouchable = false,
  label = 'Photo',
}: CroppedPhotoProps) {
  const uri = photo ? photoAddress(photo, full) : undefined;
  const [isMissing, onMissing, hasFailed] = useMissingPicture(uri);
  const onError = () => {
    log(`Error loading Photo pk=${photo?.pk} imageUrl=${uri || 'none'}`);
    onMissing();
  };
  const Part = useFastImage ? Picture : Image;
  const place = squishFromTop ? styles.fromTop : StyleSheet.absoluteFill;
  const picture = (
    <>
      {(!uri || hasFailed) && <Part source={genericProfile} style={[styles.picture, place]} />}
      {!!uri && !isMissing && (
        <Part
          source={{ uri }}
          // Another try lies over the generic face, unseen until it succeeds.
          {...(useFastImage && { isNext: full, fadeMs: hasFailed ? motion.quickMs : undefined })}
          style={[!hasFailed && styles.picture, place]}
          onError={onError}
        />
      )}
    </>
  );
  const frameStyle = [styles.frame, bordered && styles.bordered, style];
  if (!onPress || !photo) return <View style={frameStyle}>{picture}</View>;
  const Touchable = useGestureTouchable ? GesturePressable : PressableOpacity;
  return (
    <Touchable onPress={onPress} style={frameStyle} aria-label={label}>
      {picture}
    </Touchable>
  );
});

interface LinkedProps extends CroppedPhotoProps {
  linkedPeepPk?: Pk | null;
  referrer?: string;
}

/** A photo that opens the person whose it is. */
export function CroppedPhotoLinked({ linkedPeepPk, referrer, ...rest }: LinkedProps) {
  const dispatch = useDispatch();
  const openPeep = () =>
    dispatch(
      openUrl({ url: `zephora://peeps/${linkedPeepPk}`, params: referrer ? { referrer } : undefined }),
    );
  return <CroppedPhoto label="Open profile" {...rest} {...(linkedPeepPk ? { onPress: openPeep } : {})} />;
}

const styles = StyleSheet.create({
  frame: { overflow: 'hidden', backgroundColor: 'transparent' },
  bordered: { borderWidth: StyleSheet.hairlineWidth, borderColor: palette.divider },
  // What is seen until the photo has arrived.
  picture: { backgroundColor: palette.surfaceAlt },
  fromTop: { position: 'absolute', top: 0, left: 0, right: 0, height: 'auto', aspectRatio: 1 },
});
