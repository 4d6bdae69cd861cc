import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { palette } from '../../foundation/theme';
import { useSelectHuddle, useSelectHuddlePreviewMembers } from '../../hooks/lookups';
import type { Plan } from '../../state/records';
import { CroppedPhoto } from '../media/CroppedPhoto';
import { NumMemberView } from '../peeps/NumMemberView';
import { PlanChatActivityWidget } from './PlanChatActivityWidget';

const OVERLAP = 4;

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
      <View style={styles.faces}>
        {members.map(({ pcId, url }, index) => (
          <CroppedPhoto
            key={pcId}
            photo={{ image_url: url }}
            style={{
              width: photoSize,
              height: photoSize,
              borderRadius: photoSize / 2,
              borderColor: palette.surface,
              marginLeft: index ? -OVERLAP : 0,
            }}
          />
        ))}
      </View>
      <NumMemberView numMembers={huddle?.num_peeps} numFriends={huddle?.num_friends} style={styles.count} />
      <PlanChatActivityWidget plan={plan} />
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 6 },
  faces: { flexDirection: 'row' },
  count: { flexShrink: 0, fontSize: 13 },
});
