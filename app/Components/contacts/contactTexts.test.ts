/*
 * Pins the wording of the contact texts: the line below a name, the count, the full name and the
 * initials.
 */
import { expect, test } from 'vitest';

import type { Peep, PeepContact } from '../../state/records';
import { contactCount, contactInitials, contactLine, contactName } from './contactTexts';

/**
 * The base that each case spreads its own fields over; a case without fields therefore has a count
 * of 2.
 */
const contact: PeepContact = { pk: 1, _model_type: 'PeepContact', num_contacts_on_zephora: 2 };
const peep: Peep = { pk: 2, _model_type: 'Peep', first_name: 'Amara', handle: 'amara', photos: [] };

test.each<[string, Partial<PeepContact>, Peep | null, string]>([
  ['a member', {}, peep, '@amara on Zephora'],
  ['a member without a handle', {}, { ...peep, handle: undefined }, 'on Zephora'],
  ['somebody whom two members know', {}, null, '2 contacts on Zephora'],
  ['somebody whom one member knows', { num_contacts_on_zephora: 1 }, null, '1 contact on Zephora'],
  ['somebody whom no member knows', { num_contacts_on_zephora: 0 }, null, ''],
])('the line below %s', (_, fields, linked, line) => {
  expect(contactLine({ ...contact, ...fields }, linked)).toBe(line);
});

// `contactLine` hides a count of 0 behind an empty string, while `contactCount` spells it out.
test('where contacts are chosen, nobody is a number, too', () => {
  expect(contactCount({ ...contact, num_contacts_on_zephora: 0 })).toBe('0 contacts on Zephora');
});

// The frog takes two UTF-16 units, so plain indexing would cut it in half; the code splits by code
// points. A missing or empty family name must leave no trailing space.
test.each([
  ['Bo', 'Larkin', 'Bo Larkin', 'BL'],
  ['Plumber', null, 'Plumber', 'P'],
  ['🐸 Gus', '', '🐸 Gus', '🐸'],
  [undefined, undefined, '', ''],
])('%s %s is called “%s” and drawn as “%s”', (given_name, family_name, name, initials) => {
  expect(contactName({ given_name, family_name })).toBe(name);
  expect(contactInitials({ given_name, family_name })).toBe(initials);
});
