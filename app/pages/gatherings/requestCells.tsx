/*
 * Draws gathering requests as rows of a person, a line on what happened and something at the end.
 * Three memoized cells cover the views: an application to be answered, an invite somebody sent,
 * and an invite to the current user. Each looks up its people in the store, draws nothing while
 * the person it shows is missing, and hands the rest to the shared Row. Answer fills the end of
 * the row where the user can decide, and the sent invite shows a plain status there.
 */
import { memo, type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { respondToGatheringRequest } from '../../api/endpoints/gatherings';
import { AnswerButtons } from '../../Components/Buttons/AnswerButtons';
import { PressableButton } from '../../Components/Buttons/PressableButton';
import { CroppedPhoto } from '../../Components/media/CroppedPhoto';
import { PeepName } from '../../Components/peeps/PeepName';
import { PlanCellWide } from '../../Components/plans/PlanCellWide';
import { TimeAgoText } from '../../Components/texts/TimeAgoText';
import { log } from '../../foundation/log';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { isolated } from '../../foundation/visibleText';
import { sentence } from '../../foundation/wording';
import { useCurrentPeepPk, useSelectHuddleOrGathering, useSelectPeep } from '../../hooks/lookups';
import { useAsk } from '../../hooks/useAsk';
import { openUrl } from '../../state/navigationActions';
import type { GatheringRequest, Peep } from '../../state/records';

interface RowProps {
  peep: Peep;
  /** The line below the name. */
  line: string;
  /**
   * Without it the row shows the line alone, with no time after it.
   */
  createdOn?: string;
  /**
   * Passed on to PeepName, and also drops the tagline, which leaves the row with the name and the
   * line.
   */
  nameOnly?: boolean;
  children: ReactNode;
}

/**
 * The whole row is a button that opens the person's profile, and the children sit inside it, at
 * the end. They wrap below the texts when the width does not suffice.
 */
function Row({ peep, line, createdOn, nameOnly, children }: RowProps) {
  const dispatch = useDispatch();
  const open = () =>
    dispatch(openUrl({ url: `zephora://peeps/${peep.pk}`, params: { referrer: 'GatheringApplication' } }));
  return (
    <PressableButton role="article" aria-label={peep.first_name} onPress={open} style={styles.row}>
      <CroppedPhoto photo={peep.photos?.[0]} style={styles.photo} />
      <View style={styles.texts}>
        <PeepName peep={peep} nameOnly={nameOnly} numberOfLines={1} />
        <Text style={type.detail}>
          {line} {createdOn && <TimeAgoText timeIso={createdOn} />}
        </Text>
        {!nameOnly && !!peep.tagline && (
          <Text style={type.caption} numberOfLines={1}>
            {peep.tagline}
          </Text>
        )}
      </View>
      {children}
    </PressableButton>
  );
}

/**
 * Offers the answers only while the request is PENDING; any other status is printed as it stands.
 * The buttons thus give way to the text once the request passed in carries the new status, not at
 * the moment of the press.
 */
function Answer({ request, color }: { request: GatheringRequest; color?: string }) {
  // The flag is handed to the buttons, so that they can show that an answer is under way.
  const [respond, isResponding] = useAsk(respondToGatheringRequest);
  if (request.status !== 'PENDING') return <Text style={type.detail}>{request.status}</Text>;
  return (
    <AnswerButtons
      color={color}
      isAnswering={isResponding}
      onAnswer={status => void respond({ gatheringRequestPk: request.pk, status })}
    />
  );
}

interface Props {
  gatheringRequest: GatheringRequest;
}

/** Somebody asks to join. */
export const GatheringApplicationCell = memo(function GatheringApplicationCell({ gatheringRequest }: Props) {
  const applicant = useSelectPeep(gatheringRequest.peep_from);
  // The request holds only the key of the peep, so the row has to wait until that record is in the
  // store.
  if (!applicant) return null;
  const { created_on: createdOn } = gatheringRequest;
  return (
    <Row peep={applicant} line="Applied" createdOn={createdOn}>
      <Answer request={gatheringRequest} />
    </Row>
  );
});

/**
 * IGNORED reads the same as PENDING, so whoever sees the row cannot tell that the invite was
 * ignored. A status without an entry gives an empty text.
 */
const INVITE_STATES: Partial<Record<GatheringRequest['status'], string>> = {
  PENDING: 'Invite Sent',
  IGNORED: 'Invite Sent',
  ACCEPTED: 'Invite Accepted',
};

/** Somebody was asked to join. */
export const GatheringInviteCell = memo(function GatheringInviteCell({ gatheringRequest }: Props) {
  const { peep_from: from, peep_to: to, status, created_on: createdOn } = gatheringRequest;
  const invitee = useSelectPeep(to);
  const inviter = useSelectPeep(from);
  const isOwn = useCurrentPeepPk() === from;
  // Only the invitee is needed for the row. A missing inviter merely leaves the name in the line
  // undefined, unless the user is the inviter and the line says "You".
  if (!invitee) return null;
  const who = isOwn ? 'You' : inviter?.first_name;
  return (
    <Row peep={invitee} line={sentence`${who} invited`} createdOn={createdOn}>
      <Text style={type.detail}>{INVITE_STATES[status]}</Text>
    </Row>
  );
});

/** Somebody asks the user to join, with the event if there is one. */
export const OwnInviteCell = memo(function OwnInviteCell({ gatheringRequest }: Props) {
  const { peep_from: from, peep_to: to, gathering, created_on: createdOn } = gatheringRequest;
  const inviter = useSelectPeep(from);
  // May be missing: the line then ends at "invited you", and no plan is drawn below the row.
  const convo = useSelectHuddleOrGathering(gathering);
  const isForUser = useCurrentPeepPk() === to;
  // Answering is for the invited person alone, so a request to somebody else is logged and then
  // draws nothing. This check comes after the hooks, which have to run in the same order on each
  // render.
  if (!isForUser) log('Do not use this cell with any GatheringRequests not to current user.', true);
  if (!inviter || !isForUser) return null;
  return (
    <View>
      <Row
        peep={inviter}
        nameOnly
        line={convo?.name ? `invited you to ${isolated(convo.name)}` : 'invited you'}
        createdOn={createdOn}
      >
        <Answer request={gatheringRequest} color={palette.plan} />
      </Row>
      {!!convo?.plan_primary && <PlanCellWide planId={convo.plan_primary} style={styles.plan} />}
    </View>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    columnGap: 12,
    minHeight: 72,
    paddingHorizontal: 12,
    paddingVertical: 8,
  },
  photo: { width: 40, height: 40, borderRadius: 20 },
  // On narrow phones the answers stand below them.
  texts: { flex: 1, minWidth: 160 },
  plan: { marginHorizontal: 8 },
});
