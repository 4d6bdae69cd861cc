import { NavigationControl, type Map as MapLibre } from 'maplibre-gl';

// What a browser's map does besides what its library gives it.

/** Where the processor draws the map, each pixel costs time: it is coarser while it moves. */
export function sparePixels(map: MapLibre) {
  const gl = map.getCanvas().getContext('webgl2');
  const name = gl?.getExtension('WEBGL_debug_renderer_info')?.UNMASKED_RENDERER_WEBGL;
  if (!gl || !name || !/swiftshader|llvmpipe|software|basic render/i.test(gl.getParameter(name))) return;
  // Another ratio counts as a movement itself.
  let isChanging = false;
  const drawAt = (ratio: number) => {
    if (isChanging || map.getPixelRatio() === ratio) return;
    isChanging = true;
    map.setPixelRatio(ratio);
    isChanging = false;
    // It would be empty until the next frame.
    map.redraw();
  };
  // What the app itself moves names no event. Nor does a wheel's first turn, in the midst of which nothing can be drawn.
  map.on('movestart', ({ originalEvent }) => originalEvent || map.scrollZoom.isActive() || drawAt(1));
  // Another ratio ends the gesture that runs: it comes before the map hears of one, and again once all fingers are off.
  const frame = map.getContainer();
  const fingers = new Set<number>();
  const press = ({ pointerId }: PointerEvent) => {
    fingers.add(pointerId);
    drawAt(1);
  };
  const release = ({ pointerId }: PointerEvent) => {
    if (fingers.delete(pointerId)) map.triggerRepaint();
  };
  frame.addEventListener('pointerdown', press, { capture: true });
  frame.addEventListener('wheel', () => drawAt(1), { capture: true, passive: true });
  const life = new AbortController();
  void map.once('remove', () => life.abort());
  for (const end of ['pointerup', 'pointercancel'] as const)
    window.addEventListener(end, release, { signal: life.signal });
  // Not at the end of a movement: a wheel makes many short ones.
  map.on('idle', () => fingers.size || drawAt(devicePixelRatio));
}

/** Shows where north is while that isn't at the top, and turns the map back. */
export function addCompass(map: MapLibre) {
  map.addControl(new NavigationControl({ showZoom: false }), 'top-right');
  const corner = map.getContainer().querySelector<HTMLElement>('.maplibregl-ctrl-top-right');
  if (!corner) return;
  corner.style.cssText = 'top:160px;right:-6px;filter:invert(1)';
  const follow = () => {
    const isNorthUp = Math.abs(map.getBearing()) < 1;
    corner.style.opacity = isNorthUp ? '0' : '1';
    corner.style.visibility = isNorthUp ? 'hidden' : 'visible';
  };
  follow();
  // From the start on it would fade out there.
  void map.once('rotatestart', () => {
    corner.style.transition = 'opacity 150ms,visibility 150ms';
  });
  map.on('rotate', follow);
}

/** The library's own way empties the map when its tab is hidden, and draws it late on the way back. */
export function followSize(map: MapLibre) {
  const container = map.getContainer();
  const canvas = map.getCanvas();
  const observer = new ResizeObserver(() => {
    const { clientWidth: width, clientHeight: height } = container;
    if (!width) return;
    if (canvas.clientWidth !== width || canvas.clientHeight !== height) map.resize();
    map.redraw();
  });
  observer.observe(container);
  void map.once('remove', () => observer.disconnect());
}
