/*
 * Shows a strip of thumbnails next to a username, and a full-screen pager over the same pictures.
 * The JSON text is read into one array that feeds both, so an index from the strip names the same
 * picture in the pager. `openIndex` is the only state: a press on a thumbnail sets it, swiping
 * moves it, and `null` closes the viewer. The username leads to the profile outside the app, from
 * the strip and from the viewer alike.
 */
import { memo, useMemo, useState } from 'react';
import { FlatList, ScrollView, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { INSTAGRAM_PROFILE_URL } from '../../foundation/addresses';
import { log } from '../../foundation/log';
import { openOutside } from '../../foundation/outsideLinks';
import { WIDEST_COLUMN } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { XButton } from '../Buttons/OkoIconButton';
import { PressableOpacity } from '../Buttons/PressableOpacity';
import { Pager } from '../frame/Pager';
import { GoesFirst } from '../lists/GoesFirst';
import { sideways } from '../lists/sideways';
import { Icon } from '../media/Icon';
import { Image } from '../media/Image';
import { Overlay } from '../overlays/Overlay';
import { readMedia, type Media } from './instagramMedia';

/**
 * Prefers the thumbnail and falls back to the media's own address when the thumbnail is missing or
 * empty. The strip and the full view both use it.
 */
const pictureOf = ({ thumbnail_url, media_url }: Media) => thumbnail_url || media_url;

interface Props {
  /** The newest media as JSON text. */
  igDataString?: string | null;
  username: string;
  style?: StyleProp<ViewStyle>;
}

/** Somebody's latest pictures elsewhere; each opens in full, with its words. */
export const InstagramViewer = memo(function InstagramViewer({ igDataString, username, style }: Props) {
  // Reads the text again only when it changes, so opening a picture or turning a page keeps the
  // same array.
  const media = useMemo(() => readMedia(igDataString), [igDataString]);
  // `null` means closed. Zero is the first picture, so a check for openness has to compare with
  // `null` and not test for truth.
  const [openIndex, setOpenIndex] = useState<number | null>(null);
  // Encoding keeps characters such as "/" or "?" part of the name instead of letting them change
  // the address.
  const openProfile = () => void openOutside(INSTAGRAM_PROFILE_URL + encodeURIComponent(username));
  const close = () => setOpenIndex(null);

  // Made once for two places: it stands alone when there are no pictures, and otherwise heads the
  // list and scrolls away with it.
  const handle = (
    <PressableOpacity hasHitSlop onPress={openProfile} style={styles.handle}>
      <Icon name="instagram" size={14} color={palette.textMedium} />
      <Text style={type.caption}>{username}</Text>
    </PressableOpacity>
  );
  // Comes after all the hooks, whose order must not change between renders. From here on there is
  // at least one picture, so the pager's fallback to page 0 has something to show.
  if (media.length === 0) return <View style={[styles.strip, style]}>{handle}</View>;
  return (
    <View style={[styles.strip, style]}>
      <GoesFirst>
        <FlatList
          {...sideways}
          data={media}
          initialNumToRender={4}
          keyExtractor={({ id }) => id}
          ListHeaderComponent={handle}
          ListHeaderComponentStyle={styles.header}
          renderItem={({ item, index }) => (
            <PressableOpacity
              aria-label={`Photo ${index + 1}`}
              onPress={() => {
                // Logs the index counted from 0, whereas the spoken label counts from 1: the first
                // picture is "Photo 0" here and "Photo 1" to a screen reader.
                log(`Photo ${index} tapped`);
                setOpenIndex(index);
              }}
            >
              <Image source={pictureOf(item)} style={styles.thumbnail} />
            </PressableOpacity>
          )}
        />
      </GoesFirst>
      <Overlay visible={openIndex !== null} animationType="slide" onRequestClose={close}>
        <SafeAreaView style={styles.viewer}>
          <View style={styles.bar}>
            <XButton onPress={close} />
            <PressableOpacity hasHitSlop onPress={openProfile}>
              <Text style={styles.text}>{username}</Text>
            </PressableOpacity>
          </View>
          <Pager
            pageCount={media.length}
            page={openIndex ?? 0}
            onChangePage={setOpenIndex}
            renderPage={index => (
              <ScrollView contentContainerStyle={styles.page}>
                <Image source={pictureOf(media[index])} contentFit="contain" style={styles.picture} />
                <Text style={[styles.text, styles.caption]}>{media[index].caption}</Text>
              </ScrollView>
            )}
          />
        </SafeAreaView>
      </Overlay>
    </View>
  );
});

/**
 * The strip's least height equals that of a thumbnail, 30, so a profile without pictures takes up
 * a row just as high. In the viewer a page fills the width up to `WIDEST_COLUMN` and is centred
 * beyond that, and the square picture grows with it.
 */
const styles = StyleSheet.create({
  strip: { flexDirection: 'row', alignItems: 'center', minHeight: 30 },
  handle: { flexDirection: 'row', alignItems: 'center', gap: 4, marginRight: 8 },
  header: { justifyContent: 'center' },
  thumbnail: { width: 30, height: 30, marginRight: 2, borderRadius: 4 },
  viewer: { flex: 1, backgroundColor: palette.background },
  bar: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', paddingRight: 16 },
  page: { width: '100%', maxWidth: WIDEST_COLUMN, alignSelf: 'center' },
  picture: { width: '100%', aspectRatio: 1 },
  text: { ...type.detail, color: palette.text },
  caption: { padding: 16 },
});
