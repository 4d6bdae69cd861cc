// @vitest-environment jsdom
import { expect, test } from 'vitest';

import { makeParticles } from './MagicConfetti';

test('particles leave in turn from two places, in their sizes and colours', () => {
  const particles = makeParticles({
    confettiImages: [1, 2],
    colors: ['red'],
    count: 30,
    size: 20,
    sizeMax: 50,
  });
  expect(particles).toHaveLength(30);
  expect(particles[0].delay).toBe(0);
  // The last of 30 leaves after 29 / 30 of 0.3, which is 0.29 of the run, or 580 of 2000 ms.
  expect(particles[29].delay * 2000).toBeCloseTo(580);
  // The side depends on whether the index is odd, not on chance.
  expect(new Set(particles.map(({ x }) => x)).size).toBeLessThanOrEqual(2);
  expect(particles.map(({ image }) => image).slice(0, 3)).toEqual([1, 2, 1]);
  for (const { size, speedY } of particles) {
    expect(size).toBeGreaterThanOrEqual(20);
    // Math.random stays below 1, hence the exclusive bound.
    expect(size).toBeLessThan(50);
    expect(speedY).toBeGreaterThanOrEqual(0);
  }
});
