/*
 * Keeps a person's address book and finds out which of its entries are people here. An upload is
 * answered at once with its count, while a timer hands the list to keepContacts, so links show up
 * only when the contacts are fetched later. Sending the same book again updates its rows instead
 * of doubling them.
 */
import { list, post, type Call } from '../http/endpoint';
import type { Input } from '../http/input';
import { refuse } from '../http/refusal';
import { matches } from '../http/search';
import type { Row } from '../world/rows';
import type { World } from '../world/world';
import { contactsOf } from './relations';

interface SentContact {
  recordID?: string;
  givenName?: string;
  familyName?: string;
  phoneNumbers?: { number?: string }[];
}

const MATCHING_TAKES_MS = 2000;

const readContact = (contact: Input): SentContact => ({
  recordID: contact.text('recordID'),
  givenName: contact.text('givenName'),
  familyName: contact.text('familyName'),
  phoneNumbers: contact.records('phoneNumbers')?.map(phone => ({ number: phone.text('number') })),
});

/** The device's address book, matched by phone number a little later. */
function uploadContacts({ world, me, body }: Call) {
  const contacts = body.records('contacts')?.map(readContact) ?? refuse(400, 'The contacts are missing.');
  // With unref, this timer alone doesn't keep the process running.
  setTimeout(() => keepContacts(world, me, contacts), MATCHING_TAKES_MS).unref();
  return { count: contacts.length };
}

/** The last nine digits tell numbers apart, however their country code is written. */
const comparable = (number: string | null | undefined) => number?.replace(/\D/g, '').slice(-9);

export function keepContacts(world: World, peep: number, sent: readonly SentContact[]) {
  // The caller's own account is left out, so their own number in their book links to nobody.
  const others = world.where('accounts').filter(one => one.phone_number && one.peep !== peep);
  // Both sides are reduced by comparable: "+1 555 010 0123" and "555 010 0123" both become
  // "550100123". If two accounts share these digits, the later one in the list wins.
  const owners = new Map(others.map(account => [comparable(account.phone_number), account.peep]));
  const known = new Map(world.where('peepContacts', { peep }).map(({ record_id, pk }) => [record_id, pk]));
  for (const { recordID, givenName, familyName, phoneNumbers = [] } of sent) {
    const numbers = phoneNumbers.flatMap(({ number }) => number ?? []);
    if (numbers.length === 0) continue;
    // The first number is the one kept, and it stands in for a missing record id, but each number
    // is tried for the link and the first with an owner decides.
    const fields = {
      peep,
      record_id: recordID ?? numbers[0],
      given_name: givenName ?? '',
      family_name: familyName ?? '',
      phone_number: numbers[0],
      linked_peep: owners.get(numbers.map(comparable).find(number => owners.has(number))) ?? null,
    };
    const pk = known.get(fields.record_id);
    const kept = pk ? world.update('peepContacts', pk, fields) : world.insert('peepContacts', fields);
    // Noted at once, so a contact that comes twice in one upload updates the row just made.
    known.set(fields.record_id, kept.pk);
  }
}

export const isContactCalled = (
  { given_name, family_name, phone_number }: Row<'peepContacts'>,
  search: string | undefined,
) => matches(search, `${given_name} ${family_name}`, phone_number);

/** People who are here already come first. */
const contacts = (call: Call) =>
  contactsOf(call)
    .filter(contact => isContactCalled(contact, call.query.text('q')))
    .toSorted(
      (a, b) =>
        Number(!!b.linked_peep) - Number(!!a.linked_peep) ||
        (a.given_name ?? '').localeCompare(b.given_name ?? ''),
    );

export const contactEndpoints = [list('/contacts', contacts), post('/contacts', uploadContacts)];
