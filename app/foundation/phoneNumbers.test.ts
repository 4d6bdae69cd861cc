/*
 * Runs typed phone texts through the checks for a finished and a hopeless number and through the
 * conversion to the number that is dialled. All three get the same text and region in each row, so
 * a half-typed number can be seen to be neither finished nor hopeless. A second test goes through
 * the countries.
 */
import { expect, test } from 'vitest';

import {
  getCountries,
  getCountryForCode,
  isHopelessNumber,
  isValidNumber,
  toInternationalNumber,
  type CountryCode,
} from './phoneNumbers';

// Nothing can be parsed from "call me", so the dial code just goes before the text. A text that
// starts with + keeps its own country, whatever the region.
test.each<[string, CountryCode, boolean, boolean, string]>([
  ['', 'US', false, false, ''],
  ['202 555', 'US', false, false, '+1202555'],
  ['(202) 555-0123', 'US', true, false, '+12025550123'],
  ['2025550123456', 'US', false, true, '+12025550123456'],
  ['call me', 'US', false, true, '+1call me'],
  ['0171 2345678', 'DE', true, false, '+491712345678'],
  ['+44 7911 123456', 'US', true, false, '+447911123456'],
])('"%s" typed in %s: complete %s, hopeless %s, dialled %s', (text, region, isValid, isHopeless, dialled) => {
  expect(isValidNumber(text, region)).toBe(isValid);
  expect(isHopelessNumber(text, region)).toBe(isHopeless);
  expect(toInternationalNumber(text, region)).toBe(dialled);
});

test('every country has a name and a dial code', () => {
  expect(getCountries().length).toBeGreaterThan(240);
  expect(getCountries().every(({ name, dial_code }) => name && /^\+\d{1,3}$/.test(dial_code))).toBe(true);
  expect(getCountryForCode('JP')).toEqual({ name: 'Japan', dial_code: '+81', code: 'JP' });
});
