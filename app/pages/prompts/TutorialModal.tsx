/*
 * Shows a card whose words come entirely from the route, over confetti if asked for. Normally it
 * ends in a single button; on a first encounter two choices take its place, one that stays with
 * the screen beneath and one that leads to the explore tab. Both ways out tell the caller through
 * `onDismiss` before they navigate, and links in the text are opened through the store.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { Voredivo } from '../../Components/festive/Voredivo';
import { ModalCard } from '../../Components/overlays/ModalCard';
import { VXMarkdown } from '../../Components/texts/VXMarkdown';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { navigate } from '../../navigation/helpers';
import type { ScreenProps } from '../../navigation/screenProps';
import { openUrl } from '../../state/navigationActions';

interface ChoiceProps {
  title: string;
  text: string;
  onPress: () => void;
}

/**
 * The whole cell is pressable, so title and text are one target.
 */
const TutorialChoiceCell = ({ title, text, onPress }: ChoiceProps) => (
  <PressableOpacity onPress={onPress} style={styles.choice}>
    <Text style={styles.choiceTitle}>{title}</Text>
    <Text style={styles.choiceText}>{text}</Text>
  </PressableOpacity>
);

/** Explains a screen, or asks a new user where to begin. */
export default function TutorialModal({ route }: ScreenProps<'tutorialModal'>) {
  // The default label fills in only when `buttonText` is undefined; an empty string would be kept.
  // On a first encounter the label isn't used.
  const {
    title,
    text,
    textEmph,
    onDismiss,
    buttonText = 'got it',
    isFirstEncounter,
    showConfetti,
  } = route.params;
  const navigation = useNavigation();
  const dispatch = useDispatch();
  // The callback comes first, while this modal is still the current route. Closing the card by its
  // `onClose` goes back without it.
  const dismiss = () => {
    onDismiss?.();
    navigation.goBack();
  };
  // Doesn't go back first: it leaves by navigating straight to the explore page.
  const explore = () => {
    onDismiss?.();
    navigate('exploreTab', { screen: 'explorePage' });
  };
  // Title, text and emphasis are each left out when empty. The confetti comes before the card,
  // since later siblings are painted over earlier ones.
  return (
    <View style={styles.screen}>
      {showConfetti && <Voredivo size={20} sizeMax={50} count={20} repeat />}
      <ModalCard aria-label={title} onClose={() => navigation.goBack()} width="100%" style={styles.card}>
        {!!title && <Text style={styles.title}>{title}</Text>}
        {!!text && (
          <VXMarkdown
            markdown={text}
            markdownStyles={markdownStyles}
            onLinkPress={url => dispatch(openUrl({ url }))}
          />
        )}
        {!!textEmph && <Text style={styles.emphasis}>{textEmph}</Text>}
        {isFirstEncounter ? (
          <View style={styles.choices}>
            <TutorialChoiceCell
              title="Local Events & Plans"
              text="See what's going on around me, and see what my friends are up to!"
              onPress={dismiss}
            />
            <TutorialChoiceCell
              title="Festivals & Group Chats"
              text="Meet people going to the same festivals as me, see the best festivals, and more!"
              onPress={explore}
            />
          </View>
        ) : (
          <Button
            text={buttonText}
            mode="text"
            color={palette.plan}
            onPress={dismiss}
            style={styles.button}
          />
        )}
      </ModalCard>
    </View>
  );
}

/**
 * Handed to the markdown renderer, which takes plain style objects by element name. The margin and
 * color stand after the shared body type and so override it.
 */
const markdownStyles = {
  paragraph: { ...type.body, marginVertical: 4, color: palette.textMedium },
};

/**
 * Two choices with a basis of 120 and a gap of 8 need 248 to lie side by side; with less, the
 * second wraps below. Growing then fills the row, whether one or two are in it. The card stops at
 * 420, so on a wide screen it is centered and not stretched.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, padding: 20, alignItems: 'center' },
  card: { maxWidth: 420 },
  // The text below it can be long, and begins at the left.
  title: { ...type.heading, fontWeight: '700' },
  emphasis: { ...type.body, color: palette.diruva, fontWeight: '700' },
  choices: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  choice: {
    flexGrow: 1,
    // On small phones one lies below the other, where a title's long word would break.
    flexBasis: 120,
    gap: 8,
    padding: 12,
    borderRadius: 8,
    backgroundColor: palette.surfaceAlt,
  },
  choiceTitle: { ...type.heading, color: palette.plan, fontWeight: '700' },
  choiceText: { color: palette.textMedium, fontSize: 13, lineHeight: 18 },
  button: { alignSelf: 'flex-end' },
});
