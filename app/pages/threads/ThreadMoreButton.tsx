/*
 * Offers the menu of a post: album, notifications, profile, report, share, removal and the
 * marketplace, depending on who looks at it. One piece of state says whether the menu, the report
 * or the removal of the author is open. Most changes to the post go through change, which closes
 * the menu, asks the server and confirms in a snack if it is given a text. The steps that are hard
 * to undo ask for a confirmation first.
 */
import { memo, useState } from 'react';
import { useDispatch } from 'react-redux';

import { deleteForumThread, postPeepForumThread, patchThread } from '../../api/endpoints/forum';
import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { MenuButton } from '../../Components/overlays/MenuButton';
import { MenuCell } from '../../Components/overlays/MenuCell';
import { ReportMenu } from '../../Components/overlays/ReportMenu';
import { RemovePeepMenu } from '../../Components/peeps/RemovePeepMenu';
import { confirm } from '../../foundation/alert';
import { notDone } from '../../foundation/errors';
import { devTeamPrefix } from '../../foundation/wording';
import {
  useCurrentPeepPk,
  useIsDevTeam,
  useRecord,
  useSelectBubble,
  useSelectOwnPbStatus,
  useSelectPeep,
} from '../../hooks/lookups';
import { useAsk } from '../../hooks/useAsk';
import { openForumThreadShare } from '../../navigation/sharing';
import { canRemove } from '../../state/accessLevels';
import type { PeepBubble, Pk } from '../../state/records';
import { confirmInSnack } from '../../state/slices/globalSnacks';

/**
 * Null and undefined show as an empty box, just like false.
 */
const check = (isOn?: boolean | null) => (isOn ? 'checkbox-marked' : 'checkbox-blank-outline');

interface Props {
  forumThreadPk: Pk;
  /**
   * Decided by the parent. It opens the removal of someone else's post, but removing the author
   * also needs canRemoveAuthor.
   */
  canMod: boolean;
}

/** What one can do with a post as a whole. */
export const ThreadMoreButton = memo(function ThreadMoreButton({ forumThreadPk, canMod }: Props) {
  const dispatch = useDispatch();
  // One value instead of three flags, so two overlays can't be open at once: choosing "Report"
  // replaces 'menu' with 'report' and thereby closes the menu.
  const [open, setOpen] = useState<'menu' | 'report' | 'removal' | null>(null);
  const thread = useRecord('forumThreads', forumThreadPk);
  const author = useSelectPeep(thread?.peep);
  const bubble = useSelectBubble(thread?.bubble);
  const isStaff = useIsDevTeam();
  // While nothing is loaded both sides may be undefined and thus equal; that has no effect, as
  // nothing is drawn without a thread.
  const isOwn = useCurrentPeepPk() === thread?.peep;
  // The user's own level in the post's community, to be held against the author's level there.
  const { accessLevel } = useSelectOwnPbStatus(thread?.bubble);
  // Whoever posts here need not be a member.
  const canRemoveAuthor = isStaff || canRemove(accessLevel, thread?.bubble_access_level ?? 'UNJOINED');
  const [patch] = useAsk(patchThread);
  // Whoever tidies up a post chooses both in a row.
  const [patchAlbum] = useAsk(patchThread);
  // Called directly from its cell and not through change, so it shows no snack of its own on
  // success. The cell appears only if notifications_enabled is true or false; null or undefined
  // leaves it out.
  const [setNotifications] = useAsk(postPeepForumThread);
  const [remove] = useAsk(deleteForumThread, { failed: notDone('The post', 'removed') });
  const close = () => setOpen(null);

  // Takes the fields to change and, if wanted, the words to show afterwards. Callers reckon both
  // from the thread as it was drawn, so the text describes the step from that state.
  const change = async (changes: Omit<Parameters<typeof patch>[0], 'forumThreadPk'>, text?: string) => {
    close();
    // Tests whether the key is present and not its value: { inAlbum: false } must go to patchAlbum
    // as well.
    const ask = 'inAlbum' in changes ? patchAlbum : patch;
    const answer = await ask({ forumThreadPk, ...changes });
    // No answer means no confirmation, so the snack never claims a change that didn't come back
    // from the server.
    if (answer && text) dispatch(confirmInSnack(text));
  };
  // The menu closes before the dialog opens, and the request waits for a yes.
  const askToRemove = async () => {
    close();
    const isSure = await confirm({
      title: 'Are you sure you want to remove this post?',
      text: '😱',
      confirm: 'Yes',
      destructive: true,
    });
    if (isSure) void remove({ forumThreadPk });
  };
  // The places that print the name are drawn only when bubble is known; the fallback keeps the
  // type a plain string.
  const bubbleName = bubble?.display_name ?? '';
  const staff = devTeamPrefix(isStaff);
  // Serves the question and the menu cell alike, so both name the same direction.
  const move = thread?.is_marketplace ? 'Remove from' : 'Move to';
  const askToMove = async () => {
    close();
    const isSure = await confirm({
      title: `Are you sure you want to ${move} marketplace?`,
      text: thread?.is_marketplace ? undefined : 'this will remove all likes on this post',
      confirm: 'Yes',
    });
    // The thread is the one from the render in which the cell was pressed. The question and the
    // change therefore agree, even if the record is updated while the dialog is open. An unset
    // is_marketplace becomes true.
    if (isSure) void change({ isMarketplace: !thread?.is_marketplace });
  };

  // Comes after the hooks, which React needs in the same order on each render.
  if (!thread) return null;
  // The state before the tap: if it is true, the cell asks for false and the snack speaks of a
  // removal.
  const inAlbum = !!thread.album;
  return (
    <>
      <MenuButton
        isOpen={open === 'menu'}
        onClose={close}
        button={<OkoIconButton icon="dots-vertical" label="More" onPress={() => setOpen('menu')} />}
      >
        {isOwn && bubble && !!thread.image_url && (
          <MenuCell
            icon={check(inAlbum)}
            title="In Album"
            onPress={() =>
              void change(
                { inAlbum: !inAlbum },
                inAlbum ? `Removed post from ${bubbleName} Album` : `Added post to your ${bubbleName} Album!`,
              )
            }
          />
        )}
        {typeof thread.notifications_enabled === 'boolean' && (
          <MenuCell
            icon={check(thread.notifications_enabled)}
            title="Notifications Enabled"
            onPress={() =>
              void setNotifications({ forumThreadPk, notificationsEnabled: !thread.notifications_enabled })
            }
          />
        )}
        {isOwn ? (
          <MenuCell
            icon={check(thread.show_on_timeline)}
            title="Show on profile"
            onPress={() =>
              void change(
                { showOnTimeline: !thread.show_on_timeline },
                thread.show_on_timeline
                  ? 'Removed post from your profile. Add it back by editing this post in the "My Stuff" tab on your profile page'
                  : 'Added post to your profile. Remove it by editing this post from your profile page.',
              )
            }
          />
        ) : (
          <MenuCell icon="alert" title="Report" onPress={() => setOpen('report')} />
        )}
        <MenuCell
          icon="share"
          title="Share Post"
          onPress={() => author && void openForumThreadShare(thread, author.first_name ?? '')}
        />
        {(isOwn || canMod) && (
          <MenuCell icon="delete" title={`${staff}Remove`} onPress={() => void askToRemove()} />
        )}
        {!isOwn && canMod && canRemoveAuthor && author && bubble && (
          <MenuCell
            icon="account-remove"
            title={`${staff}Remove ${author.first_name} from ${bubbleName}`}
            onPress={() => setOpen('removal')}
          />
        )}
        {isStaff && <MenuCell title={`${staff} ${move} marketplace`} onPress={() => void askToMove()} />}
      </MenuButton>
      <ReportMenu
        isVisible={open === 'report'}
        entityId={forumThreadPk}
        entityIdType="forum_thread_id"
        entityRepr="post"
        onDismiss={close}
      />
      {author && bubble && (
        <RemovePeepMenu
          isVisible={open === 'removal'}
          // The server finds the membership by the person and the community.
          membership={{ peep: author.pk, bubble: bubble.pk } as PeepBubble}
          firstName={author.first_name ?? ''}
          placeName={bubbleName}
          onDismiss={close}
        />
      )}
    </>
  );
});
