export interface KeptFiles {
  /** Gives the address of a chosen video that still holds after a restart. */
  keep(uri: string): Promise<string>;
  /** Deletes what nobody needs any more; `findNeeded` gives a text with the addresses of the others. */
  forgetAllBut(findNeeded: () => string): void;
}
