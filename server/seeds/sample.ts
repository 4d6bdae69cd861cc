import { makePerson } from '../people/person';
import type { World } from '../world/world';

export function seedSample(world: World) {
  const peep = makePerson(world, { first_name: 'Mara', last_name: 'Quill', handle: 'mara', photos: [] });
  world.insert('accounts', {
    uid: 'mara',
    email: 'mara@zephora.example',
    phone_number: null,
    display_name: 'Mara Quill',
    providers: ['google.com'],
    peep: peep.pk,
    signed_in_on: world.nowIso(),
    sample_note: 'Knows everybody',
  });
}
