import { REACTION_EMOJI } from '../../app/foundation/messages';
import type { LinkPreview, Pk, PrivateMessage } from '../../app/state/records';
import { list, named, need, needNamed, post, type Call } from '../http/endpoint';
import type { ReceivedFile } from '../http/input';
import { found, refuse } from '../http/refusal';
import { slowDown } from '../http/slowDown';
import { push, pushSilently } from '../notices/push';
import { settingsOf } from '../people/person';
import { isBlocked } from '../people/relations';
import { allow } from '../rights';
import { show } from '../show/show';
import type { Row } from '../world/rows';
import type { World } from '../world/world';
import { goesOn, isIn, markRead, membersOf } from './members';

const FLOOD = { most: 30, spanMs: 60_000 };

const EMOJI: readonly string[] = Object.values(REACTION_EMOJI);

interface Content {
  text?: string;
  image?: ReceivedFile;
  movie?: ReceivedFile;
}

const kindOf = ({ movie_url, image_url }: Partial<PrivateMessage>) =>
  movie_url ? 'movie' : image_url ? 'image' : 'text';

/** What a shared link leads to, as whoever shared it has titled it. Other sites are not asked. */
function linkIn(world: World, text: string | undefined): LinkPreview | null {
  const [url = '', code] = /https?:\/\/\S+\/links\/([\w-]+)/.exec(text ?? '') ?? [];
  const link = code && world.find('shortLinks', { code });
  return link ? { url, title: link.title, description: link.description, image_url: link.image_url } : null;
}

/** Files a message and brings its chat to the top, without a word to anybody. */
export function write(
  world: World,
  convo: Pk,
  peep: Pk,
  { text, image, movie }: Content,
  more: Partial<Row<'privateMessages'>> = {},
): Row<'privateMessages'> {
  const message = world.insert('privateMessages', {
    convo,
    peep,
    message: text || null,
    link: linkIn(world, text),
    image_url: image?.url ?? null,
    image_full_url: image?.url ?? null,
    movie_url: movie?.url ?? null,
    aspect_ratio: image?.aspectRatio ?? null,
    ...more,
    created_on: more.created_on ?? world.nowIso(),
  });
  world.update('convos', convo, { updated_on: world.nowIso() });
  return message;
}

/** Writes a message and tells everybody in its chat, but for the device that sent it. */
export function say(
  world: World,
  convo: Pk,
  peep: Pk,
  content: Content,
  more?: Partial<Row<'privateMessages'>>,
  device?: string,
): Row<'privateMessages'> {
  const message = write(world, convo, peep, content, more);
  const chat = found(world.get('convos', convo));
  markRead(world, chat, peep);
  tellMembers(world, chat, message, device);
  return message;
}

/** What a push says of a chat in which something has changed. */
const toldOf = (convo: Pk) => ({ notification_type: 'private_message', convo_id: convo });

function tellMembers(world: World, chat: Row<'convos'>, sent: Row<'privateMessages'>, device?: string) {
  const { peep, message, movie_url: movie } = sent;
  const isMatch = chat._model_type === 'Match';
  const author = world.get('peeps', peep)?.first_name ?? '';
  const text = message ?? (movie ? 'sent a video' : 'sent a photo');
  const custom = toldOf(chat.pk);
  for (const place of membersOf(world, chat.pk)) {
    const { own } = settingsOf(world, place.peep);
    const wants = isMatch
      ? own.notifications_for_messages
      : own.notifications_for_huddle_messages && place.notifications_enabled;
    // Whoever wants no word of it may still have the chat open, and so may the author on another device.
    if (!wants || place.peep === peep || isBlocked(world, peep, place.peep))
      pushSilently(world, place.peep, custom, device);
    else
      push(world, {
        to: place.peep,
        from: peep,
        text: isMatch ? text : `${author}: ${text}`,
        title: isMatch ? author : (chat.name ?? ''),
        custom,
      });
  }
}

/** Tells them on all their devices that the chat has changed, or is over, but for the device that knows already. */
export function tellAll(
  world: World,
  convo: Pk,
  people: readonly { peep: Pk }[] = membersOf(world, convo),
  knowing?: string,
) {
  for (const { peep } of people) pushSilently(world, peep, toldOf(convo), knowing);
}

/** Whoever has the chat open sees a change at once, but for the caller's device, whose answer tells it. */
export const tellChange = (
  { world, device }: Pick<Call, 'world' | 'device'>,
  convo: Pk,
  people?: readonly { peep: Pk }[],
) => tellAll(world, convo, people, device);

/** Whoever leaves is gone on their other devices, too. */
export function tellLeft({ world, me }: Call, convo: Pk) {
  tellAll(world, convo, [...membersOf(world, convo), { peep: me }]);
}

function postMessage(call: Call) {
  const { world, me, body } = call;
  const chat = needNamed(call, 'convos', 'convo_id', 'write');
  if (!goesOn(call, chat)) refuse(403, 'This chat is closed.');
  const content = { text: body.text('message'), image: body.file('image'), movie: body.file('movie') };
  if (!content.text && !content.image) refuse(400, 'A message needs a text or a photo.');
  const written_on = body.time('created_on') ?? world.nowIso();
  const created_on = world.upToNow(written_on);

  const own = world.where('privateMessages', { convo: chat.pk, peep: me });
  // The app sends again what got no answer, with the time at which it was written.
  const sent = { movie_url: content.movie?.url, image_url: content.image?.url };
  const twin = own.find(known => known.written_on === written_on && kindOf(known) === kindOf(sent));
  if (!twin) slowDown(world, own, FLOOD);

  const plan = named(call, 'plans', 'anno_plan');
  const more = { created_on, written_on, arrived_on: world.nowIso(), anno_plan: plan?.pk };
  const message = twin ?? say(world, chat.pk, me, content, more, call.device);
  // The first answer got lost, and this one may, too.
  if (twin) tellAll(world, chat.pk, [{ peep: me }]);
  return { ...show(call, message), convo: show(call, found(world.get('convos', chat.pk))) };
}

const chatOf = ({ world }: Call, { convo }: Row<'privateMessages'>) => found(world.get('convos', convo));

/** One reaction for each person; another one takes its place. */
function react(call: Call) {
  const { world, me, body } = call;
  const message = need(call, 'privateMessages', 'message', 'answer');
  const known = world.find('reactions', { private_message: message.pk, peep: me });
  if (!body.flag('active')) {
    if (known) world.update('reactions', known.pk, { active: false });
  } else {
    const emoji =
      EMOJI.find(one => one === body.text('emoji')) ?? refuse(400, 'Please choose one of the reactions.');
    if (known) world.update('reactions', known.pk, { emoji });
    else world.insert('reactions', { private_message: message.pk, peep: me, emoji });
  }
  tellChange(call, message.convo);
  return message;
}

function removeMessage(call: Call) {
  const { world } = call;
  // It may be gone already, and the answer that told so lost.
  const known = found(world.get('privateMessages', call.id('message')));
  const message = allow(call, 'privateMessages', known, 'remove');
  world.update('privateMessages', message.pk, { active: false });
  tellChange(call, message.convo);
  return chatOf(call, message);
}

export const messageEndpoints = [
  list('/peeps/:me/messages', ({ world, me, query }) => {
    const convo = query.needPk('convo_id').toCompare;
    if (!isIn(world, convo, me)) refuse(403, 'Only members can read this chat.');
    return world.where('privateMessages', { convo }).toReversed();
  }),
  post('/peeps/:me/messages', postMessage),
  list('/private_messages/:message/reactions', call => {
    const message = need(call, 'privateMessages', 'message');
    return call.world.where('reactions', { private_message: message.pk });
  }),
  post('/private_messages/:message/reactions', react),
  post('/convos/:convo/deactivate_message/:message', removeMessage),
];
