import { memo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { MenuCell } from '../../Components/overlays/MenuCell';
import { PopupMenu } from '../../Components/overlays/PopupMenu';
import { palette } from '../../foundation/theme';
import { useMemoSelector } from '../../hooks/useTSelector';
import type { Pk } from '../../state/records';
import { makeSelectPbForBubblePk } from '../../state/selectors/memberships';
import { changeBubbleStatusRequest } from '../../state/slices/requestStatus';

/** Turns a community's notifications on and off. */
export const BubbleNotificationMenu = memo(function BubbleNotificationMenu({ bubbleId }: { bubbleId: Pk }) {
  const dispatch = useDispatch();
  const isOn = !!useMemoSelector(makeSelectPbForBubblePk, { bubbleId })?.notifications_enabled;
  const button = useRef<View>(null);
  const [isOpen, setIsOpen] = useState(false);
  const close = () => setIsOpen(false);
  const change = () => {
    dispatch(changeBubbleStatusRequest({ bubbleId, notificationsEnabled: !isOn }));
    close();
  };
  return (
    <View ref={button}>
      <OkoIconButton
        icon={isOn ? 'bell' : 'bell-off'}
        label={isOn ? 'Notifications are on' : 'Notifications are off'}
        size={22}
        onPress={() => setIsOpen(true)}
      />
      <PopupMenu anchor={button} visible={isOpen} onDismiss={close}>
        <MenuCell title={`${isOn ? 'Disable' : 'Enable'} Notifications`} onPress={change} />
        <View style={styles.divider} />
        <MenuCell title="Cancel" onPress={close} />
      </PopupMenu>
    </View>
  );
});

const styles = StyleSheet.create({
  divider: { height: StyleSheet.hairlineWidth, backgroundColor: palette.divider },
});
