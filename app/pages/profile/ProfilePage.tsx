/*
 * Puts together the signed-in user's own page: the shared person view with its own navbar, a
 * floating button that opens the creation sheet, and a share card laid out above the visible area.
 * One ref ties them together: the page attaches it to the card, and the navbar hands it to the
 * sharing hook along with a callback that prepares the link and message. Edit and settings leave
 * the page through app links. The navbar reads the user through its own hooks, so the page passes
 * it nothing but the ref.
 */
import { useMemo, useRef, type RefObject } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { PressableButton, ROUND_RIPPLE } from '../../Components/Buttons/PressableButton';
import { VXFab } from '../../Components/Buttons/VXFab';
import { NavBackButton } from '../../Components/frame/Navbar';
import { PeepName } from '../../Components/peeps/PeepName';
import getEnvironment from '../../foundation/environment';
import { CLIP, NAVBAR_HEIGHT } from '../../foundation/styles';
import { palette, withAlpha } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useCurrentPeep, useCurrentPeepPkOr0, useIsProfileComplete } from '../../hooks/lookups';
import { useGoToUrl } from '../../hooks/useGoToUrl';
import { useSystemBar } from '../../hooks/useSystemBar';
import { navigate } from '../../navigation/helpers';
import { genPeepLink } from '../../navigation/sharing';
import { useSharePicture } from '../../navigation/useSharePicture';
import { PeepDetail } from './peep/PeepDetail';
import { PeepShareScreen } from './PeepShareScreen';

/**
 * The navbar lies over the photos, so its icon buttons get a thin veil of the page colour behind
 * them.
 */
const BEHIND_ICONS = withAlpha(palette.background, 0.2);

/** Gives a call that opens the share sheet with the user's card and friend link, one at a time. */
function useShareProfile(card: RefObject<View | null>) {
  const peep = useCurrentPeep();
  return useSharePicture(card, async () => {
    // The hook may give no user. Throwing rejects the promise, so no link is asked for and no
    // half-filled share data goes out.
    if (!peep) throw new Error('Nobody is signed in');
    // Has to be awaited first, because both the QR field and the message text carry the same link.
    const link = await genPeepLink(peep, true);
    // An empty handle counts as none: with handle '' and first name Ana the message begins "Ana on
    // Zephora:".
    return {
      QrLink: link,
      shareEntityObj: { entityType: 'Peep', pk: peep.pk, autoFriend: true },
      shareOptions: {
        title: 'Join me on Zephora',
        message: `${peep.handle || peep.first_name} on Zephora: ${link}`,
      },
    };
  });
}

/**
 * The dot before the label marks a profile that still lacks something; it goes away when the hook
 * reports the profile complete.
 */
function EditButton() {
  const goToUrl = useGoToUrl();
  const isComplete = useIsProfileComplete();
  return (
    <PressableButton role="button" onPress={() => goToUrl('zephora://profile_edit')} style={styles.edit}>
      {!isComplete && <View style={styles.dot} />}
      <Text style={styles.editText}>Edit Profile</Text>
    </PressableButton>
  );
}

/**
 * The bar itself takes no touches and neither does the name, so swipes that miss the buttons get
 * through to the photos beneath. The share button is disabled while a share is under way, which
 * keeps a second press from starting another.
 */
function ProfileNavbar({ card }: { card: RefObject<View | null> }) {
  const goToUrl = useGoToUrl();
  const peep = useCurrentPeep();
  const [share, isSharing] = useShareProfile(card);
  return (
    <View pointerEvents="box-none" style={styles.navbar}>
      {getEnvironment.justSpaces && <NavBackButton />}
      <View pointerEvents="none" style={styles.name}>
        {peep && <PeepName peep={peep} fontSize={16} separateLines />}
      </View>
      <OkoIconButton
        icon="share"
        label="Share your profile"
        containerColor={BEHIND_ICONS}
        disabled={isSharing}
        onPress={() => void share()}
      />
      <EditButton />
      <OkoIconButton
        icon="menu"
        label="Settings"
        containerColor={BEHIND_ICONS}
        onPress={() => goToUrl('zephora://settings')}
      />
    </View>
  );
}

/** The user's own page. */
export default function ProfilePage() {
  const peepId = useCurrentPeepPkOr0();
  const systemBar = useSystemBar();
  const card = useRef<View>(null);
  // Kept as one element because PeepDetail is memoised and a new navbar at each render would
  // defeat that. The empty dependency list holds since a ref object stays the same for the life of
  // the page.
  const navbar = useMemo(() => <ProfileNavbar card={card} />, []);
  return (
    <View style={styles.page}>
      <PeepDetail peepId={peepId} navbar={navbar} />
      <VXFab
        onPress={() => navigate('contentCreationSheet')}
        style={[styles.create, { bottom: systemBar + 16 }]}
      />
      <View aria-hidden pointerEvents="none" style={styles.unseen}>
        <PeepShareScreen ref={card} peepId={peepId} />
      </View>
    </View>
  );
}

/**
 * In the edit button the background colour comes after the ROUND_RIPPLE spread, so it wins should
 * both set one.
 */
const styles = StyleSheet.create({
  page: { flex: 1, overflow: CLIP },
  navbar: { flexDirection: 'row', alignItems: 'center', height: NAVBAR_HEIGHT, paddingRight: 4 },
  name: { flex: 1, marginLeft: 12 },
  edit: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    height: 36,
    paddingHorizontal: 14,
    borderRadius: 18,
    ...ROUND_RIPPLE,
    backgroundColor: palette.surfaceAlt,
  },
  editText: { ...type.detail, color: palette.text, fontWeight: '600' },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: palette.notification },
  create: { position: 'absolute', right: 16 },
  // Laid out, so that it can be made a picture of.
  unseen: { position: 'absolute', top: -5000 },
});
