import { LinearGradient } from 'expo-linear-gradient';
import type { ComponentProps } from 'react';
import { ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Icon } from '../../Components/media/Icon';
import { MenuCell } from '../../Components/overlays/MenuCell';
import { PhotoSwiper } from '../../Components/media/PhotoSwiper';
import { commonStyles } from '../../foundation/styles';
import { palette, withAlpha } from '../../foundation/theme';
import { useCurrentPeep } from '../../hooks/lookups';
import { opens } from '../../navigation/helpers';

const WIDEST_PHOTO = 480;
const FADE = [withAlpha(palette.background, 0.01), palette.background] as const;

const entries: ComponentProps<typeof MenuCell>[] = [
  { title: 'Invite friends', icon: 'account-multiple-plus', ...opens('bubbleShareModal') },
  { title: 'Settings', icon: 'cog', ...opens('settingsHome') },
];

/** The user's own page. */
export default function ProfilePage() {
  const peep = useCurrentPeep();
  const photos = peep?.photos ?? [];
  const { width } = useWindowDimensions();
  const { top } = useSafeAreaInsets();
  const side = Math.min(width, WIDEST_PHOTO);
  return (
    <View style={commonStyles.flex}>
      <ScrollView contentContainerStyle={{ paddingTop: top }}>
        {peep && (
          <View style={[styles.hero, { width: side }]}>
            <PhotoSwiper
              photos={photos}
              showPageControl={photos.length > 1}
              canOpenPhotoViewer
              style={{ width: side, height: side }}
            />
            <LinearGradient colors={FADE} style={styles.fade} pointerEvents="none" />
            <View style={styles.names} pointerEvents="none">
              <Text role="heading" numberOfLines={2} style={styles.name}>
                {[peep.first_name, peep.last_name].filter(Boolean).join(' ')}{' '}
                {peep.verified && <Icon name="check-decagram" size={22} color={palette.verified} />}
              </Text>
              {!!peep.handle && <Text style={styles.handle}>@{peep.handle}</Text>}
            </View>
          </View>
        )}
        {entries.map(entry => (
          <MenuCell key={entry.title} {...entry} accessoryIcon="chevron-right" />
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  hero: { alignSelf: 'center', marginBottom: 8 },
  fade: { position: 'absolute', left: 0, right: 0, bottom: 0, height: 160 },
  names: { position: 'absolute', left: 20, right: 20, bottom: 8 },
  name: { color: palette.text, fontSize: 28, fontWeight: '700' },
  handle: { color: palette.textMedium, fontSize: 17, marginTop: 2 },
});
