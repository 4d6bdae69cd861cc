import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { useSelectHuddle, useSelectHuddlePreviewMembers } from '../../hooks/lookups';
import type { Plan } from '../../state/records';
import { FaceRow } from '../peeps/FaceRow';
import { NumMemberView } from '../peeps/NumMemberView';
import { PlanChatActivityWidget } from './PlanChatActivityWidget';

interface Props {
  plan: Plan;
  photoSize: number;
  maxPhotos?: number;
}

/** A few faces of those who come, how many they are, and whether they talk. */
export const PlanMembers = memo(function PlanMembers({ plan, photoSize, maxPhotos = 3 }: Props) {
  const huddle = useSelectHuddle(plan.huddle_primary);
  const members = useSelectHuddlePreviewMembers(huddle?.peep_convos, maxPhotos);
  return (
    <View style={[styles.row, { height: photoSize }]}>
      <FaceRow
        faces={members.map(({ pcId, url }) => ({ pk: pcId, photo: { image_url: url } }))}
        size={photoSize}
      />
      <NumMemberView numMembers={huddle?.num_peeps} numFriends={huddle?.num_friends} style={styles.count} />
      <PlanChatActivityWidget plan={plan} />
    </View>
  );
});

const styles = StyleSheet.create({
  // What finds no room beside the faces falls out of sight as a whole.
  row: {
    flexShrink: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 6,
    overflow: 'hidden',
  },
  count: { flexShrink: 0, fontSize: 13 },
});
