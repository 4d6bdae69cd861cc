import type { Call } from '../http/endpoint';
import { refuse } from '../http/refusal';
import type { Row } from '../world/rows';
import { isBlocked } from './relations';

export function readPerson({ world, me }: Call, peep: Row<'peeps'> | undefined): Row<'peeps'> {
  const isThere = peep && (peep.active || peep.pk === me) && !isBlocked(world, me, peep.pk);
  return isThere ? peep : refuse(404, 'This user could not be found.');
}

/** The person whom a path names, if the caller may look at them. */
export const needPerson = (call: Call): Row<'peeps'> =>
  readPerson(call, call.world.get('peeps', call.id('peep')));
