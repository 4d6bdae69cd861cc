/*
 * Draws the map with its clustered plans and its toolbar. Camera reports are throttled and settle
 * into state; their bounds and the city decide which plans are looked up, the store's data groups
 * those plans, and the groups are clustered for the current bounds and zoom. The clusters and the
 * index they came from are swapped as a pair, and only when the clusters differ, so a move that
 * changes nothing leaves the markers alone. Others reach the map through two handles, the `ref`
 * prop and the camera context.
 */
import {
  startTransition,
  useCallback,
  useContext,
  useEffect,
  useImperativeHandle,
  useMemo,
  useRef,
  useState,
  type Ref,
} from 'react';
import { Platform, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { mapDragEndsPress } from '../../Components/Buttons/dragEndsPress';
import { Boundary } from '../../Components/frame/Boundary';
import { LateSpinner } from '../../Components/frame/ScreenPlaceholder';
import { LoadFailure } from '../../Components/lists/LoadFailure';
import { BubbleDetailContext, MapCameraContext, type MapHandle } from '../../foundation/contexts';
import { ZEPHORA_OFFICE_COORDS } from '../../foundation/places';
import { clusterPlanGroups, pgcToKey, type PlanClusters } from '../../foundation/planClusters';
import { TABBAR_HEIGHT, WINDOW_HEIGHT } from '../../foundation/styles';
import { useSheetSnap } from '../../hooks/mapSheet';
import { useIsInSight, useOnReturn } from '../../hooks/renders';
import { useThrottle } from '../../hooks/timing';
import { useTSelector } from '../../hooks/useTSelector';
import { config } from '../../platform/config';
import { MapView, type CameraReport, type MapControl } from '../../platform/map';
import { isEqual } from '../../state/equality';
import type { FeedItemKey } from '../../state/records';
import type { RootState } from '../../state/rootReducer';
import { PlanGroupClusterMapAnnotation } from './PlanGroupClusterMapAnnotation';
import { groupPlans, type PlacePlans } from './planGroups';
import { useFlights } from './useFlights';
import { usePlansInView } from './usePlansInView';
import { ZadavMapExtrusion } from './ZadavMapExtrusion';
import { ZadavMapToolbar } from './ZadavMapToolbar';

/** The local server draws a town of its own; any other knows nothing of maps. */
const STYLE_URL =
  config.VX_MAP_STYLE_URL ||
  (config.VXMapboxToken && Platform.OS !== 'web'
    ? 'mapbox://styles/mapbox/dark-v11'
    : `${config.ZEPHORA_API_URL}/map/style.json`);

/** Markers stand ready just outside of the screen. */
const WIDENING = 1.3;

/**
 * The bottom padding moves the centre up into the part above the sheet: with a window 800 high and
 * a tab bar of 50 it is 0.4 * 750 = 300.
 */
const START = {
  centerCoordinate: ZEPHORA_OFFICE_COORDS,
  zoomLevel: 6,
  pitch: 35,
  padding: {
    paddingTop: 0,
    paddingBottom: 0.4 * (WINDOW_HEIGHT - TABBAR_HEIGHT),
    paddingLeft: 0,
    paddingRight: 0,
  },
};

const FIRST_AND_LAST = { leading: true, trailing: true };
const LAST = { leading: false, trailing: true };

/**
 * Reports pass two throttles. At most one in 300 ms gets through, the first and the last of a
 * movement included, and of those the state takes only the latest at the end of each 500 ms. A
 * gesture collapses the sheet at most once in 4 seconds, so dragging does not send that order over
 * and over.
 */
function useCamera() {
  // Undefined until the first report has settled. Until then there are no bounds, and clustering
  // works with zoom 0.
  const [camera, setCamera] = useState<CameraReport>();
  const collapseSheet = useThrottle(useSheetSnap(136), 4000);
  const settle = useThrottle(
    // New markers are made between frames, not in one of them.
    (report: CameraReport) => startTransition(() => setCamera(report)),
    500,
    LAST,
  );
  const onCamera = useThrottle(
    (report: CameraReport) => {
      settle(report);
      if (report.isGestureActive) collapseSheet();
    },
    300,
    FIRST_AND_LAST,
  );
  return { camera, onCamera };
}

/** Whoever has only opened a menu over the map is back by then, and it need not look for their place anew. */
const RESTS_AFTER_MS = 30_000;

/** Whether the user has gone on to other pages. */
function useIsResting(): boolean {
  const isInSight = useIsInSight();
  const [isResting, setIsResting] = useState(false);
  // Leaving starts the timer; coming back runs the cleanup, which stops it and clears the flag.
  // After 10 seconds away the flag has never been true; after 40 it was true for the last 10.
  useEffect(() => {
    if (isInSight) return undefined;
    const timer = setTimeout(() => setIsResting(true), RESTS_AFTER_MS);
    return () => {
      clearTimeout(timer);
      setIsResting(false);
    };
  }, [isInSight]);
  return isResting;
}

/**
 * A component of its own, so that its hook is active only while the fallback is shown: coming back
 * to the page then calls `onReturn` without a press on the button.
 */
function MissingMap({ onTryAgain, onReturn }: { onTryAgain: () => void; onReturn: () => void }) {
  useOnReturn(onReturn);
  return <LoadFailure text="The map can’t be drawn here." onTryAgain={onTryAgain} />;
}

interface Props {
  ref?: Ref<MapHandle>;
  style?: StyleProp<ViewStyle>;
}

export function ZadavMap({ ref, style }: Props) {
  const { camera, onCamera } = useCamera();
  const cityPk = useContext(BubbleDetailContext);
  const { kept, insertItem, countText, isFetching, refresh, fetchMore } = usePlansInView(
    camera?.bounds,
    cityPk,
  );
  // `isTaken` is a ref shared with the flights. A gesture or a call through the camera context
  // sets it to true, and nothing in this component sets it back.
  const { userLocation, onUserLocation, isTaken } = useFlights(cityPk);
  const isResting = useIsResting();
  // A map that only moves sorts and compares nothing anew.
  const selectGroups = useCallback((state: RootState) => groupPlans(kept, state), [kept]);
  // Comparing by content keeps the old `groups` when other parts of the store change, which spares
  // the memo below from clustering again.
  const groups = useTSelector(selectGroups, isEqual);
  const latest = useMemo(
    () => clusterPlanGroups(groups, camera?.bounds, camera?.zoom ?? 0, WIDENING),
    [groups, camera],
  );
  // An index goes with its clusters: their ids mean nothing to another one.
  const [shown, setShown] = useState(latest);
  // Setting state during a render makes React start this component over before it draws the
  // children, so they get the new pair at once. If only the array is new and its content equal,
  // the old pair stays and the markers keep the objects they have.
  if (shown !== latest && !isEqual(shown[1], latest[1])) setShown(latest);
  const [index, clusters] = shown;
  const superclusterRef = useRef<PlanClusters<PlacePlans>>(null);
  // Written after the commit, so whoever reads the ref later finds the index that belongs to the
  // clusters on the screen.
  useEffect(() => {
    superclusterRef.current = index;
  }, [index]);

  const map = useRef<MapControl>(null);
  // The methods look up `map.current` when they are called. While no map is mounted, `getZoom`
  // answers with the starting zoom of 6.
  useImperativeHandle(ref, () => ({
    getZoom: async () => map.current?.getZoom() ?? START.zoomLevel,
    insertItem: item => insertItem(item as FeedItemKey),
  }));
  // Fills the ref that the context carries, so components outside of this one can move the camera.
  // The flag is raised even if no map is mounted and the move itself comes to nothing.
  useImperativeHandle(useContext(MapCameraContext), () => ({
    setCamera(stop) {
      isTaken.current = true;
      map.current?.setCamera(stop);
    },
  }));

  return (
    <View {...mapDragEndsPress} style={[styles.map, style]}>
      {/* People and events in the sheet need no map. */}
      <Boundary
        name="the map"
        renderFallback={(tryAgain, _, lookAgain) => <MissingMap onTryAgain={tryAgain} onReturn={lookAgain} />}
      >
        <MapView
          ref={map}
          styleURL={STYLE_URL}
          start={START}
          onCamera={report => {
            // Only ever raises the flag: a later report without a gesture leaves it true. It
            // stands before the throttle, so that a short drag counts even if its report is
            // dropped there.
            isTaken.current ||= report.isGestureActive;
            onCamera(report);
          }}
          onUserLocation={onUserLocation}
          isResting={isResting}
          placeholder={
            <View pointerEvents="none" style={styles.map}>
              <LateSpinner />
            </View>
          }
          style={styles.map}
        >
          <ZadavMapExtrusion />
          {clusters.map(cluster => (
            <Boundary key={pgcToKey(cluster)} name={pgcToKey(cluster)} subject={cluster}>
              <PlanGroupClusterMapAnnotation planGroupCluster={cluster} superclusterRef={superclusterRef} />
            </Boundary>
          ))}
        </MapView>
      </Boundary>
      <ZadavMapToolbar
        countText={countText}
        isRefreshing={isFetching}
        currentLocationRef={userLocation}
        onPressRefresh={refresh}
        onPressFetchMore={fetchMore}
      />
    </View>
  );
}

const styles = StyleSheet.create({ map: { flex: 1, overflow: 'hidden' } });
