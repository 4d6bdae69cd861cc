/*
 * Shows a searchable list of a bubble's memberships, with a menu beside each person but the user.
 * useSearchFeed supplies the entries, SearchList renders them through Member, and each cell looks
 * up its person in the store. The bubble's record gives the title and the member count, and the
 * user's own access level decides both the subtitle and whether the list is kept up to date.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { fetchBubbleSingle } from '../../api/endpoints/bubbles';
import { PressableButton } from '../../Components/Buttons/PressableButton';
import { feedCellWith } from '../../Components/feeds/feedCells';
import { SearchList } from '../../Components/feeds/SearchList';
import { Navbar } from '../../Components/frame/Navbar';
import { CroppedPhoto } from '../../Components/media/CroppedPhoto';
import { PeepMemberMenu } from '../../Components/peeps/PeepMemberMenu';
import { PeepName } from '../../Components/peeps/PeepName';
import { TimeAgoText } from '../../Components/texts/TimeAgoText';
import { commonStyles } from '../../foundation/styles';
import { type } from '../../foundation/type';
import { useCurrentPeepPk, useSelectBubble, useSelectOwnPbStatus, useSelectPeep } from '../../hooks/lookups';
import { useEachMinute } from '../../hooks/present';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import { useSearchFeed } from '../../hooks/useSearchFeed';
import type { ScreenProps } from '../../navigation/screenProps';
import { isMod, userStringForAccessLevelSingular, userStringForPb } from '../../state/accessLevels';
import { openUrl } from '../../state/navigationActions';
import type { PeepBubble } from '../../state/records';

/**
 * Draws one membership. The membership itself comes from the feed, but name and photo belong to
 * the peep, so the row stays blank until that peep is in the store.
 */
const ModViewPeepBubbleCell = memo(function ModViewPeepBubbleCell({ pb }: { pb: PeepBubble }) {
  const dispatch = useDispatch();
  const peep = useSelectPeep(pb.peep);
  // Compares peep keys, not membership keys, so that the user's own row can go without the member
  // menu.
  const isOwn = useCurrentPeepPk() === pb.peep;
  if (!peep) return null;
  // Tells the profile which list and which bubble it was opened from. The menu is given the same
  // openPeep, so both ways to the profile carry it. PeepBubbleListCell builds its referrer in the
  // same form.
  const referrer = `ModList|bubble_id=${pb.bubble}`;
  const openPeep = () => dispatch(openUrl({ url: `zephora://peeps/${peep.pk}`, params: { referrer } }));
  return (
    <View style={styles.row}>
      <PressableButton role="article" aria-label={peep.first_name} onPress={openPeep} style={styles.person}>
        <CroppedPhoto photo={peep.photos?.[0]} style={styles.photo} />
        <View style={styles.texts}>
          <PeepName peep={peep} numberOfLines={1} />
          <Text numberOfLines={1} style={type.detail}>
            {userStringForPb(pb)}
            {pb.created_on && (
              <>
                {' - Joined '}
                <TimeAgoText timeIso={pb.created_on} />
              </>
            )}
          </Text>
        </View>
      </PressableButton>
      {!isOwn && <PeepMemberMenu peepRel={pb} navigateToProfile={openPeep} />}
    </View>
  );
});

/**
 * Made once at module level. If it were made during render, each render would yield a new
 * component type and React would remount all the rows.
 */
const Member = feedCellWith({ PeepBubble: pb => <ModViewPeepBubbleCell pb={pb} /> });

/** All members of a community, for those who look after it. */
export default function BubbleModTools({ route }: ScreenProps<'bubbleModTools'>) {
  const { bubbleId } = route.params;
  const bubble = useSelectBubble(bubbleId);
  const { accessLevel } = useSelectOwnPbStatus(bubbleId);
  // May come out empty, in which case the line under the title is left out.
  const level = userStringForAccessLevelSingular(accessLevel);
  const members = useSearchFeed(`/bubbles/${bubbleId}/peep_bubbles`, { limit: 20 }, 'search');
  // Others may give somebody another role meanwhile, the user too.
  useRecordFetch(fetchBubbleSingle, { bubbleId });
  // The level is tested inside the callback, not around the hook, because hooks must be called in
  // the same order at each render. For someone who is not a mod the tick does nothing.
  useEachMinute(() => {
    if (isMod(accessLevel)) void members.takeInNews();
  });
  // During a search, emptyText is left undefined, because "No one here yet!" would be untrue of a
  // community where merely nobody matches.
  return (
    <View style={commonStyles.flex}>
      <Navbar>
        <View style={styles.title}>
          <View role="heading" style={styles.heading}>
            <Text numberOfLines={1} style={[type.title, styles.name]}>
              {bubble?.display_name ?? 'Community'}
            </Text>
            <Text style={[type.title, styles.whole]}> Mod Tools</Text>
          </View>
          {!!level && <Text style={type.detail}>{`You're ${level}`}</Text>}
        </View>
      </Navbar>
      <SearchList
        feed={members}
        placeholder={`Search ${bubble?.num_active_peeps ?? 0} Members`}
        emptyText={members.searchText ? undefined : 'No one here yet!'}
        CellComponent={Member}
      />
    </View>
  );
}

/**
 * In the heading, name may shrink and whole may not, so a long community name is cut short while "
 * Mod Tools" stays readable.
 */
const styles = StyleSheet.create({
  title: { flex: 1, paddingHorizontal: 8 },
  heading: { flexDirection: 'row' },
  name: { flexShrink: 1 },
  whole: { flexShrink: 0 },
  row: { flexDirection: 'row', alignItems: 'center', paddingRight: 8 },
  person: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12, paddingLeft: 12, minHeight: 64 },
  photo: { width: 40, height: 40, borderRadius: 20 },
  texts: { flex: 1 },
});
