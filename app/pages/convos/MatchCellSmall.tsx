/*
 * Draws a small cell for one match: avatar, first name and a caption saying what happened last and
 * how long ago. The match leads to its peep, and the peep to a featured plan. If that plan was
 * updated after the match was made, the plan takes over the caption, the time and the target of a
 * press; otherwise all three speak of the match.
 */
import { memo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { FriendMark } from '../../Components/peeps/FriendMark';
import { PeepAvatar } from '../../Components/peeps/PeepAvatar';
import { AtPresent } from '../../Components/texts/AtPresent';
import { shortTimeAgo } from '../../foundation/dates';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectMatch, useSelectPeep, useSelectPlan } from '../../hooks/lookups';
import { openUrl } from '../../state/navigationActions';
import type { Pk } from '../../state/records';

interface Props {
  convoId: Pk;
  imageSize?: number;
  style?: StyleProp<ViewStyle>;
}

/** Somebody whom the user has met lately. */
export const MatchCellSmall = memo(function MatchCellSmall({ convoId, imageSize = 70, style }: Props) {
  const dispatch = useDispatch();
  const match = useSelectMatch(convoId);
  // Each lookup takes the result of the one before, which may be undefined. All the hooks stand
  // above the early return because React needs the same hooks in the same order on each render.
  const peep = useSelectPeep(match?.peep);
  const plan = useSelectPlan(peep?.featured_plan);
  if (!match || !peep) return null;
  const { created_on: metOn = '', is_friend: isFriend } = match;
  // The stamps are compared as strings, which gives the order in time only while both use the same
  // sortable format. Equal stamps do not count as new, and a match without `created_on` compares
  // as '', so any dated plan is newer.
  const isNew = !!plan?.updated_on && plan.updated_on > metOn;
  const newPlan = isNew ? plan : null;
  const since = newPlan?.updated_on ?? metOn;
  // Branches on the same `newPlan` as the caption, so a cell that says "new plan" opens the plan
  // and any other opens the chat.
  const open = () =>
    dispatch(
      newPlan
        ? openUrl({ url: `zephora://plans/${newPlan.pk}` })
        : openUrl({ url: `zephora://convos/${convoId}`, params: { referrer: 'MatchCellSmall' } }),
    );
  return (
    <PressableOpacity onPress={open} style={[styles.cell, style]}>
      <View>
        <PeepAvatar peep={peep} size={imageSize} />
        {isFriend && <FriendMark />}
      </View>
      <Text numberOfLines={1} style={styles.name}>
        {peep.first_name}
      </Text>
      <Text numberOfLines={1} style={styles.detail}>
        {newPlan ? 'new plan' : isFriend ? 'friends' : 'matched'}{' '}
        {!!since && <AtPresent>{nowMs => shortTimeAgo(since, nowMs)}</AtPresent>}
      </Text>
    </PressableOpacity>
  );
});

const styles = StyleSheet.create({
  cell: { width: 100, alignItems: 'center', paddingHorizontal: 4 },
  name: { ...type.detail, marginTop: 6, color: palette.text },
  detail: type.caption,
});
