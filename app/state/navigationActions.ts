/*
 * Ties screen names to the parameters they are opened with, and builds the actions by which the
 * app asks for navigation. `RouteParams` is the table on which the rest hangs: `RouteRequest`
 * reads from it whether a screen needs parameters, and `pushRoute` takes its arguments in that
 * form. The push helpers below it rename or assemble their arguments and hand them on to
 * `pushRoute`, so the compiler checks them against the same table. Nothing here navigates or keeps
 * state; an action only carries the request to whoever handles it.
 */
import type { Frame, Size } from '../foundation/geometry';
import type { LikableObjType } from '../foundation/likes';
import type { GeoPoint, GooglePlace } from '../foundation/places';
import { createAction, prepareAction } from '../foundation/requestConf';
import type { DayView } from './planTimes';
import type { Badge, Bubble, FeedItemKey, Photo, Pk } from './records';
import type { HuddleForm, PotentialsQuery } from './requestConfs';

/**
 * Neither field excludes the other: both, one or none may be set, and null is as valid as a
 * missing field. A reader has to cope with each case.
 */
export interface ThreadPlace {
  bubbleId?: Pk | null;
  planId?: Pk | null;
}

interface ShareOptions {
  title?: string;
  message?: string;
  url?: string;
}

export type ShareEntityType = 'Gathering' | 'Album' | 'Plan' | 'Bubble' | 'Peep';

/**
 * For a screen without parameters. `RouteRequest` tests whether undefined fits the entry, so this,
 * like `| undefined` behind an object, lets `pushRoute` be called with the name alone.
 */
type Nothing = undefined;

/** Opens a screen on one of the screens inside it; `initial` false keeps that one's first screen beneath. */
interface Inside<Name extends keyof RouteParams> {
  /**
   * Where `Name` stands for several tabs, `params` may be those of any of them. The compiler
   * doesn't pair them with `screen`, so the caller has to.
   */
  screen?: Name;
  params?: RouteParams[Name];
  initial?: boolean;
}

/** Which people a card stack shows. */
export type PeopleFilter = Pick<PotentialsQuery, 'gender' | 'local' | 'ageRange' | 'milesAway'>;
type HeyFilter = Pick<PeopleFilter, 'gender' | 'milesAway'>;

type ByBubble = { bubbleId?: Pk | null };
type ByPlan = { planId: Pk };
type Gathering = { gatheringPk: Pk; showsActions?: boolean };
/**
 * Of the three screens that take this, `globalPotentials` alone may be opened without it.
 */
type People = PotentialsQuery & { includeSafeArea?: boolean };
type PeepTab = 'peepDetailTabAll' | 'peepDetailTabEvents' | 'peepDetailTabPosts' | 'peepDetailTabFriends';

/** The pages with tabs at their top. Each tab is a screen with a name of its own. */
export interface PageTabs {
  /**
   * A tab needs an entry in `RouteParams` as well. `Inside` accepts only keys of that table, so a
   * tab missing there doesn't compile once its page is described with `Inside`.
   */
  feed: 'homeFeed' | 'zephoraLocal' | 'friendsFeed' | 'globalPotentials';
  explorePage: 'exploreAll' | 'exploreEvents' | 'exploreFestivals' | 'exploreGroups' | 'explorePeeps';
  exploreDetailPage: 'exploreAll' | 'exploreEvents' | 'exploreGroups' | 'explorePeeps';
  bubbleDetail: 'bubbleForum' | 'bubblePeople' | 'bubbleGroupvents';
  planDetail: 'planMessaging' | 'planPotentials';
  crewInviter: 'contacts' | 'matches';
  peepDetailExtended: PeepTab;
  profile: PeepTab;
  zadav: 'zadavHub' | 'zadavCalendar';
}
export type ExploreTab = PageTabs['explorePage'];

/** What the editor of a new group chat leaves to the card that creates it. */
export interface NewHuddle {
  editorKey: string;
  keepUntilSaved: (saving: Promise<unknown>) => Promise<void>;
}

/** Every screen that has a name, and what it is opened with. The shell's route table has a row for each. */
export interface RouteParams {
  // Over everything
  mainStack: Nothing;
  /**
   * The fields are optional, but the object isn't: `pushRoute('forumThreadCreate', {})` compiles,
   * the name alone doesn't. An entry that ends in `| undefined` may be left out altogether.
   */
  forumThreadCreate: { destination?: ThreadPlace; otherCreateOptionsVisible?: boolean };
  /**
   * Callbacks travel within the parameters, here and in other entries. Parameters therefore can't
   * be written to JSON and read back unchanged, since functions are dropped on the way.
   */
  planChooser: { onSelect: (planId: Pk) => void; selectedPlanId?: Pk; navBarVisible?: boolean };
  forumThreadDestinationChooser: {
    onSelect: (destination: ThreadPlace) => void;
    selectedDestination?: ThreadPlace;
  };
  createAlbumFt: ByBubble;
  bubbleModal: { bubbleId: Pk };
  matchModal: { matchId: Pk };
  /** A new group chat comes with the editor that lies below the card. */
  huddleModal: { convoPk: Pk } | (HuddleForm & NewHuddle);
  gatheringModal: Gathering;
  pointsViewerModal: { peepId: Pk };
  gatheringPreview: Gathering;
  ratingPromptModal: Nothing;
  photoViewer: {
    photos?: Photo[];
    initialPhotoIndex?: number;
    onTurn?: (index: number) => void;
    imageUrl?: string;
    videoUrl?: string;
    dimensions?: Size;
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
  potentialFilterModal: { initialFilter: PeopleFilter; navigateToScreenKey: string };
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
  convoFilter: { filterBubbleId?: Pk | null; filterOnlyMod?: boolean; miAway?: number | null };
  bubbleShareModal: ByBubble | undefined;
  requestAccountDeletionModal: Nothing;
  birthdayPickerModal: Nothing;
  zadavChooser:
    | {
        /** Without it the choice becomes the map's city. */
        onSelect?: (bubble: Bubble | null, nearbySelected: boolean) => void;
        nearbySelected?: boolean;
        selectedBubbleId?: Pk | null;
      }
    | undefined;
  phoneVerifyModal: Nothing;
  okoGameLeaderboard: { score: number };
  diruvaFilterModal: {
    diruvaFilter: HeyFilter;
    limitDistance?: boolean;
    onFilterChange: (filter: HeyFilter) => void;
  };
  zadavCreateContent: ByBubble | undefined;
  livePlanCreatorInitial: { initialPlace?: GooglePlace; onChangePlace?: (place: GooglePlace) => void };
  zadavFilter: Nothing;
  /**
   * The choice comes back as keys of schema and id, not as bare pks as in `planChooser`.
   */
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
  /** Where there are no tabs, but rooms alone. */
  mainFeed: Nothing;
  feedTab: Nothing;
  /**
   * The nesting repeats, because `explorePage` has tabs itself: { screen: 'explorePage', params: {
   * screen: 'exploreEvents', params: { nearbySelected: true } } } leads through both levels to the
   * events.
   */
  exploreTab: Inside<'explorePage'> | undefined;
  /**
   * `PageTabs` names two tabs for this page, but the entry takes no `screen`, so an opener can't
   * choose between them through these parameters.
   */
  zadav: Nothing;
  convos:
    | {
        filterKey?: string;
        initialSearchText?: string;
        filterBubbleId?: Pk | null;
        filterOnlyMod?: boolean;
        miAway?: number | null;
      }
    | undefined;
  notifications: Nothing;
  profile: Inside<PeepTab> | undefined;
  feed: Inside<PageTabs['feed']> | undefined;
  explorePage: (Inside<ExploreTab> & { searchTextInitial?: string }) | undefined;

  // Top tabs
  homeFeed: Nothing;
  /**
   * Takes what `bubbleForum` takes except the bubble, and can be opened with nothing at all.
   */
  zephoraLocal: { marketplaceSelected?: boolean; initialForumthreadId?: Pk } | undefined;
  friendsFeed: Nothing;
  globalPotentials: People | undefined;
  exploreAll: Nothing;
  exploreEvents:
    | {
        bubbleId?: Pk | null;
        datePreset?: string;
        dateStart?: string | null;
        dateEnd?: string | null;
        orderedChrono?: boolean;
        nearbySelected?: boolean;
      }
    | undefined;
  exploreFestivals: Nothing;
  exploreGroups: Nothing;
  explorePeeps: Nothing;
  zadavHub: Nothing;
  zadavCalendar: Nothing;
  /**
   * The tab has a required `bubbleId` of its own, beside the one of its page. That is why
   * `pushBubbleDetail` sends the id twice when it names this tab.
   */
  bubbleForum: { bubbleId: Pk; marketplaceSelected?: boolean; initialForumthreadId?: Pk };
  bubblePeople: People;
  bubbleGroupvents: ByBubble;
  planMessaging: ByPlan;
  planPotentials: People;
  contacts: Nothing;
  matches: Nothing;
  peepDetailTabAll: { peepId: Pk } | undefined;
  peepDetailTabEvents: { peepId: Pk } | undefined;
  peepDetailTabPosts: { peepId: Pk } | undefined;
  peepDetailTabFriends: { peepId: Pk } | undefined;

  // Above the tab bar, or in the map's sheet
  planStoryCreator: { initialPlanId?: Pk; initialContainedPlanViews?: DayView[] } | undefined;
  livePlanCreator:
    | {
        initialPlace?: GooglePlace;
        initialDescriptionPublic?: string;
        /** Later than now. */
        initialStartMs?: number;
        bubbleId?: Pk | null;
      }
    | undefined;
  planCreator: { bubbleId?: Pk | null; existingPlanId?: Pk } | undefined;
  planMoreMenu: ByPlan;
  planStoryViewer: {
    planIds: Pk[];
    initialSelectedPlanIndex?: number;
    navigatingCoords?: Frame;
    /** Learns which story was the last one; answers where the viewer may shrink to. */
    onDismiss?: (planId: Pk) => Frame | undefined;
    /** Asks the opener for more stories, which then arrive as new parameters. */
    fetchMoreData?: (() => void) | null;
  };
  threadDetail: { forumThreadPk: Pk };
  messaging: { convoPk: Pk };
  profileEdit: Nothing;
  /** Whoever isn't let in, or goes back at the entrance, returns to the room that they came from. */
  space: { spaceId?: Pk; actionsVisible?: boolean; fromId?: Pk } | undefined;
  /**
   * The plan and the choice of a tab lie side by side in one object, as in { planId: 4, screen:
   * 'planMessaging', params: { planId: 4 } }.
   */
  planDetail: ByPlan & Inside<PageTabs['planDetail']>;

  // In every stack
  settingsHome: Nothing;
  settingsNotifications: Nothing;
  peepDetailExtended: {
    peepId: Pk;
    referrer?: string;
    bubbleId?: Pk | null;
    huddleId?: Pk | null;
    bootableFromConvoId?: Pk | null;
    autoFriend?: boolean;
  } & Inside<PeepTab>;
  bubblePlanList: { bubbleId: Pk };
  superHeyList: Nothing;
  bubblePotentials: { bubbleId: Pk; initialPeepId?: Pk };
  placeDetail: { placeId: Pk };
  bubbleDetail: { bubbleId: Pk } & Inside<PageTabs['bubbleDetail']>;
  lookList: ByPlan;
  likes: { likableObjType: LikableObjType; likableObjPk: Pk };
  facebookAlbumPicker: Nothing;
  facebookPhotoPicker: { albumId: string; albumName: string; albumCount: number };
  huddleEdit: { convoPk?: Pk | null; bubbleId?: Pk | null };
  gatheringEdit: { gatheringPk?: Pk | null; bubbleId?: Pk | null };
  artistDetail: { artistPk: Pk };
  subbleDetail: { subblePk: Pk };
  bubbleInfo: { bubbleId: Pk };
  bubbleEdit: ByBubble;
  bubbleSuggestionList: Nothing;
  eventList: { tense?: string; searchText?: string; entityType?: string };
  ownContent: Nothing;
  bubbleModTools: { bubbleId: Pk };
  diruva: {
    bubbleId?: Pk | null;
    huddleId?: Pk | null;
    filterGender?: string;
    filterDistanceMiles?: number;
  };
  peepBubbleDetail: { peepBubblePk: Pk };
  browser: { url: string };
  feedTst: Nothing;
  huddleMembers: { huddleId: Pk };
  gatheringList: ByBubble;
  crewList: ByBubble;
  placePicker: {
    initialGooglePlace?: GooglePlace;
    initialSearchLocation?: GeoPoint;
    initialSearchText?: string;
    nearby?: boolean;
    onChangePlace: (place: GooglePlace) => void;
  };
  planInviter: ByPlan;
  friendInviter: Nothing;
  friendRequests: Nothing;
  peepFriendsList: { peepId: Pk };
  bubbleFriendsList: { bubbleId: Pk };
  peepBlockList: Nothing;
  albumList: { bubbleId: Pk };
  albumDetail: { albumId: Pk };
  gatheringApplicationViewer: { gatheringPk: Pk };
  pulseInfo: Nothing;
  pulseViewer: { pulsePk: Pk };
  crewInviter: { existingCrewPk?: Pk } | undefined;
  ownInviteList: Nothing;
  /**
   * Unlike `explorePage` this isn't joined with `Inside`: a search text can be given, a tab to
   * start on can't.
   */
  exploreDetailPage: { searchTextInitial?: string } | undefined;
  reactionList: { privateMessagePk: Pk };
  addEventsToPlans: { searchTextInitial?: string } | undefined;
  peepEventList: { peepId: Pk; datePreset?: string };

  // Only in development builds
  gallery: Nothing;
}

/**
 * Derived from the table, so a new entry there can be pushed at once, and a renamed one breaks
 * each typed call that still uses the old name.
 */
export type RouteName = keyof RouteParams;

/** The arguments of a request for a screen: parameters only where the screen takes any. */
export type RouteRequest<N extends RouteName> = undefined extends RouteParams[N]
  ? [name: N, params?: RouteParams[N]]
  : [name: N, params: RouteParams[N]];

export interface OpenUrlRequest {
  url: string;
  params?: Record<string, unknown>;
  /** An address that is no link of ours opens inside the app. */
  inBrowser?: boolean;
}
export const openUrl = createAction<OpenUrlRequest>('OPEN_URL');

export interface PopRequest {
  toTop?: boolean;
  /** Pops only while the route with this key is the focused one. */
  key?: string;
  /**
   * How many routes to pop. Both a missing count and 0 become 1 in `popRoute`.
   */
  count?: number;
}
/**
 * Fills in the defaults, so a handler finds all three fields set. `popRoute()` gives { toTop:
 * false, key: '', count: 1 }. The default in the signature replaces only undefined; `count || 1`
 * also catches a 0.
 */
export const popRoute = prepareAction(
  'POP_ROUTE',
  ({ toTop = false, key = '', count = 1 }: PopRequest = {}) => ({
    payload: { toTop, key, count: count || 1 },
  }),
);

/** Follows when the user no longer belongs there. */
export const closeBubblePages = createAction<{ bubbleId: Pk }>('CLOSE_BUBBLE_PAGES');

/**
 * Holds the same data as the `matchModal` entry, but under an action type of its own: code that
 * waits for `PUSH_ROUTE` doesn't see this action.
 */
export const showMatchModal = createAction<{ matchId: Pk }>('SHOW_MATCH_MODAL');
/**
 * Accepts either shape of the entry: an existing chat by its `convoPk`, or the form of a new one
 * together with `NewHuddle`. The second contains a function, so this payload isn't always pure
 * data.
 */
export const showHuddleModal = createAction<RouteParams['huddleModal']>('SHOW_HUDDLE_MODAL');

/**
 * Used for the action and for the creator's own `type`, which have to stay equal for handlers to
 * recognise what was pushed.
 */
const PUSH_ROUTE = 'PUSH_ROUTE';
/**
 * The request lies in `route`, not in `payload` as with `popRoute`, and a handler must read it
 * there. `pushRoute('settingsHome')` gives { type: 'PUSH_ROUTE', route: { routeName:
 * 'settingsHome', params: undefined } }. `Object.assign` puts `type` on the function itself, so
 * that handlers can refer to it without calling the creator.
 */
export const pushRoute = Object.assign(
  <N extends RouteName>(...[routeName, params]: RouteRequest<N>) => ({
    type: PUSH_ROUTE,
    route: { routeName, params },
  }),
  { type: PUSH_ROUTE },
);

/** @public */
export const pushArtistDetailRoute = (artist: { pk: Pk }) =>
  pushRoute('artistDetail', { artistPk: artist.pk });
/**
 * Opens the page on its forum only if one of the last two arguments is truthy; an explicit false
 * for `marketplaceSelected` counts like leaving it out.
 */
export function pushBubbleDetail(bubbleId: Pk, marketplaceSelected?: boolean, initialForumthreadId?: Pk) {
  const params = { bubbleId, marketplaceSelected, initialForumthreadId };
  // What is asked of the forum reaches it on a page that is open, too.
  const isAboutForum = marketplaceSelected || initialForumthreadId;
  // For bubble 7 alone the parameters are { bubbleId: 7 }, and no tab is named. With thread 31
  // they also name `bubbleForum`, whose own parameters hold bubble 7 and thread 31.
  return pushRoute('bubbleDetail', isAboutForum ? { bubbleId, screen: 'bubbleForum', params } : { bubbleId });
}
/**
 * Without an id the screen still gets an object, with `bubbleId` undefined, because its entry
 * doesn't allow the parameters to be missing.
 */
export const pushBubbleEdit = (bubbleId?: Pk) => pushRoute('bubbleEdit', { bubbleId });
/** @public */
export const pushBubbleInfo = (bubble: { pk: Pk }) => pushRoute('bubbleInfo', { bubbleId: bubble.pk });
/** @public */
export const pushBubbleModToolsRoute = (bubbleId: Pk) => pushRoute('bubbleModTools', { bubbleId });
export const pushBubbleSuggestionList = () => pushRoute('bubbleSuggestionList');
export const pushEvents = (params: RouteParams['eventList']) => pushRoute('eventList', params);
/** @public */
export const pushFacebookPhotoPicker = (albumId: string, albumName: string, albumCount: number) =>
  pushRoute('facebookPhotoPicker', { albumId, albumName, albumCount });
export const pushDiruva = (params: RouteParams['diruva']) => pushRoute('diruva', params);
/** @public */
export const pushHuddleEdit = (params: RouteParams['huddleEdit']) => pushRoute('huddleEdit', params);
/**
 * Renames the two fields to those of the `likes` entry, so an object that has a `type` and a `pk`
 * can be passed as it is.
 */
export const pushLikesRoute = (likableObj: { type: LikableObjType; pk: Pk }) =>
  pushRoute('likes', { likableObjType: likableObj.type, likableObjPk: likableObj.pk });
export const pushMessagingRoute = (convoPk: Pk) => pushRoute('messaging', { convoPk });
export const pushOwnContent = () => pushRoute('ownContent');
/**
 * Arguments left out stay in the parameters as undefined. A `huddleId` or a tab to start on can't
 * be given here; that takes `pushRoute` with the full entry.
 */
export const pushPeepDetailRoute = (
  peepId: Pk,
  referrer?: string,
  bubbleId?: Pk | null,
  bootableFromConvoId?: Pk | null,
  autoFriend?: boolean,
) => pushRoute('peepDetailExtended', { peepId, referrer, bubbleId, bootableFromConvoId, autoFriend });
export const pushProfileEdit = () => pushRoute('profileEdit');
export const pushSettings = () => pushRoute('settingsHome');
export const pushThreadDetailRoute = (params: RouteParams['threadDetail']) =>
  pushRoute('threadDetail', params);

/**
 * Describes the entity with the same fields as `shareEntityObj` of `shareSheet`, and may add a
 * phone number. It names no route, so opening a screen isn't part of the request.
 */
export const shareEntity = createAction<{
  pk: Pk;
  entityType: ShareEntityType;
  toPhoneNumber?: string;
  autoFriend?: boolean;
}>('SHARE_ENTITY');
