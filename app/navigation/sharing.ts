/*
 * Makes short links to things in the app and offers them to other people. Each open… function
 * describes its link and the words around it, and passes both to share, which creates the link,
 * shows a hint if that is slow, and opens the share sheet or writes to one phone number. The gen…
 * functions stop at the link and leave its use to the caller. All shares have the latest press and
 * one hint in common, so a newer share silences an older one. lendDispatch has to be called before
 * hints can reach the store.
 */
import { Platform } from 'react-native';
import type { Dispatch } from 'redux';

import { DEFAULT_LINK_IMAGE } from '../foundation/addresses';
import { showAlert } from '../foundation/alert';
import { sendEventWithName } from '../foundation/analytics';
import getEnvironment from '../foundation/environment';
import { plainWords } from '../foundation/errors';
import { pp, rlog, toError } from '../foundation/log';
import { checkAndRequestPermissions, getStoragePermissions } from '../foundation/permissions';
import { smartTruncate } from '../foundation/wording';
import { shareService, type ShareRequest, type SocialShare } from '../platform/share';
import { shortLinks } from '../platform/shortLinks';
import type { Bubble, Convo, ForumThread, Peep, Pk, Plan, Space } from '../state/records';
import { overlays, rememberScreen } from '../state/sequels';
import { enqueueGlobalSnack, withdrawGlobalSnacks } from '../state/slices/globalSnacks';
import { navigationRef } from './helpers';
import { openShareDialog } from './shareDialog';

// Desktop browsers have no share sheet.
shareService.lendSheet(openShareDialog);

type Feature =
  | 'peep'
  | 'huddle'
  | 'bubble'
  | 'forumthread'
  | 'space'
  | 'general_app'
  | 'gathering'
  | 'album'
  | 'plan';

/** What people see of a shared link, and where it leads. */
interface LinkPreview {
  /** A path of the app's links; the link to the app itself has none. */
  deeplinkPath: string;
  feature: Feature;
  title: string;
  description?: string;
  imageUrl?: string | null;
  /** Without the app the link leads to the same page of the web site. */
  hasWebFallback?: boolean;
}

function getFallbackUrl(path: string) {
  const site = getEnvironment.ZEPHORA_WEB_URL;
  // A developer's own site is out of other people's reach.
  return site && !site.includes(':8000') ? `${site}/${path}` : undefined;
}

/**
 * The path serves as the id as well as the deep link parameter. The link to the app itself has an
 * empty path, so it sends an empty id and no parameters. A null or empty image is replaced by the
 * default one.
 */
const makeLink = ({ deeplinkPath, feature, title, description, imageUrl, hasWebFallback }: LinkPreview) =>
  shortLinks.create({
    id: deeplinkPath,
    title,
    description,
    imageUrl: imageUrl || DEFAULT_LINK_IMAGE,
    feature,
    params: deeplinkPath ? { $deeplink_path: deeplinkPath } : {},
    fallbackUrl: hasWebFallback ? getFallbackUrl(deeplinkPath) : undefined,
  });

interface Sheet {
  title: string;
  /** Stands before the link. */
  text: string;
  dialogTitle: string;
  toPhoneNumber?: string;
  /**
   * Runs once the sheet has closed or the message has been handed over, even if the sheet answers
   * false. It does not run when sharing throws or the link came too late to be wanted.
   */
  onClosed?: (url: string) => void;
}

function tellFailure(what: string, error: unknown) {
  rlog.error(`${what} ${toError(error).message}`);
  showAlert('Sorry!', plainWords(error));
}

const SLOW_MS = 700;
const about = 'sharing';
/**
 * Until a real dispatch is lent, actions are merely returned and hints go nowhere.
 */
let dispatch: Dispatch = action => action;

/** The store stands above this floor, and is handed down. */
export const lendDispatch = (lent: Dispatch) => {
  dispatch = lent;
};

/**
 * While the flag is up, the URL saga on iPhones holds back navigation as long as an overlay is
 * open. It is lowered in finally, because a sheet that throws would otherwise leave that saga
 * waiting with the overlay.
 */
async function openSheet(request: ShareRequest): Promise<boolean> {
  overlays.hasShareSheet = true;
  try {
    return await shareService.open(request);
  } finally {
    overlays.hasShareSheet = false;
  }
}

/**
 * Every call of share puts a new unique symbol here, so comparing with it tells a call whether a
 * later one has begun.
 */
let latestPress = Symbol();

/** Shares a new link by the share sheet or to one phone number; false when the user did not share it. */
async function share(
  link: LinkPreview,
  { title, text, dialogTitle, toPhoneNumber, onClosed }: Sheet,
): Promise<boolean> {
  // A link may be slow to come. Whoever has pressed something else by then, or left, wants no sheet for it.
  const press = (latestPress = Symbol());
  // The screen is remembered before the first await, while it is still the one on which the user
  // pressed.
  const isInFront = rememberScreen();
  const isWanted = () => latestPress === press && isInFront();
  // A link that arrives within 700 ms shows no hint at all, since the timer is cleared first.
  const hint = setTimeout(() => {
    if (isWanted()) dispatch(enqueueGlobalSnack({ text: 'Making the link…', about }));
  }, SLOW_MS);
  // Hints of all shares carry the same mark, so withdrawing by it would also take away a newer
  // share's hint. Only the latest press may therefore do it.
  const withdraw = () => void (latestPress === press && dispatch(withdrawGlobalSnacks({ about })));
  // Takes the hint away as soon as the user leaves the screen, without waiting for the link.
  const stopFollowing = navigationRef.addListener('state', () => void (isInFront() || withdraw()));
  try {
    // The cleanup runs whether the link was made or not, and before any sheet opens. The timer
    // goes first, so that no hint can appear after the withdrawal.
    const url = await makeLink(link).finally(() => {
      clearTimeout(hint);
      stopFollowing();
      withdraw();
    });
    // When two shares start together, the older one ends here with false and only the newer opens
    // its sheet.
    if (!isWanted()) return false;
    const message = `${text} ${url}`;
    // A text message counts as shared once the call succeeds, whereas the share sheet reports for
    // itself whether the user went through with it.
    const hasShared = toPhoneNumber
      ? await shareService.sms([toPhoneNumber], message).then(() => true)
      : await openSheet({ title, message, dialogTitle });
    onClosed?.(url);
    return hasShared;
  } catch (error) {
    // A failure is told only to someone still waiting for this share; otherwise it ends as a plain
    // false. Callers thus get false for errors too and need no catch of their own.
    if (isWanted()) tellFailure(`Error sharing ${pp(link)}`, error);
    return false;
  }
}

const nameOf = ({ handle, first_name }: Peep) => handle || first_name;

/**
 * For pk 12 the path is "peeps/12", or "peeps/12?can_friend_peep=1" when the link is to add a
 * friend. The query is also part of the web fallback, as that is built from the same path.
 */
const peepLink = (peep: Peep, autoFriend?: boolean): LinkPreview => ({
  deeplinkPath: `peeps/${peep.pk}${autoFriend ? '?can_friend_peep=1' : ''}`,
  feature: 'peep',
  title: autoFriend ? 'Tap this link to add me' : `${nameOf(peep)} on Zephora`,
  description: autoFriend ? 'Opening Zephora from this link will connect you with them' : '',
  imageUrl: peep.photos?.[0]?.image_full_url,
  hasWebFallback: true,
});

const appLink: LinkPreview = { deeplinkPath: '', feature: 'general_app', title: 'Zephora' };

/**
 * Goes past share, so there is no hint and no alert, and a failure rejects the promise for the
 * caller to handle.
 */
export const genPeepLink = (peep: Peep, autoFriend?: boolean) => makeLink(peepLink(peep, autoFriend));
/** @public */
export const genGeneralLink = () => makeLink(appLink);

export const openPeepShare = (peep: Peep, autoFriend = false) =>
  share(peepLink(peep, autoFriend), {
    title: 'Share Profile',
    text: `${nameOf(peep)} on Zephora`,
    dialogTitle: `Share ${nameOf(peep)}`,
    onClosed: () => sendEventWithName('sharePeep', { peep: peep.pk, autoFriend }),
  });

export function openHuddleDataShare(pk: Pk, name?: string | null, description?: string | null) {
  const title = `${name} on Zephora`;
  return share(
    { deeplinkPath: `convos/${pk}`, feature: 'huddle', title, description: description ?? undefined },
    {
      title: 'Share Group Chat',
      text: title,
      dialogTitle: `Share ${name}`,
      onClosed: () => sendEventWithName('shareHuddle', { pk }),
    },
  );
}

export const openHuddleShare = ({ pk, name, description }: Convo) =>
  openHuddleDataShare(pk, name, description);

const MANY_PEEPS = 100;

export function openBubbleShare({ pk, display_name, num_active_peeps = 0, photo_url }: Bubble) {
  const title = `${display_name} on Zephora`;
  // The limit itself still reads "everyone": 100 active peeps give "Join everyone in Jazz", 101
  // give "Join 101 in Jazz".
  const who = num_active_peeps > MANY_PEEPS ? num_active_peeps : 'everyone';
  return share(
    {
      deeplinkPath: `bubbles/${pk}`,
      feature: 'bubble',
      title,
      description: `Join ${who} in ${display_name} on Zephora`,
      imageUrl: photo_url,
      hasWebFallback: true,
    },
    { title: 'Share Community', text: title, dialogTitle: `Share ${display_name}` },
  );
}

export function openForumThreadShare(thread: ForumThread, authorName: string) {
  const title = `${authorName}'s post on Zephora`;
  return share(
    {
      deeplinkPath: `forum_threads/${thread.pk}`,
      feature: 'forumthread',
      title,
      description: thread.message ?? undefined,
      imageUrl: thread.image_full_url || thread.image_url,
    },
    {
      title,
      text: title,
      dialogTitle: `Share ${authorName}'s post`,
      onClosed: () => sendEventWithName('shareForumThread', { pk: thread.pk, peep: thread.peep }),
    },
  );
}

export function openSpaceShare({ pk, name, promo_image_url }: Space) {
  const title = `${name} on Zephora`;
  return share(
    { deeplinkPath: `spaces/${pk}`, feature: 'space', title, imageUrl: promo_image_url },
    { title, text: title, dialogTitle: `Share ${name}` },
  );
}

export const openGeneralShare = () =>
  share(appLink, {
    title: 'Zephora',
    text: 'Zephora',
    dialogTitle: 'Share',
    onClosed: url => sendEventWithName('shareGeneral', { url }),
  });

/** Shares any link, with everybody or with one phone number. */
export const shareThing = ({ toPhoneNumber, ...link }: LinkPreview & { toPhoneNumber?: string }) =>
  share(link, {
    title: link.title,
    text: `${link.title} on Zephora`,
    dialogTitle: `Share ${link.title}`,
    toPhoneNumber,
    // The phone number was split off in the parameters, so the event carries the link's fields
    // without it.
    onClosed: () => sendEventWithName('shareThing', { ...link }),
  });

const PLAN_NAME_LENGTH = 70;
const MANY_GOING = 10;

function planLink(plan: Plan, creator?: Peep | null): LinkPreview {
  const { num_peeps: going = 0 } = plan;
  // Used for containers only. With a creator called Ada it reads "Ada's plan", without one "this
  // week's plan", and it also stands in for a missing public description.
  const storyTitle = `${creator?.first_name ?? 'this week'}'s plan`;
  const who = going > MANY_GOING ? `${going} people going` : 'everyone';
  const texts = plan.is_container
    ? { title: storyTitle, description: plan.description_public || storyTitle }
    : {
        title: smartTruncate(plan.name ?? '', PLAN_NAME_LENGTH)[0],
        description: `Join ${who} in the Zephora group chat 🙌`,
      };
  return {
    ...texts,
    deeplinkPath: `plans/${plan.pk}`,
    feature: 'plan',
    imageUrl: plan.promo_image_url,
    hasWebFallback: true,
  };
}

export const genPlanLink = (plan: Plan, creator?: Peep | null) => makeLink(planLink(plan, creator));

/**
 * Takes the way through shareThing, so the title of the sheet and the text before the link both
 * come from the plan's title.
 */
export const openPlanShare = (plan: Plan, creator?: Peep | null, toPhoneNumber?: string) =>
  shareThing({ ...planLink(plan, creator), toPhoneNumber });

/** Shares straight to one social network. */
export async function shareSingle(request: SocialShare) {
  try {
    // The app is looked for before the permission is requested, so nobody is asked for access to
    // their photos in vain.
    if (!(await shareService.canShareTo(request.social))) {
      showAlert('You don’t have Instagram', 'Install it, then share again.');
      return;
    }
    // On iPhones it takes the picture out of the photo library.
    const why = 'Instagram finds the picture among your photos. Let Zephora put it there.';
    // A refusal ends the share without an alert or an event.
    if (Platform.OS === 'ios' && !(await checkAndRequestPermissions(getStoragePermissions(), why))) return;
    await shareService.shareSingle(request);
    sendEventWithName('shareSingle', { social: request.social });
  } catch (error) {
    tellFailure(`error sharing to ${request.social}:`, error);
  }
}
