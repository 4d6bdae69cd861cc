/*
 * Sorts routes by where they may open: inside any stack, among the plan and chat screens, or over
 * everything. Entries for the first two carry a name with optional options and params but no
 * screen, while the root entries look theirs up through screenOf as this module loads. A root
 * entry is built either by modal, which can wrap the screen, or by sheet, which sets its own
 * options instead. A root name that the screens table lacks still opens, and shows ComingLater.
 */
import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';

import { palette } from '../foundation/theme';
import type { RouteName } from '../state/navigationActions';
import { screenOf, type Screen } from './screens';
import { withModal } from './VXModal';

export interface RouteSpec {
  /**
   * May stand in more than one list, as messaging does in planChatRoutes and rootRoutes. Within
   * one navigator it has to be unique, because React Navigation throws on two screens of the same
   * name.
   */
  name: RouteName;
  /**
   * Set on the single screen, so these win over the screenOptions of the navigator around it.
   * Whatever is left out here falls back to those.
   */
  options?: NativeStackNavigationOptions;
  /**
   * Defaults that React Navigation merges below the params of the call: space opens with
   * actionsVisible true unless the caller passes another value.
   */
  initialParams?: object;
}

/**
 * Returns an array even for one name, so that callers can spread it between entries with options:
 * plain('planStoryCreator') gives [{ name: 'planStoryCreator' }].
 */
const plain = (...names: RouteName[]): RouteSpec[] => names.map(name => ({ name }));

/** Open inside whichever stack the user is in. */
export const commonRoutes: RouteSpec[] = plain(
  'settingsHome',
  'settingsNotifications',
  'peepDetailExtended',
  'bubblePlanList',
  'superHeyList',
  'bubblePotentials',
  'placeDetail',
  'bubbleDetail',
  'lookList',
  'likes',
  'facebookAlbumPicker',
  'facebookPhotoPicker',
  'huddleEdit',
  'gatheringEdit',
  'artistDetail',
  'subbleDetail',
  'bubbleInfo',
  'bubbleEdit',
  'bubbleSuggestionList',
  'eventList',
  'ownContent',
  'bubbleModTools',
  'diruva',
  'peepBubbleDetail',
  'browser',
  'feedTst',
  'huddleMembers',
  'gatheringList',
  'crewList',
  'placePicker',
  'planInviter',
  'friendInviter',
  'friendRequests',
  'peepFriendsList',
  'bubbleFriendsList',
  'peepBlockList',
  'albumList',
  'albumDetail',
  'gatheringApplicationViewer',
  'pulseInfo',
  'pulseViewer',
  'crewInviter',
  'ownInviteList',
  'exploreDetailPage',
  'reactionList',
  'addEventsToPlans',
  'peepEventList',
);

/** Open above the tab bar, or in the map's sheet. */
export const planChatRoutes = (inMapSheet: boolean): RouteSpec[] => [
  ...(inMapSheet ? [] : plain('planStoryCreator')),
  ...plain('livePlanCreator', 'planCreator'),
  {
    name: 'planMoreMenu',
    options: {
      contentStyle: { backgroundColor: 'transparent' },
      animation: 'none',
      presentation: 'transparentModal',
    },
  },
  {
    name: 'planStoryViewer',
    options: {
      gestureEnabled: false,
      gestureDirection: 'vertical',
      animation: 'fade',
      presentation: 'card',
      animationDuration: 300,
    },
  },
  ...plain('threadDetail', 'messaging'),
  { name: 'profileEdit', options: { gestureEnabled: false } },
  { name: 'space', initialParams: { actionsVisible: true } },
  { name: 'planDetail', options: { fullScreenGestureEnabled: !inMapSheet } },
];

/**
 * The screen is settled once, when the list is built. Wrapping it during a render would make a new
 * component type each time, and React would then remount the page and lose its state.
 */
interface RootRoute extends RouteSpec {
  screen: Screen;
}

type OutsideTap = 'closes' | 'hidesKeyboard';

/**
 * Leaving outsideTap out is a third case, not a default: planChooser gets its bare screen,
 * huddleModal gets withModal(screen, true) and matchModal gets withModal(screen, false).
 */
const modal = (name: RouteName, outsideTap?: OutsideTap): RootRoute => ({
  name,
  screen: outsideTap ? withModal(screenOf(name), outsideTap === 'closes') : screenOf(name),
});

/** Brings its own sheet or overlay, and is there at once. */
const sheet = (name: RouteName): RootRoute => ({
  name,
  screen: screenOf(name),
  options: { contentStyle: { backgroundColor: 'transparent' }, animation: 'none' },
});

/**
 * The transparent presentation keeps the page below in view, behind the backdrop colour. A sheet
 * entry replaces contentStyle and animation with its own and leaves the rest as it is here.
 */
export const rootOptions: NativeStackNavigationOptions = {
  headerShown: false,
  gestureEnabled: false,
  presentation: 'transparentModal',
  contentStyle: { backgroundColor: palette.backdrop },
  animation: 'fade',
  freezeOnBlur: false,
};

/** Open over everything. */
export const rootRoutes: RootRoute[] = [
  modal('forumThreadCreate', 'closes'),
  modal('planChooser'),
  modal('forumThreadDestinationChooser'),
  modal('createAlbumFt', 'closes'),
  modal('bubbleModal'),
  modal('matchModal', 'hidesKeyboard'),
  modal('huddleModal', 'closes'),
  modal('gatheringModal'),
  modal('pointsViewerModal'),
  modal('gatheringPreview'),
  modal('ratingPromptModal', 'hidesKeyboard'),
  sheet('photoViewer'),
  modal('planStoryCreatorInitial'),
  modal('tutorialModal'),
  sheet('planStoryMenu'),
  sheet('potentialFilterModal'),
  modal('tooltipModal'),
  modal('friendSharing'),
  modal('postPlanCreationModal'),
  modal('friendAddModal'),
  sheet('contentCreationSheet'),
  modal('badgeViewerModal'),
  modal('pulseResponseModal'),
  modal('qrCodeViewer', 'closes'),
  modal('convoFilter'),
  modal('bubbleShareModal', 'closes'),
  modal('requestAccountDeletionModal', 'closes'),
  modal('birthdayPickerModal', 'closes'),
  modal('zadavChooser', 'closes'),
  modal('phoneVerifyModal'),
  modal('okoGameLeaderboard'),
  modal('diruvaFilterModal', 'closes'),
  sheet('zadavCreateContent'),
  modal('livePlanCreatorInitial'),
  sheet('zadavFilter'),
  sheet('friendChooser'),
  modal('messaging'),
  // A chat that opened over everything keeps its own pages there.
  modal('reactionList'),
  modal('vouchModal', 'closes'),
  modal('peepDetailExtended'),
  modal('placePicker'),
  modal('emailConfirmationModal'),
  modal('accountDeletionFeedbackModal'),
  sheet('shareSheet'),
  ...(__DEV__ ? [modal('gallery')] : []),
];
