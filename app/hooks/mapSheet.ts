import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useContext, type DependencyList } from 'react';
import { Dimensions } from 'react-native';
import { makeMutable } from 'react-native-reanimated';

import { BottomSheetOuterContext, MapCameraContext, MapRefContext } from '../foundation/contexts';
import { pp, rlog } from '../foundation/log';
import { DETAIL_MAP_ZOOM, geoPtToCoords, ZADAV_SHEET_SNAP_ARRAY, type GeoPoint } from '../foundation/places';
import { TABBAR_HEIGHT } from '../foundation/styles';

// Many screens stand in the map's sheet as well as in a tab. Outside of the map all of this does nothing.

type SnapPoint = (typeof ZADAV_SHEET_SNAP_ARRAY)[number];

/** Gives a call that brings the map's sheet to a snap point; with `onlyExpand` never downwards. */
export function useSheetSnap(
  snapPoint: SnapPoint,
  onlyExpand = false,
  extraDependencies: DependencyList = [],
) {
  const outerSheet = useContext(BottomSheetOuterContext);
  return useCallback(
    () => outerSheet?.current?.snapToIndex(ZADAV_SHEET_SNAP_ARRAY.indexOf(snapPoint), onlyExpand),
    // eslint-disable-next-line react/exhaustive-deps, react/use-memo -- the caller names more
    [outerSheet, snapPoint, onlyExpand, ...extraDependencies],
  );
}

export const useSheetSnapOnFocus = (...args: Parameters<typeof useSheetSnap>) =>
  useFocusEffect(useSheetSnap(...args));

/** How much lower than elsewhere the bar of the page in front lies: the map's open sheet begins below the map. */
export const barDrop = makeMutable(0);

/** How far the end of a page stands below the screen while the map's sheet isn't at its full height. */
export const belowSheetEdge = (sheetTop = 0) => {
  'worklet';
  return sheetTop && sheetTop + 10 - TABBAR_HEIGHT;
};

const FLIGHT_MS = 600;

/** Gives a call that flies the map to a place, which then stands above the sheet. */
export function useZoomToLocation(paddingRatio = 0.63, flightMs = FLIGHT_MS) {
  const camera = useContext(MapCameraContext);
  const map = useContext(MapRefContext);
  return useCallback(
    async (location: GeoPoint | null | undefined, zoomLevel: number, zoomAsMin = false) => {
      const centerCoordinate = geoPtToCoords(location);
      if (!camera?.current || !map?.current || !centerCoordinate) return;
      rlog.debug(`Zooming to ${pp(location)} at ${zoomLevel}`);
      const zoom = zoomAsMin ? Math.max(zoomLevel, await map.current.getZoom()) : zoomLevel;
      camera.current?.setCamera({
        centerCoordinate,
        zoomLevel: zoom,
        animationDuration: flightMs,
        animationMode: 'flyTo',
        padding: {
          paddingTop: 0,
          paddingBottom: (Dimensions.get('window').height - TABBAR_HEIGHT) * paddingRatio,
          paddingLeft: 0,
          paddingRight: 0,
        },
      });
    },
    [camera, flightMs, map, paddingRatio],
  );
}

interface ZoomOptions {
  zoomLevel?: number;
  /** Keeps a closer view. */
  zoomAsMin?: boolean;
  paddingRatio?: number;
}

export function useZoomToLocationOnFocus(
  location: GeoPoint | null | undefined,
  { zoomLevel = DETAIL_MAP_ZOOM, zoomAsMin = false, paddingRatio = 0.4 }: ZoomOptions,
) {
  const zoomToLocation = useZoomToLocation(paddingRatio);
  useFocusEffect(
    useCallback(
      () => void zoomToLocation(location, zoomLevel, zoomAsMin),
      [zoomToLocation, location, zoomLevel, zoomAsMin],
    ),
  );
}
