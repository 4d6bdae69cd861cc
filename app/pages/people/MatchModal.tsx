/*
 * Announces a match with both photos, a line of encouragement and a button into the chat. The
 * route brings only the match's id; the other person is found through the store. The decoration
 * lies over the card but lets touches through, so the buttons below it keep working.
 */
import { useState } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import { Voredivo } from '../../Components/festive/Voredivo';
import { CroppedPhoto } from '../../Components/media/CroppedPhoto';
import { ModalCard } from '../../Components/overlays/ModalCard';
import { anyOf } from '../../foundation/chance';
import { now } from '../../foundation/clock';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useCurrentPeep, useSelectMatch, useSelectPeep } from '../../hooks/lookups';
import { useCloseScreen } from '../../hooks/useCloseScreen';
import type { ScreenProps } from '../../navigation/screenProps';
import { openUrl } from '../../state/navigationActions';

/**
 * The no-break space before an emoji keeps it from wrapping onto a line of its own.
 */
const LINES = [
  "You're going, they're going, say something!",
  'WWOD - What would Oko do?',
  "We're all friends here - say hello\u00a0🎉",
  'New friend? Oh yea!',
  'Say hello - you know you want to\u00a0😇',
];
/**
 * A window 400 wide gives photos of 140; one 600 wide would give 210 and is held at the largest
 * size, 180.
 */
const PHOTO_SHARE = 0.35;
const LARGEST_PHOTO = 180;
/**
 * With 48 points kept free, a window 400 wide gives a card of 352. From 468 on this limit decides.
 */
const WIDEST_CARD = 420;
/** Nobody reads a name and presses sooner. */
const READ_MS = 400;

/** Two people said Hey to each other. */
export default function MatchModal({ route }: ScreenProps<'matchModal'>) {
  const { matchId } = route.params;
  const dispatch = useDispatch();
  const { width } = useWindowDimensions();
  // Drawn in the state initializer, so the sentence stays the same however often the dialog
  // renders.
  const [line] = useState(() => anyOf(LINES));
  // The function itself is passed, not its result, so the clock is read once, at the first render.
  const [shownMs] = useState(now);
  const close = useCloseScreen();
  const me = useCurrentPeep();
  const peep = useSelectPeep(useSelectMatch(matchId)?.peep);
  // Stands below the hooks, which have to run in the same order on each render, whether or not
  // both people are known.
  if (!me || !peep) return null;

  const openChat = () => {
    // The thumb was on the card about another match, which this one has just covered.
    if (now() - shownMs < READ_MS) return;
    // The chat opens only when close() reports success, so a press that closes nothing does not
    // navigate either. The match's id serves as the conversation's id in the link.
    if (close()) dispatch(openUrl({ url: `zephora://convos/${matchId}` }));
  };
  const size = Math.min(PHOTO_SHARE * width, LARGEST_PHOTO);
  const circle = { width: size, height: size, borderRadius: size / 2 };
  return (
    <>
      <ModalCard aria-label="A match" width={Math.min(width - 48, WIDEST_CARD)} contentStyle={styles.card}>
        <View style={styles.photos}>
          <CroppedPhoto photo={me.photos?.[0]} full style={circle} />
          <CroppedPhoto photo={peep.photos?.[0]} full style={[circle, styles.second]} />
        </View>
        <Text role="heading" style={styles.title}>
          {`You and ${peep.first_name} Heyed each other!`}
        </Text>
        <Text style={styles.line}>{line}</Text>
        <Button text="Go to chat" onPress={openChat} />
        <Button text="DISMISS" mode="text" color={palette.text} onPress={close} />
      </ModalCard>
      <View pointerEvents="none" style={StyleSheet.absoluteFill}>
        <Voredivo repeat size={20} sizeMax={50} count={20} />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  card: { alignItems: 'center' },
  photos: { flexDirection: 'row', marginVertical: 8 },
  second: { marginLeft: -20 },
  title: { ...type.heading, textAlign: 'center' },
  line: { ...type.body, maxWidth: 250, color: palette.textMedium, textAlign: 'center' },
});
