/*
 * Writes a plan's title as a single text. A name wins; otherwise the title is put together from
 * the creator, the place and the time, and without a creator either the text stays empty.
 */
import { memo } from 'react';
import { StyleSheet, Text, type TextProps } from 'react-native';
import { useDispatch } from 'react-redux';

import { timeAgo } from '../../foundation/dates';
import { palette } from '../../foundation/theme';
import { isolated } from '../../foundation/visibleText';
import { useSelectPeep, useSelectPlace } from '../../hooks/lookups';
import { openUrl } from '../../state/navigationActions';
import type { Plan } from '../../state/records';
import { PeepName } from '../peeps/PeepName';
import { AtPresent } from '../texts/AtPresent';

/**
 * Children are left out because the text is built here. A caller's numberOfLines overrides the
 * default of 2, as the rest props are spread after it.
 */
interface Props extends Omit<TextProps, 'children'> {
  plan: Pick<Plan, 'name' | 'creator' | 'place' | 'times'>;
}

/** A plan's name; without one, who is where and when. */
export const PlanName = memo(function PlanName({ plan, style, ...rest }: Props) {
  const { times } = plan;
  const creator = useSelectPeep(plan.creator);
  const place = useSelectPlace(plan.place);
  const dispatch = useDispatch();
  const openCreator = () => {
    if (creator?.pk) dispatch(openUrl({ url: `zephora://peeps/${creator.pk}` }));
  };
  // The fallback also applies to an empty name, not just a missing one. A creator Ann and a place
  // Hall give "Ann at Hall", followed by the time if the plan has times.
  return (
    <Text numberOfLines={2} {...rest} style={[styles.name, style]}>
      {isolated(plan.name) ||
        (creator && (
          <>
            <PeepName peep={creator} nameOnly onPress={openCreator} />
            <Text style={styles.detail}> at </Text>
            {place?.name}
            {times && (
              <Text style={styles.detail}>
                {' '}
                <AtPresent>{nowMs => timeAgo(times.lower, nowMs)}</AtPresent>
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
