/*
 * Lists the staff of a bubble, each row leading to that person's profile. The request yields
 * membership keys, which are kept in local state, and each row reads its membership and peep from
 * the store. The keys are asked for at mount, on return and each minute, so the list can change
 * while the page is open.
 */
import { memo, useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { getBubbleMods } from '../../api/endpoints/bubbles';
import { PressableButton } from '../../Components/Buttons/PressableButton';
import { CroppedPhoto } from '../../Components/media/CroppedPhoto';
import { EMPTY_ARRAY } from '../../foundation/frozen';
import { type } from '../../foundation/type';
import { useRecord, useSelectPeep } from '../../hooks/lookups';
import { useEachMinute } from '../../hooks/present';
import { useOnReturn } from '../../hooks/renders';
import { useAsk } from '../../hooks/useAsk';
import { userStringForPb } from '../../state/accessLevels';
import { openUrl } from '../../state/navigationActions';
import type { Pk } from '../../state/records';

const PeepBubbleListCell = memo(function PeepBubbleListCell({ peepBubbleId }: { peepBubbleId: Pk }) {
  const dispatch = useDispatch();
  const membership = useRecord('peepBubbles', peepBubbleId);
  const peep = useSelectPeep(membership?.peep);
  // Either record may be absent from the store. The row then draws nothing, but its key still
  // counts, so the heading stays.
  if (!membership || !peep) return null;
  const referrer = `ModList|bubble_id=${membership.bubble}`;
  return (
    <PressableButton
      onPress={() => dispatch(openUrl({ url: `zephora://peeps/${peep.pk}`, params: { referrer } }))}
      style={styles.row}
    >
      <CroppedPhoto photo={peep.photos?.[0]} style={styles.photo} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={type.body}>
          {peep.first_name}
        </Text>
        <Text style={type.detail}>{userStringForPb(membership)}</Text>
      </View>
    </PressableButton>
  );
});

/** Who runs a community. */
export const ModList = memo(function ModList({ bubbleId, bubbleName }: { bubbleId: Pk; bubbleName: string }) {
  // Replaced only by an answer that succeeds, so a failed refresh leaves the last known staff in
  // place.
  const [mods, setMods] = useState<readonly Pk[]>(EMPTY_ARRAY);
  const [fetchMods] = useAsk(getBubbleMods, {
    done: ({ result }) => setMods(result),
    // The page is complete without them.
    failed: () => undefined,
  });
  // The void keeps the promise from being returned, since React would take an effect's return
  // value for its cleanup function. fetchMods has to stay the same function between renders, or
  // each render would ask again.
  useEffect(() => void fetchMods(bubbleId), [bubbleId, fetchMods]);
  // An owner may have given somebody another role meanwhile.
  useOnReturn(() => void fetchMods(bubbleId));
  useEachMinute(() => void fetchMods(bubbleId));
  // Stands after the hooks because an early return above them would change how many are called.
  // Until the first answer, or when there is no staff, the heading is left out as well.
  if (mods.length === 0) return null;
  return (
    <View>
      <Text role="heading" style={type.heading}>
        Community Staff for {bubbleName}
      </Text>
      {mods.map(pk => (
        <PeepBubbleListCell key={pk} peepBubbleId={pk} />
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 64 },
  photo: { width: 48, height: 48, borderRadius: 24 },
  texts: { flex: 1 },
});
