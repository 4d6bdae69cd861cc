/*
 * Shows a bell whose menu has a single entry that flips the notification setting of the user's
 * membership. The setting is read from the store and changed by a dispatched request. No local
 * copy is kept, so icon, label and menu title change together when the store does.
 */
import { memo, useState } from 'react';
import { useDispatch } from 'react-redux';

import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { MenuButton } from '../../Components/overlays/MenuButton';
import { MenuCell } from '../../Components/overlays/MenuCell';
import { useMemoSelector } from '../../hooks/useTSelector';
import type { Pk } from '../../state/records';
import { makeSelectPbForBubblePk } from '../../state/selectors/memberships';
import { changeBubbleStatusRequest } from '../../state/slices/requestStatus';

/** Turns a community's notifications on and off. */
export const BubbleNotificationMenu = memo(function BubbleNotificationMenu({ bubbleId }: { bubbleId: Pk }) {
  const dispatch = useDispatch();
  // A membership that is not in the store counts as off, and the entry then offers to enable
  // notifications.
  const isOn = !!useMemoSelector(makeSelectPbForBubblePk, { bubbleId })?.notifications_enabled;
  const [isOpen, setIsOpen] = useState(false);
  const close = () => setIsOpen(false);
  // Sends the opposite of what is shown: while the bell is on, notificationsEnabled goes out as
  // false.
  const change = () => {
    dispatch(changeBubbleStatusRequest({ bubbleId, notificationsEnabled: !isOn }));
    close();
  };
  return (
    <MenuButton
      isOpen={isOpen}
      onClose={close}
      button={
        <OkoIconButton
          icon={isOn ? 'bell' : 'bell-off'}
          label={isOn ? 'Notifications are on' : 'Notifications are off'}
          size={22}
          onPress={() => setIsOpen(true)}
        />
      }
    >
      <MenuCell title={`${isOn ? 'Disable' : 'Enable'} Notifications`} onPress={change} />
    </MenuButton>
  );
});
