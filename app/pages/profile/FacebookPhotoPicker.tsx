/*
 * Shows the photos of one Facebook album in a grid and adds the pressed one to the profile draft.
 * Album id, name and count come from the route; `FacebookList` loads and lays out the items. The
 * grid shows thumbnails, while the draft gets the source address with its width and height.
 */
import { useCallback } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import { useDispatch } from 'react-redux';

import { getFbAlbum } from '../../api/facebookAlbums';
import { PressableButton } from '../../Components/Buttons/PressableButton';
import { Image } from '../../Components/media/Image';
import { palette } from '../../foundation/theme';
import type { ScreenProps } from '../../navigation/screenProps';
import { popRoute } from '../../state/navigationActions';
import { addFbPhoto } from '../../state/slices/profileEditing';
import { FacebookList } from './FacebookList';

const COLUMNS = 4;
const GAP = 4;

/** The photos of an album on the social network. One of them goes into the profile that is being edited. */
export default function FacebookPhotoPicker({ route }: ScreenProps<'facebookPhotoPicker'>) {
  const { albumId, albumName, albumCount } = route.params;
  const dispatch = useDispatch();
  // Four photos, three gaps and the left padding fill the window exactly: at a width of 400 a side
  // is 96, and 4 × 96 + 3 × 4 + 4 = 400.
  const side = useWindowDimensions().width / COLUMNS - GAP;
  // Keeps the same function between renders until the album changes.
  const read = useCallback((accessToken: string) => getFbAlbum(accessToken, albumId), [albumId]);
  return (
    <FacebookList
      title={`${albumName} (${albumCount})`}
      read={read}
      numColumns={COLUMNS}
      columnWrapperStyle={styles.row}
      renderItem={({ item: { thumbUrl, sourceUrl: url, width, height }, index }) => (
        <PressableButton
          aria-label={`Photo ${index + 1}`}
          onPress={() => {
            dispatch(addFbPhoto({ url, width, height }));
            // Two routes are closed, this picker and the album list below it, which leads back to
            // the editor.
            dispatch(popRoute({ count: 2 }));
          }}
        >
          <Image source={thumbUrl} style={[styles.photo, { width: side, height: side }]} />
        </PressableButton>
      )}
    />
  );
}

const styles = StyleSheet.create({
  row: { gap: GAP, paddingTop: GAP, paddingLeft: GAP },
  photo: { backgroundColor: palette.surface },
});
