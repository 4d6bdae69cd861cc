import { memo } from 'react';
import { StyleSheet, Text } from 'react-native';
import { useDispatch } from 'react-redux';

import { timeAgo } from '../../foundation/dates';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectPeep } from '../../hooks/lookups';
import { openUrl } from '../../state/navigationActions';
import type { PlanResponse } from '../../state/records';
import { PeepCellActionButton } from '../peeps/PeepCellActionButton';
import { PeepRow } from '../peeps/PeepRow';

/** What somebody answered to the user's week. */
export const PlanResponseCell = memo(function PlanResponseCell({
  planResponse: { pk, peep: peepId, text, created_on: createdOn },
}: {
  planResponse: PlanResponse;
}) {
  const dispatch = useDispatch();
  const peep = useSelectPeep(peepId);
  if (!peep) return null;
  return (
    <PeepRow
      peep={peep}
      onPress={() =>
        dispatch(openUrl({ url: `zephora://peeps/${peepId}`, params: { referrer: 'PlanResponse' } }))
      }
      end={
        <PeepCellActionButton
          peep={peep}
          referrer={`planResponse|${pk}`}
          showHeySnack
          showAcceptInsteadOfHey
        />
      }
      style={styles.row}
    >
      {!!text && <Text style={type.body}>{text}</Text>}
      {!!createdOn && <Text style={type.caption}>{timeAgo(createdOn)}</Text>}
    </PeepRow>
  );
});

const styles = StyleSheet.create({
  row: { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: palette.divider },
});
