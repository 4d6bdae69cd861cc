import { maskUrl } from '../foundation/redact';

const NO = ['false', 'no', '0'];

/** What a link says, read as its handler needs it. */
export class Link {
  constructor(
    readonly url: string,
    private readonly path: Record<string, string>,
    private readonly query: Record<string, string>,
  ) {}

  /** The address, fit for a log line. */
  get printed() {
    return maskUrl(this.url);
  }

  /** A number from the path; NaN when there is none. */
  id(name: string): number {
    return parseInt(this.path[name], 10);
  }

  segment(name: string): string {
    return this.path[name];
  }

  text(name: string): string | undefined {
    return this.query[name];
  }

  number(name: string): number | undefined {
    return name in this.query ? parseInt(this.query[name], 10) : undefined;
  }

  flag(name: string): boolean | undefined {
    const text = this.query[name];
    return text === undefined ? undefined : text !== '' && !NO.includes(text.trim().toLowerCase());
  }

  /** Whether the query holds a number other than 0. */
  counts(name: string): boolean {
    return !!this.number(name);
  }
}
