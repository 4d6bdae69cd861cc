/*
 * Tells what a room is about and, when actions are allowed, lets the user enter, share or rsvp. On
 * mount it fetches the room's info and starts a patience timer; until a record arrives, the fetch
 * fails or the timer runs out, only a spinner is shown. After that it renders either the room's
 * text or a failure with a retry. Entering merely clears the pending flag in the store, upon which
 * the page swaps this entrance for the room itself.
 */
import { useEffect, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import { FadeIn } from '../../Components/festive/FadeIn';
import { PageScroll } from '../../Components/frame/PageScroll';
import { LateSpinner } from '../../Components/frame/ScreenPlaceholder';
import { AlertText } from '../../Components/texts/AlertText';
import { VXMarkdown } from '../../Components/texts/VXMarkdown';
import { serverNow } from '../../foundation/clock';
import { timeAgo, toCountdown } from '../../foundation/dates';
import { triggerHaptic } from '../../foundation/haptics';
import { log, logError, rlog } from '../../foundation/log';
import { maybeProposeNotifs } from '../../foundation/permissions';
import { WIDEST_COLUMN } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { sentence } from '../../foundation/wording';
import { useEachMinute } from '../../hooks/present';
import { useNow } from '../../hooks/timing';
import { useEffectEvent } from '../../hooks/useEffectEvent';
import { useTSelector } from '../../hooks/useTSelector';
import { openUrl } from '../../state/navigationActions';
import type { Pk, Space } from '../../state/records';
import { isOpenAt } from '../../state/selectors/spaces';
import { setEntryPending, spaceInfoFetch, spaceRsvp, spaceShareCurrent } from '../../state/slices/spaces';
import { useLeaveSpace } from './useLeaveSpace';

/**
 * Step of the clock that drives the countdown and the switch from closed to open.
 */
const TICK_MS = 1000;
/**
 * How long to wait for the record before the failure text is offered, even if no failure was
 * reported.
 */
const PATIENCE_MS = 4500;
/** The way in must have come to rest before a system dialog covers it. */
const AFTER_TRANSITION_MS = 600;

/**
 * Label of the disabled button while the room is not open. For a period from 10:00 to 12:00, 9:30
 * gives "Starts in" with a countdown and 12:05 gives "Ended" with the time since. Without a
 * period, or at a time within it, the result is empty. A missing bound skips its own check.
 */
function waitingText({ open_period: period }: Space, timeMs: number): string {
  if (period?.upper && Date.parse(period.upper) < timeMs) return `Ended ${timeAgo(period.upper, timeMs)}`;
  if (period?.lower && timeMs < Date.parse(period.lower))
    return `Starts in ${toCountdown(period.lower, timeMs, true)}`;
  return '';
}

/** What can be done before a room opens, while it is open, and after. */
function Actions({ space, timeMs }: { space: Space; timeMs: number }) {
  const dispatch = useDispatch();
  const isRsvping = useTSelector(({ spaces }) => spaces.isRsvping);
  // Serves the enter button as well as early and after entry, so it does not check the opening
  // times itself.
  const enter = () => {
    triggerHaptic('impactMedium');
    dispatch(setEntryPending(false));
  };
  const rsvp = () => {
    log('RSVP Button pressed');
    dispatch(spaceRsvp(space.pk));
  };
  const isOpen = isOpenAt(space, timeMs);
  // Only picks the wording for early access: "after entry" once the end has passed, otherwise
  // "early entry". A period without an end never counts as ended.
  const hasEnded = !!space.open_period?.upper && Date.parse(space.open_period.upper) < timeMs;
  return (
    <View style={styles.actions}>
      {isOpen ? (
        <Button text="Enter" color={palette.primaryLight} onPress={enter} style={styles.enter} />
      ) : (
        <Button text={waitingText(space, timeMs)} disabled style={styles.closed} />
      )}
      <View style={styles.row}>
        <Button text="share" mode="outlined" onPress={() => dispatch(spaceShareCurrent('SpaceEntryway'))} />
        {!isOpen &&
          (space.has_rsvped ? (
            <Button text="rsvped" icon="check" mode="outlined" />
          ) : (
            <Button text="rsvp" mode="outlined" loading={isRsvping} onPress={rsvp} />
          ))}
      </View>
      {!isOpen && space.has_early_access && (
        <Button text={hasEnded ? 'after entry' : 'early entry'} mode="text" onPress={enter} />
      )}
    </View>
  );
}

interface Props {
  /**
   * With null nothing is fetched, and refresh only logs a warning.
   */
  spaceId: Pk | null;
  /** Without them the page only tells about the room. */
  actionsVisible: boolean;
}

/** The entrance of a room: what it is about, and when it opens. */
export function SpaceEntryway({ spaceId, actionsVisible }: Props) {
  const dispatch = useDispatch();
  const leave = useLeaveSpace();
  const { top, bottom } = useSafeAreaInsets();
  const space = useTSelector(({ spaces }) => spaces.space);
  const hasFailed = useTSelector(({ spaces }) => spaces.infoFetchFailed);
  const [isLate, setIsLate] = useState(false);
  const [retries, setRetries] = useState(0);
  // Reads the server's clock, so opening and countdown do not hang on how the device's clock is
  // set.
  const timeMs = useNow(TICK_MS, actionsVisible, serverNow);

  const refresh = () => {
    if (spaceId) dispatch(spaceInfoFetch(spaceId));
    else rlog.warn('Not refreshing data since route.params.spaceId does not have any info');
  };
  // Lets the effect below call the latest refresh without listing it as a dependency; refresh is a
  // new function on every render and would otherwise restart fetch and timer each time.
  const start = useEffectEvent(refresh);
  // Runs on mount and once per retry. A changed spaceId alone does not fetch, which is why
  // SpaceAuthWrapper gives this component a key and so mounts it anew for each room.
  useEffect(() => {
    start();
    const timer = setTimeout(() => setIsLate(true), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, [retries]);
  // Raising the counter is what triggers the effect, and with it a new fetch and a fresh patience
  // timer. Clearing isLate lets the spinner return for the wait, unless the store still reports a
  // failure.
  const tryAgain = () => {
    setIsLate(false);
    setRetries(retries + 1);
  };
  useEffect(() => {
    // Also asked when an open room has taken the entrance's place by then.
    setTimeout(() => void maybeProposeNotifs().catch(logError), AFTER_TRANSITION_MS);
  }, []);
  // Only those inside are told that the host has put the start off or opened early.
  useEachMinute(() => {
    if (actionsVisible) refresh();
  });

  // A record already in the store skips the spinner. One that arrives after the patience ran out
  // still replaces the failure text, since that text depends only on the missing record.
  if (!space && !hasFailed && !isLate)
    return (
      <View style={styles.page}>
        <LateSpinner />
      </View>
    );
  return (
    <View style={styles.page}>
      <PageScroll
        alwaysBounceVertical={false}
        contentContainerStyle={[styles.content, { paddingTop: TOP + top, paddingBottom: 24 + bottom }]}
      >
        <FadeIn style={styles.column}>
          {Platform.OS === 'ios' && !actionsVisible && (
            <Button
              text={sentence`share ${space?.name}` || 'share'}
              icon="share-variant"
              onPress={() => space && dispatch(spaceShareCurrent('SpaceEntryway'))}
            />
          )}
          {!!space?.entryway_markdown && (
            <VXMarkdown
              markdown={space.entryway_markdown}
              onLinkPress={url => dispatch(openUrl({ url }))}
              style={styles.about}
            />
          )}
          {!space && (
            <>
              <AlertText style={[type.body, styles.failure]}>
                Sorry, we couldn&apos;t load this Space, something went wrong connecting to the server 😬
              </AlertText>
              <Button text="try again" mode="text" onPress={tryAgain} />
            </>
          )}
          {actionsVisible && space && <Actions space={space} timeMs={timeMs} />}
          {actionsVisible && <Button text="back" mode="text" onPress={leave} />}
        </FadeIn>
      </PageScroll>
    </View>
  );
}

/**
 * Declared below the component but read only when it renders, by which time the module has been
 * evaluated.
 */
const TOP = Platform.OS === 'android' ? 32 : 12;

/**
 * In content, flexGrow with centring puts a short text in the middle of the page, while a long one
 * can still grow and scroll.
 */
const styles = StyleSheet.create({
  page: { flex: 1, alignSelf: 'stretch', backgroundColor: palette.background },
  content: { flexGrow: 1, justifyContent: 'center', paddingHorizontal: 16 },
  column: { width: '100%', maxWidth: WIDEST_COLUMN, alignSelf: 'center', alignItems: 'center', gap: 12 },
  about: { alignSelf: 'stretch' },
  failure: { textAlign: 'center' },
  actions: { alignItems: 'center', gap: 12 },
  enter: { width: 120 },
  closed: { minWidth: 240 },
  row: { flexDirection: 'row', gap: 12 },
});
