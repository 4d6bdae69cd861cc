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
    <View style={styles.row}>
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
  row: { flexShrink: 0, flexDirection: 'row', alignItems: 'center', gap: 6 },
  count: { flexShrink: 0, fontSize: 13 },
});
