/*
 * Lists the user's Facebook albums, each row with cover, name and number of photos. `FacebookList`
 * does the loading and shows the empty and waiting states; this page supplies the request and the
 * look of a row. Pressing a row opens the photo picker.
 */
import { StyleSheet, Text } from 'react-native';

import { getFacebookAlbums } from '../../api/facebookAlbums';
import { PressableButton } from '../../Components/Buttons/PressableButton';
import { Image } from '../../Components/media/Image';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { opens } from '../../navigation/helpers';
import { FacebookList } from './FacebookList';

/** The user's albums on the social network. */
export default function FacebookAlbumPicker() {
  // Name and count travel along with the id because the photo picker builds its title from the
  // route's parameters.
  return (
    <FacebookList
      title="Facebook Albums"
      read={getFacebookAlbums}
      renderItem={({ item: { id, name, count, coverPhotoUrl } }) => (
        <PressableButton
          {...opens('facebookPhotoPicker', { albumId: id, albumName: name, albumCount: count })}
          style={styles.row}
        >
          <Image source={coverPhotoUrl} style={styles.cover} />
          <Text numberOfLines={1} style={styles.name}>
            {name}
          </Text>
          <Text style={type.body}>{count}</Text>
        </PressableButton>
      )}
    />
  );
}

/**
 * The name takes the width that cover and count leave over, so a long one is cut to a line and the
 * count stays at the right edge.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, height: 72, paddingHorizontal: 12 },
  cover: { width: 40, height: 40, borderRadius: 4, backgroundColor: palette.surface },
  name: { ...type.body, flex: 1 },
});
