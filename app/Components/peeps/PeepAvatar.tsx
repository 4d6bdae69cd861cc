/*
 * Draws the first photo as a circle inside a story ring. The person's featured plan is looked up,
 * checked against the present time and asked whether its latest update was seen; the ring and the
 * photo's diameter follow from that. The friend mark is laid beside the ring only if the caller
 * asks for it and the person is a friend.
 */
import { memo } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';

import { palette } from '../../foundation/theme';
import { useSelectPlan } from '../../hooks/lookups';
import { usePresent } from '../../hooks/present';
import { hasSeenLatestUpdate, planCanShowThisWeek } from '../../state/planTimes';
import type { Peep } from '../../state/records';
import { CroppedPhoto } from '../media/CroppedPhoto';
import { StoryRing } from '../plans/StoryGradient';
import { FriendMark } from './FriendMark';

interface Props {
  /**
   * Only `pk` and `photos` must be there. Without `featured_plan` the ring gets no plan, and
   * without `friendship_status` no friend mark appears.
   */
  peep: Pick<Peep, 'pk' | 'photos'> & Partial<Peep>;
  size?: number;
  onPress?: () => void;
  canShowStory?: boolean;
  innerRingColor?: string;
  showFriendIcon?: boolean;
  imageFull?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A person's round picture, ringed while their weekly story can be seen. */
export const PeepAvatar = memo(function PeepAvatar({
  peep,
  size = 52,
  onPress,
  canShowStory = true,
  innerRingColor = palette.background,
  showFriendIcon = false,
  imageFull = false,
  style,
}: Props) {
  const plan = useSelectPlan(peep.featured_plan);
  // The time is handed in by `usePresent`, as reading the clock while rendering would make the
  // result depend on when a render happens.
  const hasStory = usePresent(nowMs => planCanShowThisWeek(plan, nowMs));
  const isSeen = hasSeenLatestUpdate(plan);
  // At the default size of 52 the photo measures 46 if the plan can show and its update is unseen,
  // and 49 otherwise. The ring itself keeps the full `size`.
  const diameter = size - (hasStory && !isSeen ? 6 : 3);
  return (
    <View style={style}>
      <StoryRing planId={hasStory && canShowStory ? peep.featured_plan : null} isSeen={isSeen} size={size}>
        <CroppedPhoto
          photo={peep.photos?.[0]}
          full={imageFull}
          onPress={onPress}
          label={peep.first_name}
          style={{
            width: diameter,
            height: diameter,
            borderRadius: diameter / 2,
            borderWidth: 2,
            borderColor: innerRingColor,
          }}
        />
      </StoryRing>
      {showFriendIcon && peep.friendship_status?.is_friend && <FriendMark />}
    </View>
  );
});
