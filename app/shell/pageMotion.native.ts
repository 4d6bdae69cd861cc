// Phones move their pages by themselves.
export const followPages = (_state: unknown) => {};
export const pageMotion = undefined;
export const cardMotion = undefined;
