/*
 * Offers the changes one member may make to another's standing in a community or a chat. The
 * levels come from comparing the user's own access with the member's, and each becomes an entry in
 * the menu. Choosing one asks for confirmation and then applies it, except for removal, which
 * hands over to a menu of its own. Community and chat run through the same code, told apart by
 * whether the membership has a `bubble` or a `convo` key.
 */
import { memo, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import type { AccessLevel } from '../../foundation/access';
import { confirm } from '../../foundation/alert';
import { palette } from '../../foundation/theme';
import {
  useSelectBubble,
  useSelectHuddleOrGathering,
  useSelectOwnPbStatus,
  useSelectOwnPeepConvo,
  useSelectPeep,
} from '../../hooks/lookups';
import { allowedAccessLevelChanges } from '../../state/accessLevels';
import { OkoIconButton } from '../Buttons/OkoIconButton';
import { MenuButton } from '../overlays/MenuButton';
import { MenuCell } from '../overlays/MenuCell';
import { RemovePeepMenu } from './RemovePeepMenu';
import { useAccessLevelChange, type Membership } from './useAccessLevelChange';

/**
 * A missing `question` has a meaning: `choose` takes it as the sign to open the removal menu. A
 * level added here without one would end up there too, and a level missing here would give an
 * entry with an empty title.
 */
const changes: Partial<Record<AccessLevel, { title: string; question?: string }>> = {
  ADMIN: {
    title: 'Make Admin',
    question:
      'Are you sure you want to make them an admin? They will be able to edit this page, remove regular members, and add new mods.',
  },
  MOD: {
    title: 'Make Mod',
    question:
      'Are you sure you want to make them a mod? They will be able to remove posts and comments, notify members when they post, and remove regular members. They will not be able to edit any page info or promote other mods.',
  },
  STANDARD: {
    title: 'Make regular member',
    question: 'Are you sure you want to demote them? They will still be a member.',
  },
  REMOVED: { title: 'Remove member' },
};
/**
 * Needed apart from the table, since the target level `STANDARD` alone does not tell a demotion
 * from a return.
 */
const TAKE_BACK = 'Are you sure you want to let them back in? They will be a regular member.';

/** What the user may make of another member. */
export function useAllowedChanges(membership: Membership): readonly AccessLevel[] {
  // Both lookups run for either kind of membership, as hooks cannot be called conditionally; the
  // one that does not apply gets null.
  const own = useSelectOwnPeepConvo('convo' in membership ? membership.convo : null);
  const status = useSelectOwnPbStatus('bubble' in membership ? membership.bubble : null);
  const level = 'convo' in membership ? own?.access_level : status.accessLevel;
  // The user's own level comes first and the member's second. Swapping them would offer what the
  // member may do to the user.
  return allowedAccessLevelChanges(level, membership.access_level);
}

interface Props {
  /** The member's place in a community or a chat. */
  peepRel: Membership;
  navigateToProfile: () => void;
  iconButtonSize?: number;
  style?: StyleProp<ViewStyle>;
}

/** What those who run a community or a chat can do about a member. */
export const PeepMemberMenu = memo(function PeepMemberMenu({
  peepRel,
  navigateToProfile,
  iconButtonSize = 20,
  style,
}: Props) {
  const peep = useSelectPeep(peepRel.peep);
  const bubble = useSelectBubble('bubble' in peepRel ? peepRel.bubble : null);
  const convo = useSelectHuddleOrGathering('convo' in peepRel ? peepRel.convo : null);
  const levels = useAllowedChanges(peepRel);
  const change = useAccessLevelChange(peepRel);
  const [isOpen, setIsOpen] = useState(false);
  const [isRemoving, setIsRemoving] = useState(false);
  const placeName = bubble?.display_name ?? convo?.name;
  // A menu needs the person and at least one of the two places. Checking here, after the hooks,
  // lets the code below use `peep` freely.
  if (!peep || (!bubble && !convo)) return null;

  const close = () => setIsOpen(false);
  // Going from `REMOVED` to `STANDARD` asks `TAKE_BACK`, and going from `MOD` to `STANDARD` asks
  // about demoting. `REMOVED` has no text, so it skips the question and opens the removal menu.
  const choose = async (level: AccessLevel) => {
    const isBack = level === 'STANDARD' && peepRel.access_level === 'REMOVED';
    const text = isBack ? TAKE_BACK : changes[level]?.question;
    // Answering no returns before `close`, which leaves the menu open for another choice.
    if (text && !(await confirm({ title: '', text, confirm: 'Yes' }))) return;
    close();
    // The text was confirmed above, so the change goes out at once.
    if (text) change(level);
    else setIsRemoving(true);
  };
  // Closes first, so that the menu is not still open when the user comes back from the profile.
  const goToProfile = () => {
    close();
    navigateToProfile();
  };

  // The removal menu stands beside the `MenuButton` and has its own state, so it can open once the
  // first menu has closed.
  return (
    <>
      <MenuButton
        isOpen={isOpen}
        onClose={close}
        button={
          <OkoIconButton
            icon="dots-horizontal"
            label={`Manage ${peep.first_name}`}
            size={iconButtonSize}
            iconColor={palette.textMedium}
            onPress={() => setIsOpen(true)}
            style={style}
          />
        }
      >
        <MenuCell title="Go to profile" onPress={goToProfile} />
        {levels.map(level => (
          <MenuCell key={level} title={changes[level]?.title ?? ''} onPress={() => void choose(level)} />
        ))}
      </MenuButton>
      <RemovePeepMenu
        isVisible={isRemoving}
        membership={peepRel}
        firstName={peep.first_name ?? ''}
        placeName={placeName ?? ''}
        onDismiss={() => setIsRemoving(false)}
      />
    </>
  );
});
