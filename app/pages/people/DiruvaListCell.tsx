/*
 * Draws one person who said Hey, with photo, name row, tagline and a button to answer. Pressing
 * the row opens the profile, and the button gets the bubble in whose name the answer goes out.
 */
import { memo } from 'react';
import { Text } from 'react-native';
import { useDispatch } from 'react-redux';

import { PeepCellActionButton } from '../../Components/peeps/PeepCellActionButton';
import { PeepRow } from '../../Components/peeps/PeepRow';
import { type } from '../../foundation/type';
import { useSelectPeep } from '../../hooks/lookups';
import { openUrl } from '../../state/navigationActions';
import type { Pk } from '../../state/records';

/**
 * Passed both with the profile link and to the action button, so the two ways onward name the same
 * source.
 */
const REFERRER = 'Diruva';

interface Props {
  peepId: Pk;
  /** In whose name a Hey is answered. */
  bubbleId: Pk | null;
}

/** Somebody who said Hey to the user. */
export const DiruvaListCell = memo(function DiruvaListCell({ peepId, bubbleId }: Props) {
  const dispatch = useDispatch();
  const peep = useSelectPeep(peepId);
  // The row holds only an id, so it stays empty while the store has no such person.
  if (!peep) return null;
  const open = () => dispatch(openUrl({ url: `zephora://peeps/${peepId}`, params: { referrer: REFERRER } }));
  return (
    <PeepRow
      peep={peep}
      photoSize={60}
      onPress={open}
      end={<PeepCellActionButton peep={peep} bubbleId={bubbleId} referrer={REFERRER} />}
    >
      {!!peep.tagline && (
        <Text numberOfLines={1} style={type.detail}>
          {peep.tagline}
        </Text>
      )}
    </PeepRow>
  );
});
