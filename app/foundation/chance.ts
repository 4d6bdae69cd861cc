/** One of them, by chance. */
export const anyOf = <T>(list: readonly T[]): T => list[Math.floor(Math.random() * list.length)];
