/** A repeatable stream of chance: the same seed always draws the same picture. */
export function dice(seed: number) {
  let state = (seed * 2654435761) >>> 0 || 1;
  const next = () => {
    state ^= state << 13;
    state >>>= 0;
    state ^= state >>> 17;
    state ^= state << 5;
    state >>>= 0;
    return state / 2 ** 32;
  };
  for (let warm = 0; warm < 8; warm++) next();
  return {
    chance: (share: number) => next() < share,
    between: (from: number, to: number) => from + next() * (to - from),
    pick: <T>(list: readonly T[]): T => list[Math.floor(next() * list.length)],
  };
}
export type Dice = ReturnType<typeof dice>;

const channels = (color: string) => [1, 3, 5].map(start => parseInt(color.slice(start, start + 2), 16));

/** The colour that lies this share of the way from one to the other. */
export function mix(from: string, to: string, share: number): string {
  const end = channels(to);
  const mixed = channels(from).map((channel, index) => Math.round(channel + (end[index] - channel) * share));
  return `#${mixed.map(channel => channel.toString(16).padStart(2, '0')).join('')}`;
}
export const darker = (color: string, share: number) => mix(color, '#1a0f2e', share);
export const lighter = (color: string, share: number) => mix(color, '#fff6e8', share);

export const times = <T>(count: number, make: (index: number) => T): T[] =>
  Array.from({ length: count }, (_, index) => make(index));
let ids = 0;
/** A name for a gradient or clip that nothing else in the drawing has. */
export const freshId = () => `d${ids++}`;

export const round = (value: number) => Math.round(value * 10) / 10;
