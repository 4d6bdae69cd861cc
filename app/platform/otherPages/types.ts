/** A page that is open already and waits for its address. */
export interface PageAhead {
  location: { replace(url: string): void };
  close(): void;
}

/** The other open pages of a browser, which share what is stored on the device. Phones have none. */
export interface OtherPages {
  /** What is stored under a key right now, whoever stored it; undefined where nobody else can. */
  peek(key: string): string | null | undefined;
  /** Calls back when another page may have stored something under the key. */
  listen(key: string, onChange: () => void): void;
  /** Safari opens a page only out of a press, not once its address has been asked for. */
  openAhead(): PageAhead | undefined;
  /** Loads this page anew, from what is stored. */
  startOver(): void;
  /** The same, unless the line or the server fails: an error page would take the place of the app. */
  startOverOnline(): void;
}
