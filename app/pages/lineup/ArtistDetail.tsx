/*
 * Shows an artist's photos, name and links to pages elsewhere. The record is read from the store
 * by the key in the route, and a failure notice takes the place of the content when it is not
 * there. The number of the selected photo ties the two halves of the screen together: the swiper
 * reports it, and the dots in the bar display it.
 */
import { useState } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';

import { PressableButton } from '../../Components/Buttons/PressableButton';
import { Navbar } from '../../Components/frame/Navbar';
import { PageControl } from '../../Components/frame/PageControl';
import { PageScroll } from '../../Components/frame/PageScroll';
import { LoadFailure } from '../../Components/lists/LoadFailure';
import { Icon } from '../../Components/media/Icon';
import { PhotoSwiper } from '../../Components/media/PhotoSwiper';
import { FACEBOOK_PAGE_URL, SOUNDCLOUD_URL } from '../../foundation/addresses';
import { openOutside } from '../../foundation/outsideLinks';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { formatNumber } from '../../foundation/wording';
import { useRecord } from '../../hooks/lookups';
import type { ScreenProps } from '../../navigation/screenProps';
import type { Artist } from '../../state/records';

/**
 * The limit for wide windows, so that photos do not fill a tablet or a browser.
 */
const WIDEST_PHOTO = 480;

/**
 * The follower count is optional, as only the Facebook link has one to pass.
 */
interface SocialButtonProps {
  text: string;
  numFollowers?: number;
  url: string;
}

/**
 * A count of 0 is treated like a missing one and hides the thumb together with the number.
 */
const SocialButton = ({ text, numFollowers, url }: SocialButtonProps) => (
  <PressableButton role="link" onPress={() => void openOutside(url)} style={styles.button}>
    <Text style={styles.label}>{text}</Text>
    {!!numFollowers && (
      <View style={styles.followers}>
        <Icon name="thumb-up" size={16} color={palette.textMedium} />
        <Text style={type.caption}>{formatNumber(numFollowers)}</Text>
      </View>
    )}
  </PressableButton>
);

function Facts({ artist }: { artist: Artist }) {
  // An empty or missing page name leaves out its button. The names are encoded before they are
  // appended to the base address, so that "A&B" becomes "A%26B" and stays one part of the path or
  // query.
  const { name, fb_page_name: page, fb_page_num_followers, soundcloud_name: sounds } = artist;
  return (
    <View style={styles.facts}>
      <Text role="heading" style={[type.heading, styles.name]}>
        {name}
      </Text>
      <View style={styles.buttons}>
        {!!page && (
          <SocialButton
            text="Facebook Page"
            numFollowers={fb_page_num_followers}
            url={FACEBOOK_PAGE_URL + encodeURIComponent(page)}
          />
        )}
        {!!sounds && <SocialButton text="SoundCloud" url={SOUNDCLOUD_URL + encodeURIComponent(sounds)} />}
      </View>
    </View>
  );
}

/** Somebody who plays at a festival. */
export default function ArtistDetail({ route }: ScreenProps<'artistDetail'>) {
  // This screen reads the record without asking the server for it, so it depends on the store
  // having the artist already, for instance from the line-up it was opened from.
  const artist = useRecord('artists', route.params.artistPk);
  // Counts from 0, the first photo, and is changed by the swiper alone.
  const [selectedPage, setSelectedPage] = useState(0);
  const { width } = useWindowDimensions();
  // With no artist or no photos the list is empty: the dots get a count of 0, and the swiper is
  // not rendered at all.
  const photos = artist?.photos ?? [];
  // Used for both sides, which makes a square: a window 390 wide gives 390 by 390, one of 1024
  // gives 480 by 480. The hook above renders the screen again when the window changes, so the size
  // follows a rotation.
  const size = Math.min(width, WIDEST_PHOTO);
  return (
    <View style={styles.page}>
      <Navbar>
        <PageControl pageCount={photos.length} currentPage={selectedPage} style={styles.dots} />
        {/* As wide as the way back, so that the dots stand in the middle. */}
        <View style={styles.counterweight} />
      </Navbar>
      {artist ? (
        <PageScroll>
          {photos.length > 0 && (
            <PhotoSwiper
              photos={photos}
              onPhotoSelected={setSelectedPage}
              style={[styles.photos, { width: size, height: size }]}
            />
          )}
          <Facts artist={artist} />
        </PageScroll>
      ) : (
        <LoadFailure />
      )}
    </View>
  );
}

/**
 * The dots stretch over the free width of the bar, which is why the fixed width of the
 * counterweight matters: changing it moves them off the middle. The buttons wrap onto a second
 * line where two of 120 do not fit side by side.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.surface },
  dots: { flex: 1 },
  counterweight: { width: 44 },
  photos: { alignSelf: 'center' },
  facts: { alignItems: 'center', gap: 8, padding: 16 },
  name: { textAlign: 'center' },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8 },
  button: {
    width: 120,
    minHeight: 56,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    padding: 8,
    borderRadius: 8,
    backgroundColor: palette.surfaceAlt,
  },
  label: { ...type.detail, color: palette.text, textAlign: 'center' },
  followers: { flexDirection: 'row', alignItems: 'center', gap: 4 },
});
