/*
 * Holds the app's colours and gradients and computes further shades from them. Computed colours
 * take one path: a colour is split into channels, the numbers are changed, and the result is
 * joined into hex text again. The palette's translucent shades are written out instead, with the
 * alpha in their last two digits. Story gradients follow from a plan's id, while accents are drawn
 * at random.
 */
import { anyOf } from './chance';
import { channelsOf, toHex } from './colors';

export const FB_BLUE = '#3B5998';
export const ZEPHORA_YELLOW = '#ffd836';
export const ZEPHORA_PINK = '#F50057';
export const ZEPHORA_BLUE = '#17BEBB';
export const ZEPHORA_GREEN = '#5DB630';
/** The logo's four pieces take these by position. */
export const ZEPHORA_COLORS = [ZEPHORA_YELLOW, ZEPHORA_GREEN, ZEPHORA_PINK, ZEPHORA_BLUE] as const;

/**
 * Alpha runs from 0 to 1 and is scaled to 255. From 1 upwards it is left out, which gives the
 * short form with six digits.
 */
export const withAlpha = (color: string, alpha: number) =>
  toHex(alpha < 1 ? [...channelsOf(color), alpha * 255] : channelsOf(color));

/**
 * Frozen, since every user shares this one object. Whoever changes `text`, `background`,
 * `onPrimary` or `onBackground` must also change the translucent shades made from them:
 * `textMedium`, for instance, is `text` at 0.6.
 */
export const palette = Object.freeze({
  accent: ZEPHORA_BLUE,
  accentLight: '#64f1ed',
  primary: ZEPHORA_PINK,
  primaryDark: '#C7284A',
  primaryLight: '#ff5983',
  onPrimary: '#000000',
  onAccent: '#000000',
  diruva: '#76FF03',
  crew: '#00E5FF',
  superHey: '#00E5FF',
  pulse: '#1DE9B6',
  /** Of a pulse that is over: the same hue at a luminance of 0.2. */
  pulseDark: '#118C6D',
  plan: '#F6F740',
  place: '#1E96FC',
  placeLight: '#4DAEFF',
  friend: '#7CFEF0',
  gathering: '#FF9800',
  huddle: ZEPHORA_YELLOW,
  marketplace: '#00E5FF',
  background: '#0C0C0D',
  btnBackgroundAlpha: '#0c0c0d33',
  surface: '#1F222A',
  surfaceAlt: '#2a2d36',
  surfaceTransparent: '#ffffff1f',
  text: '#FFFFFF',
  textMedium: '#ffffff99',
  textDisabled: '#ffffff61',
  textMediumOnPrimary: '#00000099',
  textLink: '#2196F3',
  verified: '#458eff',
  onBackground: '#FFFFFF',
  onSurface: '#FFFFFF',
  messageBubble: '#5857D9',
  success: '#00d01c',
  notification: '#f50057',
  error: '#B00020',
  backdrop: '#0000004d',
  disabled: '#ffffff0a',
  outline: '#ffffff1f',
  icon: '#FFFFFF',
  buttonOutline: '#ffffff4a',
  divider: '#ffffff17',
  placeholder: '#ffffff99',
});

export const theme = {
  dark: true,
  version: 2,
  mode: 'exact',
  roundness: 4,
  modal: { width: 300, padding: 24 },
  colors: palette,
} as const;

/**
 * Computed once, when the module loads, and follows the palette's text colour.
 */
export const WHITE_PRESSED = withAlpha(palette.text, 0.1);
export const BLACK_PRESSED = withAlpha('black', 0.12);

/**
 * At least two colours, so that a gradient with a single one doesn't compile.
 */
type Gradient = readonly [string, string, ...string[]];

/** A plan's story takes the one at its id modulo their number. */
export const storyGradients: readonly Gradient[] = [
  ['#F86BDF', '#6B6BF8'],
  ['#B86BF8', '#6BB5F8'],
  ['#FC8E51', '#FA61F9'],
  ['#12c2e9', '#c471ed', '#f64f59'],
  ['#833ab4', '#fd1d1d', '#fcb045'],
  ['#FC466B', '#3F5EFB'],
  ['#D24074', '#1268C3'],
  ['#9C7CF4', '#F49782'],
  ['#A1FF8B', '#3F93FF'],
  ['#3f5efb', '#af50a6', '#fc466b'],
  ['#4158D0', '#C850C0', '#FFCC70'],
  ['#9C1EBC', '#FF7676'],
  ['#764dff', '#239eb9', '#d73e87'],
  ['#feac5e', '#c779d0', '#4bc0c8'],
  ['#172368', '#E249AF'],
  ['#6964DE', '#FCA6E9'],
  ['#FFCBA0', '#DD5789', '#9B5BE6'],
  ['#3d10BD', '#62bdff'],
  ['#1D41BE', '#CB5DFF'],
  ['#0D57C6', '#37CFFF'],
  ['#4B55DB', '#34E0E0'],
  ['#7D2DFF', '#41DDFF'],
  ['#f093fb', '#f5576c'],
  ['#FFCA58', '#8B49FF'],
  ['#FDBD55', '#F983FF'],
  ['#6F2370', '#EE4BF0'],
  ['#3378FF', '#9442FE'],
  ['#C15CFF', '#FF5454'],
  ['#c471f5', '#fa71cd'],
  ['#f83600', '#f9d423'],
  ['#12C2E9', '#C471ED', '#F64F59'],
  ['#EB0000', '#95008A', '#3300FC'],
];

/**
 * With 32 gradients, plan 33 takes the one at index 1, and a missing id the first. Ids must be
 * whole and not negative, or no entry is found. Adding or removing a gradient gives many existing
 * plans another one.
 */
export const storyGradient = (planId = 0): Gradient => storyGradients[planId % storyGradients.length];

/**
 * Draws anew at each call; a caller that needs a steady colour has to keep the result.
 */
export const getRandomAccent = (alpha = 1) => withAlpha(anyOf(ZEPHORA_COLORS), alpha);

/**
 * Both ends are split into channels once, so each heat costs only the blending.
 */
const HEAT_START = channelsOf('#FAFA6E');
const HEAT_END = channelsOf('#2A4858');

/** From light yellow (0) to dark blue-grey (1). */
export function toMapHeatColor(t: number): string {
  // Without this limit, a heat outside 0 to 1 would push channels past the two end colours.
  const share = Math.min(1, Math.max(0, t));
  // Blends each channel on its own. At 0.25, red goes from 250 a quarter of the way to 42, which
  // is 198, or c6.
  return toHex(HEAT_START.map((start, index) => start + share * (HEAT_END[index] - start)));
}
