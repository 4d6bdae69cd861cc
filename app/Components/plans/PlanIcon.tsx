/*
 * Stacks a plan's picture, or a calendar icon, above its member numbers. The two halves depend on
 * different records: the picture needs the plan, the numbers need its huddle. Either can be
 * absent, and with neither the column is empty. It handles no presses itself.
 */
import { memo } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { palette, theme } from '../../foundation/theme';
import { useSelectHuddle, useSelectPlan } from '../../hooks/lookups';
import type { Pk } from '../../state/records';
import { Icon } from '../media/Icon';
import { Image } from '../media/Image';
import { NumMemberView } from '../peeps/NumMemberView';

interface Props {
  planId: Pk;
  /**
   * The side of the square in points. The fallback icon stays at 20 whatever the size and is
   * centred in it.
   */
  promoImageSize?: number;
  style?: StyleProp<ViewStyle>;
}

/** An event's picture over the number of those who go there. */
export const PlanIcon = memo(function PlanIcon({ planId, promoImageSize = 54, style }: Props) {
  const plan = useSelectPlan(planId);
  // The huddle's key comes from the plan, so the numbers can't appear before the plan is found.
  const huddle = useSelectHuddle(plan?.huddle_primary);
  return (
    <View style={[styles.column, style]}>
      {plan && (
        <View style={[styles.picture, { width: promoImageSize, height: promoImageSize }]}>
          {plan.promo_image_url ? (
            <Image source={{ uri: plan.promo_image_url }} style={StyleSheet.absoluteFill} />
          ) : (
            <Icon name="calendar-blank" size={20} color={palette.placeholder} />
          )}
        </View>
      )}
      {huddle && (
        <NumMemberView
          numMembers={huddle.num_peeps}
          numFriends={huddle.num_friends}
          adjustsFontSizeToFit
          minimumFontScale={0.7}
          style={styles.members}
        />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  column: { alignItems: 'center' },
  picture: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: theme.roundness,
    overflow: 'hidden',
    backgroundColor: palette.surfaceAlt,
  },
  members: { marginTop: 2, fontSize: 12 },
});
