/*
 * Creates crews, which are gatherings marked with is_crew, adds people to them and lists those
 * that still have members. People are seated directly and not asked first; the invitation written
 * beside it is already accepted and serves as a record. tellChange runs once after everybody is
 * seated.
 */
import type { Pk } from '../../app/state/records';
import { hasMembers, isIn, seat } from '../chats/members';
import { tellChange } from '../chats/messages';
import { list, named, needNamed, post, type Call } from '../http/endpoint';
import { newestBy } from '../http/search';
import { md, notify } from '../notices/notify';
import { nameOf } from '../people/person';
import { reach } from '../rights';
import type { View } from '../show/view';
import type { Row } from '../world/rows';

/** A crew for a festival, or more people for one that is there. */
function createCrew(call: Call) {
  const { world, me, body } = call;
  const peeps = body.pks('peep_ids') ?? [];
  // Without a crew_id a new crew is made, while adding to an existing one asks for the right to
  // host it.
  const crew = named(call, 'convos', 'crew_id', 'host') ?? newCrew(call);
  for (const sent of peeps) {
    // People who are in already are passed over, so sending the same list twice brings no second
    // notice.
    if (isIn(world, crew.pk, sent.toCompare)) continue;
    const peep = reach(call, 'peeps', sent).pk;
    seat(world, crew.pk, peep);
    // The founder sees whom they asked last, and whoever leaves may come back.
    if (!world.find('gatheringRequests', { gathering: crew.pk, peep_to: peep }))
      world.insert('gatheringRequests', {
        gathering: crew.pk,
        peep_from: me,
        peep_to: peep,
        request_type: 'INVITATION',
        status: 'ACCEPTED',
      });
    notify(world, peep, {
      text: md`**${nameOf(world, me)}** added you to **${crew.name}**`,
      from: me,
      url: `zephora://convos/${crew.pk}`,
    });
  }
  tellChange(call, crew.pk);
  return crew;
}

function newCrew(call: Call): Row<'convos'> {
  const { world, me } = call;
  const bubble = needNamed(call, 'bubbles', 'bubble_id', 'contribute');
  const crew = world.insert('convos', {
    _model_type: 'Gathering',
    is_crew: true,
    name: `${nameOf(world, me)}’s ${bubble.display_name} Crew`,
    description: '',
    owner: me,
    invite_required: true,
    join_req_type: 'NONE',
    bubbles: [bubble.pk],
  });
  // The founder needs a seat besides being the owner, since openCrews leaves out crews without
  // members.
  seat(world, crew.pk, me, 'OWNER');
  return crew;
}

/**
 * Without a community, crews from everywhere are listed.
 */
export const openCrews = ({ world }: View, bubble: Pk | undefined) =>
  world
    .where('convos', { is_crew: true })
    .filter(crew => (!bubble || crew.bubbles?.includes(bubble)) && hasMembers(world, crew))
    .toSorted(newestBy('updated_on'));

export const crewEndpoints = [
  list('/gatherings/crews', call => openCrews(call, call.query.pk('bubble_id')?.toCompare)),
  post('/gatherings/create_crew', createCrew),
];
