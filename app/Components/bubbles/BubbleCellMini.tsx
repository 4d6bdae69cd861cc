/*
 * Draws a bubble as a small pressable tile, with a dimmed photo behind its name and member
 * numbers. A cutoff from the app's configuration decides whether the member count is passed on:
 * with a cutoff of 50, 49 members become 0 and 50 stay 50. Without a cutoff the comparison is with
 * Infinity, so 0 is passed. The number of friends is handed over unchanged either way. A press
 * records an analytics event and then opens the bubble's link.
 */
import { memo } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { sendEventWithName } from '../../foundation/analytics';
import { WHOLE_LINES } from '../../foundation/styles';
import { palette, theme, withAlpha } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useTSelector } from '../../hooks/useTSelector';
import { openUrl } from '../../state/navigationActions';
import type { Bubble } from '../../state/records';
import { PressableButton } from '../Buttons/PressableButton';
import { Image } from '../media/Image';
import { NumMemberView } from '../peeps/NumMemberView';
import { BubbleName } from './BubbleName';

interface Props {
  bubble: Bubble;
  style?: StyleProp<ViewStyle>;
}

/** A community as a small tile. */
export const BubbleCellMini = memo(function BubbleCellMini({ bubble, style }: Props) {
  // A missing name becomes an empty string because BubbleName reads its length, and a missing
  // member count becomes 0 so that the cutoff is compared with a number.
  const { pk, display_name: name = '', photo_url: photo, num_active_peeps: members = 0 } = bubble;
  const dispatch = useDispatch();
  // Small communities look lively without a number.
  const showsCount = useTSelector(
    ({ appConfig }) => members >= (appConfig.appBubbleNumPeepCutoff ?? Infinity),
  );
  const open = () => {
    sendEventWithName('VXOnPressBubbleCellMini', { bubbleId: pk });
    dispatch(openUrl({ url: `zephora://bubbles/${pk}` }));
  };
  return (
    <PressableButton
      onPress={open}
      shouldRasterizeIOS
      renderToHardwareTextureAndroid
      style={[styles.tile, style]}
    >
      {!!photo && <Image source={{ uri: photo }} style={[StyleSheet.absoluteFill, styles.photo]} />}
      <BubbleName name={name} minimumFontScale={0.6} style={styles.name} />
      <NumMemberView
        numMembers={showsCount ? members : 0}
        numFriends={bubble.num_friends}
        style={styles.members}
      />
    </PressableButton>
  );
});

const styles = StyleSheet.create({
  tile: {
    width: 140,
    height: 50,
    paddingHorizontal: 8,
    ...WHOLE_LINES,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: theme.roundness,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: withAlpha('white', 0.06),
  },
  photo: { opacity: 0.4 },
  name: {
    ...type.detail,
    width: '100%',
    lineHeight: 16,
    color: palette.text,
    fontWeight: '700',
    textAlign: 'center',
  },
  members: { fontSize: 11 },
});
