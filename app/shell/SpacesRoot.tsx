import { NavigationContainer } from '@react-navigation/native';
import { useEffect, type ReactElement } from 'react';
import { StatusBar, StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch } from 'react-redux';

import { GlobalSnackbar } from '../Components/overlays/GlobalSnackbar';
import { palette } from '../foundation/theme';
import { useWatchActivity } from '../hooks/activity';
import { useTSelector } from '../hooks/useTSelector';
import { followRouteRules, navigationRef } from '../navigation/helpers';
import { SapMainSheetContainer } from '../pages/spaces/sheet/SapMainSheetContainer';
import { SapMainSheetFeed } from '../pages/spaces/sheet/SapMainSheetFeed';
import { SpaceAuthWrapper } from '../pages/spaces/SpacePage';
import type { RouteName } from '../state/navigationActions';
import type { Pk } from '../state/records';
import { selectCurrentSpaceId } from '../state/selectors/spaces';
import { setMainSheetVisible } from '../state/slices/spaceNav';
import { useArrivals, useContainer } from './appLife';
import { namedRoute, routeRules } from './routeRules';
import { screenLayout, Stack, toScreen } from './stacks';
import { modalOptions, toModalScreen } from './VXModal';

/** What can be opened beside the rooms. */
const SCREENS: RouteName[] = [
  'peepDetailExtended',
  'bubbleDetail',
  'threadDetail',
  'likes',
  'convos',
  'messaging',
  'profile',
  'profileEdit',
  'eventList',
  'ownContent',
  'albumList',
  'albumDetail',
  'huddleMembers',
  'huddleEdit',
  'gatheringEdit',
  'placePicker',
  'gatheringApplicationViewer',
  'crewInviter',
  'peepBubbleDetail',
  'crewList',
  'reactionList',
  'peepFriendsList',
  'friendInviter',
  'friendRequests',
];

/** What lies over them. The first three let those in who aren't members yet. */
const CARDS: RouteName[] = [
  'bubbleModal',
  'huddleModal',
  'gatheringPreview',
  'gatheringModal',
  'matchModal',
  'vouchModal',
  'friendSharing',
  'birthdayPickerModal',
  'qrCodeViewer',
  'createAlbumFt',
  'photoViewer',
  'tutorialModal',
];

followRouteRules({ ...routeRules, has: name => [...SCREENS, ...CARDS].includes(name) });

const screenOptions = {
  headerShown: false,
  animation: 'slide_from_right',
  contentStyle: { backgroundColor: palette.background },
} as const;

function goBackInSheet(): boolean {
  const canGoBack = navigationRef.isReady() && navigationRef.canGoBack();
  if (canGoBack) navigationRef.goBack();
  return canGoBack;
}

/** Lists and videos ask the screen that they are on; here the room is one. */
const Room = ({ spaceId }: { spaceId: Pk }) => (
  <NavigationContainer documentTitle={{ enabled: false }}>
    <Stack.Navigator screenOptions={screenOptions} screenLayout={screenLayout}>
      <Stack.Screen name="space">{() => <SpaceAuthWrapper spaceId={spaceId} actionsVisible />}</Stack.Screen>
    </Stack.Navigator>
  </NavigationContainer>
);

/** The app that has nothing but rooms: one of them is its screen, and a sheet over it holds the rest. */
export default function SpacesRoot(): ReactElement {
  useArrivals();
  useWatchActivity(true, []);
  const dispatch = useDispatch();
  const insets = useSafeAreaInsets();
  const spaceId = useTSelector(selectCurrentSpaceId);
  const isSheetOpen = useTSelector(({ spaceNav }) => spaceNav.mainSheetVisible);
  useEffect(() => {
    // Without a room there is nothing behind the sheet, in which one is chosen.
    if (!spaceId && !isSheetOpen) dispatch(setMainSheetVisible(true));
  }, [spaceId, isSheetOpen, dispatch]);
  return (
    <View style={styles.root}>
      <StatusBar barStyle="light-content" animated />
      {!!spaceId && <Room spaceId={spaceId} />}
      <SapMainSheetContainer goBackInside={goBackInSheet}>
        <NavigationContainer {...useContainer()}>
          <Stack.Navigator screenOptions={screenOptions} screenLayout={screenLayout}>
            <Stack.Screen name="mainFeed" component={SapMainSheetFeed} />
            {SCREENS.map(name => toScreen(namedRoute(name)))}
            <Stack.Group
              screenOptions={modalOptions}
              // An iPhone lays cards over the whole screen, not only over the sheet.
              screenLayout={screen => (
                <SafeAreaInsetsContext value={insets}>{screenLayout(screen)}</SafeAreaInsetsContext>
              )}
            >
              {CARDS.map(name => toModalScreen(namedRoute(name)))}
            </Stack.Group>
          </Stack.Navigator>
        </NavigationContainer>
      </SapMainSheetContainer>
      <GlobalSnackbar />
    </View>
  );
}

const styles = StyleSheet.create({ root: { flex: 1, backgroundColor: palette.background } });
