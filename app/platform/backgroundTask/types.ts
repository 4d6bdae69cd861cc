/**
 * Keeps the app at work for a while after it has left the screen, and calls `then` at the end of it. The answer ends it
 * earlier.
 */
export type RunInBackground = (ms: number, then: () => void) => () => void;

/** Lets an iPhone end what is under way when its user leaves the app. Others do so by themselves. */
export type Finish = <T>(work: Promise<T>) => Promise<T>;
