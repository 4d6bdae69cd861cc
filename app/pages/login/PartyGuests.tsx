/*
 * Draws a row of guest pictures, as many as `count` says, and adds the person's own photo once
 * `count` exceeds the number of pictures. The row fills the free space of its column and measures
 * it, and it stays empty while that space is too low.
 */
import { StyleSheet, View } from 'react-native';
import Animated, { ZoomIn } from 'react-native-reanimated';

import { Image } from '../../Components/media/Image';
import { partyGuests } from '../../foundation/images';
import { useComponentHeight } from '../../hooks/layout';
import { useTSelector } from '../../hooks/useTSelector';

const SIZE = 48;
const MARGIN = 24;

/** The party grows with every step, until the new person is there too. */
export function PartyGuests({ count }: { count: number }) {
  const [cover] = useTSelector(state => state.profileEditing.photos);
  // A photo carries its address under one of two names, depending on its kind. Without photos this
  // is undefined, and no own picture is drawn.
  const ownPhoto = cover && ('url' in cover ? cover.url : cover.image_thumb_url);
  // Keyboards and small phones leave no room for a party.
  const [height, onLayout] = useComponentHeight(0);
  // A guest and the margin below need 48 + 24 = 72, so a height of 71 shows nobody. The row keeps
  // its `flex: 1` either way, so hiding the guests does not change the height being measured.
  const hasRoom = height >= SIZE + MARGIN;
  return (
    <View
      onLayout={onLayout}
      style={[styles.party, hasRoom && styles.aboveFooter]}
      pointerEvents="none"
      aria-hidden
    >
      {partyGuests.slice(0, hasRoom ? count : 0).map((guest, index) => (
        <Animated.View key={index} entering={ZoomIn.springify()}>
          <Image source={guest as number} contentFit="contain" style={styles.guest} />
        </Animated.View>
      ))}
      {hasRoom && count > partyGuests.length && ownPhoto && (
        <Animated.View entering={ZoomIn.springify()}>
          <Image source={{ uri: ownPhoto }} style={[styles.guest, styles.photo]} />
        </Animated.View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  party: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'flex-end',
    justifyContent: 'center',
    gap: 4,
  },
  aboveFooter: { paddingBottom: MARGIN },
  guest: { width: SIZE, height: SIZE },
  photo: { borderRadius: SIZE / 2, borderWidth: 2, borderColor: 'white' },
});
