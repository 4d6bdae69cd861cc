import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { useWatchActivity } from '../hooks/activity';
import { useBackButton } from '../hooks/useBackButton';
import { useTSelector } from '../hooks/useTSelector';
import { getRootRouteNameList, navigationRef } from '../navigation/helpers';
import { SapMainSheetContainer } from '../pages/spaces/sheet/SapMainSheetContainer';
import { SapMainSheetFeed } from '../pages/spaces/sheet/SapMainSheetFeed';
import { SpaceAuthWrapper } from '../pages/spaces/SpacePage';
import { selectCurrentSpaceId, selectLeavesApp } from '../state/selectors/spaces';
import { setMainSheetVisible } from '../state/slices/spaceNav';
import { spaceLeave } from '../state/slices/spaces';
import { makePages } from './pages';
import { usePreload } from './routeRules';
import {
  ConvoStack,
  HomeStack,
  makeOkoStackNavigator,
  NotificationStack,
  ProfileStack,
  SearchStack,
} from './stacks';

const SheetStack = makeOkoStackNavigator(
  [
    { name: 'mainFeed', screen: SapMainSheetFeed },
    // Where there are no tabs, these are pages like others.
    { name: 'feedTab', screen: HomeStack },
    { name: 'exploreTab', screen: SearchStack },
    { name: 'convos', screen: ConvoStack },
    { name: 'notifications', screen: NotificationStack },
    { name: 'profile', screen: ProfileStack },
  ],
  { withPlanChatScreens: true, zadavVariant: true, screenOptions: { animation: 'slide_from_right' } },
);

function goBackInSheet(): boolean {
  const canGoBack = navigationRef.canGoBack();
  if (canGoBack) navigationRef.goBack();
  return canGoBack;
}

/** Whoever visits another room goes back to their own. */
function WayHome() {
  const dispatch = useDispatch();
  const isAtHome = useTSelector(selectLeavesApp);
  useBackButton(!isAtHome, () => dispatch(spaceLeave()));
  return null;
}

/** One room is the app's screen, and a sheet over it holds the rest. */
function Rooms() {
  const dispatch = useDispatch();
  const spaceId = useTSelector(selectCurrentSpaceId);
  const isSheetOpen = useTSelector(({ spaceNav }) => spaceNav.mainSheetVisible);
  useEffect(() => {
    // Without a room there is nothing behind the sheet, in which one is chosen.
    if (!spaceId && !isSheetOpen) dispatch(setMainSheetVisible(true));
  }, [spaceId, isSheetOpen, dispatch]);
  return (
    <View style={styles.screen}>
      {/* What opens over the room goes first. */}
      <WayHome />
      {!!spaceId && <SpaceAuthWrapper spaceId={spaceId} actionsVisible />}
      <SapMainSheetContainer goBackInside={goBackInSheet}>
        <SheetStack />
      </SapMainSheetContainer>
    </View>
  );
}

// What lies in the sheet is left by the sheet, which may be closed.
const Pages = makePages(Rooms, () => !getRootRouteNameList().includes('mainTabNav'));

/** The app that has nothing but rooms. */
export default function SpacesRoot() {
  useWatchActivity(true, []);
  usePreload();
  return <Pages />;
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
