const LIGHTNESS_STEP = 18;

/** A colour some steps darker, by its Lab lightness (D65 white). */
export function darkenColor(color: string, steps: number): string {
  const linear = [1, 3, 5].map(start => {
    const channel = parseInt(color.slice(start, start + 2), 16) / 255;
    return channel <= 0.04045 ? channel / 12.92 : ((channel + 0.055) / 1.055) ** 2.4;
  });
  const [r, g, b] = linear;
  const pivot = (t: number) => (t > 216 / 24389 ? Math.cbrt(t) : (24389 / 27) * (t / 116) + 16 / 116);
  const fx = pivot((0.4124564 * r + 0.3575761 * g + 0.1804375 * b) / 0.95047);
  const fy = pivot(0.2126729 * r + 0.7151522 * g + 0.072175 * b);
  const fz = pivot((0.0193339 * r + 0.119192 * g + 0.9503041 * b) / 1.08883);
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
    return Math.round(255 * Math.min(1, Math.max(0, encoded)));
  });
  return `#${channels.map(channel => channel.toString(16).padStart(2, '0')).join('')}`;
}

export function hexToRGB(hex: string, alpha = 1): string | null {
  const digits = hex.startsWith('#') ? hex.slice(1, 7) : hex;
  if (!/^[0-9a-f]{6}$/i.test(digits)) return null;
  const [red, green, blue] = [0, 2, 4].map(start => parseInt(digits.slice(start, start + 2), 16));
  return `rgba(${red}, ${green}, ${blue}, ${alpha})`;
}
