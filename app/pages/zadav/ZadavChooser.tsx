/*
 * Shows a searchable list of cities as radio rows, with two fixed rows above it, and closes as
 * soon as one is chosen. It serves two kinds of caller: with `onSelect` in the route's params the
 * choice goes to that callback, otherwise it is written to the store as the map's city. The chosen
 * key and the `choose` function reach the cells through a context, because a cell's only prop is
 * its feed key.
 */
import { createContext, memo, useContext } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { XButton } from '../../Components/Buttons/OkoIconButton';
import { PressableButton } from '../../Components/Buttons/PressableButton';
import { FeedCell } from '../../Components/feeds/feedCells';
import { FeedOkoList, feedListProps } from '../../Components/feeds/FeedOkoList';
import { VXSearchBar } from '../../Components/inputs/VXSearchBar';
import { EmptyFeed } from '../../Components/lists/EmptyFeed';
import { FirstPageState } from '../../Components/lists/FirstPageState';
import { Icon } from '../../Components/media/Icon';
import { Image } from '../../Components/media/Image';
import { DialogCard } from '../../Components/overlays/DialogCard';
import { WINDOW_WIDTH } from '../../foundation/styles';
import { palette, theme } from '../../foundation/theme';
import { useRecord } from '../../hooks/lookups';
import { useCloseScreen } from '../../hooks/useCloseScreen';
import { useSearchFeed } from '../../hooks/useSearchFeed';
import { useTSelector } from '../../hooks/useTSelector';
import type { ScreenProps } from '../../navigation/screenProps';
import type { Bubble, FeedItemKey, Pk } from '../../state/records';
import { setCurrentZadavPk } from '../../state/slices/user';

/**
 * Kept outside of the component, so each render passes the same filter object to the search feed.
 */
const CITIES = { is_zadav: true };

interface OptionProps {
  name: string;
  selected: boolean;
  /**
   * Absent, null or empty draws no picture. Otherwise the picture fills the row behind the name,
   * faded to 0.3 so that the text stays readable.
   */
  photoUrl?: string | null;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

const Option = ({ name, selected, photoUrl, onPress, style }: OptionProps) => (
  <PressableButton onPress={onPress} role="radio" aria-checked={selected} style={[styles.option, style]}>
    {!!photoUrl && <Image source={{ uri: photoUrl }} style={styles.photo} />}
    <Text numberOfLines={1} adjustsFontSizeToFit style={styles.name}>
      {name}
    </Text>
    <Icon name={selected ? 'check-circle' : 'checkbox-blank-circle-outline'} size={24} color={palette.icon} />
  </PressableButton>
);

interface Choice {
  /**
   * Null or undefined while no single city is chosen. No cell matches it then, and the mark falls
   * to one of the fixed rows.
   */
  cityPk?: Pk | null;
  choose: (city: Bubble | null, isNearby?: boolean) => void;
}
/**
 * The default lets a cell outside of the provider draw without failing: nothing is marked and a
 * press does nothing.
 */
const ChoiceContext = createContext<Choice>({ choose: () => {} });

/**
 * The memo holds back renders that come from the list, yet a new context value still gets through,
 * so the mark moves when `cityPk` changes.
 */
const ZadavChooserCell = memo(function ZadavChooserCell({ feedItemKey }: { feedItemKey: FeedItemKey }) {
  const { cityPk, choose } = useContext(ChoiceContext);
  // A hook has to run at each render, so the schema is tested inside of its argument and not in a
  // branch around it. Only a key of the bubbles schema passes its id on.
  const city = useRecord('bubbles', feedItemKey.schema === 'bubbles' ? feedItemKey.id : null);
  // A key without a city record still gets a row, drawn by the general feed cell.
  if (!city) return <FeedCell feedItemKey={feedItemKey} />;
  // An empty name counts as missing too, since `||` and not `??` picks the substitute.
  return (
    <Option
      name={city.display_name || 'Around me'}
      selected={city.pk === cityPk}
      photoUrl={city.photo_url}
      onPress={() => choose(city)}
    />
  );
});

/** Chooses a city: for the map, or for whoever asks with `onSelect`. */
export default function ZadavChooser({ route }: ScreenProps<'zadavChooser'>) {
  // The screen can be opened without params. There is no callback then, and the Nearby row stays
  // unmarked.
  const { onSelect, nearbySelected = false, selectedBubbleId } = route.params ?? {};
  const dispatch = useDispatch();
  const close = useCloseScreen();
  const mapCityPk = useTSelector(state => state.user.currentZadavPk);
  // The two sources never mix: with `onSelect` but no selectedBubbleId no city is marked, even
  // while the map has one.
  const cityPk = onSelect ? selectedBubbleId : mapCityPk;
  const feed = useSearchFeed('/bubbles', CITIES, 'display_name__contains');
  // A city with pk 7 becomes `{ pk: 7 }` in the store, and a null city becomes `{ pk: null }`.
  // `isNearby` goes to `onSelect` alone. The choice is handed over before the screen closes.
  const choose: Choice['choose'] = (city, isNearby = false) => {
    if (onSelect) onSelect(city, isNearby);
    else dispatch(setCurrentZadavPk({ pk: city?.pk ?? null }));
    close();
  };
  return (
    <DialogCard aria-label="Cities" onClose={close} style={styles.card}>
      <View style={styles.title}>
        <VXSearchBar
          searchText={feed.searchText}
          setSearchText={feed.setSearchText}
          placeholderText="Search Cities"
          style={styles.search}
        />
        <XButton onPress={close} style={styles.close} />
      </View>
      <View style={styles.options}>
        <Option
          name="All"
          selected={!nearbySelected && !cityPk}
          onPress={() => choose(null)}
          style={styles.half}
        />
        <Option
          name="Nearby"
          selected={nearbySelected}
          onPress={() => choose(null, true)}
          style={styles.half}
        />
      </View>
      <ChoiceContext value={{ cityPk, choose }}>
        <FeedOkoList
          {...feedListProps(feed)}
          CellComponent={ZadavChooserCell}
          EmptyComponent={
            <EmptyFeed text={feed.searchText ? `Nothing found for “${feed.searchText}”` : 'No cities yet'} />
          }
          ListFooterComponent={<FirstPageState feed={feed} of="fields" />}
          backgroundColor={palette.surface}
        />
      </ChoiceContext>
    </DialogCard>
  );
}

/**
 * In windows narrower than 375 the two half rows take 12 instead of 24 as padding at each side,
 * which leaves each name 24 more to stand in before it has to shrink.
 */
const styles = StyleSheet.create({
  card: {
    flex: 1,
    alignSelf: 'stretch',
    margin: 32,
    overflow: 'hidden',
    borderRadius: theme.roundness,
    backgroundColor: palette.surface,
  },
  title: { flexDirection: 'row', alignItems: 'center', padding: 8 },
  search: { flex: 1, backgroundColor: palette.surfaceAlt },
  close: { margin: 0, marginLeft: 4 },
  options: { flexDirection: 'row' },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    margin: 4,
    padding: 24,
    overflow: 'hidden',
    borderRadius: 16,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: palette.divider,
    backgroundColor: palette.background,
  },
  half: { flex: 1, paddingHorizontal: WINDOW_WIDTH < 375 ? 12 : 24 },
  photo: { ...StyleSheet.absoluteFill, opacity: 0.3 },
  name: { flexShrink: 1, color: palette.text, fontSize: 18, fontWeight: '700' },
});
