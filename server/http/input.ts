import type { GeoPoint } from '../../app/foundation/places';
import { isBlank, toPlainLine } from '../../app/foundation/visibleText';
import { isPlainRecord } from '../../app/state/equality';
import type { IsoTime, Pk } from '../../app/state/records';
import { refuse } from './refusal';

/** A photo or video that a form brought and the server has kept; nothing else passes for one. */
export class ReceivedFile {
  constructor(
    readonly url: string,
    readonly aspectRatio?: number,
  ) {}
}

/**
 * An id that a request brought. `reach` makes it a record, if the caller may do what they ask for; the number itself is
 * for comparing alone.
 */
export class SentPk {
  constructor(readonly toCompare: Pk) {}
}

type Fields = Record<string, unknown>;

const FALSE = new Set<unknown>([false, 0, '0', 'false', 'no', '', null]);
const words = (name: string) => name.replaceAll('_', ' ');

/**
 * What a request brought: query, JSON body or form. Clients send the same value in several shapes (a
 * number as text, a list as JSON text, a truth as 1), so every field is read by what it is meant to be.
 */
export class Input {
  constructor(private readonly fields: Fields) {}

  /** What came over the wire; nothing at all counts as a record without fields. */
  static from(value: unknown): Input {
    if (value === null || value === undefined) return new Input({});
    return isPlainRecord(value) ? new Input(value) : refuse(400, 'This request can’t be read.');
  }

  has(name: string): boolean {
    return this.fields[name] !== undefined;
  }

  raw(name: string): unknown {
    return this.fields[name];
  }

  text(name: string, maxLength = 10_000): string | undefined {
    const value = this.fields[name];
    if (value === undefined || value === null) return undefined;
    if (typeof value !== 'string' && typeof value !== 'number')
      refuse(400, `The ${words(name)} must be text.`);
    // Browsers write each new line of a form as two characters.
    const text = String(value).replaceAll('\r\n', '\n').trim();
    if (text.length > maxLength)
      refuse(400, `The ${words(name)} is too long: ${maxLength} characters are the most.`);
    return isBlank(text) ? '' : text;
  }

  /** A name or a title, which others see in the middle of their own texts. */
  line(name: string, maxLength?: number): string | undefined {
    const text = this.text(name, maxLength);
    if (text && toPlainLine(text) !== text)
      refuse(400, `The ${words(name)} holds characters that can’t be shown.`);
    return text;
  }

  needLine(name: string, maxLength?: number): string {
    return this.line(name, maxLength) || refuse(400, `Please give the ${words(name)}.`);
  }

  needText(name: string, maxLength?: number): string {
    return this.text(name, maxLength) || refuse(400, `Please give the ${words(name)}.`);
  }

  oneOf<T extends string>(name: string, values: readonly T[]): T | undefined {
    const text = this.text(name);
    if (text === undefined) return undefined;
    return (
      values.find(value => value === text) ??
      refuse(400, `The ${words(name)} must be one of ${values.map(value => value || '(empty)').join(', ')}.`)
    );
  }

  number(name: string): number | undefined {
    const value = this.fields[name];
    if (value === undefined || value === null || value === '' || value === 'null') return undefined;
    const number = Number(value);
    return Number.isFinite(number) ? number : refuse(400, `The ${words(name)} must be a number.`);
  }

  pk(name: string): SentPk | undefined {
    const number = this.number(name);
    if (number === undefined) return undefined;
    return Number.isInteger(number)
      ? new SentPk(number)
      : refuse(400, `The ${words(name)} must be a whole number.`);
  }

  needPk(name: string): SentPk {
    return this.pk(name) ?? refuse(400, `The ${words(name)} is missing.`);
  }

  flag(name: string): boolean {
    return this.has(name) && !FALSE.has(this.fields[name]);
  }

  optionalFlag(name: string): boolean | undefined {
    return this.has(name) ? this.flag(name) : undefined;
  }

  list<T = unknown>(name: string): T[] | undefined {
    const value = this.json(name);
    if (value === undefined || value === null) return undefined;
    return Array.isArray(value) ? (value as T[]) : refuse(400, `The ${words(name)} must be a list.`);
  }

  pks(name: string): SentPk[] | undefined {
    return this.list(name)?.map(value => {
      const pk = Number(value);
      return Number.isInteger(pk) ? new SentPk(pk) : refuse(400, `The ${words(name)} must be ids.`);
    });
  }

  record(name: string): Input | undefined {
    const value = this.json(name);
    if (value === undefined || value === null) return undefined;
    return isPlainRecord(value) ? new Input(value) : refuse(400, `The ${words(name)} must be a record.`);
  }

  records(name: string): Input[] | undefined {
    return this.list(name)?.map(value =>
      isPlainRecord(value) ? new Input(value) : refuse(400, `The ${words(name)} must be records.`),
    );
  }

  texts(name: string): string[] | undefined {
    return this.list(name)?.map(value =>
      typeof value === 'string' ? value : refuse(400, `The ${words(name)} must be texts.`),
    );
  }

  private json(name: string): unknown {
    const value = this.fields[name];
    if (typeof value !== 'string') return value;
    try {
      return JSON.parse(value);
    } catch {
      return refuse(400, `The ${words(name)} can't be read.`);
    }
  }

  /** Null when it is given as empty. */
  time(name: string): IsoTime | null | undefined {
    const value = this.fields[name];
    if (value === undefined || value === null || value === '') return value === '' ? null : value;
    const time = new Date(value as string | number);
    return Number.isNaN(time.getTime())
      ? refuse(400, `The ${words(name)} is no valid time.`)
      : time.toISOString();
  }

  point(name: string): GeoPoint | undefined {
    const point = this.record(name);
    const [lat, lng] = [point?.number('lat'), point?.number('lng')];
    if (lat === undefined || lng === undefined) return undefined;
    if (Math.abs(lat) > 90 || Math.abs(lng) > 180) refuse(400, `The ${words(name)} is no place on earth.`);
    return { lat, lng };
  }

  file(name: string): ReceivedFile | undefined {
    const value = this.fields[name];
    return value instanceof ReceivedFile ? value : undefined;
  }
}
