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
