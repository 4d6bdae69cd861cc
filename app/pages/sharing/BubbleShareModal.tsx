/*
 * Shows a modal that invites the user to share either one community or the whole app. The bubble
 * looked up from the route decides between the two, and the title, text and share call all follow
 * it. A share that succeeds closes the modal and then opens the game; one that does not leaves the
 * modal open for another try.
 */
import { memo, useState } from 'react';
import { Image, StyleSheet, Text } from 'react-native';

import { OkoTextButton } from '../../Components/Buttons/OkoTextButton';
import { Voredivo } from '../../Components/festive/Voredivo';
import { ModalCard } from '../../Components/overlays/ModalCard';
import { zephoraMascots } from '../../foundation/images';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectBubble } from '../../hooks/lookups';
import { useCloseScreen } from '../../hooks/useCloseScreen';
import type { ScreenProps } from '../../navigation/screenProps';
import { openBubbleShare, openGeneralShare } from '../../navigation/sharing';
import { nativeModules } from '../../platform/nativeModules';
import type { Bubble } from '../../state/records';

/**
 * A bubble with a start date is worded as an event. For the name "Jazz Night" that gives "Going
 * with friends to", a line break and "Jazz Night?"; without a date it gives "Have any friends who
 * might be into Jazz Night?".
 */
function titleFor(bubble?: Bubble | null): string {
  if (!bubble) return 'Whoa you found me 😋';
  const name = bubble.display_name ?? '';
  return bubble.date_start
    ? `Going with friends to \n${name}?`
    : `Have any friends who might be into ${name}?`;
}

/**
 * Read once when the module loads, so REWARD stays the same for as long as the app runs.
 */
const { hasOkoGame, showOkoGame } = nativeModules.bridge;
/**
 * Both variants bring their own punctuation, since the text is joined directly behind "Zephora".
 */
const REWARD = hasOkoGame ? ', and Oko will give you a special surprise 🥳' : '!';
const STORY =
  "Since he was little, Oko has always wanted to crowdsurf. You can help him achieve his dream by inviting friends. Don't make his friend do this alone.";

/** Asks the user to invite friends, to a community or to the app. */
const BubbleShareModal = memo(function BubbleShareModal({ route }: ScreenProps<'bubbleShareModal'>) {
  const close = useCloseScreen();
  // The route may come without params. With no bubble found, the modal falls back to the general
  // invitation.
  const bubble = useSelectBubble(route.params?.bubbleId);
  // Shows the button as loading, and makes share return early while an earlier one is under way.
  const [isSharing, setIsSharing] = useState(false);

  const share = async () => {
    if (isSharing) return;
    setIsSharing(true);
    const hasShared = await (bubble ? openBubbleShare(bubble) : openGeneralShare());
    // Reset before the result is looked at, so the button works again after a share that was
    // called off.
    setIsSharing(false);
    if (!hasShared) return;
    close();
    showOkoGame();
  };

  return (
    <>
      <ModalCard
        title={titleFor(bubble)}
        text={`Let ${bubble ? 'them' : 'your friends'} know about Zephora${REWARD}`}
        footer={
          <OkoTextButton
            text="Share Zephora"
            loading={isSharing}
            onPress={() => void share()}
            style={styles.button}
          />
        }
        hasCloseButton
      >
        <Image source={zephoraMascots} style={styles.mascots} resizeMode="contain" />
        <Text style={styles.story}>{STORY}</Text>
      </ModalCard>
      <Voredivo />
    </>
  );
});

export default BubbleShareModal;

const styles = StyleSheet.create({
  mascots: { width: 100, height: 100, alignSelf: 'center' },
  story: { ...type.detail, textAlign: 'center' },
  button: { height: 50, backgroundColor: palette.primary },
});
