/*
 * Offers two ways to put a plan on the map, one that starts now and one planned ahead. Both hand
 * the bubble from the route's params to a creator screen. The first needs a place as well, which
 * it takes from the store's recommendations or, failing that, from a place picker.
 */
import { MenuCell } from '../../Components/overlays/MenuCell';
import { MenuSheet } from '../../Components/overlays/MenuSheet';
import { ICON_PLAN } from '../../foundation/icons';
import type { GooglePlace } from '../../foundation/places';
import { palette } from '../../foundation/theme';
import { useTSelector } from '../../hooks/useTSelector';
import { navigateInMap } from '../../navigation/helpers';
import type { ScreenProps } from '../../navigation/screenProps';

/** What can be put on the map. The screens for it open in the map's sheet. */
export default function ZadavCreateContentModal({ route }: ScreenProps<'zadavCreateContent'>) {
  const bubbleId = route.params?.bubbleId;
  // Undefined while there are no recommendations, which is what sends `startNow` to the picker.
  const here = useTSelector(state => state.place.recommendedGooglePlaces[0]);
  // Called directly or handed to the picker as its callback, so both ways end at the same screen
  // with a place given.
  const createLivePlan = (initialPlace: GooglePlace) =>
    navigateInMap('livePlanCreator', { bubbleId, initialPlace });
  const startNow = () =>
    here
      ? createLivePlan(here)
      : navigateInMap('placePicker', { nearby: true, onChangePlace: createLivePlan });
  return (
    <MenuSheet aria-label="Create">
      <MenuCell
        title="Now"
        description="Whatcha doin? Let your friends know."
        icon="office-building-marker"
        color={palette.plan}
        onPress={startNow}
      />
      <MenuCell
        title="Plan"
        description="Meet up, throw a party, dinner, rager, happy hour, etc."
        icon={ICON_PLAN}
        color={palette.plan}
        onPress={() => navigateInMap('planCreator', { bubbleId })}
      />
    </MenuSheet>
  );
}
