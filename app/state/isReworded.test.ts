/*
 * Checks `isReworded` on pairs of texts, from small corrections to unrelated ones.
 */
import { expect, test } from 'vitest';

import { isReworded } from './isReworded';

// “Hi” shares only its H, exactly half, and half isn't enough.
test.each([
  ['Soup?', 'Soup tonight?', true],
  ['Soup at my plcae, bring a bowl', 'Soup at my place, bring a bowl', true],
  ['Soup at my place, bring a bowl', 'Tomorrow: Soup at my place, bring a bowl', true],
  ['Who has a spare ticket?', 'Soup at my place?', false],
  ['Hi', 'Hosting a barbecue', false],
  ['Soup?', '', false],
])('“%s” and then “%s”', (before, after, expected) => expect(isReworded(before, after)).toBe(expected));
