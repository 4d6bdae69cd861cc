/*
 * Shows a person's photos, facts, tagline and Instagram pictures on a card over a room. The record
 * is read from the store by id; until it has a first name, a placeholder with the fetch stands in
 * its place. The relation to the viewer decides whether a hey can be sent. Both ways out go
 * through dismiss: closing passes no text, while a hey passes the words for the room.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { fetchPeep } from '../../api/endpoints/people';
import { HeyButton } from '../../Components/Buttons/HeyButton';
import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { FadeIn } from '../../Components/festive/FadeIn';
import { PageControl } from '../../Components/frame/PageControl';
import { AwaitedRecord } from '../../Components/lists/AwaitedRecord';
import { Icon } from '../../Components/media/Icon';
import { PhotoSwiper } from '../../Components/media/PhotoSwiper';
import { BadgeList } from '../../Components/peeps/BadgeList';
import { InstagramViewer } from '../../Components/peeps/InstagramViewer';
import { LinkingText } from '../../Components/texts/LinkingText';
import { ageFromDate } from '../../foundation/dates';
import { EMPTY_ARRAY } from '../../foundation/frozen';
import { triggerHaptic } from '../../foundation/haptics';
import { PEEP_MIN_AGE } from '../../foundation/people';
import { distString } from '../../foundation/places';
import { palette } from '../../foundation/theme';
import { useSelectPeep } from '../../hooks/lookups';
import { usePresent } from '../../hooks/present';
import { useRelation } from '../../hooks/relations';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import type { Peep, Pk } from '../../state/records';
import { spaceCrush } from '../../state/slices/spaces';

interface Props {
  peepId: Pk;
  /** Closes the card; a text is said to the whole room. */
  dismiss: (text?: string) => void;
}

/**
 * Lists the lines of text under the photo; an entry that does not apply is dropped, not shown
 * empty.
 */
function Facts({ peep, isOwn }: { peep: Peep; isOwn: boolean }) {
  // Computed from the time that the hook passes in. A missing or hidden birthday counts as 0, and
  // an age below PEEP_MIN_AGE is not shown.
  const age = usePresent(nowMs => (peep.birthday && peep.shows_age ? ageFromDate(peep.birthday, nowMs) : 0));
  // Filtering removes false, undefined and empty entries. On one's own card with the age hidden,
  // at most the membership text remains. Each text is also its React key below, so two equal facts
  // would clash.
  const facts = [
    age >= PEEP_MIN_AGE && `${age} years old`,
    !isOwn && distString(peep),
    peep.member_for_text,
  ].filter(Boolean);
  return (
    <View style={styles.facts}>
      <View style={styles.nameRow}>
        <Text numberOfLines={2} style={styles.name}>
          {peep.first_name}
        </Text>
        {peep.verified && <Icon name="check-decagram" size={24} color={palette.verified} />}
      </View>
      {facts.map(fact => (
        <Text key={String(fact)} style={styles.fact}>
          {fact}
        </Text>
      ))}
      {!!peep.badges?.length && <BadgeList badges={peep.badges} style={styles.badges} />}
    </View>
  );
}

/** Who somebody is, on a card over the room. */
export function PeepProfilePreview({ peepId, dismiss }: Props) {
  const dispatch = useDispatch();
  const { width: windowWidth } = useWindowDimensions();
  // Leaves 32 in all beside the card, up to the widest size: a window of 390 gives 358, and one of
  // 600 gives 480 instead of 568.
  const width = Math.min(windowWidth - 32, WIDEST);
  const [page, setPage] = useState(0);
  const peep = useSelectPeep(peepId);
  const { tie, matchId } = useRelation(peep);
  const isOwn = tie === 'self';
  // Stands above the early return because hooks must run in the same order at each render.
  const fetch = useRecordFetch(fetchPeep, { peepId });

  // A record can be in the store without a first name, and is then treated as not yet loaded. The
  // placeholder is at least as high as the square photo, so the card jumps less when the person
  // appears.
  if (!peep?.first_name)
    return (
      <View style={[styles.card, styles.waiting, { width, minHeight: width }]}>
        <AwaitedRecord fetch={fetch} />
      </View>
    );
  const close = () => {
    triggerHaptic();
    dismiss();
  };
  // The hey is dispatched before the card is dismissed, and the text given to dismiss makes it
  // visible to the room as well.
  const sayHey = () => {
    triggerHaptic('impactMedium');
    dispatch(spaceCrush(peepId, 'spaceProfilePreview'));
    dismiss(`👋 ${peep.first_name}`);
  };
  // The shared empty array keeps the same identity between renders, which a literal [] as the
  // default would not.
  const { photos = EMPTY_ARRAY, tagline, instagram_username: username } = peep;
  // The buttons start 28 above the photo's lower edge, half the height of the 56 high hey picture.
  // With a width of 358 that picture would span 330 to 386 if it begins at the row's top. One's
  // own card and a matched person get no hey button.
  return (
    <FadeIn style={[styles.card, { width }]}>
      <ScrollView bounces={false} style={styles.body}>
        <PhotoSwiper photos={photos} onPhotoSelected={setPage} style={{ width, height: width }} />
        {photos.length > 1 && (
          <PageControl pageCount={photos.length} currentPage={page} multicolored style={styles.dots} />
        )}
        <View style={[styles.buttons, { top: width - 28 }]}>
          <OkoIconButton
            icon="chevron-down"
            label="Close"
            size={30}
            containerColor={palette.surfaceAlt}
            onPress={close}
          />
          {!isOwn && !matchId && (
            <HeyButton onPress={sayHey} imageStyle={styles.hey} style={styles.heyFrame} />
          )}
        </View>
        <Facts peep={peep} isOwn={isOwn} />
        {!!tagline?.trim() && <LinkingText style={styles.tagline}>{tagline.trim()}</LinkingText>}
        {!!username && (
          <InstagramViewer igDataString={peep.instagram_data} username={username} style={styles.pictures} />
        )}
      </ScrollView>
    </FadeIn>
  );
}

/**
 * Upper limit for the card's width, and so for the height of its square photos.
 */
const WIDEST = 480;

/**
 * Card and body may both shrink, so a long profile scrolls inside the card instead of outgrowing
 * the screen. The right margin of nameRow keeps a long name out from under the buttons, and the
 * dots take no touches, so swipes reach the photos.
 */
const styles = StyleSheet.create({
  card: {
    flexShrink: 1,
    marginVertical: 30,
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: palette.surface,
  },
  waiting: { alignItems: 'center', justifyContent: 'center' },
  body: { flexGrow: 0, flexShrink: 1 },
  dots: { position: 'absolute', top: 8, left: 0, right: 0, pointerEvents: 'none' },
  // Above the facts, into which they hang.
  buttons: { position: 'absolute', right: 20, zIndex: 1, flexDirection: 'row', alignItems: 'center' },
  hey: { width: 56, height: 56 },
  heyFrame: { marginHorizontal: 8 },
  facts: { padding: 8, paddingTop: 6 },
  nameRow: { flexDirection: 'row', alignItems: 'center', gap: 4, marginRight: 148 },
  name: { flexShrink: 1, fontSize: 22, fontWeight: '700', color: palette.text },
  fact: { fontSize: 14, color: palette.textMedium },
  badges: { marginVertical: 4 },
  tagline: { margin: 8, fontSize: 14, color: palette.text },
  pictures: { marginLeft: 8, marginBottom: 8 },
});
