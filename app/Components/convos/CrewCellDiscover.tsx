/*
 * Shows a crew from the store as a pressable row with its picture, name, number of members, tag
 * and last activity. The row gets only a pk, finds the record through useSelectGathering, and
 * draws nothing while there is none. A press dispatches openUrl with the address of the crew's
 * conversation.
 */
import { memo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectGathering } from '../../hooks/lookups';
import { openUrl } from '../../state/navigationActions';
import type { Pk } from '../../state/records';
import { PressableButton } from '../Buttons/PressableButton';
import { Icon } from '../media/Icon';
import { NumMemberView } from '../peeps/NumMemberView';
import { TimeAgoText } from '../texts/TimeAgoText';
import { bubbleTag } from './bubbleTag';
import { ConvoName } from './ConvoName';
import { HuddleIcon } from './HuddleIcon';

interface Props {
  gatheringPk: Pk;
  style?: StyleProp<ViewStyle>;
}

/** A crew as a row, for people who are not in it. */
export const CrewCellDiscover = memo(function CrewCellDiscover({ gatheringPk, style }: Props) {
  // Both hooks come before the early return, so their order stays the same when the crew arrives
  // later.
  const dispatch = useDispatch();
  const crew = useSelectGathering(gatheringPk);
  if (!crew) return null;
  // The picture is drawn without memberCountVisible here, as NumMemberView gives the number below
  // the name. The tag and the activity share one Text, so they are cut off together at the end of
  // the line.
  return (
    <PressableButton
      onPress={() => dispatch(openUrl({ url: `zephora://convos/${gatheringPk}` }))}
      style={[styles.row, style]}
    >
      <HuddleIcon huddle={crew} size={50} />
      <View style={styles.texts}>
        <View style={styles.line}>
          <ConvoName convo={crew} style={styles.name} />
          {crew.verified && <Icon name="check-decagram" size={14} color={palette.verified} />}
        </View>
        <View style={styles.line}>
          <NumMemberView numMembers={crew.num_peeps} />
          <Text numberOfLines={1} style={[type.detail, styles.shrinks]}>
            {bubbleTag(crew)}
            {!!crew.updated_on && (
              <>
                {' active '}
                <TimeAgoText timeIso={crew.updated_on} />
              </>
            )}
          </Text>
        </View>
        {crew.is_member && <Text style={styles.joined}>Joined</Text>}
      </View>
    </PressableButton>
  );
});

/**
 * The font size must come after the spread to replace that of the title style. The tag's text may
 * shrink, which keeps the member count whole on a narrow row.
 */
const styles = StyleSheet.create({
  row: { minHeight: 80, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 12 },
  texts: { flex: 1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  name: { ...type.title, fontSize: 18 },
  shrinks: { flexShrink: 1 },
  joined: { ...type.detail, color: palette.accent },
});
