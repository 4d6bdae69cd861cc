/*
 * Checks which plan groups merge into one marker, and that widening brings in groups outside the
 * map's edges.
 */
import { expect, test } from 'vitest';

import { clusterPlanGroups, pgcToKey } from './planClusters';

test('places close to one another share a marker, and the map looks beyond its edges', () => {
  const at = (place: number, lng: number) => ({ place, location: { lat: 0, lng } });
  const groups = [at(30, 0), at(7, 0.001), at(12, 0.002), at(5, 5.9)];
  const keys = (widening?: number) =>
    clusterPlanGroups(groups, { ne: [5, 2], sw: [-5, -2] }, 10, widening)[1]
      .map(pgcToKey)
      .toSorted();
  expect(keys()).toEqual(['planGroupCluster-7']);
  // The map is 10 degrees wide, so a widening of 1.3 adds 1.5 on either side. The east edge moves
  // from 5 to 6.5 and takes in the place at 5.9.
  expect(keys(1.3)).toEqual(['planGroup-5', 'planGroupCluster-7']);
  expect(clusterPlanGroups(groups, null, 10)).toEqual([null, []]);
});
