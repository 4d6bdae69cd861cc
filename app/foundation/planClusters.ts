import Supercluster from 'supercluster';

import { EMPTY_ARRAY } from './frozen';
import { geoPtToCoords, type GeoPoint, type MapBounds } from './places';

// Stands apart from the other place rules, so that only the map loads the clustering library.

/** The plans at one place, as the map shows them. */
export interface PlanGroup {
  place: number;
  location: GeoPoint;
}

interface Single<G> {
  planGroup: G;
  cluster: false;
}
interface Members<G> {
  planGroups: G[];
}

export type PlanClusters<G extends PlanGroup> = Supercluster<Single<G>, Members<G>>;
export type PlanCluster<G extends PlanGroup> = ReturnType<PlanClusters<G>['getClusters']>[number];
const RADIUS = 140;
const MAX_ZOOM = 16;

/** Joins groups that would overlap. `widening` looks beyond the edges of the map, whose own size is 1. */
export function clusterPlanGroups<G extends PlanGroup>(
  planGroups: readonly G[],
  bounds: MapBounds | null | undefined,
  zoom: number,
  widening = 1,
): [PlanClusters<G> | null, PlanCluster<G>[]] {
  if (!bounds) return [null, EMPTY_ARRAY];
  const index: PlanClusters<G> = new Supercluster<Single<G>, Members<G>>({
    radius: RADIUS,
    maxZoom: MAX_ZOOM,
    map: ({ planGroup }) => ({ planGroups: [{ ...planGroup }] }),
    reduce: (members, more) => {
      members.planGroups = [...members.planGroups, ...more.planGroups];
    },
  });
  index.load(
    planGroups.map(planGroup => ({
      type: 'Feature',
      geometry: { type: 'Point', coordinates: geoPtToCoords(planGroup.location) ?? [0, 0] },
      properties: { planGroup, cluster: false },
    })),
  );
  const { ne, sw } = bounds;
  const [marginX, marginY] = [0, 1].map(axis => ((widening - 1) * (ne[axis] - sw[axis])) / 2);
  return [
    index,
    index.getClusters([sw[0] - marginX, sw[1] - marginY, ne[0] + marginX, ne[1] + marginY], zoom),
  ];
}

/** The key of a marker; a cluster keeps its own while its first place stays in it. */
export const pgcToKey = <G extends PlanGroup>({ properties }: PlanCluster<G>): string =>
  'planGroup' in properties
    ? `planGroup-${properties.planGroup.place}`
    : `planGroupCluster-${Math.min(...properties.planGroups.map(({ place }) => place))}`;
