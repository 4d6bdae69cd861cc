/*
 * Shows one set: its name and stage, its start and end, and a row for each artist. The page
 * component takes the stored record and the state of the request, and calls its child function
 * with the record it found, so the content below never deals with a missing one. Artists are
 * passed on as keys, and each row looks up its own data.
 */
import { StyleSheet, Text, View } from 'react-native';

import { fetchSubble } from '../../api/endpoints/bubbles';
import { PlaceholderNavbar } from '../../Components/frame/Navbar';
import { PageScroll } from '../../Components/frame/PageScroll';
import { RecordPage } from '../../Components/frame/RecordPage';
import { toSetTime } from '../../foundation/dates';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useRecord, useSelectBubble } from '../../hooks/lookups';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import type { ScreenProps } from '../../navigation/screenProps';
import type { IsoTime, Subble } from '../../state/records';
import { ArtistCell } from './ArtistCell';

interface TimeProps {
  label: string;
  time?: IsoTime | null;
  timeZone?: string | null;
}

/**
 * A set without a time, such as one whose end is not announced, loses that row instead of showing
 * an empty clock.
 */
const TimeRow = ({ label, time, timeZone }: TimeProps) =>
  time ? (
    <View style={styles.time}>
      <Text style={styles.clock}>{toSetTime(time, timeZone)}</Text>
      <Text style={type.detail}>{label}</Text>
    </View>
  ) : null;

function Slot({ subble }: { subble: Subble }) {
  // Looked up separately, as the set holds just the stage's key. While the stage is unknown the
  // heading is the name alone, without " at ".
  const stage = useRecord('stages', subble.stage);
  // A festival happens on its own clock, wherever one reads about it.
  const timeZone = useSelectBubble(subble.bubble)?.timezone;
  return (
    <PageScroll contentContainerStyle={styles.content}>
      <Text role="heading" style={type.heading}>
        {subble.name}
        {stage && <Text style={styles.stage}> at {stage.name}</Text>}
      </Text>
      <View>
        <TimeRow label="Start" time={subble.datetime_start} timeZone={timeZone} />
        <TimeRow label="End" time={subble.datetime_end} timeZone={timeZone} />
      </View>
      <View style={styles.divider} />
      {subble.artist_subbles?.map(pk => (
        <ArtistCell key={pk} artistSubbleId={pk} />
      ))}
    </PageScroll>
  );
}

/** One set of a festival: when, on which stage, and who plays. */
export default function SubbleDetail({ route }: ScreenProps<'subbleDetail'>) {
  const { subblePk } = route.params;
  // The store is read independently of the request below, so a set that is already known can be
  // handed to the page at once.
  const subble = useRecord('subbles', subblePk);
  // Asks for the same key that is looked up above; the two must stay in step, or the page would
  // wait for one set and draw another.
  const fetch = useRecordFetch(fetchSubble, { pk: subblePk });
  return (
    <RecordPage record={subble} fetch={fetch} navbar={<PlaceholderNavbar />}>
      {found => <Slot subble={found} />}
    </RecordPage>
  );
}

/**
 * The clock takes all free width, which pushes "Start" and "End" to the right edge.
 */
const styles = StyleSheet.create({
  content: { gap: 12, padding: 12 },
  stage: { ...type.body, color: palette.textMedium },
  time: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 32 },
  clock: { ...type.body, flex: 1 },
  divider: { height: 1, backgroundColor: palette.divider },
});
