/**
 * Reads colours into red, green and blue, writes them back as hex, and darkens or fades them.
 * darkenColor takes the channels from channelsOf through linear light to the Lab curve, lowers the
 * lightness there and returns the same way to toHex. channelsOf expects six hex digits behind a
 * "#", or a name from this table, while hexToRGB tests its input first.
 */
const NAMED: Record<string, string> = { white: '#ffffff', black: '#000000' };

/** Red, green and blue, from 0 to 255. */
export function channelsOf(color: string): number[] {
  const digits = (NAMED[color] ?? color).slice(1, 7);
  return [0, 2, 4].map(start => parseInt(digits.slice(start, start + 2), 16));
}

export const toHex = (channels: number[]) =>
  `#${channels.map(channel => Math.round(channel).toString(16).padStart(2, '0')).join('')}`;

const LIGHTNESS_STEP = 18;

/** A colour some steps darker, by its Lab lightness (D65 white). */
export function darkenColor(color: string, steps: number): string {
  const linear = channelsOf(color).map(value => {
    const channel = value / 255;
    return channel <= 0.04045 ? channel / 12.92 : ((channel + 0.055) / 1.055) ** 2.4;
  });
  const [r, g, b] = linear;
  const pivot = (t: number) => (t > 216 / 24389 ? Math.cbrt(t) : (24389 / 27) * (t / 116) + 16 / 116);
  const fx = pivot((0.4124564 * r + 0.3575761 * g + 0.1804375 * b) / 0.95047);
  const fy = pivot(0.2126729 * r + 0.7151522 * g + 0.072175 * b);
  const fz = pivot((0.0193339 * r + 0.119192 * g + 0.9503041 * b) / 1.08883);
  // Lab lightness is 116 * fy - 16, so each step takes 18 off it. The differences to fx and fz are
  // kept below, which leaves the two colour axes in place.
  const darker = fy - (steps * LIGHTNESS_STEP) / 116;
  const unpivot = (t: number) => (t > 6 / 29 ? t ** 3 : (t - 16 / 116) * (108 / 841));
  const x = 0.95047 * unpivot(darker + (fx - fy));
  const y = unpivot(darker);
  const z = 1.08883 * unpivot(darker - (fy - fz));
  const channels = [
    3.2404542 * x - 1.5371385 * y - 0.4985314 * z,
    -0.969266 * x + 1.8760108 * y + 0.041556 * z,
    0.0556434 * x - 0.2040259 * y + 1.0572252 * z,
  ].map(value => {
    const encoded = value <= 0.0031308 ? 12.92 * value : 1.055 * value ** (1 / 2.4) - 0.055;
    // A darkened colour can leave the sRGB range, and toHex needs 0 to 255.
    return 255 * Math.min(1, Math.max(0, encoded));
  });
  return toHex(channels);
}

export function hexToRGB(hex: string, alpha = 1): string | null {
  const color = hex.startsWith('#') ? hex.slice(0, 7) : `#${hex}`;
  // "#11223344" was cut to "#112233" and passes; "white" became "#white" and gives null.
  if (!/^#[0-9a-f]{6}$/i.test(color)) return null;
  const [red, green, blue] = channelsOf(color);
  return `rgba(${red}, ${green}, ${blue}, ${alpha})`;
}
