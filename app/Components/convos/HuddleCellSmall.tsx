import { memo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { palette, theme } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectHuddle } from '../../hooks/lookups';
import { openUrl } from '../../state/navigationActions';
import type { Pk } from '../../state/records';
import { PressableButton } from '../Buttons/PressableButton';
import { NumMemberView } from '../peeps/NumMemberView';
import { OwnJoinedStatus } from '../peeps/OwnJoinedStatus';
import { TimeAgoText } from '../texts/TimeAgoText';

interface Props {
  huddleId: Pk;
  style?: StyleProp<ViewStyle>;
}

/** A group chat as a card. */
export const HuddleCellSmall = memo(function HuddleCellSmall({ huddleId, style }: Props) {
  const dispatch = useDispatch();
  const huddle = useSelectHuddle(huddleId);
  if (!huddle) return null;
  const { name, description, updated_on: updatedOn, num_peeps: members, num_friends: friends } = huddle;
  return (
    <PressableButton
      onPress={() => dispatch(openUrl({ url: `zephora://convos/${huddleId}` }))}
      shouldRasterizeIOS
      renderToHardwareTextureAndroid
      style={[styles.card, style]}
    >
      <Text numberOfLines={2} style={styles.name}>
        {name}
      </Text>
      {!!description && (
        <Text numberOfLines={1} style={styles.detail}>
          {description}
        </Text>
      )}
      {!!updatedOn && (
        <Text numberOfLines={1} style={styles.detail}>
          active <TimeAgoText timeIso={updatedOn} />
        </Text>
      )}
      <View style={styles.bottom}>
        <NumMemberView numMembers={members} numFriends={friends} />
        <OwnJoinedStatus entity={huddle} />
      </View>
    </PressableButton>
  );
});

const styles = StyleSheet.create({
  card: {
    width: 192,
    height: 112,
    padding: 8,
    overflow: 'hidden',
    borderRadius: theme.roundness,
    backgroundColor: palette.surface,
  },
  name: { ...type.body, fontWeight: '500' },
  detail: { color: palette.textMedium, fontSize: 13 },
  bottom: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'flex-end',
    justifyContent: 'space-between',
  },
});
