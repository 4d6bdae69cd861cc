/*
 * Builds the requests for conversations, private messages, huddles and notifications, and
 * normalizes what comes back. Each export gives a helper of ../endpoint the path, the query or
 * body made from the payload and the user's id, and a function that reads the answer. Payloads
 * that may carry pictures or films go out as multipart forms, the others as plain objects. Some
 * answers are completed from the request, because the body alone does not tie a message to its
 * conversation, its sending time or its removal.
 */
import { REACTION_EMOJI } from '../../foundation/messages';
import { PEEP_META_NUM_FRIEND_REQUEST_PENDING } from '../../foundation/peepMeta';
import type { NormalizedResponse, Pk } from '../../state/records';
import type { HuddleForm } from '../../state/requestConfs';
import { Schemas } from '../../state/schemas';
import type { OutgoingMessage } from '../../state/slices/privateMessages';
import {
  get,
  listOf,
  one,
  oneOfAnyKind,
  partial,
  patch,
  photoFile,
  post,
  toggle,
  videoFile,
  withFields,
  zeroOrOne,
  type Endpoint,
  type EndpointOf,
} from '../endpoint';
import { MultipartForm } from '../MultipartForm';

type ByConvo = { convoPk: Pk };

const toConvo = one(Schemas.CONVO);
const toConvos = listOf(Schemas.CONVO);

export const fetchConvoActivity: EndpointOf<'fetchConvosConf'> = get({
  path: () => '/convos/activity_sync',
  answer: toConvos,
});

export const fetchSingleConvo: EndpointOf<'fetchSingleConvoConf'> = get({
  path: ({ convoPk }) => `/convos/${convoPk}`,
  // Both flags are sent even when missing: markSeen alone gives mark_seen=1 and verbose=0.
  query: ({ markSeen, verbose }) => ({ mark_seen: zeroOrOne(markSeen), verbose: zeroOrOne(verbose) }),
  answer: toConvo,
});

export const fetchPrivateMessages: Endpoint<
  ByConvo & { limit: number; offset: number },
  NormalizedResponse<Pk[]>
> = get({
  path: (_, me) => `/peeps/${me}/messages`,
  query: ({ convoPk, limit, offset }) => ({ convo_id: convoPk, limit, offset }),
  // The ids of this page are linked to the conversation that was asked for. The partial record
  // comes last, so it replaces the conversation records embedded in the messages, which may be
  // older than what the app holds.
  answer(body, { convoPk }) {
    const { entities, result } = listOf(Schemas.PRIVATE_MESSAGE)(body);
    return { entities: { ...entities, ...partial('convos', convoPk, { messages: result }) }, result };
  },
});

export const postPrivateMessage: Endpoint<OutgoingMessage, NormalizedResponse<Pk>> = post({
  path: (_, me) => `/peeps/${me}/messages`,
  isPatient: true,
  // Undefined fields are left out of the form, which is why empty text is turned into undefined: a
  // message with only a picture has no message field at all.
  body: ({ createdOn, convoPk, text, annoPlan, imageUri, movieUri, movieType }, me) =>
    new MultipartForm([
      ['created_on', createdOn],
      ['convo_id', convoPk],
      ['message', text || undefined],
      ['anno_plan', annoPlan],
      ['image', photoFile(imageUri, me)],
      ['movie', videoFile(movieUri, me, movieType)],
    ]),
  // The answer is stored with the createdOn of the request as _written_on, so the record can still
  // be matched with the message as it was written on the device.
  answer(body, { createdOn }) {
    const response = one(Schemas.PRIVATE_MESSAGE)(body);
    const { result, entities } = response;
    // Somebody may have read it before a slow answer comes.
    const seenOn = entities.privateMessages?.[result].seen_on ?? undefined;
    return withFields(response, 'privateMessages', result, { _written_on: createdOn, seen_on: seenOn });
  },
});

export const reactToPrivateMessage: EndpointOf<'reactToPrivateMessageConf'> = toggle({
  path: ({ privateMessagePk }) => `/private_messages/${privateMessagePk}/reactions`,
  // A missing emoji is passed on as it is; only a present one is looked up in the table.
  body: ({ emoji, active }) => ({ emoji: emoji && REACTION_EMOJI[emoji], active }),
  answer: oneOfAnyKind,
});

export const deactivateHuddleMessage: Endpoint<ByConvo & { messagePk: Pk }, NormalizedResponse<Pk>> = toggle({
  path: ({ convoPk, messagePk }) => `/convos/${convoPk}/deactivate_message/${messagePk}`,
  // The conversation in the answer may come without the message, so its inactive mark is set from
  // the messagePk of the request.
  answer: (body, { messagePk }) => withFields(toConvo(body), 'privateMessages', messagePk, { active: false }),
});

export const createHuddle: Endpoint<HuddleForm, NormalizedResponse<Pk>> = post({
  path: () => '/convos',
  // Read from the form but kept out of the body below.
  formKey: form => form.formKey,
  // A form field holds text, so the list of bubbles is written as JSON: no bubbles become "[]". An
  // empty description is still sent, whereas an empty joinReqInputText is dropped.
  body: (huddle, me) =>
    new MultipartForm([
      ['name', huddle.name],
      ['description', huddle.description],
      ['private', huddle.isPrivate],
      ['join_req_type', huddle.joinReqType],
      ['join_req_text', huddle.joinReqText],
      ['bubble_ids', JSON.stringify(huddle.bubbleIds)],
      ['join_req_input_text', huddle.joinReqInputText || undefined],
      ['join_req_input_image', photoFile(huddle.joinReqInputImage, me)],
    ]),
  answer: toConvo,
});

export const patchHuddle: Endpoint<Partial<HuddleForm> & ByConvo, NormalizedResponse<Pk>> = patch({
  path: ({ convoPk }) => `/convos/${convoPk}`,
  isPatient: true,
  // Fields missing from the partial form stay undefined and so are not changed. The bubbles are a
  // JSON string here too, [3, 8] becoming "[3,8]"; an empty array is truthy and is sent as "[]",
  // which differs from leaving the list out.
  body: huddle => ({
    name: huddle.name,
    description: huddle.description,
    bubble_ids: huddle.bubbleIds && JSON.stringify(huddle.bubbleIds),
    private: huddle.isPrivate,
    join_req_type: huddle.joinReqType,
    join_req_text: huddle.joinReqText,
  }),
  answer: toConvo,
});

export const joinHuddle: Endpoint<
  ByConvo & { text?: string; imageUrl?: string },
  NormalizedResponse<Pk>
> = toggle({
  path: ({ convoPk }) => `/convos/${convoPk}/join`,
  // The text field is present even without a text, while a missing image leaves no field.
  body: ({ text, imageUrl }, me) =>
    new MultipartForm([
      ['text', text ?? ''],
      ['image', photoFile(imageUrl, me)],
    ]),
  answer: toConvo,
});

export const leaveHuddle: Endpoint<ByConvo, NormalizedResponse<Pk>> = toggle({
  path: ({ convoPk }) => `/convos/${convoPk}/leave`,
  answer: toConvo,
});

export const bootFromHuddle: Endpoint<ByConvo & { peepId: Pk }, NormalizedResponse<Pk>> = toggle({
  path: ({ convoPk, peepId }) => `/convos/${convoPk}/boot/${peepId}`,
  answer: toConvo,
});

export const changeHuddleSettings: EndpointOf<'changeHuddleSettingsConf'> = toggle({
  path: ({ convoPk }) => `/convos/${convoPk}/settings`,
  body: ({ notificationsEnabled }) => ({ notifications_enabled: notificationsEnabled }),
  answer: toConvo,
});

export const updatePeepConvoAccessLevel: EndpointOf<'updatePeepConvoAccessLevelConf'> = toggle({
  path: ({ convoPk }) => `/huddles/${convoPk}/access_level`,
  // The path is the same for all members of a huddle, so the person tells the changes apart.
  per: ({ peepId }) => peepId,
  body: ({ peepId, accessLevel, reasonText }) => ({
    peep_id: peepId,
    access_level: accessLevel,
    reason_text: reasonText,
  }),
  answer: one(Schemas.PEEP_CONVO),
});

/**
 * The payload names a contact, not a peep, and the resulting id is that of a gathering request,
 * not of the huddle.
 */
export const inviteToHuddle: Endpoint<{ huddleId: Pk; peepContactId: Pk }, NormalizedResponse<Pk>> = post({
  path: ({ huddleId }) => `/huddles/${huddleId}/invite`,
  body: ({ peepContactId }) => ({ peep_contact_to_id: peepContactId }),
  answer: one(Schemas.GATHERING_REQUEST),
});

export const fetchRecommendedHuddles: Endpoint<
  { limit: number; offset: number; onlyFeatured?: boolean; bubbleId?: Pk | null; searchText?: string },
  NormalizedResponse<Pk[]>
> = get({
  path: () => '/huddles',
  // A null bubbleId and an empty searchText become undefined and vanish from the query, so they do
  // not narrow the list; only_featured is sent as 0 when not given.
  query: ({ limit, offset, onlyFeatured, bubbleId, searchText }) => ({
    limit,
    offset,
    only_featured: zeroOrOne(onlyFeatured),
    bubble_id: bubbleId ?? undefined,
    search_text: searchText || undefined,
  }),
  answer: toConvos,
});

/**
 * Also used for a limit of 0, because the fallback below is chosen with || and not with ??.
 */
const NOTIFICATION_LIMIT = 30;

export const fetchNotifications: Endpoint<{ limit?: number } | undefined, NormalizedResponse<Pk[]>> = get({
  path: (_, me) => `/peeps/${me}/notifications`,
  // The badge counts friend requests, too, before any list has brought their number.
  query: request => ({
    limit: request?.limit || NOTIFICATION_LIMIT,
    __peep_meta: PEEP_META_NUM_FRIEND_REQUEST_PENDING,
  }),
  answer: listOf(Schemas.NOTIFICATION),
});

export const markNoteSeen: EndpointOf<'markNoteSeenConf'> = post({
  path: ({ pk }) => `/notifications/${pk}/mark_seen`,
  // Sends a literal null as the body, not an empty object.
  body: () => null,
  answer: one(Schemas.NOTIFICATION),
});
