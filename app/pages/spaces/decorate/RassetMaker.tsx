/*
 * Offers pictures for placing in a room, from a searchable feed or from the user's own photos.
 * Both ways end in the store: a feed picture is staged as a whole record, a photo with its size.
 * ZoneStager reads these two fields to show the preview, and a photo goes before a feed picture if
 * both are set.
 */
import { useMemo, useRef, type ComponentRef } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { PressableButton } from '../../../Components/Buttons/PressableButton';
import { feedCellWith } from '../../../Components/feeds/feedCells';
import { SearchList } from '../../../Components/feeds/SearchList';
import { Image } from '../../../Components/media/Image';
import { PickableImage } from '../../../Components/media/PickableImage';
import { palette } from '../../../foundation/theme';
import { type } from '../../../foundation/type';
import { useSearchFeed } from '../../../hooks/useSearchFeed';
import type { Rasset } from '../../../state/records';
import { setStagedPhotoInfo, setStagedRasset } from '../../../state/slices/spaceNav';

interface CellProps {
  rasset: Rasset;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

/**
 * The picture is fitted whole into a square of 50, so one of 400 x 200 appears as 50 x 25. The
 * text beneath the name gives the real size, which the small picture can't show.
 */
export const RassetCell = ({ rasset, onPress, style }: CellProps) => (
  <PressableButton onPress={onPress} style={[styles.row, style]}>
    <Image source={{ uri: rasset.image_url }} contentFit="contain" style={styles.picture} />
    <View style={styles.texts}>
      <Text numberOfLines={1} style={styles.name}>
        {rasset.name}
      </Text>
      <Text style={type.detail}>
        {rasset.image_width} x {rasset.image_height}
      </Text>
    </View>
  </PressableButton>
);

/** Pictures that can be placed in a room: the app's own, or one of the user's. */
export function RassetMaker() {
  const dispatch = useDispatch();
  const feed = useSearchFeed('/rassets', { limit: 10 });
  // Lets the label beside the picker open it as well, giving a larger area to press. It is null
  // until the picker has mounted, hence the optional call.
  const picker = useRef<ComponentRef<typeof PickableImage>>(null);
  // Kept between renders, as a new component type would make the list rebuild its rows and load
  // their pictures again.
  const Row = useMemo(
    () =>
      feedCellWith({
        Rasset: rasset => <RassetCell rasset={rasset} onPress={() => dispatch(setStagedRasset(rasset))} />,
      }),
    [dispatch],
  );
  return (
    <>
      <View style={styles.own}>
        <PickableImage
          ref={picker}
          onChange={picked => {
            // The picker can also report that there is no picture; whatever was staged before then
            // stays as it is.
            if (!picked) return;
            // Width and height go along because ZoneStager computes the preview's size and scale
            // from them.
            const { photo, width, height } = picked;
            dispatch(setStagedPhotoInfo({ photoInfo: { photo, width, height } }));
          }}
        />
        <Text style={styles.ownLabel} onPress={() => picker.current?.open()}>
          Choose your own photo
        </Text>
      </View>
      <SearchList
        feed={feed}
        outlines="things"
        placeholder="Search Graphics"
        CellComponent={Row}
        backgroundColor={palette.surface}
      />
    </>
  );
}

const styles = StyleSheet.create({
  own: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12 },
  ownLabel: { ...type.body, flex: 1, paddingVertical: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 64, paddingHorizontal: 12 },
  picture: { width: 50, height: 50 },
  texts: { flex: 1 },
  name: { fontSize: 18, fontWeight: '500', color: palette.text },
});
