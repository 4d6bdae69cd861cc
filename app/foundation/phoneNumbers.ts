import {
  getCountryCallingCode,
  parsePhoneNumberFromString,
  validatePhoneNumberLength,
  type CountryCode,
} from 'libphonenumber-js/min';

import names from './countryNames.json';

export type { CountryCode };

export interface Country {
  name: string;
  dial_code: string;
  code: CountryCode;
}

const countries: readonly Country[] = Object.entries(names).map(([key, name]) => {
  const code = key as CountryCode;
  return { name, dial_code: `+${getCountryCallingCode(code)}`, code };
});

/** The world's countries by their names. */
export const getCountries = () => countries;
export const getCountryForCode = (code: string) => countries.find(country => country.code === code);

/** Arabic, Persian, Hindi, Bengali and Burmese. */
const OTHER_ZEROS = [0x660, 0x6f0, 0x966, 0x9e6, 0x1040];

/** The number pad of a phone in one of those languages has digits that only its readers know as such. */
export const toLatinDigits = (text: string) =>
  text.replace(/\D/g, letter => {
    const digit = OTHER_ZEROS.map(zero => letter.charCodeAt(0) - zero).find(n => n >= 0 && n <= 9);
    return digit === undefined ? letter : String(digit);
  });

/** Whether a text, as people of that region write it, can be a phone number. */
export function isValidNumber(text: string, region: CountryCode): boolean {
  const number = parsePhoneNumberFromString(text, region);
  return !!number && (number.isValid() || number.isPossible());
}

/** Whether typing on can't make a phone number of the text any more. */
export function isHopelessNumber(text: string, region: CountryCode): boolean {
  const problem = validatePhoneNumberLength(text, region);
  const isJustBegun = problem === 'TOO_SHORT' || /^[+\s(]*$/.test(text);
  return !!problem && !isJustBegun;
}

/** The number as the whole world dials it: no blanks, and no zero that only counts within the country. */
export function toInternationalNumber(text: string, region: CountryCode): string {
  if (!text) return '';
  return (
    parsePhoneNumberFromString(text, region)?.number ?? `+${getCountryCallingCode(region)}${text.trim()}`
  );
}
