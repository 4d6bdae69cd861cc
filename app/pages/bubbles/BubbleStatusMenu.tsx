/*
 * Shows the user's status in a bubble as a button, and opens a menu with the ways to change it.
 * The stored status decides through choicesFor what is offered, and a pick is dispatched as a
 * request once it has been confirmed. The button's text is read from the store, so it changes only
 * when the status there does.
 */
import { memo, useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { useDispatch } from 'react-redux';

import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { Icon } from '../../Components/media/Icon';
import { MenuButton } from '../../Components/overlays/MenuButton';
import { MenuCell } from '../../Components/overlays/MenuCell';
import type { AccessLevel, JoinedStatus } from '../../foundation/access';
import { confirm } from '../../foundation/alert';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectOwnPbStatus } from '../../hooks/lookups';
import { userStringForPbStatus } from '../../state/accessLevels';
import type { Pk } from '../../state/records';
import { changeBubbleStatusRequest } from '../../state/slices/requestStatus';

interface Choice {
  title: string;
  question: string;
  /**
   * Spread into the request beside bubbleId, so the keys must be named as the request expects
   * them.
   */
  change: { joinedStatus?: JoinedStatus; accessLevel?: AccessLevel };
}

const INTERESTED: Choice = {
  title: 'Interested',
  question: 'Are you sure you want to change your RSVP status to interested?',
  change: { joinedStatus: 'MAYBE' },
};
const GOING: Choice = {
  title: 'Going',
  question: 'Are you sure you want to change your RSVP status to going?',
  change: { joinedStatus: 'YES' },
};
const LEAVE_EVENT: Choice = {
  title: 'Leave',
  question: 'Are you sure you want to leave? 😱',
  change: { joinedStatus: 'NO' },
};
/**
 * Ends the membership through accessLevel, whereas LEAVE_EVENT only answers 'NO' and leaves the
 * access level out of the request.
 */
const LEAVE_COMMUNITY: Choice = {
  title: 'Leave',
  question: "Are you sure you want to leave? You won't be able to see this page. 😱",
  change: { accessLevel: 'UNJOINED' },
};

/**
 * Only one of the two Leave choices may be in a list, because they share a title and the menu uses
 * titles as React keys.
 */
function choicesFor(joinedStatus?: string | null): Choice[] {
  if (!joinedStatus) return [LEAVE_COMMUNITY];
  // 'YES' gives Interested and Leave, 'MAYBE' gives Going and Leave. Any other status, such as
  // 'NO', finds no entry and gives Leave alone.
  const other = { YES: [INTERESTED], MAYBE: [GOING] }[joinedStatus] ?? [];
  return [...other, LEAVE_EVENT];
}

/** Says how the user belongs to a community, and lets them change their mind. */
export const BubbleStatusMenu = memo(function BubbleStatusMenu({ bubbleId }: { bubbleId: Pk }) {
  const dispatch = useDispatch();
  const status = useSelectOwnPbStatus(bubbleId);
  const [isOpen, setIsOpen] = useState(false);
  const close = () => setIsOpen(false);
  // Not every form of the status has this field, so its presence is tested before it is read. A
  // null leads to the choice for plain communities.
  const joinedStatus = 'joinedStatus' in status ? status.joinedStatus : null;

  const choose = async ({ question, change }: Choice) => {
    // A refusal returns before close(), so the menu stays open for another pick.
    if (!(await confirm({ title: '', text: question, confirm: 'Yes' }))) return;
    close();
    dispatch(changeBubbleStatusRequest({ bubbleId, ...change }));
  };
  return (
    <MenuButton
      isOpen={isOpen}
      onClose={close}
      button={
        <PressableOpacity aria-haspopup="menu" onPress={() => setIsOpen(true)} style={styles.anchor}>
          <Text style={type.title}>{userStringForPbStatus(status)}</Text>
          <Icon name="menu-down" size={22} color={palette.text} />
        </PressableOpacity>
      }
    >
      {choicesFor(joinedStatus).map(choice => (
        <MenuCell key={choice.title} title={choice.title} onPress={() => void choose(choice)} />
      ))}
    </MenuButton>
  );
});

const styles = StyleSheet.create({
  anchor: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
});
