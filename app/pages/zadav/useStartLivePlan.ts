import { useZoomToLocation } from '../../hooks/mapSheet';
import { useTSelector } from '../../hooks/useTSelector';
import { navigate } from '../../navigation/helpers';

const PLACE_ZOOM = 14;

/** Begins to tell others where one is. The map follows the place that is chosen. */
export function useStartLivePlan() {
  const zoomToLocation = useZoomToLocation(0.4);
  const initialPlace = useTSelector(state => state.place.recommendedGooglePlaces[0]);
  return () =>
    navigate('livePlanCreatorInitial', {
      initialPlace,
      onChangePlace: ({ location: { latitude: lat, longitude: lng } }) =>
        void zoomToLocation({ lat, lng }, PLACE_ZOOM),
    });
}
