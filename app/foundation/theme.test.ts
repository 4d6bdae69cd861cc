/*
 * Checks the colour arithmetic, the palette's translucent shades and the choice of a story's
 * gradient.
 */
import { expect, test } from 'vitest';

import { palette, storyGradient, storyGradients, toMapHeatColor, withAlpha } from './theme';

// Full opacity adds no alpha digits. For 0.12 the alpha is 30.6 of 255, rounded to 31, which is
// 1f.
test.each([
  ['#17BEBB', 1, '#17bebb'],
  ['white', 0.12, '#ffffff1f'],
  ['black', 0.3, '#0000004d'],
])('%s at %d is %s', (color, alpha, result) => expect(withAlpha(color, alpha)).toBe(result));

// Heats below 0 or above 1 get the colour of the nearer end.
test.each([
  [-1, '#fafa6e'],
  [0.25, '#c6ce69'],
  [0.5, '#92a163'],
  [0.75, '#5e755e'],
  [2, '#2a4858'],
])('the heat %d is %s', (t, color) => expect(toMapHeatColor(t)).toBe(color));

// The palette spells these shades out, so this test is what notices a base colour that changed
// without them.
test('translucent roles follow the colours they come from', () => {
  const { text, onPrimary, onBackground, background } = palette;
  expect(palette).toMatchObject({
    textMedium: withAlpha(text, 0.6),
    textDisabled: withAlpha(text, 0.38),
    textMediumOnPrimary: withAlpha(onPrimary, 0.6),
    disabled: withAlpha(onBackground, 0.04),
    outline: withAlpha(onBackground, 0.12),
    buttonOutline: withAlpha('white', 0.29),
    divider: withAlpha(text, 0.09),
    btnBackgroundAlpha: withAlpha(background, 0.2),
  });
});

test('stories share 32 gradients', () => {
  expect(storyGradients).toHaveLength(32);
  expect(storyGradient(33)).toBe(storyGradients[1]);
  expect(storyGradient()).toBe(storyGradients[0]);
});
