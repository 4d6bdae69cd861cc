import {
  startTransition,
  useContext,
  useEffect,
  useImperativeHandle,
  useMemo,
  useRef,
  useState,
  type Ref,
} from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { TABBAR_HEIGHT } from '../../foundation/styles';
import { ZEPHORA_OFFICE_COORDS } from '../../foundation/places';
import { MapCameraContext, type MapHandle } from '../../foundation/contexts';
import { boundsToUrlParam } from '../../foundation/places';
import { clusterPlanGroups, pgcToKey, type PlanClusters } from '../../foundation/planClusters';
import { WINDOW_HEIGHT } from '../../foundation/styles';
import { useSheetSnap } from '../../hooks/mapSheet';
import { useDebouncedVal, useThrottle } from '../../hooks/timing';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import { useTSelector } from '../../hooks/useTSelector';
import { config } from '../../platform/config';
import { MapView, type CameraReport, type MapControl } from '../../platform/map';
import { isEqual } from '../../state/equality';
import { unionFeedItems } from '../../state/feedItems';
import type { FeedItemKey } from '../../state/records';
import { groupPlans, type PlacePlans } from './planGroups';
import { PlanMarker } from './PlanMarker';
import { ZadavMapExtrusion } from './ZadavMapExtrusion';

const PAGE = 30;
const WANTED = 50;
const MOST_KEPT = 300;
/** Markers stand ready just outside of the screen. */
const WIDENING = 1.3;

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

function useCamera() {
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

function usePlansInView(camera?: CameraReport) {
  const bounds = useDebouncedVal(camera?.bounds, 800, { maxWait: 1500 });
  const { datePreset } = useTSelector(state => state.zadavFilter);
  const query = useMemo(
    () => ({
      limit: PAGE,
      include_live: 1,
      date_preset: datePreset,
      bounds: bounds && boundsToUrlParam(bounds),
    }),
    [bounds, datePreset],
  );
  const feed = useFeedFetch(bounds && '/plans', query, { delayInitialCompletion: false, useCache: false });
  const { items, hasMoreData, isFetchingMore, refreshing, fetchFeedNext } = feed;
  const isShort = items.length < WANTED && hasMoreData && !isFetchingMore && !refreshing;
  useEffect(() => {
    if (isShort) fetchFeedNext();
  }, [isShort, items, fetchFeedNext]);

  const [kept, setKept] = useState({ of: items, items });
  if (kept.of !== items) setKept({ of: items, items: unionFeedItems(items, kept.items).slice(0, MOST_KEPT) });
  return { kept: kept.items, insertItem: feed.insertItem };
}

interface Props {
  ref?: Ref<MapHandle>;
  style?: StyleProp<ViewStyle>;
}

export function ZadavMap({ ref, style }: Props) {
  const { camera, onCamera } = useCamera();
  const { kept, insertItem } = usePlansInView(camera);
  const groups = useTSelector(state => groupPlans(kept, state), isEqual);
  const latest = useMemo(
    () => clusterPlanGroups(groups, camera?.bounds, camera?.zoom ?? 0, WIDENING),
    [groups, camera],
  );
  // An index goes with its clusters: their ids mean nothing to another one.
  const [shown, setShown] = useState(latest);
  if (shown !== latest && !isEqual(shown[1], latest[1])) setShown(latest);
  const [index, clusters] = shown;
  const superclusterRef = useRef<PlanClusters<PlacePlans>>(null);
  useEffect(() => {
    superclusterRef.current = index;
  }, [index]);

  const map = useRef<MapControl>(null);
  useImperativeHandle(ref, () => ({
    getZoom: async () => map.current?.getZoom() ?? START.zoomLevel,
    insertItem: item => insertItem(item as FeedItemKey),
  }));
  useImperativeHandle(useContext(MapCameraContext), () => ({
    setCamera: stop => map.current?.setCamera(stop),
  }));

  return (
    <MapView
      ref={map}
      styleURL={`${config.ZEPHORA_API_URL}/map/style.json`}
      start={START}
      onCamera={onCamera}
      style={[styles.map, style]}
    >
      <ZadavMapExtrusion />
      {clusters.map(cluster => (
        <PlanMarker key={pgcToKey(cluster)} planGroupCluster={cluster} superclusterRef={superclusterRef} />
      ))}
    </MapView>
  );
}

const styles = StyleSheet.create({ map: { flex: 1, overflow: 'hidden' } });
