/*
 * Handles group chats: making, changing, joining, leaving, ranks and invitations. Somebody's
 * standing is a place in the chat with an access level, written through seat, while the chat's
 * owner field remembers who gets the top rank on return. Handlers fetch the chat with needChat,
 * check the deed or rank, write, and then pass the change on through tellChange or tellLeft.
 * Notices go just to the people concerned.
 */
import { JOIN_REQ_TYPES, type AccessLevel, type JoinReqType } from '../../app/foundation/access';
import {
  HUDDLE_DESCRIPTION_CHAR_LIMIT,
  HUDDLE_JOIN_REQ_CHAR_LIMIT,
  HUDDLE_NAME_CHAR_LIMIT,
} from '../../app/foundation/limits';
import { ANNO_TYPE_HUDDLE_INTRO } from '../../app/foundation/messages';
import { allowedAccessLevelChanges, GIVEN_LEVELS, toTier } from '../../app/state/accessLevels';
import type { Pk } from '../../app/state/records';
import { list, need, needNamed, patch, post, type Call } from '../http/endpoint';
import type { ReceivedFile } from '../http/input';
import { found, refuse } from '../http/refusal';
import { matches, newestBy } from '../http/search';
import { md, notify, raisedIn, removedFrom } from '../notices/notify';
import { isCalled, nameOf } from '../people/person';
import { friendsFirst } from '../people/relations';
import { reach, type Deed } from '../rights';
import type { Row } from '../world/rows';
import type { World } from '../world/world';
import { hasMembers, isIn, mayEnter, mayModerate, membersOf, placeIn, seat, wasRemoved } from './members';
import { say, tellChange, tellLeft } from './messages';

const REQUIREMENTS = Object.keys(JOIN_REQ_TYPES) as JoinReqType[];

/**
 * A deed is named where a handler needs a right. Joining and leaving name none, as people who are
 * not in the chat, or no longer, get there too.
 */
const needChat = (call: Call, deed?: Deed<'convos'>) => need(call, 'convos', 'convo', deed);

/**
 * What a newcomer brings; which of the two is required depends on the chat's join_req_type.
 */
interface Introduction {
  text?: string;
  image?: ReceivedFile;
}

/** The communities that a chat shall stand in; it stays where it stands already. */
export const bubblesFor = (call: Call, known?: Row<'convos'>) =>
  call.body
    .pks('bubble_ids')
    ?.map(
      pk => known?.bubbles?.find(one => one === pk.toCompare) ?? reach(call, 'bubbles', pk, 'contribute').pk,
    );

/** Of a chat that exists already, what does not come stays as it is. */
function readHuddle(call: Call, known?: Row<'convos'>) {
  // Fields that didn't come keep their known value, and a new chat gets defaults, but has to bring
  // a name. Communities are checked for the right to contribute only where the chat doesn't stand
  // yet, so an edit isn't refused over an old one.
  const { body } = call;
  return {
    name: (!body.has('name') && known?.name) || body.needLine('name', HUDDLE_NAME_CHAR_LIMIT),
    description: body.text('description', HUDDLE_DESCRIPTION_CHAR_LIMIT) ?? known?.description ?? '',
    private: body.optionalFlag('private') ?? known?.private ?? false,
    join_req_type: body.oneOf('join_req_type', REQUIREMENTS) ?? known?.join_req_type ?? 'NONE',
    join_req_text: body.text('join_req_text', HUDDLE_JOIN_REQ_CHAR_LIMIT) ?? known?.join_req_text ?? '',
    bubbles: bubblesFor(call, known) ?? known?.bubbles ?? [],
  };
}

/** Whoever joins answers the chat's question or shows the photo it asks for, as their first message. */
function introduce(world: World, huddle: Row<'convos'>, peep: Pk, { text, image }: Introduction) {
  if (huddle.join_req_type === 'PHOTO' && !image) refuse(400, 'This group chat asks for a photo.');
  if (huddle.join_req_type === 'QUESTION' && !text) refuse(400, 'This group chat asks for an answer.');
  // A chat without a requirement still takes an introduction if one came, and posts nothing
  // otherwise. The mark sets it apart from ordinary messages.
  if (text || image) say(world, huddle.pk, peep, { text, image }, { anno_type: ANNO_TYPE_HUDDLE_INTRO });
}

/**
 * The maker is seated as owner and then answers their own question, so a chat that asks for a
 * photo or an answer can't be made without one.
 */
function createHuddle(call: Call) {
  const { world, me, body } = call;
  const huddle = world.insert('convos', {
    _model_type: 'Huddle',
    owner: me,
    verified: false,
    ...readHuddle(call),
  });
  seat(world, huddle.pk, me, 'OWNER');
  introduce(world, huddle, me, {
    text: body.text('join_req_input_text'),
    image: body.file('join_req_input_image'),
  });
  tellChange(call, huddle.pk);
  // Fetched again after the seating and the first message, so the answer shows the chat as it
  // stands now.
  return world.get('convos', huddle.pk);
}

function changeHuddle(call: Call) {
  const huddle = needChat(call, 'change');
  const changed = call.world.update('convos', huddle.pk, readHuddle(call, huddle));
  tellChange(call, huddle.pk);
  return changed;
}

export function joinChat(world: World, chat: Row<'convos'>, peep: Pk, introduction: Introduction = {}) {
  // Joining twice changes nothing: the rank stays and no second introduction is asked for or
  // posted.
  if (isIn(world, chat.pk, peep)) return;
  // Stands before the seating, which would otherwise overwrite the removal with a membership.
  if (placeIn(world, chat.pk, peep)?.access_level === 'REMOVED')
    refuse(403, 'You were removed from this chat.');
  // Whoever made it runs it again when they come back.
  seat(world, chat.pk, peep, chat.owner === peep ? 'OWNER' : 'STANDARD');
  introduce(world, chat, peep, introduction);
}

function joinHuddle(call: Call) {
  const { world, me, body } = call;
  const huddle = needChat(call);
  // A match is between two people and can't be joined, so the chat comes back unchanged.
  if (huddle._model_type === 'Match') return huddle;
  // Removed people are let past this check so that joinChat tells them of their removal, instead
  // of asking them to apply.
  if (huddle.invite_required && !wasRemoved(call, huddle.pk) && !mayEnter(call, huddle.pk))
    refuse(400, 'You must apply and be accepted first.');
  joinChat(world, huddle, me, { text: body.text('text'), image: body.file('image') });
  tellChange(call, huddle.pk);
  return world.get('convos', huddle.pk);
}

/** A chat goes on without whoever ran it: the highest in rank takes over, of equals the one who came first. */
function passOn({ world, me }: Call, chat: Row<'convos'>) {
  // The sort is stable, so among equals the order of membersOf decides. Of a member who came first
  // and a moderator who came second, the moderator takes over.
  const [heir] = membersOf(world, chat.pk).toSorted(
    (a, b) => toTier(b.access_level) - toTier(a.access_level),
  );
  // With nobody left the owner field stays as it is, and joinChat makes that person owner again
  // when they return.
  if (!heir) return;
  // Both have to change together: joinChat goes by the chat's owner, while the rank checks go by
  // the access level of the place.
  world.update('convos', chat.pk, { owner: heir.peep });
  seat(world, chat.pk, heir.peep, 'OWNER');
  notify(world, heir.peep, {
    text: md`**${nameOf(world, me)}** left **${chat.name || 'a group chat'}**, and you run it now`,
    url: linkTo(chat),
  });
}

function leaveHuddle(call: Call) {
  const { world, me } = call;
  const huddle = needChat(call);
  // Whoever was removed meanwhile has left already.
  if (!isIn(world, huddle.pk, me)) return huddle;
  // Has to come before passOn. Still seated as owner, the one who leaves would be the highest in
  // rank and inherit their own chat.
  seat(world, huddle.pk, me, 'UNJOINED');
  // An event stays with its creator, who can come back.
  if (huddle.owner === me && !huddle.plan_primary) passOn(call, huddle);
  tellLeft(call, huddle.pk);
  return world.get('convos', huddle.pk);
}

/** Changes what somebody may do in a chat, as far as the own rank allows. */
function changeLevel(call: Call, peep: Pk, level: AccessLevel) {
  const { world, me } = call;
  const huddle = needChat(call);
  // Unlike in a community, somebody without a place can't be removed in advance; they are answered
  // as not found.
  const place = found(placeIn(world, huddle.pk, peep), 'This person is not in the chat.');
  // The answer that told so got lost.
  if (place.access_level === level) return place;
  const own = placeIn(world, huddle.pk, me)?.access_level;
  if (!allowedAccessLevelChanges(own, place.access_level).includes(level))
    refuse(403, 'You can’t change this person’s role.');
  // The changed person is left out here and added again below with their place, so they hear of
  // the change even if the removal takes them off the list of members.
  const others = membersOf(world, huddle.pk).filter(member => member.peep !== peep);
  const changed = seat(world, huddle.pk, peep, level);
  // A removal is told without a link, as the chat is closed to them now. A rise has one, and a
  // lower rank that is no removal sends no notice.
  if (level === 'REMOVED')
    notify(world, peep, {
      text: removedFrom(huddle.name || 'a group chat', call.body.text('reason_text', 100)),
    });
  else if (toTier(level) > toTier(place.access_level))
    notify(world, peep, { text: raisedIn(huddle.name || 'a group chat', level), url: linkTo(huddle) });
  tellChange(call, huddle.pk, [...others, place]);
  return changed;
}

/**
 * Same path as the other changes of rank, so the ranks decide here too. The chat is answered
 * instead of the place.
 */
function boot(call: Call) {
  changeLevel(call, call.id('peep'), 'REMOVED');
  return needChat(call);
}

const linkTo = ({ pk, plan_primary }: Row<'convos'>) =>
  plan_primary ? `zephora://plans/${plan_primary}` : `zephora://convos/${pk}`;

/**
 * Invites a contact, who need not have an account. Without a linked person the request is stored
 * as pending and nobody is notified.
 */
function inviteContact(call: Call) {
  const { world, me } = call;
  const huddle = needChat(call, 'invite');
  const contact = needNamed(call, 'peepContacts', 'peep_contact_to_id', 'use');
  // They would be invited to a closed door.
  if (contact.linked_peep && wasRemoved({ world, me: contact.linked_peep }, huddle.pk))
    refuse(403, `${nameOf(world, contact.linked_peep)} was removed from ${huddle.name || 'this chat'}.`);
  // One request per chat and contact: a second invitation returns the first and sends no further
  // notice, whoever made it.
  const known = world.find('gatheringRequests', { gathering: huddle.pk, peep_contact_to: contact.pk });
  if (known) return known;
  // Somebody who is in the chat already gets an accepted request and no notice.
  const isHere = !!contact.linked_peep && isIn(world, huddle.pk, contact.linked_peep);
  const request = world.insert('gatheringRequests', {
    request_type: 'INVITATION',
    status: isHere ? 'ACCEPTED' : 'PENDING',
    gathering: huddle.pk,
    peep_from: me,
    peep_to: contact.linked_peep,
    peep_contact_to: contact.pk,
  });
  if (contact.linked_peep && !isHere)
    notify(world, contact.linked_peep, {
      text: md`**${nameOf(world, me)}** invited you to **${huddle.name}**`,
      from: me,
      url: linkTo(huddle),
    });
  return request;
}

/** Whoever comes to an event or gathering hears of its new hour or place, or they would stand there alone. */
export function tellMoved(
  { world, me }: Call,
  chat: Row<'convos'>,
  moved: { time: boolean; place: boolean },
) {
  // Gives "time", "place" or "time and place"; if neither moved, the text is empty and nobody is
  // told.
  const to = [moved.time && 'time', moved.place && 'place'].filter(Boolean).join(' and ');
  if (!to) return;
  const text = md`**${nameOf(world, me)}** moved **${chat.name}** to another ${to}`;
  for (const { peep } of membersOf(world, chat.pk))
    notify(world, peep, { text, from: me, url: linkTo(chat) });
}

/** Group chats that everybody can find; chats of plans are found through their plans. */
export const openHuddles = ({ world, query }: Call, bubble = query.pk('bubble_id')?.toCompare) =>
  world
    .where('convos', { _model_type: 'Huddle' })
    .filter(
      huddle =>
        !huddle.private &&
        !huddle.plan_primary &&
        hasMembers(world, huddle) &&
        (!query.flag('only_featured') || huddle.verified) &&
        (!bubble || huddle.bubbles?.includes(bubble)) &&
        matches(query.text('search_text') ?? query.text('q'), huddle.name, huddle.description),
    )
    .toSorted(newestBy('updated_on'));

function members(call: Call) {
  const { world, query } = call;
  const { pk: convo } = needChat(call, 'meet');
  // Seeing the members needs the right to meet them, which a removed person doesn't have. Friends
  // of the viewer come first.
  const here = friendsFirst(call, membersOf(world, convo), ({ peep }) => peep);
  // Those who were removed stand last, and can be taken back.
  const removed = mayModerate(call, convo)
    ? world.where('peepConvos', { convo, access_level: 'REMOVED' })
    : [];
  // The search covers both lists and keeps their order.
  return [...here, ...removed].filter(({ peep }) => isCalled(world.get('peeps', peep), query.text('q')));
}

function changeNotifications(call: Call) {
  const huddle = needChat(call, 'write');
  const place = found(placeIn(call.world, huddle.pk, call.me));
  // The switch is on the person's own place, so it silences the chat for them and nobody else.
  call.world.update('peepConvos', place.pk, {
    notifications_enabled: call.body.flag('notifications_enabled'),
  });
  return huddle;
}

/**
 * Both lists of group chats share one handler. Where access_level is missing, changing a rank
 * falls back to STANDARD, while a community refuses such a request.
 */
export const huddleEndpoints = [
  list('/huddles', openHuddles),
  list('/explore/groups', openHuddles),
  post('/convos', createHuddle),
  patch('/convos/:convo', changeHuddle),
  post('/convos/:convo/join', joinHuddle),
  post('/convos/:convo/leave', leaveHuddle),
  post('/convos/:convo/boot/:peep', boot),
  post('/convos/:convo/settings', changeNotifications),
  list('/convos/:convo/peep_convos', members),
  post('/huddles/:convo/access_level', call =>
    changeLevel(
      call,
      call.body.needPk('peep_id').toCompare,
      call.body.oneOf('access_level', GIVEN_LEVELS) ?? 'STANDARD',
    ),
  ),
  post('/huddles/:convo/invite', inviteContact),
];
