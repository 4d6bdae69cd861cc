/*
 * Turns the relation between the user and somebody else into one button, or into none. Friends and
 * requests already sent give a disabled button, and a request received can be accepted. In the
 * remaining cases the button asks at once or opens the page about friend sharing. Accepting and
 * asking both run the same `ask` from `useFriendRequest`.
 */
import { memo } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { palette } from '../../foundation/theme';
import { useSelectPeep } from '../../hooks/lookups';
import { useFriendRequest, useRelation } from '../../hooks/relations';
import { openUrl } from '../../state/navigationActions';
import type { Pk } from '../../state/records';
import { Button } from '../Buttons/Button';

interface Props {
  peepId: Pk;
  /** The user may ask without further ado. */
  autofriend?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Where the user is on the way to being somebody's friend, and the next step. */
export const FriendStatusActionButton = memo(function FriendStatusActionButton({
  peepId,
  autofriend = false,
  style,
}: Props) {
  const dispatch = useDispatch();
  const { tie } = useRelation(useSelectPeep(peepId), autofriend);
  const [ask, isAsking] = useFriendRequest(peepId);
  // Spread last into each button, so the caller's style reaches whichever one is shown. The hooks
  // stand above the early returns because React needs them called in the same order on each
  // render.
  const look = { compact: true, style } as const;
  // Many have their own number in their phones.
  if (tie === 'self' || tie === 'apart') return null;
  if (tie === 'friend') return <Button text="Friends" icon="check" mode="outlined" disabled {...look} />;
  if (tie === 'outgoing') return <Button text="requested" mode="outlined" disabled {...look} />;
  if (tie === 'incoming')
    return (
      <Button
        text="Accept Request"
        mode="outlined"
        color={palette.text}
        loading={isAsking}
        onPress={ask}
        {...look}
      />
    );
  // With `autofriend` this is true for whatever tie is left here, so `explain` is reached only
  // without it.
  const mayAsk = tie === 'mayAsk' || autofriend;
  const explain = () => dispatch(openUrl({ url: 'zephora://friend_sharing', params: { toPeepId: peepId } }));
  return (
    <Button
      text="add friend"
      mode={mayAsk ? 'filled' : 'outlined'}
      color={mayAsk ? palette.friend : palette.text}
      loading={isAsking}
      onPress={mayAsk ? ask : explain}
      {...look}
    />
  );
});
