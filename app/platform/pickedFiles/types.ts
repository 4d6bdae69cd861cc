/** The files that the user has picked, and hasn't sent when the app ends. */
export interface PickedFiles {
  /** A text in which their addresses are those of today. */
  withNewAddresses(text: string): string;
  /** Whether this one is gone after a restart. */
  isLost(uri: string): boolean;
}
