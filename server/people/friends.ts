/*
 * Takes friendships from request to answer and end, and handles blocks and reports. A request
 * begins as PENDING and is closed by settle; accept serves both the person who answers and the one
 * who asks back, and setBlock serves new, lifted and renewed blocks. Friendship is kept apart from
 * the requests, so an ACCEPTED one may outlive it and areFriends has to be asked. Changes are
 * stored first where others are told to fetch them again.
 */
import type { Pk } from '../../app/state/records';
import { matchBetween } from '../chats/members';
import { tellAll, tellChange } from '../chats/messages';
import { list, need, needNamed, page, patch, post, type Call } from '../http/endpoint';
import { found, refuse } from '../http/refusal';
import { newestBy } from '../http/search';
import { md, notify } from '../notices/notify';
import { pushSilently } from '../notices/push';
import { allow } from '../rights';
import type { View } from '../show/view';
import { partInRooms } from '../spaces/circles';
import type { Row } from '../world/rows';
import type { World } from '../world/world';
import { isContactCalled } from './contacts';
import { isCalled, nameOf } from './person';
import {
  areFriends,
  befriend,
  contactsOf,
  friendsFirst,
  friendsOf,
  matchOf,
  mutualFriends,
  unfriend,
} from './relations';

const ANSWERS = ['ACCEPTED', 'IGNORED'] as const;
/**
 * One can filter by PENDING but not answer with it, so an answer can't reopen a request.
 */
const STATUSES = ['PENDING', ...ANSWERS] as const;
type Answer = (typeof ANSWERS)[number];

/**
 * Keeps the order of the keys and drops those without a row or with an inactive profile.
 */
const people = (world: World, pks: Iterable<number>) =>
  [...pks].flatMap(pk => world.get('peeps', pk) ?? []).filter(peep => peep.active);

/** Whoever was asked has one request less to answer, which the badges on all their devices hear without a word. */
function settle(world: World, { pk, status: before, peep_to }: Row<'friendRequests'>, status: Answer) {
  // Only an open request counts towards the badge. setBlock also settles requests answered long
  // ago, and those need no push.
  if (before === 'PENDING') pushSilently(world, peep_to, { notification_type: 'content' });
  return world.update('friendRequests', pk, { status });
}

function accept(world: World, request: Row<'friendRequests'>): Row<'friendRequests'> {
  const { peep_from, peep_to } = request;
  // The two may be friends already by another way; then only the request is left to settle.
  if (!areFriends(world, peep_from, peep_to)) befriend(world, peep_from, peep_to);
  // Also whoever accepts: the answer tells of the friend, and not of the chat.
  tellAll(world, matchBetween(world, peep_to, peep_from).pk);
  notify(world, peep_from, {
    text: md`**${nameOf(world, peep_to)}** accepted your friend request`,
    from: peep_to,
    url: `zephora://peeps/${peep_to}`,
    unless: 'notifications_for_friend_activity',
  });
  return settle(world, request, 'ACCEPTED');
}

/**
 * Doesn't look for an earlier request: requestFriend does so before it calls this, and another
 * caller has to as well if it wants no second row and notice.
 */
export function askForFriendship({ world, me }: View, peep: Pk): Row<'friendRequests'> {
  notify(world, peep, {
    text: md`**${nameOf(world, me)}** wants to be your friend`,
    from: me,
    url: 'zephora://friend_requests',
    unless: 'notifications_for_friend_activity',
  });
  return world.insert('friendRequests', { peep_from: me, peep_to: peep, status: 'PENDING' });
}

/** Asking somebody who has asked before makes two friends at once. */
function requestFriend(call: Call) {
  const { world, me } = call;
  const peep = needNamed(call, 'peeps', 'peep_to');
  if (peep.pk === me) refuse(400, 'You are your own best friend already.');
  const theirs = world.find('friendRequests', { peep_from: peep.pk, peep_to: me, status: 'PENDING' });
  if (theirs) return accept(world, theirs);
  // Only the latest request counts. While it is open, or the two are friends, asking again gives
  // the same row and sends no further notice. If it was ignored, or the friendship has ended
  // since, a new one is made.
  const known = world.where('friendRequests', { peep_from: me, peep_to: peep.pk }).at(-1);
  if (known && (known.status === 'PENDING' || areFriends(world, me, peep.pk))) return known;
  return askForFriendship(call, peep.pk);
}

function answerRequest(call: Call) {
  const request = need(call, 'friendRequests', 'request', 'answer');
  const status = call.body.oneOf('status', ANSWERS) ?? refuse(400, 'Please accept or ignore it.');
  // An answer stands: whoever was blocked since comes in by no old request.
  if (request.status !== 'PENDING') return request;
  if (status === 'ACCEPTED') return accept(call.world, request);
  return settle(call.world, request, status);
}

function requests({ world, me, query }: Call) {
  const status = query.oneOf('status', STATUSES);
  const sent = world.where('friendRequests', { peep_from: me });
  const received = world.where('friendRequests', { peep_to: me });
  // Either of two friends may have been the one who asked, so accepted requests are taken from
  // both sides. Otherwise the list holds those received, or those sent if the query says so.
  const wanted = status === 'ACCEPTED' ? [...sent, ...received] : query.flag('sent') ? sent : received;
  return wanted.filter(request => !status || request.status === status).toSorted(newestBy('created_on'));
}

/** Also somebody whom the caller can't see any more. */
const anybody = (call: Call) => found(call.world.get('peeps', call.id('peep')));

/** They lose a friend each, and their chat is one of friends no more. */
function endFriendship(call: Call) {
  const { world, me } = call;
  const peep = anybody(call);
  unfriend(world, me, peep.pk);
  const chat = matchOf(world, me, peep.pk);
  // Told after unfriend, so that whoever fetches the chat now finds the friendship gone. Two
  // people without a chat have nothing to be told.
  if (chat) tellChange(call, chat.pk);
  // Both people and the chat go back together, because the change touches all of them.
  return page(call, [peep, found(world.get('peeps', me)), ...(chat ? [chat] : [])]);
}

/** A block keeps its row when it is lifted, so that it can be renewed from the list. */
function setBlock(world: World, block: Row<'peepBlocks'>, active: boolean): Row<'peepBlocks'> {
  // a has set the block and b is the one blocked; the steps below treat both alike.
  const [a, b] = [block.peep_from, block.peep_to];
  // Only setting a block ends the friendship and closes requests in both directions, so that none
  // can be accepted later. Lifting it brings back neither; the two have to ask anew.
  if (active) {
    unfriend(world, a, b);
    for (const request of [
      ...world.where('friendRequests', { peep_from: a, peep_to: b }),
      ...world.where('friendRequests', { peep_from: b, peep_to: a }),
    ])
      settle(world, request, 'IGNORED');
  }
  // A renewed block gets a new date and so moves to the top of the list, which is sorted by it; a
  // lifted one keeps its date.
  const changed = world.update('peepBlocks', block.pk, {
    active,
    ...(active && { created_on: world.nowIso() }),
  });
  // It gets just the two people and not whether the block is on, so the row has to be changed
  // before this. The same goes for the pushes, which make both apps fetch anew.
  partInRooms(world, a, b);
  // Their notices come and go with it, and the badges with these.
  for (const peep of [a, b]) pushSilently(world, peep, { notification_type: 'content' });
  const chat = matchOf(world, a, b);
  if (chat) tellAll(world, chat.pk);
  return changed;
}

function block(call: Call) {
  const { world, me } = call;
  const peep = anybody(call);
  if (peep.pk === me) refuse(400, 'You can’t block yourself.');
  const between = { peep_from: me, peep_to: peep.pk };
  // Lifted blocks are found too, as the test of "active" below shows. Such a row is taken up
  // again, so blocking, lifting and blocking once more leaves one row and not two.
  const known = world.everyOf('peepBlocks', between)[0];
  if (known?.active) refuse(409, 'You have blocked this person already.');
  return setBlock(world, known ?? world.insert('peepBlocks', between), true);
}

function changeBlock(call: Call) {
  const known = allow(call, 'peepBlocks', found(call.world.get('peepBlocks', call.id('block'))), 'change');
  return setBlock(call.world, known, call.body.flag('active'));
}

const FLAG_TYPES = ['SPAM', 'OFFENSIVE', 'SCAM', 'OTHER'] as const;
const FLAGGED = ['peep_id', 'forum_thread_id', 'forum_comment_id'] as const;

function report({ world, me, key, body }: Call) {
  // A report sent again with the same key gives the first one's pk and stores nothing. Without a
  // key, each sending counts as a new report.
  const known = key && world.find('reports', { peep_from: me, key });
  if (known) return { pk: known.pk };
  // If the request names several things, the first in the order of FLAGGED is reported: a peep
  // before a thread, and a thread before a comment.
  const about = FLAGGED.find(name => body.has(name)) ?? refuse(400, 'Please say what you report.');
  const reported = world.insert('reports', {
    peep_from: me,
    flag_type: body.oneOf('flag_type', FLAG_TYPES) ?? 'OTHER',
    reason_text: body.text('reason_text', 2000) ?? '',
    about,
    about_pk: body.needPk(about).toCompare,
    key,
  });
  return { pk: reported.pk };
}

/** Whom one can tag. Contacts who are here are people like one's friends, who come first. */
function friendsAndContacts(call: Call) {
  const search = call.query.text('q');
  const known = contactsOf(call);
  const here = known.flatMap(({ linked_peep }) => linked_peep ?? []);
  // The set lists a friend who is also in the address book once, and keeps friends first because
  // they are put in first. Contacts linked to somebody here are left out of the second part, as
  // they stand among the people already.
  return [
    ...people(call.world, new Set([...friendsOf(call.world, call.me), ...here])).filter(person =>
      isCalled(person, search),
    ),
    ...known.filter(contact => !contact.linked_peep && isContactCalled(contact, search)),
  ];
}

/**
 * Lists of friends go through people and so lack inactive profiles. The list of blocks uses
 * everyOf, which keeps the lifted ones in it.
 */
export const friendEndpoints = [
  list('/friend_requests', requests),
  { ...post('/friend_requests', requestFriend), counters: ['num_friend_request_pending'] },
  patch('/friend_requests/:request', answerRequest),
  list('/peeps/own_friends', friendsAndContacts),
  list('/peeps/:peep/friends', call =>
    people(
      call.world,
      friendsFirst(call, friendsOf(call.world, need(call, 'peeps', 'peep').pk), friend => friend),
    ).filter(friend => isCalled(friend, call.query.text('q'))),
  ),
  list('/peeps/:me/mutual_friends/:peep', call =>
    people(call.world, mutualFriends(call.world, call.me, need(call, 'peeps', 'peep').pk)),
  ),
  post('/peeps/:peep/unfriend', endFriendship),
  post('/peeps/:peep/block', block),
  list('/peep_blocks', ({ world, me }) =>
    world.everyOf('peepBlocks', { peep_from: me }).toSorted(newestBy('created_on')),
  ),
  patch('/peep_blocks/:block', changeBlock),
  post('/peeps/:me/flag', report),
];
