/*
 * Adds raised shapes to the map: a patterned drum and a stack of flat discs at the office's
 * coordinates, and the buildings at close zoom. The discs are computed once as GeoJSON when the
 * module loads, and each carries its colour, height and base as properties, which the style
 * expressions below look up.
 */
import { ZEPHORA_OFFICE_COORDS } from '../../foundation/places';
import { palette } from '../../foundation/theme';
import { MapExtrusion, MapPicture } from '../../platform/map';

const logo = require('../../../assets/images/zephoraLogo.png') as number;

const KM_PER_DEGREE = 111.2;
const CORNERS = 48;
const RINGS = 10;

/**
 * Approximates a circle by a polygon. Degrees of longitude get shorter away from the equator, so x
 * is divided by the cosine of the latitude: at 60 degrees that is 0.5, and the offset doubles to
 * keep the disc round on the ground.
 */
function disc(radiusKm: number, properties: GeoJSON.GeoJsonProperties): GeoJSON.Feature {
  const [lng, lat] = ZEPHORA_OFFICE_COORDS;
  const stretch = Math.cos((lat * Math.PI) / 180);
  const ring = Array.from({ length: CORNERS + 1 }, (_, index) => {
    // The ring has 49 points, and the last has to equal the first, as GeoJSON wants closed rings.
    // 48 % 48 is 0, which repeats the first point exactly, where the sine of a full turn would be
    // off by a rounding error.
    const angle = ((index % CORNERS) / CORNERS) * 2 * Math.PI;
    const [x, y] = [Math.cos(angle), Math.sin(angle)].map(side => (side * radiusKm) / KM_PER_DEGREE);
    return [lng + x / stretch, lat + y];
  });
  return { type: 'Feature', properties, geometry: { type: 'Polygon', coordinates: [ring] } };
}

const collect = (features: GeoJSON.Feature[]): GeoJSON.FeatureCollection => ({
  type: 'FeatureCollection',
  features,
});
const drum = collect([disc(0.12, { base: 100, height: 400, color: palette.text })]);
/**
 * The discs widen as they rise: index 0 has a radius of 0.17 * (1 - 0.55) = 0.0765 km, index 9 one
 * of 0.17 * (1 - 0.1) = 0.153 km. Base and height are equal, so each is flat, and the topmost at
 * 90 stays below the drum's base of 100.
 */
const rings = collect(
  Array.from({ length: RINGS }, (_, index) =>
    disc(0.17 * (1 - ((RINGS + 1 - index) * 0.5) / RINGS), {
      base: 10 * index,
      height: 10 * index,
      color: palette.primary,
    }),
  ),
);

const COLOR = ['get', 'color'];
const HEIGHT = ['get', 'height'];
const BASE = ['get', 'base'];
/**
 * Grows from 0 at zoom 15 to the full value at 15.05, so the houses rise quickly instead of
 * popping up: at 15.025 a height of 20 is drawn as 10.
 */
const rising = (to: string) => ['interpolate', ['linear'], ['zoom'], 15, 0, 15.05, ['get', to]];
const ROOF = rising('height');
const GROUND = rising('min_height');

/** The town's houses, and the drum over its rings where it all began. */
export const ZadavMapExtrusion = () => (
  <>
    <MapPicture name="zephoraLogo" picture={logo}>
      <MapExtrusion
        id="circle-3d"
        shapes={drum}
        minZoom={2}
        maxZoom={18}
        color={COLOR}
        height={HEIGHT}
        base={BASE}
        pattern="zephoraLogo"
      />
    </MapPicture>
    <MapExtrusion
      id="circlebottoms-3d"
      shapes={rings}
      minZoom={2}
      maxZoom={18}
      color={COLOR}
      height={HEIGHT}
      base={BASE}
      hasGradient={false}
    />
    <MapExtrusion
      id="building3d"
      minZoom={15}
      maxZoom={18}
      // Extrusions blend no colour of their own: translucent white would come out black.
      color={palette.surfaceAlt}
      height={ROOF}
      base={GROUND}
      opacity={0.6}
    />
  </>
);
