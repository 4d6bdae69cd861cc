/*
 * Draws a row for one artist of a set, starting from nothing but the key of a slot. The slot leads
 * to an entry on the line-up, and this to the artist and the chat of the fans, all read from the
 * store. Pressing the row opens the artist, while the smaller button inside it opens the chat
 * through a link.
 */
import { memo, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { PressableButton } from '../../Components/Buttons/PressableButton';
import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { SLOP_BELOW } from '../../Components/Buttons/TouchArea';
import { CroppedPhoto } from '../../Components/media/CroppedPhoto';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { formatNumber } from '../../foundation/wording';
import { useRecord } from '../../hooks/lookups';
import { opens } from '../../navigation/helpers';
import { openUrl } from '../../state/navigationActions';
import type { Convo, Pk } from '../../state/records';

/**
 * 42 members give "Join Chat (42)"; a count of 0 or none gives the bare "Join Chat". The pressed
 * state is tracked by hand because it colours the inner text.
 */
function JoinArtistHuddleButton({ huddle }: { huddle: Convo }) {
  const dispatch = useDispatch();
  const [isPressed, setIsPressed] = useState(false);
  return (
    <PressableOpacity
      hitSlop={SLOP_BELOW}
      onPress={() => dispatch(openUrl({ url: `zephora://convos/${huddle.pk}` }))}
      onPressIn={() => setIsPressed(true)}
      onPressOut={() => setIsPressed(false)}
      style={styles.chat}
    >
      <Text style={[styles.join, isPressed && styles.pressed]}>
        Join Chat{!!huddle.num_peeps && ` (${huddle.num_peeps})`}
      </Text>
    </PressableOpacity>
  );
}

/** One of those who play a set, with the way to their fans. */
export const ArtistCell = memo(function ArtistCell({ artistSubbleId }: { artistSubbleId: Pk }) {
  const slot = useRecord('artistSubbles', artistSubbleId);
  // A missing slot passes undefined on to the next lookup instead of ending early, since hooks
  // must run in the same order on each render.
  const onLineup = useRecord('artistBubbles', slot?.artist_bubble);
  // The artist named by the line-up entry wins; the slot's own is the fallback when the entry is
  // missing or names none. The chat has no such fallback, so without an entry there is no button.
  const artist = useRecord('artists', onLineup?.artist ?? slot?.artist);
  const huddle = useRecord('convos', onLineup?.huddle);
  // Stands after the last hook for the same reason, and leaves the row out until the artist is
  // known.
  if (!artist) return null;
  const { name, photos, fb_page_num_followers: numFollowers } = artist;
  return (
    <PressableButton
      role="article"
      aria-label={name}
      {...opens('artistDetail', { artistPk: artist.pk })}
      style={styles.row}
    >
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        {!!numFollowers && <Text style={type.caption}>{formatNumber(numFollowers)}</Text>}
        {huddle && <JoinArtistHuddleButton huddle={huddle} />}
      </View>
      <CroppedPhoto photo={photos?.[0]} style={styles.photo} />
    </PressableButton>
  );
});

/**
 * The texts take the width that the photo leaves, so a long name is cut to one line instead of
 * pushing the photo out.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 72,
    padding: 12,
    borderRadius: 4,
    backgroundColor: palette.surfaceAlt,
  },
  texts: { flex: 1, gap: 4 },
  name: { ...type.detail, color: palette.text, fontWeight: '600' },
  // The rest of the row leads to the artist.
  chat: { alignSelf: 'flex-start' },
  join: { ...type.caption, color: palette.accentLight, fontWeight: '500' },
  pressed: { color: palette.primaryLight },
  photo: { width: 40, height: 40, borderRadius: 20 },
});
