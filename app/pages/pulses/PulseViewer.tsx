/*
 * Shows one pulse with its time left, its owner and the list of responses, and lets the owner end
 * it early. The pulse is read from the store, while two requests run beside each other: one for
 * the record and one for the feed of responses. The number of notices ties them together, as a
 * change in it fetches the record again and is passed to the list as news. Whether the pulse is
 * the user's own and whether it is still live are worked out once in the page and handed down.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { expirePulse, fetchPulse } from '../../api/endpoints/plans';
import { Button } from '../../Components/Buttons/Button';
import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { SearchList } from '../../Components/feeds/SearchList';
import { Navbar } from '../../Components/frame/Navbar';
import { RecordPage } from '../../Components/frame/RecordPage';
import { PeepAvatar } from '../../Components/peeps/PeepAvatar';
import { PulseBar } from '../../Components/peeps/PulseBar';
import { AtPresent } from '../../Components/texts/AtPresent';
import { UnseenText } from '../../Components/texts/UnseenText';
import { confirm } from '../../foundation/alert';
import { toCountdown, toTimeAgo } from '../../foundation/dates';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { nounString } from '../../foundation/wording';
import { useCurrentPeepPk, useNumNotices, useSelectPeep, useSelectPulse } from '../../hooks/lookups';
import { useUpdateEffect } from '../../hooks/renders';
import { useIsAhead, useNow } from '../../hooks/timing';
import { useAsk } from '../../hooks/useAsk';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import type { ScreenProps } from '../../navigation/screenProps';
import { openUrl } from '../../state/navigationActions';
import type { Pulse } from '../../state/records';

/**
 * Stands outside the component so that the feed hook gets the same object at each render. A
 * literal written in the call would be a new one every time.
 */
const FIRST_PAGE = { limit: 10 };

/**
 * Reads the clock in a component of its own, so that each tick renders this line of text again and
 * not the page with its list. The tabular digits are equally wide, which keeps the line from
 * shifting as they change.
 */
const Countdown = ({ to }: { to: string }) => (
  <Text style={[type.detail, styles.countdown]}>Expires in {toCountdown(to, useNow(1000))}</Text>
);

/**
 * Stays in place for a pulse that has run out, but disabled.
 */
function ExpireButton({ pulse: { pk }, isLive }: { pulse: Pulse; isLive: boolean }) {
  const [expire, isExpiring] = useAsk(expirePulse);
  // Nothing is sent before the dialog is answered, and a refusal leaves the pulse as it is.
  const askToExpire = async () => {
    const isSure = await confirm({
      title: 'Expire Pulse',
      text: "Immediately expires your pulse. You'll still be able to access responses to your pulse from your notifications.",
      confirm: 'Expire',
    });
    if (isSure) void expire({ pk });
  };
  return (
    <Button
      text="expire pulse"
      mode="text"
      color={palette.icon}
      disabled={!isLive}
      loading={isExpiring}
      onPress={() => void askToExpire()}
    />
  );
}

/** The pulse itself, whose it is and how it went. */
function About({ pulse, isLive }: { pulse: Pulse; isLive: boolean }) {
  const dispatch = useDispatch();
  // A missing response count becomes 0, and the line with the count is left out for 0.
  const { peep: peepId, expiration, stat_text: stats, num_responses: count = 0 } = pulse;
  // The owner may not be in the store. The avatar and name are then left out, while the countdown
  // and the pulse stay.
  const peep = useSelectPeep(peepId);
  // The countdown needs a date as well as a live pulse, since `Countdown` takes a string; in any
  // other case the line says "Expired".
  return (
    <View style={styles.about}>
      <PulseBar pulse={pulse} peepId={peepId} />
      <View style={styles.line}>
        {isLive && expiration ? (
          <Countdown to={expiration} />
        ) : (
          <Text style={[type.detail, styles.expired]}>Expired</Text>
        )}
        {peep && (
          <PressableOpacity
            hasHitSlop
            onPress={() => dispatch(openUrl({ url: `zephora://peeps/${peepId}` }))}
            style={styles.owner}
          >
            <PeepAvatar peep={peep} size={24} />
            {!!peep.first_name && (
              <Text numberOfLines={1} style={styles.ownerName}>
                {peep.first_name}
                {!!expiration && <AtPresent>{nowMs => ` • ${toTimeAgo(expiration, nowMs)}`}</AtPresent>}
              </Text>
            )}
          </PressableOpacity>
        )}
      </View>
      {!!stats && <Text style={styles.stats}>{stats}</Text>}
      {count > 0 && <Text style={type.detail}>{`${count} ${nounString('Response', count)}`}</Text>}
    </View>
  );
}

/** A pulse with its answers. Only its owner can end it. */
export default function PulseViewer({ route }: ScreenProps<'pulseViewer'>) {
  const { pulsePk } = route.params;
  const pulse = useSelectPulse(pulsePk);
  const fetch = useRecordFetch(fetchPulse, { pk: pulsePk });
  // For pulse 42 this reads `/pulses/42/responses`, ten at a time.
  const feed = useFeedFetch(`/pulses/${pulsePk}/responses`, FIRST_PAGE);
  // Stands in for a signal that a response may have come in. Without the fetch below, the count in
  // the header would stay at what it was when the page opened.
  const numNotices = useNumNotices();
  // It counts its answers.
  useUpdateEffect(fetch.tryAgain, [numNotices]);
  // Until the pulse is there its owner is undefined, so the answer means something only once it
  // has loaded. The expire button therefore asks for `pulse` as well.
  const isOwn = useCurrentPeepPk() === pulse?.peep;
  // Shared by the button and the header, so that the button goes dead in the same render in which
  // the countdown gives way to "Expired".
  const isLive = useIsAhead('pulse', pulse?.expiration);
  // Both are needed: the feed brings the responses, but their count and the stats line belong to
  // the pulse record.
  const refresh = () => {
    feed.fetchFeedInitial();
    fetch.tryAgain();
  };
  // An empty list has two meanings. If somebody else's pulse counts 3 responses and the feed is
  // still empty, the text says that they are private; with a count of 0, or on the user's own
  // pulse, it says that there are none yet.
  return (
    <RecordPage
      record={pulse}
      fetch={fetch}
      navbar={
        <Navbar title="" hasBottomBorder={false}>
          {isOwn && <UnseenText role="heading">Your Pulse</UnseenText>}
          {pulse && isOwn && <ExpireButton pulse={pulse} isLive={isLive} />}
        </Navbar>
      }
    >
      {found => (
        <SearchList
          feed={feed}
          news={numNotices}
          onRefresh={refresh}
          ListHeaderComponent={<About pulse={found} isLive={isLive} />}
          emptyText={
            isOwn || !found.num_responses
              ? 'No direct responses yet!'
              : 'Only whoever set this Pulse can read the responses.'
          }
        />
      )}
    </RecordPage>
  );
}

/**
 * `owner` and `ownerName` may both shrink, so a long name is cut off instead of pushing the
 * countdown aside.
 */
const styles = StyleSheet.create({
  about: { gap: 12, padding: 12 },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  countdown: { fontVariant: ['tabular-nums'] },
  // The error colour is too dark for the app's own surfaces.
  expired: { color: palette.primaryLight },
  owner: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
  ownerName: { ...type.detail, color: palette.text, flexShrink: 1 },
  stats: { ...type.body, color: palette.accent, fontWeight: '500' },
});
