/*
 * Turns one entry of the clustered map into a marker. A single place gets a cell with its live
 * plans' photos, a pill with its name and a stack of its other plans. A cluster of two shows both
 * such cells in one marker, and a larger one is summed up in a single cell with all names and
 * plans. In a single place's cell taps open the place or a plan, whereas the summary's pill, extra
 * circle and stack edge zoom in until the cluster comes apart.
 */
import { memo, type RefObject } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { ROUND_RIPPLE } from '../../Components/Buttons/PressableButton';
import { Icon } from '../../Components/media/Icon';
import { isEstablishment } from '../../Components/texts/entityTexts';
import { ICON_PLACE, ICON_PLACE_CITY } from '../../foundation/icons';
import { DETAIL_MAP_ZOOM } from '../../foundation/places';
import type { PlanCluster, PlanClusters } from '../../foundation/planClusters';
import { palette } from '../../foundation/theme';
import { useSelectPlace } from '../../hooks/lookups';
import { useZoomToLocation } from '../../hooks/mapSheet';
import { useTSelector } from '../../hooks/useTSelector';
import { MapMarker } from '../../platform/map';
import { isEqual } from '../../state/equality';
import { LivePlanCellGroup } from './LivePlanCellGroup';
import { MarkerButton } from './MarkerButton';
import type { PlacePlans } from './planGroups';
import { PlanMapStack } from './PlanMapStack';
import { useOpenFromMap } from './useOpenFromMap';

/**
 * Until the place is in the store the pill has no name and the ordinary place icon, but it can
 * already be pressed, as the link needs only the id. With box-none the empty room around the pill
 * and photos lets touches through to what lies beneath.
 */
const PlanGroupMapCell = memo(function PlanGroupMapCell({ planGroup }: { planGroup: PlacePlans }) {
  const open = useOpenFromMap();
  const place = useSelectPlace(planGroup.place);
  const openPlace = () => open(`places/${planGroup.place}`);
  return (
    <View style={styles.cell} pointerEvents="box-none">
      <LivePlanCellGroup planIds={planGroup.livePlans} cellSize={40} />
      <MarkerButton style={styles.pill} onPress={openPlace}>
        <Icon
          name={!place || isEstablishment(place) ? ICON_PLACE : ICON_PLACE_CITY}
          size={14}
          color={palette.place}
        />
        <Text numberOfLines={1} style={styles.text}>
          {place?.name}
        </Text>
      </MarkerButton>
      {planGroup.plans.length > 0 && <PlanMapStack planIds={planGroup.plans} shouldShowExpand />}
    </View>
  );
});

/**
 * Coordinates go in as longitude first, then latitude.
 */
const PlanGroupMapAnnotation = ({ planGroup }: { planGroup: PlacePlans }) => (
  <MapMarker coordinates={[planGroup.location.lng, planGroup.location.lat]}>
    <PlanGroupMapCell planGroup={planGroup} />
  </MapMarker>
);

interface ClusterProps {
  planGroups: PlacePlans[];
  /**
   * The count may be text, so it is for display and not for arithmetic.
   */
  count: number | string;
  onZoomIn: () => void;
}

function ManyPlaces({ planGroups, count, onZoomIn }: ClusterProps) {
  // The selector returns one joined string instead of an array. Strings compare by value, so a
  // change in the store that leaves these names alone doesn't draw the marker again. A place that
  // isn't known yet leaves an empty spot between the commas.
  const names = useTSelector(({ entities }) =>
    planGroups.map(({ place }) => entities.places.get(place)?.name).join(', '),
  );
  const plans = planGroups.flatMap(group => group.plans);
  return (
    <View style={styles.cell} pointerEvents="box-none">
      <LivePlanCellGroup
        planIds={planGroups.flatMap(group => group.livePlans)}
        cellSize={40}
        onPressExtraCircle={onZoomIn}
      />
      <MarkerButton
        shouldRasterizeIOS
        renderToHardwareTextureAndroid
        style={[styles.pill, styles.clusterPill]}
        onPress={onZoomIn}
      >
        <Text numberOfLines={2} style={styles.text}>
          <Text style={styles.count}>
            {count}
            <Icon name={ICON_PLACE} size={14} color={palette.place} />{' '}
          </Text>
          {names}
        </Text>
      </MarkerButton>
      {plans.length > 0 && <PlanMapStack planIds={plans} onPressEdge={onZoomIn} />}
    </View>
  );
}

interface Props {
  planGroupCluster: PlanCluster<PlacePlans>;
  /**
   * It is a ref so that the tap asks the clusters that are current at that moment, and a new index
   * alone doesn't change the props.
   */
  superclusterRef: RefObject<PlanClusters<PlacePlans> | null>;
}

/** One place with its plans, or several that stand too close together at this zoom. */
export const PlanGroupClusterMapAnnotation = memo(function PlanGroupClusterMapAnnotation({
  planGroupCluster,
  superclusterRef,
}: Props) {
  const zoomToLocation = useZoomToLocation(0.3);
  const { id, geometry, properties } = planGroupCluster;
  const [lng, lat] = geometry.coordinates;
  // Only an entry for a single place has planGroup, and this check also narrows the type for the
  // lines below. It has to follow the hook above, which must run for both kinds.
  if ('planGroup' in properties) return <PlanGroupMapAnnotation planGroup={properties.planGroup} />;
  const { planGroups, point_count_abbreviated: count } = properties;
  // The cluster knows the zoom at which it splits. If the index is gone by the time of the tap,
  // the fixed detail zoom is used.
  const zoomIn = () =>
    void zoomToLocation(
      { lat, lng },
      superclusterRef.current?.getClusterExpansionZoom(Number(id)) ?? DETAIL_MAP_ZOOM,
    );
  return (
    <MapMarker coordinates={[lng, lat]} grows>
      {planGroups.length > 2 ? (
        <ManyPlaces planGroups={planGroups} count={count} onZoomIn={zoomIn} />
      ) : (
        <View pointerEvents="box-none">
          {planGroups.map(planGroup => (
            <PlanGroupMapCell key={planGroup.place} planGroup={planGroup} />
          ))}
        </View>
      )}
    </MapMarker>
  );
}, isEqual);

/**
 * clusterPill comes after pill in the style list, so its square corner wins over the rounded one.
 */
const styles = StyleSheet.create({
  cell: { alignItems: 'center', maxWidth: 170 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    maxWidth: 150,
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderRadius: 12,
    ...ROUND_RIPPLE,
    backgroundColor: '#000000cc',
  },
  clusterPill: { borderBottomLeftRadius: 0 },
  text: { color: palette.textMedium, fontSize: 14 },
  count: { color: palette.place, fontWeight: '500' },
});
