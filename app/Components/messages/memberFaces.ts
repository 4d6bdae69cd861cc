import type { Convo, Peep } from '../../state/records';
import type { RootState } from '../../state/rootReducer';

/** The first active members of a chat who can be shown by a photo. */
export function selectFaces(
  { entities }: RootState,
  { peep_convos: memberships }: Convo,
  most = Infinity,
): Peep[] {
  const faces: Peep[] = [];
  for (const pk of memberships ?? []) {
    const membership = entities.peepConvos.get(pk);
    const peep = membership?.active ? entities.peeps.get(membership.peep) : undefined;
    const photo = peep?.photos?.[0];
    if (peep && (photo?.image_thumb_url || photo?.image_url)) faces.push(peep);
    if (faces.length === most) break;
  }
  return faces;
}
