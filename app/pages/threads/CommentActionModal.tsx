/*
 * Shows what can be done with one comment: reply, remove, report or cancel. The card is visible as
 * long as the parent gives an id, and it goes when the parent clears that id. Removing and
 * reporting both outlast the card: a removal keeps the ids it was started with, and a report has
 * its own copy of the id in state.
 */
import { useState } from 'react';
import { Text } from 'react-native';
import { useDispatch, useStore } from 'react-redux';

import { countRemovedComment } from '../../api/comments';
import { deleteForumComment } from '../../api/endpoints/forum';
import { BottomCard } from '../../Components/overlays/BottomCard';
import { MenuCell } from '../../Components/overlays/MenuCell';
import { ReportMenu } from '../../Components/overlays/ReportMenu';
import { PeepName } from '../../Components/peeps/PeepName';
import { confirm } from '../../foundation/alert';
import { notDone } from '../../foundation/errors';
import { type } from '../../foundation/type';
import { devTeamPrefix } from '../../foundation/wording';
import { useCurrentPeepPk, useIsDevTeam, useRecord, useSelectPeep } from '../../hooks/lookups';
import { useAsk } from '../../hooks/useAsk';
import { syncEntities } from '../../state/entities';
import type { Pk } from '../../state/records';
import type { RootState } from '../../state/rootReducer';
import { confirmInSnack } from '../../state/slices/globalSnacks';

interface RemoveProps {
  forumThreadPk: Pk;
  forumCommentPk: Pk;
  onDismiss: () => void;
}

/** One for each comment: the next one can go while the answer about the last is on its way. */
function RemoveCell({ forumThreadPk, forumCommentPk, onDismiss }: RemoveProps) {
  const dispatch = useDispatch();
  const store = useStore<RootState>();
  // Changes the label only. Whether the cell is there at all is decided by the modal below.
  const isStaff = useIsDevTeam();
  const [remove] = useAsk(deleteForumComment, { failed: notDone('The comment', 'removed') });
  const askToRemove = async () => {
    const isSure = await confirm({
      title: 'Are you sure you want to delete this comment?',
      text: '😱',
      confirm: 'Yes',
      destructive: true,
    });
    // A refusal leaves the card open, so another action can still be chosen.
    if (!isSure) return;
    // Closes the card before the request starts. What follows needs only the ids, the store and
    // dispatch, so it runs on without the card.
    onDismiss();
    // Without a truthy answer the records stay untouched and no success is announced.
    if (!(await remove({ forumCommentPk }))) return;
    // The state is read after the answer, not at the press, so whatever changed in the meantime is
    // taken into account.
    const entities = countRemovedComment(store.getState(), forumThreadPk, forumCommentPk);
    dispatch(syncEntities({ response: { entities } }));
    dispatch(confirmInSnack('This comment was removed'));
  };
  return (
    <MenuCell icon="delete" title={`${devTeamPrefix(isStaff)}Remove`} onPress={() => void askToRemove()} />
  );
}

interface Props {
  forumThreadPk: Pk;
  /**
   * Null while no comment is chosen, which hides the card.
   */
  forumCommentId: Pk | null;
  /** The user looks after the place where the comment stands. */
  isParentOwner: boolean;
  /**
   * Nothing here closes the card after this call, so the parent has to do that as well.
   */
  onPressReply: (pk: Pk) => void;
  onDismiss: () => void;
}

/** What one can do with a comment. */
export function CommentActionModal({
  forumThreadPk,
  forumCommentId,
  isParentOwner,
  onPressReply,
  onDismiss,
}: Props) {
  // Missing while there is no id. The title then does without a name.
  const comment = useRecord('forumComments', forumCommentId);
  const author = useSelectPeep(comment?.peep);
  const isStaff = useIsDevTeam();
  const isOwn = useCurrentPeepPk() === comment?.peep;
  // Not cleared when the report is closed, only replaced by the next one. The menu so keeps its
  // key and its id while it goes away.
  const [reportedPk, setReportedPk] = useState<Pk | null>(null);
  const [isReporting, setIsReporting] = useState(false);
  const report = () => {
    // The parent may clear the id here, but forumCommentId is still the value of this render, so
    // the next line stores the right comment.
    onDismiss();
    setReportedPk(forumCommentId);
    setIsReporting(true);
  };
  return (
    <>
      <BottomCard
        isVisible={!!forumCommentId}
        title={author ? `Comment from ${author.first_name}` : 'Comment'}
        heading={
          author && (
            <Text style={type.title}>
              Comment from <PeepName peep={author} fontSize={16} handleFontSize={16} />
            </Text>
          )
        }
        onDismiss={onDismiss}
      >
        <MenuCell icon="reply" title="Reply" onPress={() => forumCommentId && onPressReply(forumCommentId)} />
        {!!forumCommentId && (isOwn || isParentOwner || isStaff) && (
          <RemoveCell
            key={forumCommentId}
            forumThreadPk={forumThreadPk}
            forumCommentPk={forumCommentId}
            onDismiss={onDismiss}
          />
        )}
        <MenuCell icon="alert" title="Report" onPress={report} />
        <MenuCell title="cancel" onPress={onDismiss} />
      </BottomCard>
      <ReportMenu
        // The answer about one comment must not close the report of the next.
        key={reportedPk}
        isVisible={isReporting}
        entityId={reportedPk}
        entityIdType="forum_comment_id"
        entityRepr="comment"
        onDismiss={() => setIsReporting(false)}
      />
    </>
  );
}
