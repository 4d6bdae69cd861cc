import { memo } from 'react';
import { StyleSheet, Text, type TextProps } from 'react-native';
import { useDispatch } from 'react-redux';

import { palette } from '../../foundation/theme';
import { useSelectPeep, useSelectPlace } from '../../hooks/lookups';
import { openUrl } from '../../state/navigationActions';
import type { Plan } from '../../state/records';
import { PeepName } from '../peeps/PeepName';
import { TimeAgoText } from '../texts/TimeAgoText';

interface Props extends Omit<TextProps, 'children'> {
  plan: Pick<Plan, 'name' | 'creator' | 'place' | 'times'>;
}

/** A plan's name; without one, who is where and when. */
export const PlanName = memo(function PlanName({ plan, style, ...rest }: Props) {
  const creator = useSelectPeep(plan.creator);
  const place = useSelectPlace(plan.place);
  const dispatch = useDispatch();
  const openCreator = () => {
    if (creator?.pk) dispatch(openUrl({ url: `zephora://peeps/${creator.pk}` }));
  };
  return (
    <Text numberOfLines={2} {...rest} style={[styles.name, style]}>
      {plan.name ||
        (creator && (
          <>
            <PeepName peep={creator} nameOnly onPress={openCreator} />
            <Text style={styles.detail}> at </Text>
            {place?.name}
            {plan.times && (
              <Text style={styles.detail}>
                {' '}
                <TimeAgoText timeIso={plan.times.lower} />
              </Text>
            )}
          </>
        ))}
    </Text>
  );
});

const styles = StyleSheet.create({
  name: { color: palette.text, fontSize: 18, fontWeight: '600' },
  detail: { color: palette.textMedium, fontWeight: '400' },
});
