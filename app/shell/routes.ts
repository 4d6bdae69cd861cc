/*
 * Maps each route name to the stack in which it opens and the component that draws it, or to the
 * page of which it is a tab. The helpers in routeRules.ts read this table: routesIn picks the rows
 * of one stack, wayTo climbs from a tab to its page, and preload fetches a screen's code ahead of
 * its opening. Most rows wrap an import in load, while HomeNavigator is imported directly and
 * comes along with the table. The order of the rows matters in a browser, which fetches the
 * remaining screens from top to bottom.
 */
import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';

import { lazyComponent } from '../Components/frame/lazyComponent';
import { ScreenPlaceholder } from '../Components/frame/ScreenPlaceholder';
import type { ScreenProps } from '../navigation/screenProps';
import HomeNavigator from '../pages/feed/HomeNavigator';
import type { Routes } from './route';

/** A screen whose code loads when it is first opened. */
const load = <Props extends object>(importScreen: () => Promise<{ default: ComponentType<Props> }>) =>
  lazyComponent(() => importScreen().then(file => file.default), ScreenPlaceholder);

/** Brings its own sheet or overlay, and is there at once. */
const SHEET: NativeStackNavigationOptions = {
  contentStyle: { backgroundColor: 'transparent' },
  animation: 'none',
};

/**
 * Going back forgets what was typed. On an iPhone a quick finger that strays sideways would do so anywhere on the page, such
 * as when it moves the cursor; from the edge one means it.
 */
const FORM: NativeStackNavigationOptions = { fullScreenGestureEnabled: false };

/** Every screen: where it opens and what draws it. */
export const routes: Routes = {
  // Over everything
  forumThreadCreate: {
    stack: 'root',
    screen: load(() => import('../pages/posting/ForumThreadCreate')),
    outsideTap: 'closes',
  },
  planChooser: {
    stack: 'root',
    screen: load(() => import('../pages/posting/PlanChooser')),
    outsideTap: 'hidesKeyboard',
  },
  forumThreadDestinationChooser: {
    stack: 'root',
    screen: load(() => import('../pages/posting/ForumThreadDestinationChooser')),
    outsideTap: 'hidesKeyboard',
  },
  createAlbumFt: {
    stack: 'root',
    screen: load(() => import('../pages/posting/CreateAlbumFt')),
    outsideTap: 'closes',
  },
  bubbleModal: {
    stack: 'root',
    screen: load(() => import('../pages/bubbles/BubbleModal')),
    outsideTap: 'closes',
  },
  matchModal: {
    stack: 'root',
    screen: load(() => import('../pages/people/MatchModal')),
    // identityOf calls this only when there are parameters, so it can take them apart without a
    // default. Rows without an identity give undefined there. After a reload keptPage does not
    // bring this card back: matchModal is in none of its lists, so the page below it is what
    // returns.
    identity: ({ matchId }) => matchId,
    outsideTap: 'hidesKeyboard',
  },
  huddleModal: {
    stack: 'root',
    screen: load(() => import('../pages/huddles/HuddleModal')),
    outsideTap: 'closes',
  },
  gatheringModal: {
    stack: 'root',
    screen: load<ScreenProps<'gatheringModal'>>(() => import('../pages/gatherings/GatheringModalScreen')),
    outsideTap: 'closes',
  },
  pointsViewerModal: {
    stack: 'root',
    screen: load(() => import('../pages/profile/PointsViewerModal')),
    outsideTap: 'closes',
  },
  gatheringPreview: {
    stack: 'root',
    screen: load<ScreenProps<'gatheringPreview'>>(() => import('../pages/gatherings/GatheringModalScreen')),
    outsideTap: 'closes',
  },
  ratingPromptModal: {
    stack: 'root',
    screen: load(() => import('../pages/prompts/RatingPromptModal')),
    outsideTap: 'hidesKeyboard',
  },
  photoViewer: {
    stack: 'root',
    screen: lazyComponent(() => import('../pages/media/PhotoViewer').then(file => file.default)),
    options: SHEET,
  },
  planStoryCreatorInitial: {
    stack: 'root',
    screen: load(() => import('../pages/stories/PlanStoryCreatorInitial')),
    outsideTap: 'closes',
  },
  tutorialModal: { stack: 'root', screen: load(() => import('../pages/prompts/TutorialModal')) },
  planStoryMenu: {
    stack: 'root',
    screen: load(() => import('../pages/stories/PlanStoryMenu')),
    options: SHEET,
  },
  potentialFilterModal: {
    stack: 'root',
    screen: load(() => import('../pages/people/PotentialFilterModal')),
    options: SHEET,
  },
  tooltipModal: {
    stack: 'root',
    screen: load(() => import('../pages/prompts/TooltipModal')),
    // The key alone tells one tooltip from another. Whatever else is passed does not count, so two
    // requests with the same key name the same tooltip even if the rest of their parameters
    // differ.
    identity: ({ key }) => key,
  },
  friendSharing: {
    stack: 'root',
    screen: load(() => import('../pages/friends/FriendSharing')),
    outsideTap: 'closes',
  },
  postPlanCreationModal: {
    stack: 'root',
    screen: load(() => import('../pages/stories/PostPlanCreationModal')),
    outsideTap: 'closes',
  },
  friendAddModal: {
    stack: 'root',
    screen: load(() => import('../pages/prompts/FriendAddModal')),
    outsideTap: 'closes',
  },
  contentCreationSheet: {
    stack: 'root',
    screen: load(() => import('../pages/create/ContentCreationSheet')),
    options: SHEET,
  },
  badgeViewerModal: {
    stack: 'root',
    screen: load(() => import('../pages/profile/BadgeViewerModal')),
    outsideTap: 'closes',
  },
  pulseResponseModal: {
    stack: 'root',
    screen: load(() => import('../pages/pulses/PulseResponseModal')),
    outsideTap: 'hidesKeyboard',
  },
  qrCodeViewer: {
    stack: 'root',
    screen: load(() => import('../pages/sharing/QRCodeViewer')),
    outsideTap: 'closes',
  },
  convoFilter: { stack: 'root', screen: load(() => import('../pages/convos/ConvoFilter')) },
  bubbleShareModal: {
    stack: 'root',
    screen: load(() => import('../pages/sharing/BubbleShareModal')),
    outsideTap: 'closes',
  },
  requestAccountDeletionModal: {
    stack: 'root',
    screen: load(() => import('../pages/settings/RequestAccountDeletionModal')),
    outsideTap: 'closes',
  },
  birthdayPickerModal: {
    stack: 'root',
    screen: load(() => import('../pages/profile/BirthdayPickerModal')),
    outsideTap: 'closes',
  },
  zadavChooser: {
    stack: 'root',
    screen: load(() => import('../pages/zadav/ZadavChooser')),
    outsideTap: 'closes',
  },
  phoneVerifyModal: { stack: 'root', screen: load(() => import('../pages/login/phone/PhoneVerifyModal')) },
  okoGameLeaderboard: { stack: 'root', screen: load(() => import('../pages/profile/OkoGameLeaderboard')) },
  diruvaFilterModal: {
    stack: 'root',
    screen: load(() => import('../pages/people/DiruvaFilterModal')),
    outsideTap: 'closes',
  },
  zadavCreateContent: {
    stack: 'root',
    screen: load(() => import('../pages/zadav/ZadavCreateContentModal')),
    options: SHEET,
  },
  livePlanCreatorInitial: {
    stack: 'root',
    screen: load(() => import('../pages/plans/LivePlanCreatorInitial')),
  },
  zadavFilter: {
    stack: 'root',
    screen: load(() => import('../pages/zadav/ZadavFilterModal')),
    options: SHEET,
  },
  friendChooser: {
    stack: 'root',
    screen: load(() => import('../pages/stories/FriendChooser')),
    options: { animation: 'none' },
    outsideTap: 'hidesKeyboard',
  },
  vouchModal: {
    stack: 'root',
    screen: load(() => import('../pages/threads/VouchModal')),
    outsideTap: 'closes',
  },
  emailConfirmationModal: {
    stack: 'root',
    screen: load(() => import('../pages/settings/EmailConfirmationModal')),
  },
  accountDeletionFeedbackModal: {
    stack: 'root',
    screen: load(() => import('../pages/settings/AccountDeletionFeedbackModal')),
  },
  shareSheet: { stack: 'root', screen: load(() => import('../pages/sharing/ShareSheet')), options: SHEET },

  // What the tabs start with
  feed: { stack: 'feedTab', screen: HomeNavigator, options: { freezeOnBlur: false } },
  homeFeed: { page: 'feed' },
  zephoraLocal: { page: 'feed' },
  friendsFeed: { page: 'feed' },
  globalPotentials: { page: 'feed' },
  explorePage: { stack: 'exploreTab', screen: load(() => import('../pages/explore/ExplorePage')) },
  exploreAll: { page: 'explorePage' },
  exploreEvents: { page: 'explorePage' },
  exploreFestivals: { page: 'explorePage' },
  exploreGroups: { page: 'explorePage' },
  explorePeeps: { page: 'explorePage' },
  // Lies in the map's sheet, whose stack is that of the tab.
  zadav: { stack: 'zadav', screen: load(() => import('../pages/zadav/ZadavInnerTabContainer')) },
  zadavHub: { page: 'zadav' },
  zadavCalendar: { page: 'zadav' },
  convos: { stack: 'convos', screen: load(() => import('../pages/convos/ConvoListContainer')) },
  notifications: {
    stack: 'notifications',
    screen: load(() => import('../pages/notifications/NotificationsList')),
  },
  profile: { stack: 'profile', screen: load(() => import('../pages/profile/ProfilePage')) },

  // Above the tab bar, or in the map's sheet
  planStoryCreator: {
    stack: 'main',
    screen: load(() => import('../pages/stories/PlanStoryCreator')),
    // This is undefined when the creator opens without a plan, which is the same answer that rows
    // without an identity give. Such a creator therefore names no entity, while one begun from
    // plan 8 gives 8. keptPage can push the route either way after a reload, since it passes on
    // initialPlanId whether it is set or not.
    identity: ({ initialPlanId }) => initialPlanId,
    options: { gestureEnabled: false },
    inMapSheet: false,
  },
  livePlanCreator: {
    stack: 'main',
    screen: load(() => import('../pages/plans/LivePlanCreator')),
    options: FORM,
  },
  planCreator: { stack: 'main', screen: load(() => import('../pages/plans/PlanCreator')), options: FORM },
  planMoreMenu: {
    stack: 'main',
    screen: load(() => import('../pages/plans/PlanMoreMenu')),
    options: { ...SHEET, presentation: 'transparentModal' },
  },
  planStoryViewer: {
    stack: 'main',
    screen: lazyComponent(() => import('../pages/stories/PlanStoryViewer').then(file => file.default)),
    // The first two plans stand for the whole list, and their order counts. [12, 15, 18] and [12,
    // 15, 20] both give "12,15", while [15, 12] gives "15,12" and a single plan gives "12". A list
    // that only grows or changes after its second plan thus keeps its identity. The
    // initialSelectedPlanIndex is not part of it, so asking for the same list at another plan
    // names the same viewer.
    identity: ({ planIds }) => planIds.slice(0, 2).join(','),
    options: { ...SHEET, gestureEnabled: false, presentation: 'transparentModal' },
  },
  threadDetail: {
    stack: 'main',
    screen: load(() => import('../pages/threads/ThreadDetailPage')),
    // The bare key says nothing about the kind of page: thread 7 and plan 7 both give 7. An
    // identity therefore means something only together with the route name by which identityOf
    // found the row.
    identity: ({ forumThreadPk }) => forumThreadPk,
  },
  // A chat that opened over everything keeps its own pages there.
  messaging: {
    stack: ['root', 'main'],
    screen: load(() => import('../pages/convos/messaging/MessagingPage')),
  },
  profileEdit: {
    stack: 'main',
    screen: load(() => import('../pages/profile/ProfileEditPage')),
    options: { gestureEnabled: false },
  },
  space: {
    stack: 'main',
    screen: load(() => import('../pages/spaces/SpacePage')),
    // A way into another room leads out of this one.
    identity: () => 'live room',
    // Whoever moves a picture there would leave the room.
    options: { fullScreenGestureEnabled: false },
    initialParams: { actionsVisible: true },
  },
  planDetail: {
    stack: 'main',
    screen: load(() => import('../pages/plans/PlanDetail')),
    // The two tabs below have no identity of their own, so identityOf gives undefined for
    // planMessaging and planPotentials. wayTo gives undefined for them as well: it climbs from the
    // tab to planDetail, finds the stack "main", and that is not one of the tab stacks. Whoever
    // opens such a tab has to know the plan's page and its planId.
    identity: ({ planId }) => planId,
    inMapSheet: { fullScreenGestureEnabled: false },
  },
  planMessaging: { page: 'planDetail' },
  planPotentials: { page: 'planDetail' },

  // Inside whichever stack the user is in
  settingsHome: { stack: 'any', screen: load(() => import('../pages/settings/SettingsHome')) },
  settingsNotifications: {
    stack: 'any',
    screen: load(() => import('../pages/settings/SettingsNotifications')),
  },
  peepDetailExtended: {
    stack: ['root', 'any'],
    screen: load(() => import('../pages/profile/peep/PeepDetailExtended')),
    // One row serves both stacks, so a person has the same identity over everything and inside a
    // tab. routesIn lists the screen once for "root" and once for "any". wayTo finds no fixed way
    // to it, since a list of stacks is never one of the tab stacks, and so the four tabs below
    // have none either.
    identity: ({ peepId }) => peepId,
  },
  peepDetailTabAll: { page: 'peepDetailExtended' },
  peepDetailTabEvents: { page: 'peepDetailExtended' },
  peepDetailTabPosts: { page: 'peepDetailExtended' },
  peepDetailTabFriends: { page: 'peepDetailExtended' },
  bubblePlanList: { stack: 'any', screen: load(() => import('../pages/plans/BubblePlanList')) },
  superHeyList: { stack: 'any', screen: load(() => import('../pages/people/SuperHeyList')) },
  bubblePotentials: { stack: 'any', screen: load(() => import('../pages/people/ZadavPotentials')) },
  placeDetail: { stack: 'any', screen: load(() => import('../pages/plans/PlaceDetail')) },
  bubbleDetail: {
    stack: 'any',
    screen: load(() => import('../pages/bubbles/BubbleDetail')),
    // The tab that is asked for does not count. When keptPage opens bubble 42 on bubblePeople or
    // on bubbleGroupvents, it pushes bubbleDetail with the tab as the inner screen, and the
    // identity is 42 both times. The value is passed on as it comes, without conversion; keptPage
    // makes it a number before it pushes.
    identity: ({ bubbleId }) => bubbleId,
  },
  bubbleForum: { page: 'bubbleDetail' },
  bubblePeople: { page: 'bubbleDetail' },
  bubbleGroupvents: { page: 'bubbleDetail' },
  lookList: { stack: 'any', screen: load(() => import('../pages/stories/LookList')) },
  likes: { stack: 'any', screen: load(() => import('../pages/threads/LikesListView')) },
  facebookAlbumPicker: {
    stack: 'any',
    screen: load(() => import('../pages/profile/FacebookAlbumPicker')),
  },
  facebookPhotoPicker: {
    stack: 'any',
    screen: load(() => import('../pages/profile/FacebookPhotoPicker')),
  },
  huddleEdit: {
    stack: 'any',
    screen: load(() => import('../pages/huddles/HuddleEditPageContainer')),
    options: FORM,
  },
  gatheringEdit: {
    stack: 'any',
    screen: load(() => import('../pages/gatherings/GatheringEditPageContainer')),
    options: FORM,
  },
  artistDetail: { stack: 'any', screen: load(() => import('../pages/lineup/ArtistDetail')) },
  subbleDetail: { stack: 'any', screen: load(() => import('../pages/lineup/SubbleDetail')) },
  bubbleInfo: { stack: 'any', screen: load(() => import('../pages/bubbles/BubbleInfo')) },
  bubbleEdit: { stack: 'any', screen: load(() => import('../pages/bubbles/BubbleEdit')), options: FORM },
  bubbleSuggestionList: { stack: 'any', screen: load(() => import('../pages/posting/BubbleSuggestionList')) },
  eventList: { stack: 'any', screen: load(() => import('../pages/explore/EventList')) },
  ownContent: { stack: 'any', screen: load(() => import('../pages/albums/OwnContent')) },
  bubbleModTools: { stack: 'any', screen: load(() => import('../pages/bubbles/BubbleModTools')) },
  diruva: {
    stack: 'any',
    screen: load(() => import('../pages/people/Diruva')),
    // Both parts are needed, as the page can belong to a bubble, a huddle or neither. Bubble 5
    // alone gives "5|0", huddle 5 alone "0|5", and no parameter set gives "0|0", which is still an
    // identity and not undefined. The bar keeps 1 and 23 apart from 12 and 3, which would
    // otherwise both read "123". A missing id and an id of 0 look the same here.
    identity: ({ bubbleId, huddleId }) => `${bubbleId ?? 0}|${huddleId ?? 0}`,
  },
  peepBubbleDetail: { stack: 'any', screen: load(() => import('../pages/gatherings/PeepBubbleDetail')) },
  browser: { stack: 'any', screen: load(() => import('../pages/browser/WebBrowser')) },
  feedTst: { stack: 'any', screen: load(() => import('../pages/feed/FeedTst')) },
  huddleMembers: {
    stack: ['root', 'any'],
    screen: load(() => import('../pages/convos/HuddleMemberList')),
  },
  gatheringList: { stack: 'any', screen: load(() => import('../pages/gatherings/GatheringList')) },
  crewList: { stack: 'any', screen: load(() => import('../pages/gatherings/CrewList')) },
  placePicker: { stack: ['root', 'any'], screen: load(() => import('../pages/plans/PlacePicker')) },
  planInviter: { stack: 'any', screen: load(() => import('../pages/plans/PlanInviter')) },
  friendInviter: { stack: 'any', screen: load(() => import('../pages/friends/FriendInviter')) },
  friendRequests: { stack: 'any', screen: load(() => import('../pages/friends/FriendRequestList')) },
  peepFriendsList: { stack: 'any', screen: load(() => import('../pages/friends/PeepFriendsList')) },
  bubbleFriendsList: {
    stack: ['root', 'any'],
    screen: load(() => import('../pages/friends/BubbleFriendsList')),
  },
  peepBlockList: { stack: 'any', screen: load(() => import('../pages/settings/PeepBlockList')) },
  albumList: { stack: 'any', screen: load(() => import('../pages/albums/AlbumList')) },
  albumDetail: {
    stack: 'any',
    screen: load(() => import('../pages/albums/AlbumDetail')),
    // The same parameter leads back here after a reload: for album 31 keptPage opens the path
    // /albums/31. Only this row names an album; albumList has no identity, though it is reopened
    // with its parameters.
    identity: ({ albumId }) => albumId,
  },
  gatheringApplicationViewer: {
    stack: 'any',
    screen: load(() => import('../pages/gatherings/GatheringApplicationViewer')),
  },
  pulseInfo: { stack: 'any', screen: load(() => import('../pages/pulses/PulseInfo')), options: FORM },
  pulseViewer: {
    stack: 'any',
    screen: load(() => import('../pages/pulses/PulseViewer')),
    // Only the viewer is told apart by its pulse; pulseInfo and pulseResponseModal have no
    // identity. keptPage knows no way back to this page, so a reload shows the nearest page
    // beneath it that can be reopened.
    identity: ({ pulsePk }) => pulsePk,
  },
  crewInviter: { stack: 'any', screen: load(() => import('../pages/gatherings/CrewInviter')) },
  contacts: { page: 'crewInviter' },
  matches: { page: 'crewInviter' },
  ownInviteList: { stack: 'any', screen: load(() => import('../pages/gatherings/OwnInviteList')) },
  exploreDetailPage: { stack: 'any', screen: load(() => import('../pages/explore/ExploreDetailPage')) },
  reactionList: {
    stack: ['root', 'any'],
    screen: load(() => import('../pages/convos/messaging/ReactionList')),
    // The message is the entity, not the chat around it: the lists for two messages of one chat
    // are different ones. The row is in two stacks because a chat can lie in the root stack or in
    // the main one, and the identity is the same in both.
    identity: ({ privateMessagePk }) => privateMessagePk,
  },
  addEventsToPlans: { stack: 'any', screen: load(() => import('../pages/explore/AddEventsToPlans')) },
  peepEventList: { stack: 'any', screen: load(() => import('../pages/explore/PeepEventList')) },

  // Only in development builds
  gallery: { stack: 'root', screen: load(() => import('../pages/gallery/Gallery')) },
};
