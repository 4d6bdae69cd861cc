/**
 * Keeps the app at work for a while after it has left the screen, and calls `then` at the end of it. The answer ends it
 * earlier.
 */
export type RunInBackground = (ms: number, then: () => void) => () => void;

/** Lets an iPhone end what is under way when its user leaves the app. Others do so by themselves. */
export type Finish = <T>(work: Promise<T>) => Promise<T>;

/**
 * Begins to watch whether the user leaves the app. Called later it tells whether they have, once they are back: phones
 * cut off what an app sends that nobody looks at.
 */
export type FollowAbsence = () => () => Promise<boolean>;

/**
 * Keeps an iPhone's screen on for what may take minutes. Who waits for that touches nothing, and a phone that falls asleep
 * cuts it off.
 */
export type StayAwake = <T>(work: Promise<T>) => Promise<T>;
