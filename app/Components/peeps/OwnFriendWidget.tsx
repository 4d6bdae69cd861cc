import { memo } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { palette } from '../../foundation/theme';
import { useTSelector } from '../../hooks/useTSelector';
import { openUrl } from '../../state/navigationActions';
import { IconButtonBadged } from '../Buttons/IconButtonBadged';
import { FriendShareLinkButton } from './FriendShareLinkButton';

/** The ways to more friends: one's own link, and the people one may know. */
export const OwnFriendWidget = memo(function OwnFriendWidget({ style }: { style?: StyleProp<ViewStyle> }) {
  const dispatch = useDispatch();
  const numRequests = useTSelector(state => state.user.numFriendRequestPending);
  return (
    <View style={[styles.row, style]}>
      <FriendShareLinkButton style={styles.link} />
      <IconButtonBadged
        icon="account-multiple-plus"
        label="Add friends"
        badgeCount={numRequests}
        onPress={() => dispatch(openUrl({ url: 'zephora://friend_inviter' }))}
        style={styles.add}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  link: { flex: 1 },
  add: {
    width: 60,
    height: 60,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: palette.surface,
  },
});
