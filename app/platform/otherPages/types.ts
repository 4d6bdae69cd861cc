/** The other open pages of a browser, which share what is stored on the device. Phones have none. */
export interface OtherPages {
  /** What is stored under a key right now, whoever stored it; undefined where nobody else can. */
  peek(key: string): string | null | undefined;
  /** Calls back when another page may have stored something under the key. */
  listen(key: string, onChange: () => void): void;
  /** Loads this page anew, from what is stored. */
  startOver(): void;
  /** The same, unless the line or the server fails: an error page would take the place of the app. */
  startOverOnline(): void;
}
