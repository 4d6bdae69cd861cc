import { nounString } from '../../foundation/wording';
import type { Peep, PeepContact } from '../../state/records';

type Named = Pick<PeepContact, 'given_name' | 'family_name'>;

export const contactName = ({ given_name: given, family_name: family }: Named) =>
  [given, family].filter(Boolean).join(' ');

/** What stands for somebody without a photo. */
export const contactInitials = ({ given_name: given, family_name: family }: Named) =>
  [given, family].map(name => [...(name ?? '')][0] ?? '').join('');

/** How many members have somebody in their phones. */
export const contactCount = ({ num_contacts_on_zephora: count = 0 }: PeepContact) =>
  `${count} ${nounString('contact', count)} on Zephora`;

/** What is known about a contact besides the name. */
export function contactLine(contact: PeepContact, peep: Peep | null): string {
  if (peep) return peep.handle ? `@${peep.handle} on Zephora` : 'on Zephora';
  return contact.num_contacts_on_zephora ? contactCount(contact) : '';
}
