/** Says something aloud to those who use a screen reader. */
export type Speak = (text: string) => void;

/** Whether a screen reader reads the app to somebody; browsers don't tell. */
export type HasListener = () => Promise<boolean>;
