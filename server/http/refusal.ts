/** An answer with an error status; `detail` is a sentence for the person who uses the app. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    readonly detail: string,
  ) {
    super(detail);
  }
}

export function refuse(status: number, detail: string): never {
  throw new Refusal(status, detail);
}

/** Goes on with something that must be there. */
export function found<T>(value: T | null | undefined, detail = 'This does not exist any more.'): T {
  return value ?? refuse(404, detail);
}
