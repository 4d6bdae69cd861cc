import type { Action } from 'redux';

import { log, rlog } from '../foundation/log';
import {
  openUrl,
  pushBubbleEdit,
  pushBubbleSuggestionList,
  pushDiruva,
  pushEvents,
  pushLikesRoute,
  pushOwnContent,
  pushProfileEdit,
  pushRoute,
  pushSettings,
  pushThreadDetailRoute,
  type ExploreTab,
  type RouteParams,
} from '../state/navigationActions';
import { instagramConnectConf } from '../state/requestConfs';
import { updateStagedData } from '../state/slices/postThread';
import type { Link } from './link';
import {
  createPost,
  createStory,
  editBubble,
  openBubble,
  openConvo,
  openOwnPulse,
  openPeep,
  openPeepByHandle,
  openPeepTab,
  openPlan,
  openSpace,
} from './linkWorkers';

/** What a link leads to: actions, or a worker where something must be found out first. */
type Handler = (link: Link) => Action | Action[] | Generator;

/**
 * Serves several patterns that differ in name alone: `/bubbles`, `/search` and `/explore`. It
 * names no inner screen, so the explore page starts on its own first one, and
 * `bubbles?search_text=jazz` merely hands over `jazz` as the initial search.
 */
const explore = (link: Link) => pushRoute('explorePage', { searchTextInitial: link.text('search_text') });

/**
 * Runs once per pattern while the table is built and returns the handler, whereas paramsOf runs
 * anew for each link. The type parameter ties the result of paramsOf to the parameters of the
 * named screen, so a wrong key or type fails to compile. Without paramsOf, as for
 * `/explore/groups`, params is undefined. The search text goes to the explore page itself and not
 * into the inner screen's params, so `explore/peeps?search_text=bo` sets it one level above
 * explorePeeps. `initial: false` marks the inner screen as not being the page's first one.
 */
const exploreOn =
  <Tab extends ExploreTab>(screen: Tab, paramsOf?: (link: Link) => RouteParams[Tab]): Handler =>
  link =>
    pushRoute('explorePage', {
      screen,
      initial: false,
      searchTextInitial: link.text('search_text'),
      params: paramsOf?.(link),
    });

/** The app's vocabulary of links. Shared links and push messages carry these paths, so none may change. */
export const links: Record<string, Handler> = {
  '/create': () => pushRoute('contentCreationSheet'),
  '/potentials': link => pushRoute('globalPotentials', { local: link.counts('local') }),
  '/feed': () => pushRoute('homeFeed'),
  '/zephora_local': link =>
    pushRoute('zephoraLocal', {
      marketplaceSelected: false,
      initialForumthreadId: link.number('initialForumthreadId'),
    }),
  '/zephora_local/diruva': () => pushDiruva({ bubbleId: null }),
  '/superheys': () => pushRoute('superHeyList'),
  '/own_content': pushOwnContent,

  // Communities
  '/bubbles': explore,
  '/bubbles/:bubbleId': openBubble,
  '/bubbles/:bubbleId/albums': link => pushRoute('albumList', { bubbleId: link.id('bubbleId') }),
  '/bubbles/:bubbleId/plans': link => pushRoute('bubblePlanList', { bubbleId: link.id('bubbleId') }),
  '/bubbles/:bubbleId/potentials': link =>
    pushRoute('bubblePotentials', {
      bubbleId: link.id('bubbleId'),
      initialPeepId: link.number('initial_peep_id'),
    }),
  '/bubble_edit': () => pushBubbleEdit(),
  '/bubble_edit/:bubbleId': editBubble,
  '/bubble_suggestions': pushBubbleSuggestionList,
  '/albums/:albumId': link => pushRoute('albumDetail', { albumId: link.id('albumId') }),
  '/peep_bubbles/:peepBubblePk': link =>
    pushRoute('peepBubbleDetail', { peepBubblePk: link.id('peepBubblePk') }),

  // The user's own pages
  '/profile': () => pushRoute('profile'),
  '/profile_edit': pushProfileEdit,
  '/settings': pushSettings,
  '/notifications': () => pushRoute('notifications'),
  '/phone_verify': () => pushRoute('phoneVerifyModal'),
  '/email_confirm': () => pushRoute('emailConfirmationModal'),
  '/qr': () => pushRoute('qrCodeViewer'),
  '/instagram_auth/success': link =>
    instagramConnectConf.successAction({ instagramUsername: link.text('instagram_username') ?? '' }),
  '/instagram_auth/failure': () => instagramConnectConf.failureAction(),

  // Explore
  '/search': explore,
  '/explore': explore,
  '/explore/events': exploreOn('exploreEvents', link => ({
    bubbleId: link.number('bubble_id'),
    datePreset: link.text('date_preset'),
    orderedChrono: link.flag('ordered_chrono'),
    nearbySelected: link.flag('nearby_selected'),
    dateStart: link.text('date_start'),
    dateEnd: link.text('date_end'),
  })),
  '/explore/festivals': exploreOn('exploreFestivals'),
  '/explore/groups': exploreOn('exploreGroups'),
  '/explore/peeps': exploreOn('explorePeeps'),
  '/events': link =>
    pushEvents({
      tense: link.text('tense'),
      searchText: link.text('search_text'),
      entityType: link.text('entity_type'),
    }),

  // Conversations, gatherings and crews
  '/convos': link => pushRoute('convos', { filterKey: link.text('filter_key') }),
  '/convos/:convoPk': openConvo,
  '/convos/:convoPk/applications': link =>
    pushRoute('gatheringApplicationViewer', { gatheringPk: link.id('convoPk') }),
  '/huddles': () => openUrl({ url: 'zephora://events', params: { entity_type: 'huddles' } }),
  '/huddles/create': link => pushRoute('huddleEdit', { convoPk: null, bubbleId: link.number('bubblePk') }),
  '/huddles/:huddlePk/edit': link => pushRoute('huddleEdit', { convoPk: link.id('huddlePk') }),
  '/huddles/:huddleId/members': link => pushRoute('huddleMembers', { huddleId: link.id('huddleId') }),
  '/gatherings': link => pushRoute('gatheringList', { bubbleId: link.number('bubblePk') }),
  '/gatherings/create': link => pushRoute('gatheringEdit', { bubbleId: link.number('bubbleId') }),
  '/gatherings/:gatheringPk/edit': link =>
    pushRoute('gatheringEdit', { gatheringPk: link.id('gatheringPk') }),
  '/crews': link => pushRoute('crewList', { bubbleId: link.number('bubblePk') }),

  // Festivals
  '/subbles/:subblePk': link => pushRoute('subbleDetail', { subblePk: link.id('subblePk') }),

  // People
  '/friends_feed': () => pushRoute('friendsFeed'),
  '/friend_requests': () => pushRoute('friendRequests'),
  '/friend_inviter': () => pushRoute('friendInviter'),
  '/friend_sharing': link => pushRoute('friendSharing', { toPeepId: link.number('toPeepId') }),
  '/peeps/handle/:peepHandle': openPeepByHandle,
  '/peeps/:peepId': openPeep,
  '/peeps/:peepId/friends': link => pushRoute('peepFriendsList', { peepId: link.id('peepId') }),
  '/peeps/:peepId/events': link =>
    pushRoute('peepEventList', { peepId: link.id('peepId'), datePreset: link.text('date_preset') }),
  '/peeps/:peepId/events_tab': link => openPeepTab(link, 'peepDetailTabEvents'),
  '/peeps/:peepId/posts': link => openPeepTab(link, 'peepDetailTabPosts'),
  '/own_pulse': openOwnPulse,
  '/pulses/:pulsePk': link => {
    // A pk of 0 counts as no pulse: `pulses/0` opens pulseInfo, while `pulses/61` opens the viewer
    // with pulsePk 61. The viewer is therefore never pushed from here with a pk of 0.
    const pulsePk = link.id('pulsePk');
    return pulsePk ? pushRoute('pulseViewer', { pulsePk }) : pushRoute('pulseInfo');
  },
  '/spaces/:spacePk': openSpace,

  // Posts
  '/forum_threads/create': createPost,
  '/forum_threads/album_create': link => [
    updateStagedData({
      isMarketplace: false,
      albumOnly: true,
      inAlbum: true,
      showOnTimeline: true,
      notifyOnCreate: false,
    }),
    pushRoute('createAlbumFt', { bubbleId: link.number('bubbleId') }),
  ],
  '/forum_threads/:forumThreadPk': link => {
    // Read once so that the log line and the action name the same thread. For `forum_threads/41`
    // both carry 41.
    const forumThreadPk = link.id('forumThreadPk');
    // Written before the action is returned, so the line tells that the link was understood, not
    // that the page has opened.
    rlog.debug(`GOTO forumThread ${forumThreadPk} from url ${link.printed}`);
    return pushThreadDetailRoute({ forumThreadPk });
  },
  '/forum_threads/:forumThreadPk/likes': link => {
    // Threads and comments share one screen of likes, so the pk needs the type beside it.
    // `forum_threads/41/likes` becomes type `forumThreads` with pk 41.
    const pk = link.id('forumThreadPk');
    log(`GOTO forumThreadLikes pk=${pk} from url ${link.printed}`);
    return pushLikesRoute({ type: 'forumThreads', pk });
  },
  '/forum_comments/:forumCommentPk/likes': link => {
    // The number alone could belong to a thread as well as to a comment. For
    // `forum_comments/42/likes` it is the type `forumComments` that makes 42 a comment, so the two
    // must change together.
    const pk = link.id('forumCommentPk');
    log(`GOTO forumCommentLikes pk=${pk} from url ${link.printed}`);
    return pushLikesRoute({ type: 'forumComments', pk });
  },

  // Plans and places
  '/plans/:planId': openPlan,
  '/plans/create': link => pushRoute('planCreator', { bubbleId: link.number('bubble_id') }),
  '/plans/create_live': link => pushRoute('livePlanCreator', { bubbleId: link.number('bubble_id') }),
  '/plans/create_story': createStory,
  '/plans/:planId/edit': link => pushRoute('planCreator', { existingPlanId: link.id('planId') }),
  '/places/:placePk': link => pushRoute('placeDetail', { placeId: link.id('placePk') }),
};
