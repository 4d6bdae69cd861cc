/*
 * Turns the relation between the user and somebody else into one small button, or into nothing.
 * The relation's tie picks the label and what a press does: ask for friendship, open an
 * explanation, or nothing at all. The window's width decides how much fits on it.
 */
import { memo } from 'react';
import { useWindowDimensions } from 'react-native';
import { useDispatch } from 'react-redux';

import { Button } from '../../../Components/Buttons/Button';
import { palette } from '../../../foundation/theme';
import { useSelectPeep } from '../../../hooks/lookups';
import { useFriendRequest, useRelation } from '../../../hooks/relations';
import { openUrl } from '../../../state/navigationActions';
import type { Pk } from '../../../state/records';
import { hasAccount } from '../../../state/relations';

interface Props {
  peepId: Pk;
  autoFriend?: boolean;
}

/** Says whether somebody is a friend, and leads on to it when they are not. */
export const PeepFriendButton = memo(function PeepFriendButton({ peepId, autoFriend }: Props) {
  const dispatch = useDispatch();
  const peep = useSelectPeep(peepId);
  const { tie } = useRelation(peep, autoFriend);
  // On narrow screens the name needs it more.
  const { width } = useWindowDimensions();
  // At 375 wide there is an icon but the short "Accept"; from 390 on there is room for "Accept
  // Request", and below 360 the icon goes too.
  const hasRoom = width >= 360;
  const [ask, isAsking] = useFriendRequest(peepId);
  // Comes after all the hooks, since React needs them called in the same order on each render.
  if (!peep?.friendship_status || !hasAccount(peep)) return null;

  // Accepting and asking send the same request, so both buttons share the press and the loading
  // state.
  const asking = { icon: hasRoom ? 'plus' : undefined, loading: isAsking, onPress: ask } as const;
  switch (tie) {
    case 'self':
    case 'apart':
      return null;
    case 'friend':
      return (
        <Button
          text="Friends"
          icon={hasRoom ? 'account-multiple' : undefined}
          mode="outlined"
          color={palette.friend}
          compact
        />
      );
    case 'incoming': {
      // The button on the photo says it in full.
      const text = width < 390 ? 'Accept' : 'Accept Request';
      return <Button text={text} mode="outlined" color={palette.text} compact {...asking} />;
    }
    case 'outgoing':
      return <Button text="requested" mode="outlined" compact disabled />;
    case 'mayAsk':
      return <Button text="add friend" color={palette.friend} compact {...asking} />;
    // No request goes out from here; the press opens a page about sharing, with this person's pk
    // along.
    case 'stranger': {
      const explain = () =>
        dispatch(openUrl({ url: 'zephora://friend_sharing', params: { toPeepId: peepId } }));
      return (
        <Button
          text="add friend"
          icon={hasRoom ? 'plus' : undefined}
          mode="outlined"
          color={palette.icon}
          compact
          onPress={explain}
        />
      );
    }
  }
});
