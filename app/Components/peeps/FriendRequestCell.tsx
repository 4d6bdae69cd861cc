/*
 * Draws one friend request as a row about the other person, whichever side asked. A received
 * request that is still pending ends in answer buttons, any other in its status as text. The
 * answer goes out through `respondToFriendRequest`, and the row changes once the request or the
 * person in the store does.
 */
import { memo } from 'react';
import { Text } from 'react-native';
import { useDispatch } from 'react-redux';

import { respondToFriendRequest } from '../../api/endpoints/friends';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useCurrentPeepPk, useSelectPeep } from '../../hooks/lookups';
import { useAsk } from '../../hooks/useAsk';
import { openUrl } from '../../state/navigationActions';
import type { FriendRequest } from '../../state/records';
import { getIsFriend } from '../../state/relations';
import { AnswerButtons } from '../Buttons/AnswerButtons';
import { TimeAgoText } from '../texts/TimeAgoText';
import { PeepRow } from './PeepRow';

interface Props {
  friendRequest: FriendRequest;
}

/**
 * A component of its own, so the state of the asking exists just for rows that can be answered,
 * and each row shows its own progress.
 */
function Answer({ friendRequest: { pk: friendRequestPk } }: Props) {
  const [respond, isResponding] = useAsk(respondToFriendRequest);
  return (
    <AnswerButtons
      color={palette.friend}
      isAnswering={isResponding}
      onAnswer={status => void respond({ friendRequestPk, status })}
    />
  );
}

/** Somebody who asked to be friends, or was asked. */
export const FriendRequestCell = memo(function FriendRequestCell({ friendRequest }: Props) {
  const { peep_from: from, peep_to: to, created_on: createdOn } = friendRequest;
  const dispatch = useDispatch();
  // Decides both whom the row shows and whether it can be answered: the sender for a request that
  // came in, the receiver for one that went out.
  const isReceived = useCurrentPeepPk() === to;
  const peep = useSelectPeep(isReceived ? from : to);
  if (!peep) return null;
  // The list is told of a new friend before it is of their answer.
  const status = getIsFriend(peep) ? 'ACCEPTED' : friendRequest.status;
  const open = () =>
    dispatch(openUrl({ url: `zephora://peeps/${peep.pk}`, params: { referrer: 'FriendRequest' } }));
  // Uses the corrected status, not the record's own. For somebody who is a friend already, a
  // record that still says `PENDING` shows "ACCEPTED" and no buttons. A pending request that the
  // user sent shows "PENDING", since only the other side can answer it.
  const end =
    isReceived && status === 'PENDING' ? (
      <Answer friendRequest={friendRequest} />
    ) : (
      <Text style={type.caption}>{status}</Text>
    );
  return (
    <PeepRow peep={peep} photoSize={43} onPress={open} end={end}>
      {!!createdOn && (
        <Text style={type.caption} numberOfLines={2}>
          requested <TimeAgoText timeIso={createdOn} />
        </Text>
      )}
      {!!peep.tagline && (
        <Text style={type.caption} numberOfLines={1}>
          {peep.tagline}
        </Text>
      )}
    </PeepRow>
  );
});
