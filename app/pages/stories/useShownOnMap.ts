import { useIsFocused } from '@react-navigation/native';
import { useContext, useEffect } from 'react';
import { Platform } from 'react-native';

import { ROOMY_HEIGHT } from '../../Components/frame/GivesWay';
import { MapRefContext } from '../../foundation/contexts';
import { DETAIL_MAP_ZOOM, ZADAV_SHEET_SNAP } from '../../foundation/places';
import { WINDOW_HEIGHT } from '../../foundation/styles';
import { useSheetSnap, useZoomToLocation } from '../../hooks/mapSheet';
import type { Plan } from '../../state/records';

/**
 * Android and browsers leave the story in the sheet. On most of their phones half a sheet holds the person and the answers,
 * and a line at most of what the story says.
 */
const ROOMY_FROM = Platform.select({ ios: 0, android: 900, default: ROOMY_HEIGHT });
const STORY_SNAP = WINDOW_HEIGHT < ROOMY_FROM ? ZADAV_SHEET_SNAP.full : ZADAV_SHEET_SNAP.mid;

/** Opened from the map, a story shows its place there, above a sheet that leaves room for both. */
export function useShownOnMap(plan: Plan | null | undefined, isCurrent: boolean) {
  const isShown = useIsFocused() && isCurrent;
  const map = useContext(MapRefContext);
  const raiseSheet = useSheetSnap(STORY_SNAP, true);
  const zoomToLocation = useZoomToLocation(0.4);
  useEffect(() => {
    if (isShown) raiseSheet();
  }, [isShown, raiseSheet]);
  const { pk, location_point: location } = plan ?? {};
  useEffect(() => {
    if (!isShown || !pk || !map?.current) return;
    map.current.insertItem({ schema: 'plans', id: pk });
    void zoomToLocation(location, DETAIL_MAP_ZOOM);
  }, [isShown, map, pk, location, zoomToLocation]);
}
