/*
 * Turns one look into a person's row. The look holds only the person's key, so the person is
 * looked up first, and the row stays empty while nobody is found. Pressing the row and using the
 * button at its end both carry the same referrer.
 */
import { memo } from 'react';

import { peepPlaceString } from '../../foundation/places';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectPeep } from '../../hooks/lookups';
import { navigate } from '../../navigation/helpers';
import type { Look } from '../../state/records';
import { IconText } from '../texts/IconText';
import { TimeAgoText } from '../texts/TimeAgoText';
import { PeepCellActionButton } from './PeepCellActionButton';
import { PeepRow } from './PeepRow';

/** Somebody who looked at the user's week. */
export const LookCell = memo(function LookCell({ look }: { look: Look }) {
  const peep = useSelectPeep(look.peep);
  if (!peep) return null;
  // A look with pk 7 gives `look|7`, which ties an opened detail or a Hey to this one look and not
  // merely to the list.
  const referrer = `look|${look.pk}`;
  const place = peepPlaceString(peep);
  return (
    <PeepRow
      peep={peep}
      hasDivider
      onPress={() => navigate('peepDetailExtended', { peepId: look.peep, referrer })}
      end={<PeepCellActionButton peep={peep} referrer={referrer} showHeySnack />}
    >
      {!!look.look_start && <TimeAgoText timeIso={look.look_start} style={type.detail} />}
      {!!place && <IconText iconName="map-marker" text={place} color={palette.textMedium} />}
    </PeepRow>
  );
});
