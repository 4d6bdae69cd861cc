import type { StyleProp, ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { palette } from '../../foundation/theme';
import { useCurrentPeepPkOr0 } from '../../hooks/lookups';
import { shareEntity } from '../../state/navigationActions';
import { Button } from '../Buttons/Button';

/** Brings people who are not here yet: the link that it shares makes them the user's friends. */
export function InviteButton({ style }: { style?: StyleProp<ViewStyle> }) {
  const dispatch = useDispatch();
  const pk = useCurrentPeepPkOr0();
  const invite = () => dispatch(shareEntity({ pk, entityType: 'Peep', autoFriend: true }));
  return <Button text="invite" mode="text" color={palette.friend} compact onPress={invite} style={style} />;
}
