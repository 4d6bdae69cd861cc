/*
 * Posts the score of a finished game and shows the leaders that come back with the answer. The
 * screen goes from outlines to the list, or to a failure with a retry that posts the same score
 * again. Replay closes this screen first and starts the game after a delay. The answer holds only
 * feed keys; each cell looks up its person in the store.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch } from 'react-redux';

import { postOkoGameScore } from '../../api/endpoints/people';
import { Button } from '../../Components/Buttons/Button';
import { XButton } from '../../Components/Buttons/OkoIconButton';
import { feedCellWith } from '../../Components/feeds/feedCells';
import { FeedOkoList } from '../../Components/feeds/FeedOkoList';
import { Voredivo } from '../../Components/festive/Voredivo';
import { LoadFailure } from '../../Components/lists/LoadFailure';
import { Outlines } from '../../Components/lists/Outlines';
import { DialogCard } from '../../Components/overlays/DialogCard';
import { PeepRow } from '../../Components/peeps/PeepRow';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectPeep } from '../../hooks/lookups';
import { useMaybeShowOkoGame } from '../../hooks/prompts';
import { useAsk } from '../../hooks/useAsk';
import type { ScreenProps } from '../../navigation/screenProps';
import { openUrl, popRoute } from '../../state/navigationActions';
import type { FeedItemKey, Pk } from '../../state/records';

/** The card is gone by then. */
const REPLAY_DELAY_MS = 700;

/**
 * The row follows the person's record in the store, shows 0 when no high score is known, and opens
 * the profile when pressed.
 */
function OkoGameCell({ peepId }: { peepId: Pk }) {
  const dispatch = useDispatch();
  const peep = useSelectPeep(peepId);
  // A key whose record is not in the store gives an empty cell instead of an error.
  if (!peep) return null;
  return (
    <PeepRow
      peep={peep}
      photoSize={44}
      onPress={() => dispatch(openUrl({ url: `zephora://peeps/${peepId}` }))}
      end={
        <Text numberOfLines={1} style={styles.highScore}>
          {peep.game_high_score ?? 0}
        </Text>
      }
    />
  );
}

/**
 * Built once at module level: a component created during a render would be a new type each time,
 * and React would mount all cells anew.
 */
const LeaderboardCell = feedCellWith({ Peep: ({ pk }) => <OkoGameCell peepId={pk} /> });

/** How a game of the mascot went, and how others did. */
export default function OkoGameLeaderboard({ route }: ScreenProps<'okoGameLeaderboard'>) {
  const { score } = route.params;
  const dispatch = useDispatch();
  const { top, bottom } = useSafeAreaInsets();
  const showGame = useMaybeShowOkoGame();
  // Stays undefined until an answer arrives, so an empty list of leaders still counts as loaded.
  const [leaders, setLeaders] = useState<FeedItemKey[]>();
  // Is not reset by a retry; the check of `isPosting` below hides the failure while the next
  // attempt runs.
  const [hasFailed, setHasFailed] = useState(false);
  const [post, isPosting] = useAsk(postOkoGameScore, {
    done: ({ result }) => setLeaders(result as FeedItemKey[]),
    failed: () => setHasFailed(true),
  });
  // Posts when the screen opens, and again should the route bring another score.
  useEffect(() => void post({ score }), [post, score]);
  const close = () => dispatch(popRoute());
  const replay = () => {
    close();
    // The timer is deliberately left running when the screen unmounts, because the game is to
    // appear after that. Clearing it in a cleanup would make replay do nothing but close.
    setTimeout(showGame, REPLAY_DELAY_MS);
  };
  // The `Voredivo` layer comes last and covers the whole screen, so it needs
  // `pointerEvents="none"` to let touches reach the card below.
  return (
    <View style={[styles.screen, { paddingTop: top + 8, paddingBottom: bottom + 8 }]}>
      <DialogCard aria-label="Leaderboard" onClose={close} style={styles.card}>
        <View style={styles.bar}>
          <XButton onPress={close} />
          <Button text="replay" mode="text" onPress={replay} />
        </View>
        <Text style={[type.body, styles.centred]}>You scored {score}</Text>
        <Text role="heading" style={[styles.title, styles.centred]}>
          Leaderboard
        </Text>
        {leaders ? (
          <FeedOkoList data={leaders} CellComponent={LeaderboardCell} backgroundColor={palette.surface} />
        ) : hasFailed && !isPosting ? (
          <LoadFailure onTryAgain={() => void post({ score })} />
        ) : (
          <Outlines of="rows" />
        )}
      </DialogCard>
      <View pointerEvents="none" style={StyleSheet.absoluteFill}>
        <Voredivo repeat size={20} sizeMax={50} count={20} />
      </View>
    </View>
  );
}

/**
 * `overflow: 'hidden'` cuts the list off at the card's rounded corners.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, alignSelf: 'stretch', paddingHorizontal: 24 },
  card: {
    flex: 1,
    overflow: 'hidden',
    borderRadius: 16,
    backgroundColor: palette.surface,
  },
  bar: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  centred: { textAlign: 'center' },
  title: { ...type.heading, marginBottom: 16, fontSize: 21, fontWeight: '700' },
  highScore: { ...type.body, marginHorizontal: 8, fontSize: 15, fontWeight: '700' },
});
