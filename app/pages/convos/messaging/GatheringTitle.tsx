/*
 * Builds the header of a gathering's chat from the stored record. The top bar holds the name and
 * the buttons, and the block inside `GivesWay` holds the time, the members, the place and an
 * optional website. The owner also gets the button for requests to join, which is exported because
 * the crew header uses it as well. The time is worked out inside `AtPresent`, which supplies the
 * current moment, so the text depends on the clock as well as on the record.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch } from 'react-redux';

import { IconButtonBadged } from '../../../Components/Buttons/IconButtonBadged';
import { OkoIconButton } from '../../../Components/Buttons/OkoIconButton';
import { PressableOpacity } from '../../../Components/Buttons/PressableOpacity';
import { GatheringEmblem } from '../../../Components/convos/GatheringIcon';
import { GatheringPlace } from '../../../Components/convos/GatheringPlace';
import { GivesWay } from '../../../Components/frame/GivesWay';
import { NavBackButton } from '../../../Components/frame/Navbar';
import { Icon } from '../../../Components/media/Icon';
import { AtPresent } from '../../../Components/texts/AtPresent';
import { endedAgo, toGatheringShortDate, toNaiveDateRangeRepr } from '../../../foundation/dates';
import { ICON_MEMBER } from '../../../foundation/icons';
import { LINE_BELOW } from '../../../foundation/styles';
import { palette } from '../../../foundation/theme';
import { type } from '../../../foundation/type';
import { isolated } from '../../../foundation/visibleText';
import { useCurrentPeepPk, useSelectGathering } from '../../../hooks/lookups';
import { useIsNarrow } from '../../../hooks/useIsNarrow';
import { navigate } from '../../../navigation/helpers';
import { openUrl } from '../../../state/navigationActions';
import type { Convo, Pk } from '../../../state/records';
import { HuddleMemberPreview } from '../HuddleMemberPreview';
import { HuddleMenu } from './HuddleMenu';

/** Leads the host to those who want to join. */
export function GatheringApplicationsButton({ gatheringPk }: { gatheringPk: Pk }) {
  const dispatch = useDispatch();
  // Read from the store by pk, so callers need not pass the gathering; a missing record or a
  // missing count gives 0.
  const count = useSelectGathering(gatheringPk)?.num_pending_applications ?? 0;
  return (
    <IconButtonBadged
      icon="clipboard"
      label="Requests"
      badgeCount={count}
      onPress={() => dispatch(openUrl({ url: `zephora://convos/${gatheringPk}/applications` }))}
    />
  );
}

function whenOf(gathering: Convo, nowMs: number): string {
  const { datetime_start: start, datetime_end: end } = gathering;
  // A range needs both ends, and they must differ: equal start and end are treated as a single
  // moment and get the short date. The conditional binds more loosely than `+`, so the `endedAgo`
  // text is added to the range alone.
  return start && end && start !== end
    ? toNaiveDateRangeRepr(start, end, nowMs) + endedAgo(end, nowMs)
    : toGatheringShortDate(gathering);
}

/** Above a gathering's chat: what, when, who and where. */
export function GatheringTitle({ gatheringPk }: { gatheringPk: Pk }) {
  const dispatch = useDispatch();
  const { top } = useSafeAreaInsets();
  const gathering = useSelectGathering(gatheringPk);
  // Can be true by accident while the gathering is missing, as undefined equals undefined, but the
  // return below comes before any use of it.
  const isOwner = useCurrentPeepPk() === gathering?.owner;
  // A narrow window loses the emblem and gets a name of size 16 on up to three lines, in place of
  // size 20 on two, so that long names keep their room beside the buttons.
  const isNarrow = useIsNarrow();
  // Has to follow the hooks above, since React relies on their order being the same on each
  // render.
  if (!gathering) return null;
  const { name, verified, external_link_url: website } = gathering;
  return (
    <View style={[styles.head, { paddingTop: top }]}>
      <View style={styles.top}>
        <NavBackButton />
        {!isNarrow && <GatheringEmblem gathering={gathering} size={40} />}
        <View style={styles.title}>
          <Text style={isNarrow ? styles.smallName : styles.name} numberOfLines={isNarrow ? 3 : 2}>
            {isolated(name)} {verified && <Icon name="check-decagram" size={20} color={palette.verified} />}
          </Text>
        </View>
        {isOwner && <GatheringApplicationsButton gatheringPk={gatheringPk} />}
        <OkoIconButton
          icon="information"
          label="About this gathering"
          onPress={() => navigate('gatheringModal', { gatheringPk, showsActions: false })}
        />
        <HuddleMenu huddle={gathering} />
      </View>
      <GivesWay>
        <View style={styles.details}>
          <View style={[styles.row, styles.time]}>
            <Icon name="clock-outline" size={24} color={palette.huddle} />
            <Text style={styles.when} selectable>
              <AtPresent>{nowMs => whenOf(gathering, nowMs)}</AtPresent>
            </Text>
          </View>
          <View style={styles.row}>
            <Icon name={ICON_MEMBER} size={24} color={palette.huddle} />
            <HuddleMemberPreview huddle={gathering} style={styles.members} />
          </View>
          <GatheringPlace gathering={gathering} withRide numberOfLines={3} />
          {!!website && (
            <PressableOpacity
              onPress={() => dispatch(openUrl({ url: website, inBrowser: true }))}
              style={styles.row}
            >
              <Icon name="web" size={24} color={palette.huddle} />
              <Text style={styles.website}>Website + Tickets</Text>
            </PressableOpacity>
          )}
        </View>
      </GivesWay>
    </View>
  );
}

/**
 * `members` sets the padding of `HuddleMemberPreview` to zero, because the rows here are already
 * inset by `details`. It works since the preview puts the caller's style after its own, and the
 * later style wins. For the same reason `time`, listed after `row`, lowers the minimum height from
 * 44 to 32.
 */
const styles = StyleSheet.create({
  head: {
    backgroundColor: palette.background,
    ...LINE_BELOW,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44 },
  top: { flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, paddingVertical: 8, paddingLeft: 8 },
  name: { ...type.title, fontSize: 20, lineHeight: 24 },
  smallName: { ...type.title, fontSize: 16, lineHeight: 20 },
  time: { minHeight: 32 },
  when: { ...type.detail, flex: 1, color: palette.huddle },
  members: { flex: 1, paddingHorizontal: 0, paddingBottom: 0 },
  details: { paddingHorizontal: 12, paddingBottom: 4 },
  website: { ...type.body, fontWeight: '700' },
});
