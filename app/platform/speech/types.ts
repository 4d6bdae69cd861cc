/** Says something aloud to those who use a screen reader. */
export type Speak = (text: string) => void;
