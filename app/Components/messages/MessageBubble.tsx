/*
 * Draws one message as a coloured bubble holding its text, photo and link card, and turns gestures
 * on it into actions. The message row comes in from the parent, and the colour, the growing side
 * and the "You:" label follow from its status and isOwn. A tap opens the photo viewer, a double
 * tap sends a heart to the store, and a long press asks the parent for the menu. Whether the menu
 * is open is the parent's state; here it only scales the bubble.
 */
import type { Ref } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useDispatch } from 'react-redux';

import { triggerHaptic } from '../../foundation/haptics';
import { MESSAGE_STATUS } from '../../foundation/messages';
import { motion } from '../../foundation/motion';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useShowPhotoViewer } from '../../hooks/useShowPhotoViewer';
import { reactToPrivateMessageConf } from '../../state/requestConfs';
import type { MessageRow } from '../../state/selectors/messages';
import { MultiTapHandler } from '../frame/MultiTapHandler';
import { findLinks } from '../texts/findLinks';
import { LinkingText } from '../texts/LinkingText';
import { UnseenText } from '../texts/UnseenText';
import { MessageLinkPreview } from './MessageLinkPreview';
import { MessagePhoto, useBubbleMaxWidth } from './MessagePhoto';
import { textAboveCard } from './messageTexts';
import { tapKeys } from './tapKeys';

/**
 * The field isOwn is true for messages of other people, hence the renaming. Failure is tested
 * first, so the user's own failed message is red and not messageBubble, while a message with isOwn
 * true and no failure gets surfaceAlt.
 */
function colorOf({ status, isOwn: isOthers }: MessageRow) {
  if (status === MESSAGE_STATUS.FAILURE) return 'red';
  return isOthers ? palette.surfaceAlt : palette.messageBubble;
}

/** Phones' screen readers read a message with links in parts, and would miss what the whole offers. */
const MenuAsPart = ({ onOpen }: { onOpen: () => void }) => (
  <View
    accessible
    role="button"
    aria-label="Menu"
    accessibilityActions={[{ name: 'activate', label: 'Menu' }]}
    onAccessibilityAction={onOpen}
    onAccessibilityTap={onOpen}
    style={styles.menu}
  />
);

interface Props {
  message: MessageRow;
  isMenuOpen: boolean;
  onOpenMenu: () => void;
  /**
   * Reaches the bubble's outer view, which MessageCell hands to the menu as its anchor.
   */
  ref?: Ref<View>;
}

/** What was said, shown or linked, with the gestures that answer it. */
export function MessageBubble({ message, isMenuOpen, onOpenMenu, ref }: Props) {
  const dispatch = useDispatch();
  const { pk, link, imageUri, movieUri } = message;
  // Only what is drawn and searched for links. The menu's copy takes message.text itself.
  const text = textAboveCard(message.text, link);
  // A card counts as a link even when the text holds none. With links the bubble stops being one
  // accessible element, so that each link can be reached, and MenuAsPart then offers the menu
  // outside the web.
  const hasLinks = !!link || findLinks(text, true).some(({ url }) => url);
  const maxWidth = useBubbleMaxWidth();
  // Called for messages without a photo too, since hooks must run on every render. The ref goes to
  // MessagePhoto, the picture that the viewer opens from.
  const { showPhotoViewer, photoViewerSourceRef } = useShowPhotoViewer({
    imageUrl: imageUri,
    videoUrl: movieUri,
    fromBorderRadius: 40,
  });

  // Without a pk there is nothing to react to, so a double tap on an unsent message does nothing
  // and gives no haptic.
  const sendHeart = () => {
    if (!pk) return;
    dispatch(reactToPrivateMessageConf.requestAction({ privateMessagePk: pk, emoji: 'HEART', active: true }));
    triggerHaptic();
  };
  // For the long press only. Keys and screen readers call onOpenMenu directly, without the haptic.
  const openMenu = () => {
    onOpenMenu();
    triggerHaptic();
  };
  // Left undefined without an image, so that the enter key falls back to opening the menu.
  const openPhoto = imageUri ? showPhotoViewer : undefined;

  return (
    <MultiTapHandler onSingleTap={openPhoto} onDoubleTap={sendHeart} onLongPress={openMenu}>
      <Animated.View
        ref={ref}
        {...tapKeys({ enter: openPhoto ?? onOpenMenu, menu: onOpenMenu, isMenuOpen })}
        // VoiceOver would find no links in it.
        accessible={!hasLinks}
        style={[
          styles.bubble,
          !!imageUri && message.status === MESSAGE_STATUS.FAILURE && styles.failedPhoto,
          {
            maxWidth,
            backgroundColor: colorOf(message),
            transformOrigin: message.isOwn ? 'left' : 'right',
            transform: [{ scale: isMenuOpen ? 1.1 : 1 }],
          },
        ]}
      >
        {hasLinks && Platform.OS !== 'web' && <MenuAsPart onOpen={onOpenMenu} />}
        {/* Others have their photo beside it. */}
        {!message.isOwn && <UnseenText>You:</UnseenText>}
        {!!text && (
          <LinkingText linkifyHandles selectable={false} style={styles.text}>
            {text}
          </LinkingText>
        )}
        {!!imageUri && <MessagePhoto ref={photoViewerSourceRef} message={message} />}
        {link && <MessageLinkPreview link={link} />}
      </Animated.View>
    </MultiTapHandler>
  );
}

/**
 * Only the transform is animated: a change to red shows at once. At scale 1.1 a bubble 200 wide
 * grows to 220, and its transformOrigin keeps the outer edge in place, so the 20 go towards the
 * middle of the screen.
 */
const styles = StyleSheet.create({
  bubble: {
    borderRadius: 20,
    overflow: 'hidden',
    transitionProperty: 'transform',
    transitionDuration: motion.quickMs,
    // An iPhone's browser would lay its own menu for pictures over the message's.
    WebkitTouchCallout: 'none',
  } as object,
  // Its colour shows round the photo.
  failedPhoto: { padding: 6 },
  // Behind the rest, and below it for whoever goes from part to part.
  menu: { position: 'absolute', left: 0, right: 0, bottom: 0, height: 8 },
  text: { ...type.body, paddingHorizontal: 14, paddingVertical: 9 },
});
