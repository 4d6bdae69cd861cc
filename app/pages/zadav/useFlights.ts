import { useEffect, useRef, useState } from 'react';

import { ZADAV_MAP_ZOOM } from '../../foundation/places';
import { isElsewhere, useNoteLocation } from '../../hooks/activity';
import { useCurrentLocation, useSelectBubble } from '../../hooks/lookups';
import { useZoomToLocation } from '../../hooks/mapSheet';
import { useUpdateEffect } from '../../hooks/renders';
import { useEffectEvent } from '../../hooks/useEffectEvent';

const FLIGHT_DELAY_MS = 400;

/** Brings the map to its city, or else to where the user is, as soon as that is known. */
export function useFlights(cityPk: number | null) {
  const zoomToLocation = useZoomToLocation(0.1);
  const city = useSelectBubble(cityPk);
  const userLocation = useRef<[number, number]>(undefined);
  /** Somebody has taken the map to what they look at. */
  const isTaken = useRef(false);
  const [isLocated, setIsLocated] = useState(false);
  const noteLocation = useNoteLocation();
  const known = useCurrentLocation();
  const onUserLocation = (coordinates: [number, number]) => {
    const isFirst = !userLocation.current;
    userLocation.current = coordinates;
    setIsLocated(true);
    const [lng, lat] = coordinates;
    // In Firefox the map's own question takes the place of the one that the app has asked, and beside a map that follows
    // its user Chrome answers no other.
    if (isFirst || isElsewhere(known, { lat, lng })) noteLocation({ lat, lng });
  };

  // Whoever chooses another city wants to see it.
  useUpdateEffect(() => {
    isTaken.current = false;
  }, [cityPk]);

  const fly = useEffectEvent(() => {
    if (isTaken.current) return;
    const [lng, lat] = userLocation.current ?? [];
    const target =
      city?.latitude && city.longitude
        ? { lat: city.latitude, lng: city.longitude }
        : lat !== undefined && lng !== undefined && { lat, lng };
    if (target) void zoomToLocation(target, ZADAV_MAP_ZOOM);
    // That was nobody else.
    isTaken.current = false;
  });
  const goal = city?.pk ?? (isLocated && 'user');
  useEffect(() => {
    const timer = setTimeout(() => fly(), FLIGHT_DELAY_MS);
    return () => clearTimeout(timer);
  }, [goal]);
  return { userLocation, onUserLocation, isTaken };
}
