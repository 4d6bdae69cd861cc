/**
 * Keeps the app at work for a while after it has left the screen, and calls `then` at the end of it. The answer ends it
 * earlier.
 */
export type RunInBackground = (ms: number, then: () => void) => () => void;
