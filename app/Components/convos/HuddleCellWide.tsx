/*
 * Draws one group chat as a row of a list: its picture, two lines of text and the user's own
 * status at the end. The caller passes an id, and the record found for it feeds all the parts, so
 * they agree with each other. A press dispatches the chat's deep link, the same one that the card
 * form uses.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectHuddle } from '../../hooks/lookups';
import { openUrl } from '../../state/navigationActions';
import type { Pk } from '../../state/records';
import { PressableButton } from '../Buttons/PressableButton';
import { Icon } from '../media/Icon';
import { NumMemberView } from '../peeps/NumMemberView';
import { OwnJoinedStatus } from '../peeps/OwnJoinedStatus';
import { bubbleTag } from './bubbleTag';
import { ConvoName } from './ConvoName';
import { HuddleIcon } from './HuddleIcon';

/** A group chat as a row. */
export const HuddleCellWide = memo(function HuddleCellWide({ huddleId }: { huddleId: Pk }) {
  const dispatch = useDispatch();
  const huddle = useSelectHuddle(huddleId);
  // A chat without a record takes no room at all, not even an empty row. The hooks stay above this
  // line, because React counts on their order.
  if (!huddle) return null;
  return (
    <PressableButton
      onPress={() => dispatch(openUrl({ url: `zephora://convos/${huddleId}` }))}
      style={styles.row}
    >
      <HuddleIcon huddle={huddle} size={50} style={styles.icon} />
      <View style={styles.texts}>
        <View style={styles.line}>
          <ConvoName convo={huddle} style={type.body} />
          {huddle.verified && <Icon name="check-decagram" size={14} color={palette.verified} />}
        </View>
        <View style={styles.line}>
          <NumMemberView numMembers={huddle.num_peeps} />
          <Text numberOfLines={1} style={styles.tag}>
            {bubbleTag(huddle)}
          </Text>
        </View>
      </View>
      <OwnJoinedStatus entity={huddle} />
    </PressableButton>
  );
});

/**
 * The icon's radius is half of the 50 points that `HuddleIcon` is given above, which makes it a
 * circle; change both together. In the second line the tag may shrink, so a long community name is
 * cut short before it can push the status out of the row.
 */
const styles = StyleSheet.create({
  row: { height: 72, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 12 },
  icon: { borderRadius: 25, overflow: 'hidden' },
  texts: { flex: 1, gap: 2 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  tag: { ...type.detail, flexShrink: 1 },
});
