export interface Preparation {
  /** Under which the note is kept. */
  key: string;
  /** What the next start should know. */
  getNote: () => string;
  /** A phone then waits for the user's next return. */
  isBusy: () => boolean;
}

/** When the app starts anew while somebody uses it: a browser's page is reloaded, a phone is in another time zone. */
export interface Restart {
  prepare(preparation: Preparation): () => void;
  /** Gives the note after such a start alone. */
  takeNote(key: string): Promise<string | null>;
}
