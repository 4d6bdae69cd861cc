/*
 * Shows one place with its photo, address, distance and outside links, above a list of its plans
 * in two tabs. The route's id starts both the record's fetch and the feed, so the list does not
 * depend on the record having arrived. The chosen tab supplies the feed's date preset and the
 * wording for an empty list. The address and the map button share one opener, so they offer the
 * outside map under the same condition.
 */
import { useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { fetchPlace } from '../../api/endpoints/plans';
import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { SearchList } from '../../Components/feeds/SearchList';
import { AppbarContent, Navbar } from '../../Components/frame/Navbar';
import { RecordPage } from '../../Components/frame/RecordPage';
import { Icon } from '../../Components/media/Icon';
import { Image } from '../../Components/media/Image';
import { isEstablishment } from '../../Components/texts/entityTexts';
import { ICON_PLACE, ICON_PLACE_CITY } from '../../foundation/icons';
import { logError } from '../../foundation/log';
import { openGooglePlace, openUberToPlace } from '../../foundation/outsideMaps';
import { pointDistString } from '../../foundation/places';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSegmentedConf } from '../../hooks/lists';
import { useCurrentLocation, useSelectPlace } from '../../hooks/lookups';
import { useSheetSnapOnFocus, useZoomToLocationOnFocus } from '../../hooks/mapSheet';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import { useShowPhotoViewer } from '../../hooks/useShowPhotoViewer';
import type { ScreenProps } from '../../navigation/screenProps';
import type { Place } from '../../state/records';

/**
 * `preset` goes into the request, while `title` labels the tab and, in lower case, completes the
 * empty text: "No past events yet".
 */
const tenses = [
  { key: 'upcoming', title: 'Upcoming', preset: 'ALL' },
  { key: 'past', title: 'Past', preset: 'PAST' },
] as const;

/**
 * A component of its own, so that the viewer's hook runs only for a place that has an image;
 * `About` could not call it conditionally. The radius given to the viewer has to match the one in
 * `styles.photo`.
 */
function Photo({ url }: { url: string }) {
  const { showPhotoViewer, photoViewerSourceRef } = useShowPhotoViewer({
    imageUrl: url,
    fromBorderRadius: 8,
  });
  // The ref marks the pressed thumbnail as the viewer's source.
  return (
    <PressableOpacity ref={photoViewerSourceRef} aria-label="Open photo" onPress={showPhotoViewer}>
      <Image source={{ uri: url }} style={styles.photo} />
    </PressableOpacity>
  );
}

/** Places of our own may be unknown to the outside map. */
const mapOpener = ({ name, google_place_id: googleId }: Place) =>
  googleId ? () => void openGooglePlace(name, googleId).catch(logError) : undefined;

function PlaceActionBar({ place }: { place: Place }) {
  // Undefined for a place without an outside id, and the map button is then left out; the ride
  // button stays, as it takes the place itself.
  const openMap = mapOpener(place);
  return (
    <View style={styles.actions}>
      {openMap && <OkoIconButton icon="google" label="Open in maps" size={20} onPress={openMap} />}
      <OkoIconButton
        icon="car"
        label="Ride there"
        onPress={() => void openUberToPlace(place).catch(logError)}
      />
    </View>
  );
}

function About({ place }: { place: Place }) {
  const { address, image_url: imageUrl } = place;
  // An empty or missing result hides the line below the address.
  const distance = pointDistString(place.location_point, useCurrentLocation());
  // Without an opener the address remains readable, but the press is disabled.
  const openMap = mapOpener(place);
  return (
    <View style={styles.about}>
      {!!imageUrl && <Photo url={imageUrl} />}
      <View style={styles.texts}>
        <PressableOpacity onPress={openMap} disabled={!openMap}>
          <Text style={type.detail} numberOfLines={2}>
            {address}
          </Text>
        </PressableOpacity>
        {!!distance && (
          <Text style={type.caption} numberOfLines={1} selectable>
            {distance}
          </Text>
        )}
      </View>
      <PlaceActionBar place={place} />
    </View>
  );
}

/** A venue or a city: where it is, and what goes on there. */
export default function PlaceDetail({ route }: ScreenProps<'placeDetail'>) {
  const { placeId } = route.params;
  // Undefined while the store has no such place, which is why the navbar and the zoom below allow
  // for it.
  const place = useSelectPlace(placeId);
  const fetch = useRecordFetch(fetchPlace, { placeId });
  const segments = useSegmentedConf(tenses);
  const { preset, title } = segments.selectedConf;
  // A change of place or tab makes a new query; a render for another reason keeps the old object.
  const query = useMemo(
    () => ({ place: placeId, date_preset: preset, verbose: true, limit: 10 }),
    [placeId, preset],
  );
  const feed = useFeedFetch('/plans', query);
  // Called before any result is known, so the sheet's height does not wait for the place.
  useSheetSnapOnFocus('64%');
  // Gets undefined first if the place is not known yet, and the point on a later render.
  useZoomToLocationOnFocus(place?.location_point, { zoomAsMin: true });
  // The title needs the record, so no navbar is passed before there is one. The child function
  // receives the record as `found`, which spares `About` a check for a missing place.
  return (
    <RecordPage
      record={place}
      fetch={fetch}
      navbar={
        place ? (
          <Navbar hasBottomBorder={false}>
            <AppbarContent title={place.name} style={styles.name} />
            <Icon
              name={isEstablishment(place) ? ICON_PLACE : ICON_PLACE_CITY}
              size={20}
              color={palette.place}
            />
          </Navbar>
        ) : undefined
      }
    >
      {found => (
        <>
          <About place={found} />
          <SearchList
            feed={feed}
            outlines="cards"
            segments={segments}
            emptyText={`No ${title.toLowerCase()} events yet`}
          />
        </>
      )}
    </RecordPage>
  );
}

/**
 * Without growth the title is only as wide as its name, so the icon follows it directly; a minimum
 * width of 0 lets a long name shrink.
 */
const styles = StyleSheet.create({
  name: { flexGrow: 0, minWidth: 0 },
  about: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 12, paddingBottom: 8 },
  texts: { flex: 1, gap: 4 },
  actions: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  photo: { width: 70, height: 70, borderRadius: 8 },
});
