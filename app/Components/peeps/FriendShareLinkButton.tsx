/*
 * Draws a card that dispatches `shareAutoFriendLink` when pressed. The photo comes from the store,
 * while the small line and the icon are up to the caller, so the card can be fitted to different
 * places.
 */
import { memo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useTSelector } from '../../hooks/useTSelector';
import { selectMyPhotoThumbUrl } from '../../state/selectors/core';
import { shareAutoFriendLink } from '../../state/slices/peeps';
import { PressableOpacity } from '../Buttons/PressableOpacity';
import { CroppedPhoto } from '../media/CroppedPhoto';
import { Icon } from '../media/Icon';

/**
 * Leaving out `superText` gives the default line, because defaults apply to `undefined` alone. To
 * have no line, pass `null` or an empty string.
 */
interface Props {
  /** A small line above the title. */
  superText?: string | null;
  iconVisible?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Shares the link by which others become the user's friends. */
export const FriendShareLinkButton = memo(function FriendShareLinkButton({
  superText = 'to add friends',
  iconVisible = true,
  style,
}: Props) {
  const dispatch = useDispatch();
  // While there is no address the photo is left out altogether, and the texts move to the card's
  // left edge.
  const photoUrl = useTSelector(selectMyPhotoThumbUrl);
  return (
    <PressableOpacity onPress={() => dispatch(shareAutoFriendLink())} style={[styles.card, style]}>
      {!!photoUrl && <CroppedPhoto photo={{ image_thumb_url: photoUrl }} style={styles.photo} />}
      <View style={styles.texts}>
        {!!superText && (
          <Text numberOfLines={1} style={styles.superText}>
            {superText}
          </Text>
        )}
        <Text numberOfLines={1} style={styles.title}>
          Send your link
        </Text>
      </View>
      {iconVisible && <Icon name="export-variant" />}
    </PressableOpacity>
  );
});

/**
 * `flex: 1` lets the texts take the room between photo and icon. This keeps the icon at the right
 * edge and gives the single-line texts a width at which to be cut off.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 60,
    paddingHorizontal: 12,
    borderRadius: 8,
    backgroundColor: palette.surface,
  },
  photo: { width: 40, height: 40, borderRadius: 20 },
  texts: { flex: 1 },
  superText: type.caption,
  title: { ...type.body, fontWeight: '600' },
});
