import type { LikableObjType } from '../foundation/constants';
import type { GooglePlace } from '../foundation/places';
import { createAction } from '../foundation/requestConf';
import type { HuddleForm } from './requestConfs';
import type { Badge, Bubble, FeedItemKey, Photo, Pk } from './records';

/** A rectangle in window coordinates. */
export interface Frame {
  x: number;
  y: number;
  width: number;
  height: number;
  borderRadius?: number;
}

export interface ThreadPlace {
  bubbleId?: Pk | null;
  planId?: Pk | null;
}

export interface ShareOptions {
  title?: string;
  message?: string;
  url?: string;
}

export type ShareEntityType = 'Gathering' | 'Album' | 'Plan' | 'Bubble' | 'Peep';

type Nothing = undefined;
type ByBubble = { bubbleId?: Pk | null };
type ByPlan = { planId: Pk };
type Gathering = { gatheringPk: Pk; showsActions?: boolean };

/** Every screen that has a name, and what it is opened with. */
export interface RouteParams {
  // Over everything
  mainStack: Nothing;
  forumThreadCreate: { destination?: ThreadPlace; otherCreateOptionsVisible?: boolean };
  planChooser: { onSelect: (planId: Pk | null) => void; selectedPlanId?: Pk; navBarVisible?: boolean };
  forumThreadDestinationChooser: {
    onSelect: (destination: ThreadPlace) => void;
    selectedDestination?: ThreadPlace;
  };
  createAlbumFt: ByBubble;
  bubbleModal: { bubbleId: Pk };
  matchModal: { matchId: Pk };
  huddleModal: { convoPk: Pk } | HuddleForm;
  gatheringModal: Gathering;
  pointsViewerModal: { peepId: Pk };
  gatheringPreview: Gathering;
  ratingPromptModal: Nothing;
  photoViewer: {
    photos?: Photo[];
    initialPhotoIndex?: number;
    imageUrl?: string;
    videoUrl?: string;
    dimensions?: { width: number; height: number };
    navigatingCoords?: Frame;
    canDownload?: boolean;
  };
  planStoryCreatorInitial: Nothing;
  tutorialModal: {
    title: string;
    text: string;
    textEmph?: string;
    buttonText?: string;
    onDismiss?: () => void;
    isFirstEncounter?: boolean;
    showConfetti?: boolean;
  };
  planStoryMenu: { planId: Pk; showEdit?: boolean };
  potentialFilterModal: { initialFilter?: Record<string, unknown>; navigateToScreenKey?: string };
  tooltipModal: {
    title: string;
    text: string;
    onDismiss?: () => void;
    highlightedCoords?: Frame;
    key?: string;
  };
  friendSharing: { toPeepId?: Pk };
  postPlanCreationModal: ByPlan;
  friendAddModal: Nothing;
  contentCreationSheet: Nothing;
  badgeViewerModal: { badge: Badge };
  pulseResponseModal: { pulseId: Pk; peepId?: Pk };
  qrCodeViewer: Nothing;
  convoFilter: { filterBubbleId?: Pk; filterOnlyMod?: boolean; miAway?: number };
  bubbleShareModal: ByBubble | undefined;
  requestAccountDeletionModal: Nothing;
  birthdayPickerModal: Nothing;
  zadavChooser: {
    onSelect: (bubble: Bubble | null) => void;
    nearbySelected?: boolean;
    selectedBubbleId?: Pk;
  };
  phoneVerifyModal: Nothing;
  okoGameLeaderboard: { score: number };
  diruvaFilterModal: {
    diruvaFilter?: string;
    limitDistance?: boolean;
    onFilterChange: (filter: Record<string, unknown>) => void;
  };
  zadavCreateContent: ByBubble;
  livePlanCreatorInitial: { initialPlace?: GooglePlace; onChangePlace?: (place: GooglePlace) => void };
  zadavFilter: Nothing;
  friendChooser: { onChooseEntities: (keys: FeedItemKey[]) => void; preselectedEntityKeys?: FeedItemKey[] };
  vouchModal: { forumThreadPk: Pk };
  emailConfirmationModal: Nothing;
  accountDeletionFeedbackModal: Nothing;
  shareSheet: {
    QrLink?: string;
    shareEntityObj?: { entityType: ShareEntityType; pk: Pk; autoFriend?: boolean };
    shareOptions: ShareOptions;
  };

  // The tabs and what they start with
  mainTabNav: Nothing;
  feedTab: Nothing;
  exploreTab: Record<string, unknown> | undefined;
  zadav: Nothing;
  convos: { filter_key?: string } | undefined;
  notifications: Nothing;
  profile: Nothing;
  feed: { screen?: string; params?: Record<string, unknown> } | undefined;
  explorePage: Record<string, unknown> | undefined;

  // Above the tab bar, or in the map's sheet
  planStoryCreator: { planId?: Pk; initialPlanIds?: Pk[] } | undefined;
  livePlanCreator: { initialPlace?: GooglePlace; planId?: Pk } | undefined;
  planCreator: { planId?: Pk; bubbleId?: Pk; initialPlace?: GooglePlace } | undefined;
  planMoreMenu: ByPlan;
  planStoryViewer: {
    planIds: Pk[];
    initialSelectedPlanIndex?: number;
    navigatingCoords?: Frame;
    [field: string]: unknown;
  };
  threadDetail: { forumThreadPk: Pk; forumCommentPk?: Pk };
  messaging: { convoPk: Pk };
  profileEdit: Nothing;
  space: { spacePk?: Pk; actionsVisible?: boolean };
  planDetail: { planId: Pk; initialTab?: string };

  // In every stack
  settingsHome: Nothing;
  settingsNotifications: Nothing;
  peepDetailExtended: {
    peepId: Pk;
    referrer?: string;
    bubbleId?: Pk;
    huddleId?: Pk;
    bootableFromConvoId?: Pk;
    autoFriend?: boolean;
  };
  bubblePlanList: { bubbleId: Pk };
  superHeyList: Nothing;
  bubblePotentials: ByBubble & { huddleId?: Pk };
  placeDetail: { placeId: Pk };
  bubbleDetail: {
    bubbleId: Pk;
    marketplaceSelected?: boolean;
    initialForumthreadId?: Pk;
    [field: string]: unknown;
  };
  lookList: { planId?: Pk } | undefined;
  likes: { likableObjType: LikableObjType; likableObjPk: Pk };
  facebookAlbumPicker: { fbToken: string };
  facebookPhotoPicker: { fbToken: string; albumId: string; albumName: string; albumCount: number };
  huddleEdit: { convoPk?: Pk | null; bubbleId?: Pk | null };
  gatheringEdit: { gatheringPk?: Pk | null; bubbleId?: Pk | null };
  artistDetail: { artistPk: Pk };
  subbleDetail: { subblePk: Pk; bubbleId?: Pk };
  bubbleInfo: { bubbleId: Pk };
  bubbleEdit: ByBubble;
  bubbleSuggestionList: Nothing;
  eventList: { tense?: string; searchText?: string; entityType?: string };
  ownContent: Nothing;
  bubbleModTools: { bubbleId: Pk };
  diruva: { bubbleId?: Pk | null; huddleId?: Pk | null };
  peepBubbleDetail: { peepBubblePk: Pk };
  browser: { url: string; title?: string };
  feedTst: Nothing;
  huddleMembers: { convoPk: Pk };
  gatheringList: ByBubble;
  crewList: ByBubble;
  placePicker: {
    initialGooglePlace?: GooglePlace;
    initialSearchLocation?: { latitude: number; longitude: number };
    initialSearchText?: string;
    nearby?: boolean;
    onChangePlace: (place: GooglePlace) => void;
  };
  planInviter: ByPlan;
  friendInviter: { [field: string]: unknown } | undefined;
  friendRequests: Nothing;
  peepFriendsList: { peepId: Pk };
  bubbleFriendsList: { bubbleId: Pk };
  peepBlockList: Nothing;
  albumList: ByBubble & { peepId?: Pk };
  albumDetail: { albumId: Pk };
  gatheringApplicationViewer: { gatheringPk: Pk };
  pulseInfo: { peepId?: Pk } | undefined;
  pulseViewer: { pulseId: Pk };
  crewInviter: { crewId?: Pk; bubbleId?: Pk };
  ownInviteList: ByBubble | undefined;
  exploreDetailPage: { key?: string; title?: string; [field: string]: unknown };
  reactionList: { privateMessagePk: Pk };
  addEventsToPlans: { [field: string]: unknown } | undefined;
  peepEventList: { peepId: Pk };

  // Only in development builds
  gallery: Nothing;
}

export type RouteName = keyof RouteParams;

/** The arguments of a request for a screen: parameters only where the screen takes any. */
export type RouteRequest<N extends RouteName> = undefined extends RouteParams[N]
  ? [name: N, params?: RouteParams[N]]
  : [name: N, params: RouteParams[N]];

export const OPEN_URL = 'OPEN_URL';
export const PUSH_ROUTE = 'PUSH_ROUTE';
export const POP_ROUTE = 'POP_ROUTE';
export const SHOW_MATCH_MODAL = 'SHOW_MATCH_MODAL';
export const SHOW_HUDDLE_MODAL = 'SHOW_HUDDLE_MODAL';

export interface OpenUrlRequest {
  url: string;
  params?: Record<string, unknown>;
  /** An address that is no link of ours opens inside the app. */
  inBrowser?: boolean;
}
export const openUrl = createAction<OpenUrlRequest>(OPEN_URL);

export interface PopRequest {
  toTop?: boolean;
  /** Pops only while the route with this key is the focused one. */
  key?: string;
  count?: number;
}
export const popRoute = ({ toTop = false, key = '', count = 1 }: PopRequest = {}) => ({
  type: POP_ROUTE,
  payload: { toTop, key, count: count || 1 },
});

export const showMatchModal = createAction<{ matchId: Pk }>(SHOW_MATCH_MODAL);
export const showHuddleModal = createAction<RouteParams['huddleModal']>(SHOW_HUDDLE_MODAL);

export const pushRoute = <N extends RouteName>(...[routeName, params]: RouteRequest<N>) => ({
  type: PUSH_ROUTE,
  route: { routeName, params },
});

export const pushArtistDetailRoute = (artist: { pk: Pk }) =>
  pushRoute('artistDetail', { artistPk: artist.pk });
export const pushBubbleDetail = (bubbleId: Pk, marketplaceSelected?: boolean, initialForumthreadId?: Pk) =>
  pushRoute('bubbleDetail', { bubbleId, marketplaceSelected, initialForumthreadId });
export const pushBubbleEdit = (bubbleId?: Pk) => pushRoute('bubbleEdit', { bubbleId });
export const pushBubbleInfo = (bubble: { pk: Pk }) => pushRoute('bubbleInfo', { bubbleId: bubble.pk });
export const pushBubbleModToolsRoute = (bubbleId: Pk) => pushRoute('bubbleModTools', { bubbleId });
export const pushBubbleSuggestionList = () => pushRoute('bubbleSuggestionList');
export const pushEvents = (params: RouteParams['eventList']) => pushRoute('eventList', params);
export const pushFacebookPhotoPicker = (
  fbToken: string,
  albumId: string,
  albumName: string,
  albumCount: number,
) => pushRoute('facebookPhotoPicker', { fbToken, albumId, albumName, albumCount });
export const pushDiruva = (params: RouteParams['diruva']) => pushRoute('diruva', params);
export const pushHuddleEdit = (params: RouteParams['huddleEdit']) => pushRoute('huddleEdit', params);
export const pushLikesRoute = (likableObj: { type: LikableObjType; pk: Pk }) =>
  pushRoute('likes', { likableObjType: likableObj.type, likableObjPk: likableObj.pk });
export const pushMessagingRoute = (convoPk: Pk) => pushRoute('messaging', { convoPk });
export const pushOwnContent = () => pushRoute('ownContent');
export const pushPeepDetailRoute = (
  peepId: Pk,
  referrer?: string,
  bubbleId?: Pk,
  bootableFromConvoId?: Pk,
  autoFriend?: boolean,
) => pushRoute('peepDetailExtended', { peepId, referrer, bubbleId, bootableFromConvoId, autoFriend });
export const pushProfileEdit = () => pushRoute('profileEdit');
export const pushSettings = () => pushRoute('settingsHome');
export const pushThreadDetailRoute = (params: RouteParams['threadDetail']) =>
  pushRoute('threadDetail', params);

export const SHARE_ENTITY = 'SHARE_ENTITY';
export const shareEntity = createAction<{
  pk: Pk;
  entityType: ShareEntityType;
  toPhoneNumber?: string;
  autoFriend?: boolean;
}>(SHARE_ENTITY);
