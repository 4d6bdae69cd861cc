/*
 * Runs the screen of a card stack: it derives the stack and the filter from the route, gets the
 * ids of the people and connects pile, buttons, keys and composer. Buttons, arrow keys and super
 * heys all go through the pile's decide function. The pile reports back through two callbacks, one
 * that marks a decision as begun and one that requests it. The first id stands for the top card,
 * and the spoken name and the composer follow it. When there are no ids, a message takes the
 * cards' place.
 */
import { useIsFocused, type NavigationProp } from '@react-navigation/native';
import { useCallback, useEffect, useMemo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch, useStore } from 'react-redux';

import { showAlert } from '../../foundation/alert';
import { triggerHaptic } from '../../foundation/haptics';
import { CLIP, WIDEST_COLUMN } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { useSelectBubble, useSelectPeep } from '../../hooks/lookups';
import { useSheetSnapOnFocus } from '../../hooks/mapSheet';
import { usePrevious } from '../../hooks/renders';
import { useTutorial } from '../../hooks/tutorials';
import { useKeys } from '../../hooks/useKeys';
import { useSystemBar } from '../../hooks/useSystemBar';
import { useTSelector } from '../../hooks/useTSelector';
import { navigate } from '../../navigation/helpers';
import { pictures } from '../../platform/pictures';
import { speak } from '../../platform/speech';
import type { RouteParams } from '../../state/navigationActions';
import type { Pk } from '../../state/records';
import type { RootState } from '../../state/rootReducer';
import { selectHasLocalPcrushes, selectPeep } from '../../state/selectors/core';
import { canPrompt } from '../../state/sequels';
import { decisionBegun } from '../../state/slices/decisions';
import { crushPeepRequest } from '../../state/slices/potentials';
import { completeTutorial } from '../../state/slices/tutorial';
import { photoAddress } from '../media/CroppedPhoto';
import { DiruvaButton } from '../peeps/DiruvaButton';
import { SuperCrushComposeModal, type SuperCrushComposer } from '../peeps/SuperCrushComposeModal';
import { getReferrer } from '../texts/entityTexts';
import { CardPile, type CardPileHandle } from './CardPile';
import { NobodyLeft } from './NobodyLeft';
import { PileButtons, PulseButton } from './PileButtons';
import { PotentialCard } from './PotentialCard';
import type { Side } from './throwing';
import { filterOf, isFiltering, usePlaceOfStack, usePotentials, type PlaceOfStack } from './usePotentials';

/** Cards below those that are drawn whose pictures are fetched ahead. */
const AHEAD = [3, 6] as const;
/**
 * Applies when the route doesn't ask for the safe area: a system bar of 0 leaves 20 below the
 * buttons, one of 48 leaves 48.
 */
const MIN_BOTTOM_SPACE = 20;
const HINT_DELAY_MS = 1000;
const AFTER_COMPOSER_MS = 100;
const HOW_TO = "Swipe right to say Hey! They won't know unless they also say Hey.";

/**
 * Offers the tutorial that suits the place and returns a function to call after a decision, which
 * schedules a further hint until that hint has been confirmed.
 */
function useHints({ bubbleId, huddleId }: PlaceOfStack) {
  const dispatch = useDispatch();
  const bubble = useSelectBubble(bubbleId);
  // The id is known before the community's record. Without this wait, the global tutorial would
  // come up in the meantime.
  const isWaiting = !!bubbleId && !bubble;
  // A community with a start date reads "going to", one without reads "in". The title without a
  // name is for group chats, which share the global tutorial's key.
  const title = bubble
    ? `Here's everyone ${bubble.date_start ? 'going to' : 'in'} ${bubble.display_name}!`
    : "Here's everyone going";
  useTutorial(
    isWaiting ? null : bubble ? 'PotentialsPage' : 'PotentialsPageGlobal',
    bubble || huddleId ? { title, text: HOW_TO } : {},
  );

  const isTaught = useTSelector(({ tutorial }) => tutorial.PotentialsPage2);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Leaving the page cancels a pending hint, which would otherwise appear over another screen.
  useEffect(() => () => clearTimeout(timer.current), []);
  return useCallback(() => {
    if (isTaught) return;
    const complete = () => dispatch(completeTutorial({ key: 'PotentialsPage2' }));
    // Whoever swipes on is not interrupted.
    clearTimeout(timer.current);
    // Whether a prompt is allowed is asked when the second is over, as something else may have
    // come up since the decision. If it isn't, nothing is marked as done and the next decision
    // tries again; only OK completes the tutorial.
    timer.current = setTimeout(
      () =>
        canPrompt() &&
        showAlert(
          "I know what you're thinking!",
          "It's not just about dating, so go meet some super cool awesome people :)",
          [{ text: 'OK', onPress: complete }],
        ),
      HINT_DELAY_MS,
    );
  }, [dispatch, isTaught]);
}

/** Says whose card comes after a decision: the next one would be about somebody unknown. */
function useSpokenName(topPeep?: Pk) {
  const name = useSelectPeep(topPeep)?.first_name;
  const before = usePrevious(topPeep);
  // With person 7 before and 9 now, the name of 9 is spoken. The first card, an unchanged card and
  // an emptied stack leave nothing to say.
  const next = before && before !== topPeep ? name : null;
  useEffect(() => {
    if (next) speak(next);
  }, [next]);
}

type StackRoute = 'globalPotentials' | 'bubblePeople' | 'planPotentials' | 'bubblePotentials';

/**
 * The key goes to the filter modal as the screen to navigate to. Missing params count as empty
 * ones.
 */
interface Props {
  route: { key: string; params?: RouteParams['globalPotentials'] };
  navigation: Pick<NavigationProp<Pick<RouteParams, StackRoute>>, 'setParams'>;
}

/** The people whom the server proposes, one card each: anywhere, in a community or in a group chat. */
export default function PotentialsPage({ route, navigation }: Props) {
  const dispatch = useDispatch();
  const store = useStore<RootState>();
  const { bottom } = useSafeAreaInsets();
  const systemBar = useSystemBar();
  const asked = route.params ?? {};
  const filter = filterOf(asked);
  const { bubbleId, huddleId } = usePlaceOfStack(asked);
  // Keeps one object for the same pair of ids. The callbacks below depend on it, and a new object
  // at each render would renew them all.
  const place = useMemo(() => ({ bubbleId, huddleId }), [bubbleId, huddleId]);
  const isGlobal = !bubbleId && !huddleId;
  // The callback removes initialPeepId from the route, so the route stops naming a particular
  // person.
  const { ids, status, fetch } = usePotentials(place, asked, () =>
    navigation.setParams({ initialPeepId: undefined }),
  );
  const hasHeysNearby = useTSelector(selectHasLocalPcrushes);
  const afterDecision = useHints(place);
  useSheetSnapOnFocus('94%');

  useSpokenName(ids.at(0));

  const pile = useRef<CardPileHandle>(null);
  const composer = useRef<SuperCrushComposer>(null);
  const x = useSharedValue(0);

  // Takes the positions 3, 4 and 5 of the stack. People who aren't in the store or have no photo
  // drop out through the empty array. Reading the store directly makes this run when the ids
  // change, not whenever some person's record does.
  useEffect(() => {
    const next = ids.slice(...AHEAD).flatMap(pk => selectPeep(store.getState(), { pk })?.photos?.[0] ?? []);
    pictures.prepare(next.map(photo => photoAddress(photo, true)));
  }, [ids, store]);

  const renderCard = useCallback(
    (peepId: Pk) => (
      <PotentialCard
        peepId={peepId}
        {...place}
        onPress={() =>
          navigate('peepDetailExtended', {
            peepId,
            referrer: getReferrer(place.bubbleId, place.huddleId),
            ...place,
          })
        }
      />
    ),
    [place],
  );
  // Builds the payload that both actions share. Passing superText at all makes the decision super:
  // side 1 alone is a plain Hey, side 1 with a text is a super one, and side -1 is not positive.
  const toDecision = useCallback(
    (peepId: Pk, side: Side, superText?: string) => ({
      ...place,
      peepId,
      isPositive: side > 0,
      isSuper: superText !== undefined,
      superText: superText ?? '',
    }),
    [place],
  );
  // Marks the decision as begun, with a haptic as feedback; the request itself is left to
  // onDecided.
  const onThrown = useCallback(
    (...decided: Parameters<typeof toDecision>) => {
      triggerHaptic('impactMedium');
      dispatch(decisionBegun(toDecision(...decided)));
    },
    [dispatch, toDecision],
  );
  // Requests what was decided, then restarts the hint's timer, so quick decisions keep putting the
  // hint off.
  const onDecided = useCallback(
    (...decided: Parameters<typeof toDecision>) => {
      dispatch(crushPeepRequest(toDecision(...decided)));
      afterDecision();
    },
    [afterDecision, dispatch, toDecision],
  );

  // Keeps its identity between renders and looks up the pile when called. While no pile is mounted
  // it does nothing.
  const decide = useCallback((side: 1 | -1, superText?: string) => pile.current?.decide(side, superText), []);
  // The composer closes before the card is thrown, because a new top id changes the composer's key
  // and replaces it. The text is held by the closure meanwhile.
  const sendSuperHey = (text: string) => {
    composer.current?.close();
    setTimeout(() => decide(1, text), AFTER_COMPOSER_MS);
  };
  // While the composer is open, the arrows belong to its text and must not throw the card behind
  // it.
  const swipe = (side: 1 | -1) => {
    if (!composer.current?.isOpen()) decide(side);
  };
  // Tied to the focus, so that a page left mounted under another screen doesn't decide on its own
  // cards.
  useKeys({ ArrowRight: () => swipe(1), ArrowLeft: () => swipe(-1) }, useIsFocused());

  return (
    <View
      style={[
        styles.page,
        { paddingBottom: asked.includeSafeArea ? bottom : Math.max(MIN_BOTTOM_SPACE, systemBar) },
      ]}
    >
      {isGlobal && (
        <View style={styles.top}>
          {hasHeysNearby && <DiruvaButton compact style={styles.heys} />}
          <PulseButton />
        </View>
      )}
      <View style={styles.column}>
        <View style={styles.pile}>
          <CardPile
            ref={pile}
            ids={ids}
            renderCard={renderCard}
            onThrown={onThrown}
            onDecided={onDecided}
            x={x}
            style={StyleSheet.absoluteFill}
          />
          {ids.length === 0 && (
            <View style={styles.instead}>
              <NobodyLeft
                status={status}
                isFiltered={isFiltering(filter)}
                huddleId={huddleId}
                onRefresh={fetch}
              />
            </View>
          )}
        </View>
        <PileButtons
          place={place}
          filter={filter}
          x={x}
          isEmpty={ids.length === 0}
          onDecide={decide}
          onSuperHey={() => composer.current?.maybeShow()}
          onFilter={() =>
            navigate('potentialFilterModal', { navigateToScreenKey: route.key, initialFilter: filter })
          }
        />
      </View>
      <SuperCrushComposeModal
        // Nobody gets what was begun for somebody else.
        key={ids.at(0)}
        ref={composer}
        peepId={ids.at(0) ?? 0}
        sendSuperCrush={sendSuperHey}
      />
    </View>
  );
}

/**
 * Cards and the message for an empty stack are both positioned absolutely, so the pile gets no
 * height from its content and needs flex to have any.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.background, overflow: CLIP },
  top: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', paddingHorizontal: 8 },
  heys: { minHeight: 32, paddingVertical: 4 },
  column: { flex: 1, width: '100%', maxWidth: WIDEST_COLUMN, alignSelf: 'center' },
  pile: { flex: 1, margin: 8 },
  instead: { ...StyleSheet.absoluteFill, justifyContent: 'center' },
});
