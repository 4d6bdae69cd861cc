import type { ComponentType } from 'react';

import { lazyComponent } from '../Components/frame/lazyComponent';
import { LoadingModal } from '../Components/overlays/LoadingModal';
import HomeNavigator from '../pages/feed/HomeNavigator';
import type { RouteName } from '../state/navigationActions';
import { ComingLater } from '../Components/frame/ComingLater';

// Screens take their own parameters; this table is where names and screens meet.
// eslint-disable-next-line typescript/no-explicit-any
export type Screen = ComponentType<any>;

/** A screen whose code loads when it is first opened. */
export const load = (importScreen: () => Promise<{ default: Screen }>) =>
  lazyComponent(() => importScreen().then(file => file.default), LoadingModal);

const messaging = load(() => import('../pages/convos/messaging/MessagingPage'));
const convos = load(() => import('../pages/convos/ConvoListContainer'));

/** Fetches what people are likely to open next, so that it is there at once. */
export const preloadScreens = () => {
  convos.preload();
  messaging.preload();
};

/** The screens that exist. Any other route says that it comes with a later version. */
const screens: Partial<Record<RouteName, Screen>> = {
  ...(__DEV__ && { gallery: load(() => import('../pages/gallery/Gallery')) }),
  accountDeletionFeedbackModal: load(() => import('../pages/settings/AccountDeletionFeedbackModal')),
  birthdayPickerModal: load(() => import('../pages/profile/BirthdayPickerModal')),
  bubbleShareModal: load(() => import('../pages/sharing/BubbleShareModal')),
  browser: load(() => import('../pages/browser/WebBrowser')),
  contentCreationSheet: load(() => import('../pages/create/ContentCreationSheet')),
  convoFilter: load(() => import('../pages/convos/ConvoFilter')),
  convos,
  emailConfirmationModal: load(() => import('../pages/settings/EmailConfirmationModal')),
  // The first screen of a signed-in user comes with the navigator.
  feed: HomeNavigator,
  feedTst: load(() => import('../pages/feed/FeedTst')),
  friendAddModal: load(() => import('../pages/prompts/FriendAddModal')),
  huddleEdit: load(() => import('../pages/huddles/HuddleEditPageContainer')),
  huddleModal: load(() => import('../pages/huddles/HuddleModal')),
  huddleMembers: load(() => import('../pages/convos/HuddleMemberList')),
  messaging,
  notifications: load(() => import('../pages/notifications/NotificationsList')),
  peepBlockList: load(() => import('../pages/settings/PeepBlockList')),
  // A photo that grows out of its thumbnail has nothing to do with a loading screen.
  photoViewer: lazyComponent(() => import('../pages/media/PhotoViewer').then(file => file.default)),
  phoneVerifyModal: load(() => import('../pages/login/phone/PhoneVerifyModal')),
  profile: load(() => import('../pages/profile/ProfilePage')),
  ratingPromptModal: load(() => import('../pages/prompts/RatingPromptModal')),
  reactionList: load(() => import('../pages/convos/messaging/ReactionList')),
  requestAccountDeletionModal: load(() => import('../pages/settings/RequestAccountDeletionModal')),
  settingsHome: load(() => import('../pages/settings/SettingsHome')),
  settingsNotifications: load(() => import('../pages/settings/SettingsNotifications')),
  shareSheet: load(() => import('../pages/sharing/ShareSheet')),
  tooltipModal: load(() => import('../pages/prompts/TooltipModal')),
  tutorialModal: load(() => import('../pages/prompts/TutorialModal')),
};

export const hasScreen = (name: RouteName) => name in screens;
export const screenOf = (name: RouteName): Screen => screens[name] ?? ComingLater;
