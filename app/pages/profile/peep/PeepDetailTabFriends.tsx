/*
 * Shows a person's friends below both bars. Those are positioned absolutely and take no room in
 * the layout, so the margin adds their heights; without a route parameter the pk is 0.
 */
import { memo, useContext } from 'react';

import { PeepFriendsListContent } from '../../../Components/peeps/PeepFriendsListContent';
import { ListHeaderContext } from '../../../foundation/contexts';
import { PEEP_DETAIL_TABBAR_HEIGHT } from '../../../foundation/styles';
import type { ScreenProps } from '../../../navigation/screenProps';

/** Somebody's friends. */
export const PeepDetailTabFriends = memo(function PeepDetailTabFriends({
  route,
}: ScreenProps<'peepDetailTabFriends'>) {
  const { navbarHeight } = useContext(ListHeaderContext);
  return (
    <PeepFriendsListContent
      peepId={route.params?.peepId ?? 0}
      style={{ marginTop: navbarHeight + PEEP_DETAIL_TABBAR_HEIGHT }}
    />
  );
});
