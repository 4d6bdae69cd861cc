import type { ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';
import { useDispatch } from 'react-redux';

import { timeAgo } from '../../foundation/dates';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { openUrl } from '../../state/navigationActions';
import type { Peep, PlanResponse, PulseResponse } from '../../state/records';
import { PeepRow } from './PeepRow';

interface Props {
  peep: Peep;
  response: PlanResponse | PulseResponse;
  /** What can be done about the answer. */
  end: ReactNode;
}

/** What somebody answered. */
export function ResponseRow({ peep, response: { _model_type: referrer, text, created_on }, end }: Props) {
  const dispatch = useDispatch();
  const openPeep = () => dispatch(openUrl({ url: `zephora://peeps/${peep.pk}`, params: { referrer } }));
  return (
    <PeepRow peep={peep} onPress={openPeep} end={end} style={styles.row}>
      {!!text && <Text style={type.body}>{text}</Text>}
      {!!created_on && <Text style={type.caption}>{timeAgo(created_on)}</Text>}
    </PeepRow>
  );
}

const styles = StyleSheet.create({
  row: { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: palette.divider },
});
