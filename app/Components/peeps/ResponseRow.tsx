/*
 * Lays out one answer to a plan or a pulse as a PeepRow, with its text and age below the name.
 * Pressing it opens the person's page, with the answer's model type as referrer.
 */
import type { ReactNode } from 'react';
import { Text } from 'react-native';
import { useDispatch } from 'react-redux';

import { type } from '../../foundation/type';
import { openUrl } from '../../state/navigationActions';
import type { Peep, PlanResponse, PulseResponse } from '../../state/records';
import { TimeAgoText } from '../texts/TimeAgoText';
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
  // An empty text or a missing date leaves out its line entirely.
  return (
    <PeepRow peep={peep} onPress={openPeep} end={end} hasDivider>
      {!!text && <Text style={type.body}>{text}</Text>}
      {!!created_on && <TimeAgoText timeIso={created_on} style={type.caption} />}
    </PeepRow>
  );
}
