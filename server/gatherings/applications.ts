/*
 * Marks an application as accepted, sends the applicant a notice that leads to the gathering, and
 * then reports the change through tellChange with the applicant named.
 */
import { tellChange } from '../chats/messages';
import type { Call } from '../http/endpoint';
import { md, notify } from '../notices/notify';
import type { Row } from '../world/rows';

/** Accepts an application and tells the applicant, who joins when they like. */
export function acceptApplication(
  call: Call,
  gathering: Row<'convos'>,
  { pk, peep_from: applicant }: Row<'gatheringRequests'>,
): Row<'gatheringRequests'> {
  const accepted = call.world.update('gatheringRequests', pk, { status: 'ACCEPTED' });
  // Without a sender the acceptance stands, but there is nobody to tell.
  if (!applicant) return accepted;
  notify(call.world, applicant, {
    text: md`You’re in! **${gathering.name}** accepted your application`,
    from: call.me,
    url: `zephora://convos/${gathering.pk}`,
  });
  tellChange(call, gathering.pk, [{ peep: applicant }]);
  return accepted;
}
