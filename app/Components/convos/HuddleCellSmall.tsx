/*
 * Draws one group chat as a card of fixed size, for places that know the chat only by its id. The
 * record is looked up by that id, and the card stays empty until there is one. The name stands on
 * top, followed by whichever of description and last activity the record has, with the member
 * counts and the user's own status along the bottom. A press anywhere on the card dispatches the
 * chat's deep link, so navigation is left to the store.
 */
import { memo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { WHOLE_LINES } from '../../foundation/styles';
import { palette, theme } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { isolated } from '../../foundation/visibleText';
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
  // Both hooks have to run before this return, since React needs the same hooks in the same order
  // on each render.
  if (!huddle) return null;
  // Description and time are tested with `!!` below, so that an empty string becomes `false`:
  // React Native does not allow a bare string outside a `Text`.
  const { name, description, updated_on: updatedOn, num_peeps: members, num_friends: friends } = huddle;
  return (
    <PressableButton
      onPress={() => dispatch(openUrl({ url: `zephora://convos/${huddleId}` }))}
      shouldRasterizeIOS
      renderToHardwareTextureAndroid
      style={[styles.card, style]}
    >
      <View style={styles.texts}>
        <Text numberOfLines={2} style={styles.name}>
          {isolated(name)}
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
      </View>
      <View style={styles.bottom}>
        <NumMemberView numMembers={members} numFriends={friends} />
        <OwnJoinedStatus entity={huddle} />
      </View>
    </PressableButton>
  );
});

/**
 * With a padding of 8 on each side, 176 by 96 points remain for the content. The texts take the
 * height that the bottom row leaves over, and whatever is still too tall is cut off by `overflow`.
 */
const styles = StyleSheet.create({
  card: {
    width: 192,
    height: 112,
    padding: 8,
    overflow: 'hidden',
    borderRadius: theme.roundness,
    backgroundColor: palette.surface,
  },
  texts: { flex: 1, ...WHOLE_LINES },
  name: { ...type.body, width: '100%', fontWeight: '500' },
  detail: { width: '100%', color: palette.textMedium, fontSize: 13 },
  bottom: { flexDirection: 'row', alignItems: 'flex-end', justifyContent: 'space-between' },
});
