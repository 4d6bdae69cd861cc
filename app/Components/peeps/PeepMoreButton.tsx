/*
 * Puts a "More" button on screen whose menu acts on one person: sharing, unfriending, unmatching,
 * blocking, reporting, booting or placing in limbo. Which cells appear depends on friendship, the
 * account, the chat it was opened from and the user's own rights. Destructive choices go through
 * ask, which closes the menu, waits for a confirmation, and then either calls an endpoint through
 * useAsk or dispatches a request action. The endpoint calls leave the screen in their done
 * callbacks, while blocking is noticed through the person's _inactive flag. Reporting needs no
 * confirmation and opens ReportMenu under a flag of its own.
 */
import { memo, useState } from 'react';
import { useDispatch } from 'react-redux';

import { bootFromHuddle } from '../../api/endpoints/chat';
import { unfriend as unfriendPeep, unmatch as endMatch } from '../../api/endpoints/friends';
import { confirm } from '../../foundation/alert';
import { devTeamPrefix } from '../../foundation/wording';
import {
  useCurrentPeepPk,
  useIsDevTeam,
  useSelectMatchHead,
  useSelectOwnPeepConvo,
  useSelectPeep,
} from '../../hooks/lookups';
import { useUpdateEffect } from '../../hooks/renders';
import { useAsk } from '../../hooks/useAsk';
import { useCloseScreen } from '../../hooks/useCloseScreen';
import { useTSelector } from '../../hooks/useTSelector';
import { openPeepShare } from '../../navigation/sharing';
import { canRemove } from '../../state/accessLevels';
import type { Pk } from '../../state/records';
import { getIsFriend, getMatchId, hasAccount } from '../../state/relations';
import { blockPeepConf, limboPeepConf } from '../../state/requestConfs';
import { inDialog } from '../../state/sequels';
import { OkoIconButton } from '../Buttons/OkoIconButton';
import { MenuButton } from '../overlays/MenuButton';
import { MenuCell } from '../overlays/MenuCell';
import { ReportMenu } from '../overlays/ReportMenu';

const STILL_VISIBLE = "You will both still be able see each others' profiles.";

/** Nobody boots a host, or whoever has the same rank. Of large groups the app doesn't know everybody's. */
function useCanBoot(peepId: Pk, convoPk?: Pk | null) {
  const own = useSelectOwnPeepConvo(convoPk);
  const theirLevel = useTSelector(({ entities }) =>
    convoPk
      ? entities.peepConvos.all().find(({ convo, peep }) => convo === convoPk && peep === peepId)
          ?.access_level
      : undefined,
  );
  // Without a chat the answer is false. With one, a missing peepConvos row leaves theirLevel
  // undefined and the answer is true, so a level that isn't loaded doesn't hide the cell; a known
  // level is left to canRemove.
  return !!convoPk && (!theirLevel || canRemove(own?.access_level, theirLevel));
}

interface Props {
  peepId: Pk;
  /** The one-to-one chat in whose bar the button stands. */
  fromConvoId?: Pk | null;
  /** A group chat that the user moderates. */
  bootableFromConvoId?: Pk | null;
}

/** What one can do about another person. */
export const PeepMoreButton = memo(function PeepMoreButton({
  peepId,
  fromConvoId,
  bootableFromConvoId,
}: Props) {
  const dispatch = useDispatch();
  const peep = useSelectPeep(peepId);
  // The chat's key is also the key of the match, here and in unmatch below.
  const match = useSelectMatchHead(fromConvoId);
  const isOwn = useCurrentPeepPk() === peepId;
  const isDevTeam = useIsDevTeam();
  const [isOpen, setIsOpen] = useState(false);
  const [isReporting, setIsReporting] = useState(false);

  const firstName = peep?.first_name ?? '';
  // Either record is enough. Unfriend needs this to be true and Unmatch needs it to be false, so
  // the menu doesn't show both.
  const isFriend = getIsFriend(peep) || !!match?.is_friend;
  const isReportable = !isOwn && hasAccount(peep);
  const canBoot = useCanBoot(peepId, bootableFromConvoId);
  const close = () => setIsOpen(false);
  const closeScreen = useCloseScreen();
  const [askToUnfriend] = useAsk(unfriendPeep, {
    done() {
      // Only the chat is left after unfriending; opened from elsewhere, the button's screen stays.
      if (fromConvoId) closeScreen();
    },
  });
  const [askToBoot] = useAsk(bootFromHuddle, {
    done: closeScreen,
    next: () => inDialog(`Booted ${firstName}`),
  });
  const [askToUnmatch] = useAsk(endMatch, { done: closeScreen });

  /** Closes the menu, and does it once the user has agreed. */
  const ask =
    (title: string, text: string, act: () => unknown, yes = 'Yes') =>
    async () => {
      // The menu closes before the dialog is awaited, so it is gone whatever the answer. If the
      // user declines, act isn't called and nothing else changes.
      close();
      if (await confirm({ title, text, confirm: yes, destructive: true })) act();
    };

  const unfriend = ask(`Are you sure you want to unfriend ${firstName || 'them'}? 😱`, STILL_VISIBLE, () =>
    askToUnfriend({ peepId }),
  );
  const unmatch = ask(`Are you sure you want to unmatch ${firstName || 'them'}? 😱`, STILL_VISIBLE, () => {
    if (fromConvoId) void askToUnmatch({ matchPk: fromConvoId });
  });
  // The match comes from the person's record and not from fromConvoId, so blocking also works
  // where no chat was passed.
  const block = ask(`Are you sure you want to block ${firstName || 'them'}? 😱`, '', () =>
    dispatch(blockPeepConf.requestAction({ peepId, matchId: getMatchId(peep) })),
  );
  // The chat closes with whoever was blocked, as their page does.
  const isGone = !!peep?._inactive;
  // A dispatched request offers no done callback here, so the store's change of _inactive is what
  // tells that the block took effect.
  useUpdateEffect(() => {
    if (isGone && fromConvoId) closeScreen();
  }, [isGone]);
  const boot = ask(
    `Are you sure you boot ${firstName || 'them'}?`,
    `${firstName || 'They'} will not be able to rejoin this group chat.`,
    () => bootableFromConvoId && askToBoot({ convoPk: bootableFromConvoId, peepId }),
    'Boot',
  );
  const limbo = ask(`Are you sure you want to place ${firstName || 'this user'} in limbo?`, '😱', () =>
    dispatch(limboPeepConf.requestAction({ peepId })),
  );
  const report = () => {
    // ReportMenu stands beside MenuButton and not inside it, so closing the menu doesn't take the
    // report form away.
    close();
    setIsReporting(true);
  };

  return (
    <>
      <MenuButton
        isOpen={isOpen}
        onClose={close}
        button={<OkoIconButton icon="dots-vertical" label="More" onPress={() => setIsOpen(true)} />}
      >
        <MenuCell icon="share" title="Share profile" onPress={() => peep && void openPeepShare(peep)} />
        {isFriend && (
          <MenuCell icon="account-multiple-remove" title={`Unfriend ${firstName}`} onPress={unfriend} />
        )}
        {!!fromConvoId && !isFriend && (
          <MenuCell icon="account-multiple-remove" title="Unmatch" onPress={unmatch} />
        )}
        {isReportable && <MenuCell icon="cancel" title={`Block ${firstName}`} onPress={block} />}
        {isReportable && <MenuCell icon="alert" title="Report" onPress={report} />}
        {canBoot && <MenuCell icon="account-remove" title="Boot from group chat" onPress={boot} />}
        {isDevTeam && peep && (
          <MenuCell title={`${devTeamPrefix(true)}♾️ Limbo ${firstName}`} onPress={limbo} />
        )}
      </MenuButton>
      <ReportMenu
        isVisible={isReporting}
        entityId={peepId}
        entityIdType="peep_id"
        entityRepr={firstName}
        onDismiss={() => setIsReporting(false)}
      />
    </>
  );
});
