/*
 * Draws a link's preview as a pressable card: an icon with title and description, and the picture
 * below if there is one. It keeps no state; pressing passes the url to the app's own navigation
 * hook.
 */
import { memo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useGoToUrl } from '../../hooks/useGoToUrl';
import type { LinkPreview } from '../../state/records';
import { PressableButton } from '../Buttons/PressableButton';
import { Icon } from '../media/Icon';
import { Image } from '../media/Image';

interface Props {
  /**
   * Compared by identity because of memo, so a changed preview has to come as a new object.
   */
  link: LinkPreview;
  style?: StyleProp<ViewStyle>;
}

/** What a link in a message leads to. */
export const MessageLinkPreview = memo(function MessageLinkPreview({ link, style }: Props) {
  const goToUrl = useGoToUrl();
  // An empty title gives way to the url, which gets one line instead of two. Without a url the
  // card has no press handler.
  const { url, title, description, image_url: imageUrl } = link;
  return (
    <PressableButton
      role="link"
      aria-label={title || url}
      onPress={url ? () => goToUrl(url) : undefined}
      style={[styles.card, style]}
    >
      <View style={styles.row}>
        <Icon name="link-variant" color={palette.textMedium} />
        <View style={styles.texts}>
          <Text numberOfLines={title ? 2 : 1} style={styles.title}>
            {title || url}
          </Text>
          {!!description && (
            <Text numberOfLines={2} style={styles.description}>
              {description}
            </Text>
          )}
        </View>
      </View>
      {!!imageUrl && <Image source={{ uri: imageUrl }} style={styles.picture} />}
    </PressableButton>
  );
});

/**
 * The picture fills the card but asks for at least 250, so a short title doesn't leave it narrow.
 * The texts may shrink, which lets a long title wrap beside the icon.
 */
const styles = StyleSheet.create({
  card: { backgroundColor: palette.surfaceAlt },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 12, paddingVertical: 8 },
  texts: { flexShrink: 1 },
  title: { ...type.body, fontWeight: '600' },
  description: type.detail,
  picture: { width: '100%', minWidth: 250, height: 130 },
});
