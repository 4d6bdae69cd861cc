/*
 * Puts the user's share link beside an "Add friends" button that carries the number of pending
 * friend requests. Below them comes the prompt for the contacts, as long as the user has not
 * authorized them and the widget is not compact. The store supplies the requests and the
 * authorization, and the window's width decides whether the link shows its icon.
 */
import { memo } from 'react';
import { StyleSheet, useWindowDimensions, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { palette } from '../../foundation/theme';
import { useTSelector } from '../../hooks/useTSelector';
import { openUrl } from '../../state/navigationActions';
import { IconButtonBadged } from '../Buttons/IconButtonBadged';
import { LazyContactSyncPrompt } from '../contacts/LazyContactSyncPrompt';
import { FriendShareLinkButton } from './FriendShareLinkButton';

interface Props {
  /** Leaves out the question for the contacts. */
  compact?: boolean;
  /**
   * Goes on the outermost view, after the widget's own `gap`, so it can place the widget or change
   * that gap.
   */
  style?: StyleProp<ViewStyle>;
}

/** The ways to more friends: one's own link, and the people one may know. */
export const OwnFriendWidget = memo(function OwnFriendWidget({ compact = false, style }: Props) {
  const dispatch = useDispatch();
  const numRequests = useTSelector(state => state.user.numFriendRequestPending);
  // On narrow screens the text needs it more.
  const hasRoom = useWindowDimensions().width >= 360;
  // A missing value counts as not authorized, so the prompt shows in that case too.
  const isAuthorized = useTSelector(state => state.user.isContactsAuthorized);
  return (
    <View style={[styles.ways, style]}>
      <View style={styles.row}>
        <FriendShareLinkButton iconVisible={hasRoom} style={styles.link} />
        <IconButtonBadged
          icon="account-multiple-plus"
          label="Add friends"
          badgeCount={numRequests}
          onPress={() => dispatch(openUrl({ url: 'zephora://friend_inviter' }))}
          style={[styles.add, compact && styles.narrow]}
        />
      </View>
      {!compact && !isAuthorized && <LazyContactSyncPrompt canRequestPermissions />}
    </View>
  );
});

/**
 * The button's list names `narrow` after `add`, so compact changes the width from 60 to 44 and
 * leaves the height at 60.
 */
const styles = StyleSheet.create({
  ways: { gap: 8 },
  row: { flexDirection: 'row', gap: 8 },
  link: { flex: 1 },
  narrow: { width: 44 },
  add: {
    width: 60,
    height: 60,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: palette.surface,
  },
});
