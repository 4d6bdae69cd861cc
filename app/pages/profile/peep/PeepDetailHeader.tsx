/*
 * Draws the top of a person's page: photos with facts and actions over their lower edge, and below
 * them badges, tagline, a pending request, pulse, plans and links. The person is read from the
 * store by key, and the tie to the user chooses between the own page and somebody else's.
 * isAnswered separates what is still to come from what is really absent: until it is true, room is
 * held so that the page doesn't jump. The visit fields are passed on to the action bar and to the
 * answers given here.
 */
import { memo } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch } from 'react-redux';

import { PressableOpacity } from '../../../Components/Buttons/PressableOpacity';
import { ShimmeringView } from '../../../Components/lists/ShimmeringView';
import { Image } from '../../../Components/media/Image';
import { PhotoShade } from '../../../Components/media/PhotoShade';
import { PhotoSwiper } from '../../../Components/media/PhotoSwiper';
import { BadgeList } from '../../../Components/peeps/BadgeList';
import { InstagramViewer } from '../../../Components/peeps/InstagramViewer';
import { PeepDetailActionBar, type Visit } from '../../../Components/peeps/PeepDetailActionBar';
import { PulseBar } from '../../../Components/peeps/PulseBar';
import { PlanSummaryWidget } from '../../../Components/plans/PlanSummaryWidget';
import { ExpandableText } from '../../../Components/texts/ExpandableText';
import { IconText } from '../../../Components/texts/IconText';
import { ageFromDate } from '../../../foundation/dates';
import { EMPTY_ARRAY } from '../../../foundation/frozen';
import { triggerHaptic } from '../../../foundation/haptics';
import { PEEP_MIN_AGE } from '../../../foundation/people';
import { distString } from '../../../foundation/places';
import { palette, theme } from '../../../foundation/theme';
import { type } from '../../../foundation/type';
import { nounString } from '../../../foundation/wording';
import { useSelectActivePulseForPeep, useSelectPeep } from '../../../hooks/lookups';
import { usePresent } from '../../../hooks/present';
import { useRelation, useSayHey } from '../../../hooks/relations';
import { opens } from '../../../navigation/helpers';
import { openUrl, popRoute } from '../../../state/navigationActions';
import type { Peep, Pk } from '../../../state/records';
import { crushPeepRequest } from '../../../state/slices/potentials';
import { SuperCrushViewer } from './SuperCrushViewer';

const oko = require('../../../../assets/images/mascotButton.png') as number;
const HIGHEST_PHOTO = 480;
/** With large text the facts need more than that. */
const LOWEST_PHOTO = 260;
/** The square photos lose this at their lower edge. */
const CUT = 44;
const BEHIND_NAVBAR = [
  [0, 1],
  [0.1, 0.4],
  [0.2, 0],
] as const;
const BEHIND_FACTS = [
  [0, 0],
  [0.4, 0.55],
  [1, 0.55],
] as const;

/**
 * The fields of Visit tell how the user got here. The header merely hands them on, so a field
 * added there reaches the action bar without a change in this component.
 */
export interface PeepDetailHeaderProps extends Visit {
  peepId: Pk;
  /** The server has told all of the person, or failed to. */
  isAnswered: boolean;
}

function Place({ peep, isOwn }: { peep: Peep; isOwn: boolean }) {
  // On the user's own page the distance is an empty string, which counts as none below, so at most
  // the place text shows.
  const distance = isOwn ? '' : distString(peep).toLowerCase();
  const { location_text: place } = peep;
  // Hidden when the person doesn't show their location, even if a text is there, and when there is
  // neither text nor distance. With both, the pin stands by the place and the distance follows in
  // grey; a distance alone gets the pin itself.
  if (!peep.shows_location || (!place && !distance)) return null;
  return (
    <View pointerEvents="none" style={styles.place}>
      {!!place && <IconText iconName="map-marker" text={place} />}
      {!!distance &&
        (place ? (
          <Text style={styles.distance}>{distance}</Text>
        ) : (
          <IconText iconName="map-marker" text={distance} color={palette.textMedium} />
        ))}
    </View>
  );
}

function Facts({ peep, isOwn, isAnswered }: { peep: Peep; isOwn: boolean; isAnswered: boolean }) {
  // Without a birthday the age is 0, which is meant to fail the test against PEEP_MIN_AGE, so no
  // age is shown. An age under that minimum is held back in the same way.
  const age = usePresent(nowMs => (peep.birthday ? ageFromDate(peep.birthday, nowMs) : 0));
  // The row takes no touches of its own, though the points stay pressable. The membership line is
  // kept empty until the answer comes, and goes away if that brings no text. On the user's own
  // page it isn't given a full line.
  return (
    <View pointerEvents="box-none" style={styles.facts}>
      <Place peep={peep} isOwn={isOwn} />
      {peep.shows_age && age >= PEEP_MIN_AGE && <IconText iconName="account" text={`${age} years old`} />}
      {/* Lists don't tell it: its line is there before it. */}
      {(!!peep.member_for_text || !isAnswered) && (
        <View style={!isOwn && styles.membership}>
          {!!peep.member_for_text && <IconText iconName="account" text={peep.member_for_text} />}
        </View>
      )}
      <PressableOpacity
        aria-label={`${peep.num_points ?? 0} ${nounString('point', peep.num_points)}`}
        hasHitSlop
        {...opens('pointsViewerModal', { peepId: peep.pk })}
        style={styles.points}
      >
        <Image source={oko} style={styles.oko} tintColor={palette.text} />
        <Text style={styles.fact}>{peep.num_points}</Text>
      </PressableOpacity>
    </View>
  );
}

/** What the person asks of the user. Either answer leaves the page. */
function PendingSuperHey({ peep, ...visit }: { peep: Peep } & Omit<Visit, 'autoFriend'>) {
  const dispatch = useDispatch();
  const sayHey = useSayHey();
  // The page is popped before the answer goes out. That loses nothing, since the person's key and
  // the visit are already held in this closure. The visit is spread first in both calls, so the
  // fields written out after it win over any of the same name.
  const answer = (isPositive: boolean) => {
    dispatch(popRoute());
    if (isPositive) {
      sayHey({ ...visit, peepId: peep.pk, announces: true });
    } else {
      // A refusal goes out as an ordinary request with isPositive false; the fields for a super
      // request are filled with neutral values. The haptic is triggered here for this branch
      // alone.
      triggerHaptic('impactMedium');
      dispatch(
        crushPeepRequest({ ...visit, peepId: peep.pk, isPositive: false, isSuper: false, superText: '' }),
      );
    }
  };
  return (
    <SuperCrushViewer
      peepFirstName={peep.first_name ?? ''}
      superText={peep.pending_supercrush?.super_text}
      crushPeep={answer}
    />
  );
}

function MutualFriends({ peep: { pk, num_mutual_friends: count } }: { peep: Peep }) {
  const dispatch = useDispatch();
  // Covers 0 as well as a missing number. Writing `count && …` instead would yield a bare 0, which
  // React Native can't draw outside a Text.
  if (!count) return null;
  return (
    <PressableOpacity
      hasHitSlop
      onPress={() => dispatch(openUrl({ url: `zephora://peeps/${pk}/friends` }))}
      style={styles.mutual}
    >
      <Text style={styles.mutualText}>
        <Text style={styles.bold}>{count} </Text>
        {nounString('mutual friend', count)}
      </Text>
    </PressableOpacity>
  );
}

/** The top of a person's page: photos, facts, and what one can do about them. */
export const PeepDetailHeader = memo(function PeepDetailHeader({
  peepId,
  isAnswered,
  autoFriend,
  ...visit
}: PeepDetailHeaderProps) {
  // autoFriend has been taken out of the visit above, so the action bar gets it by name, while the
  // pending request goes without it. The hooks here also run while the person is still unknown,
  // before the placeholder is returned.
  const peep = useSelectPeep(peepId);
  // An active pulse is shown below the photos on anybody's page. Without one, the user's own page
  // has the bar over the photo, where others have the action bar.
  const pulse = useSelectActivePulseForPeep(peepId);
  const isOwn = useRelation(peep).tie === 'self';
  const { width, height: windowHeight } = useWindowDimensions();
  const { top } = useSafeAreaInsets();
  // The photo is as high as the window is wide, up to the limit. At 390 wide the box below is 390
  // - 44 = 346 high; at 1200 it is 480 - 44 = 436; at 280 it would be 236 and is raised to 260.
  const height = Math.min(width, HIGHEST_PHOTO);

  // A name may be empty, but whoever is here has one.
  if (peep?.first_name === undefined) return <ShimmeringView style={{ height, marginTop: top }} />;
  const { badges, tagline, instagram_username: username } = peep;
  // Later children draw over earlier ones, so the photos must come first, then the shades with
  // facts and actions. Further down, conditions on lengths and texts are made boolean so that no
  // bare 0 or '' is rendered, and a tagline of nothing but spaces is dropped. Plans already in the
  // store show at once; otherwise the placeholder stays until the fetch is answered, and a failed
  // answer ends it too.
  return (
    <View pointerEvents="box-none" style={{ paddingTop: top }}>
      <View style={[styles.photos, { height: Math.max(height - CUT, LOWEST_PHOTO) }]}>
        <PhotoSwiper
          photos={peep.photos ?? EMPTY_ARRAY}
          showPageControl={(peep.photos?.length ?? 0) > 1}
          pageControlPosition="bottom"
          squishFromTop
          canOpenPhotoViewer
          style={StyleSheet.absoluteFill}
        />
        <PhotoShade stops={BEHIND_NAVBAR} />
        <PhotoShade stops={BEHIND_FACTS} style={styles.shade}>
          <Facts peep={peep} isOwn={isOwn} isAnswered={isAnswered} />
          {!isOwn && (
            <PeepDetailActionBar
              peep={peep}
              autoFriend={autoFriend}
              heyReplacesAddFriend
              dismissOnCrush
              {...visit}
            />
          )}
          {isOwn && !pulse && <PulseBar peepId={peepId} />}
        </PhotoShade>
      </View>
      <View pointerEvents="box-none" style={styles.rest}>
        {!!badges?.length && <BadgeList badges={badges} />}
        {!!tagline?.trim() && <ExpandableText text={tagline.trim()} style={styles.fact} />}
        {peep.pending_supercrush && <PendingSuperHey peep={peep} {...visit} />}
        {pulse && <PulseBar peepId={peepId} pulse={pulse} pulsate showActionButton />}
        {peep.peep_plans || isAnswered ? (
          <>
            <PlanSummaryWidget peepId={peepId} />
            {!isOwn && <MutualFriends peep={peep} />}
            {!!username && <InstagramViewer username={username} igDataString={peep.instagram_data} />}
          </>
        ) : (
          // The tabs would be pushed down by the plans, so they wait below the screen.
          <View style={{ height: windowHeight }}>
            <ShimmeringView style={styles.plans} />
          </View>
        )}
      </View>
    </View>
  );
});

/**
 * The facts take the width that the action bar leaves and wrap within it. The membership line is
 * at least one line of detail text high, so its room is there before the text arrives.
 */
const styles = StyleSheet.create({
  photos: { overflow: 'hidden' },
  shade: { flexDirection: 'row', alignItems: 'flex-end', gap: 8, padding: 8, paddingTop: 32 },
  facts: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end', gap: 8, rowGap: 4 },
  fact: { ...type.detail, color: palette.text },
  // The other facts begin on a line of their own.
  place: { width: '100%' },
  distance: { color: palette.textMedium, fontSize: 13, marginLeft: 18 },
  membership: { width: '100%', minHeight: type.detail.lineHeight },
  points: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  oko: { width: 16, height: 16, resizeMode: 'contain' },
  rest: { padding: 12, gap: 12 },
  plans: { height: 160, borderRadius: theme.roundness },
  mutual: { alignSelf: 'flex-start' },
  mutualText: { ...type.detail, color: palette.friend, fontWeight: '500' },
  bold: { fontWeight: '700' },
});
