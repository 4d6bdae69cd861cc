/** How the device is held, in metres per second squared; level where nobody can tell. */
export type UseTilt = () => { get(): { x: number; y: number } };
