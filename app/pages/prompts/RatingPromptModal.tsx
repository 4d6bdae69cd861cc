/*
 * Asks for an opinion in one card and answers it in the same card. The chosen answer is the only
 * state: until it is set, the heading is the question and the buttons are the possible answers;
 * afterwards the heading is the reply and the buttons leave. Choosing also records the rating in
 * the store, and the best answer asks for a store review.
 */
import { useState } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import { ModalCard } from '../../Components/overlays/ModalCard';
import { now } from '../../foundation/clock';
import { zephoraMascots } from '../../foundation/images';
import { logError } from '../../foundation/log';
import { palette, theme } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { storeReview } from '../../platform/storeReview';
import { popRoute } from '../../state/navigationActions';
import { fetchOkoMatchConf } from '../../state/requestConfs';
import { rateAccept, rateDeny } from '../../state/slices/prompts';

const WISHES =
  "If there are any features or improvements you want to see in Zephora, make sure to tell Oko, and he'll be sure to get back to you!";

/** The answers, and what is said to each. */
const replies = {
  'Hate it':
    "Oh noes! What's wrong? We really want to improve Zephora, so if you let Oko know he'll see what he can do 😉",
  "It's OK": `Thanks so much for letting us know 😊\n\n${WISHES}`,
  'Love it': `Glad you like it, and thank you so much 😊\n\n${WISHES}`,
};
/**
 * Derived from the replies, so a new entry there brings its own button and is accepted as an
 * answer.
 */
type Answer = keyof typeof replies;
/**
 * `Object.keys` is typed as plain strings, hence the cast. It keeps the order in which such keys
 * are written, which is the order of the buttons.
 */
const answers = Object.keys(replies) as Answer[];

/** Asks what the user thinks of the app, and those who love it for a review. */
export default function RatingPromptModal() {
  const dispatch = useDispatch();
  const [answer, setAnswer] = useState<Answer>();
  const close = () => dispatch(popRoute());

  // Both lesser answers count as a denial; only "Love it" is recorded as accepted and goes on to
  // the review.
  const choose = (chosen: Answer) => {
    setAnswer(chosen);
    const lovesIt = chosen === 'Love it';
    dispatch((lovesIt ? rateAccept : rateDeny)({ timeMs: now() }));
    // Not awaited, so the reply shows at once; a rejected request ends in the log and doesn't
    // disturb the card.
    if (lovesIt) storeReview.request().catch(logError);
  };
  // Pops this modal before the request is dispatched, so the pop meets the modal and not something
  // opened later.
  const messageOko = () => {
    close();
    dispatch(fetchOkoMatchConf.requestAction());
  };

  // Pairs of label and action. The label is the React key as well, so no two in one set may be
  // alike.
  const buttons: [text: string, onPress: () => void][] = answer
    ? [
        ['dismiss', close],
        ['message oko', messageOko],
      ]
    : answers.map(text => [text, () => choose(text)]);
  return (
    <View style={styles.screen} pointerEvents="box-none">
      <ModalCard aria-label="What do you think of Zephora?" width="100%" style={styles.card}>
        <Image source={zephoraMascots} resizeMode="contain" style={styles.mascots} aria-hidden />
        <Text role="heading" style={styles.title}>
          {answer ? replies[answer] : 'What do you think of Zephora?'}
        </Text>
        <View style={styles.buttons}>
          {buttons.map(([text, onPress]) => (
            <Button
              key={text}
              text={text}
              mode="outlined"
              color={palette.text}
              onPress={onPress}
              style={styles.button}
            />
          ))}
        </View>
      </ModalCard>
    </View>
  );
}

/**
 * In the title the shared type comes first, so that the smaller size and line height after it win.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, alignSelf: 'stretch', alignItems: 'center', paddingHorizontal: 16, paddingTop: 48 },
  card: { maxWidth: 420, marginVertical: 0, borderRadius: 2 * theme.roundness },
  mascots: { alignSelf: 'center', width: 230.4, height: 180 },
  title: { ...type.title, fontSize: 18, lineHeight: 24, textAlign: 'center' },
  button: { paddingHorizontal: 12 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8 },
});
