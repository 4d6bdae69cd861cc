/*
 * Draws the main content of a bubble's page: a cover with photo, name, dates and friends, then the
 * poster or text, then the controls and staff. It serves both the info page and the modal for
 * outsiders, where asCard leaves out the action bar, the edit button, the guidelines and the staff
 * list. The bubble comes in as a prop, while friends and the user's own access level are read from
 * the store, so those parts follow changes there.
 */
import { memo, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { Icon } from '../../Components/media/Icon';
import { Image } from '../../Components/media/Image';
import { PhotoShade } from '../../Components/media/PhotoShade';
import { PeepCellSmall } from '../../Components/peeps/PeepCellSmall';
import { toBubbleDateStr } from '../../Components/texts/entityTexts';
import { LinkingText } from '../../Components/texts/LinkingText';
import { ADMIN_ACCESS_LEVELS } from '../../foundation/access';
import { ICON_SHARE } from '../../foundation/icons';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { isolated } from '../../foundation/visibleText';
import { nounString } from '../../foundation/wording';
import { useSelectOwnPbStatus } from '../../hooks/lookups';
import { usePresent } from '../../hooks/present';
import { useTSelector } from '../../hooks/useTSelector';
import { navigate } from '../../navigation/helpers';
import { openBubbleShare } from '../../navigation/sharing';
import { isEqual } from '../../state/equality';
import { openUrl } from '../../state/navigationActions';
import type { Bubble } from '../../state/records';
import { BubbleActionBar } from './BubbleActionBar';
import { ModList } from './ModList';
import { PromoImage } from './PromoImage';

/**
 * Both stops carry the same 0.7, so the shade is even and not a gradient.
 */
const DARK = [
  [0, 0.7],
  [1, 0.7],
] as const;
const FRIENDS_SHOWN = 3;

/** The friends who are there already. */
function Friends({ bubble: { pk, friends, num_friends: total } }: { bubble: Bubble }) {
  // The slice comes before the lookup, so an id whose peep is not in the store is dropped by
  // flatMap and no fourth friend takes its place. The selector builds a new array at each run, and
  // isEqual keeps an equal one from causing a render.
  const shown = useTSelector(
    ({ entities }) => (friends ?? []).slice(0, FRIENDS_SHOWN).flatMap(id => entities.peeps.get(id) ?? []),
    isEqual,
  );
  // Lists only count them. What can be pressed below must not move when they come.
  const [isAwaited] = useState(!friends && !!total);
  // isAwaited is fixed at the first render: true only if there was a count but no list yet. It is
  // not cleared later, so the gap remains even if none of the friends can be found.
  if (shown.length === 0) return isAwaited ? <View style={styles.awaited} /> : null;
  // With num_friends 5 and three peeps shown, the line ends with the 2 others. If one of the three
  // ids has no peep in the store, two are shown and 3 are counted as others. Without a total, or
  // with one below the number shown, the tail is left out.
  const others = total ? total - shown.length : 0;
  const names = shown.map(({ first_name: name }) => name).join(', ');
  return (
    <>
      <PressableOpacity hasHitSlop onPress={() => navigate('bubbleFriendsList', { bubbleId: pk })}>
        <Text style={styles.detail}>
          {names} {others > 0 && `and ${others} ${nounString('friend', others)}`}
        </Text>
      </PressableOpacity>
      <View style={styles.faces}>
        {shown.map(friend => (
          <PeepCellSmall
            key={friend.pk}
            peepId={friend.pk}
            imageSize={50}
            showPeepName={false}
            style={styles.face}
          />
        ))}
      </View>
    </>
  );
}

/**
 * The order of the children matters: the photo fills the cover from behind, the shade lies over
 * it, and the texts and the share button are drawn on top of both.
 */
function Cover({ bubble, asCard }: { bubble: Bubble; asCard: boolean }) {
  // The texts are tested with !! because React Native takes bare strings only inside Text, and an
  // empty string before && would otherwise be rendered itself.
  const { display_name: name, photo_url: photo, address, tinsel } = bubble;
  // The wording depends on the current time as well as on the bubble, so it is worked out from the
  // nowMs that usePresent passes in.
  const dates = usePresent(nowMs => toBubbleDateStr(bubble, nowMs));
  return (
    <View style={[styles.cover, asCard && styles.besideClose]}>
      {!!photo && <Image source={{ uri: photo }} style={StyleSheet.absoluteFill} />}
      <PhotoShade stops={DARK} color="black" />
      <View style={styles.texts}>
        <Text role="heading" numberOfLines={2} style={styles.name}>
          {isolated(name)}
        </Text>
        {!!dates && <Text style={[styles.detail, styles.dates]}>{dates}</Text>}
        {!!address && <Text style={styles.detail}>{address}</Text>}
        {!!tinsel && <Text style={styles.detail}>{tinsel}</Text>}
        <Friends bubble={bubble} />
      </View>
      <PressableOpacity onPress={() => void openBubbleShare(bubble)} style={styles.share}>
        <Icon name={ICON_SHARE} size={28} color={palette.text} />
        <Text style={styles.shareText}>Share</Text>
      </PressableOpacity>
    </View>
  );
}

interface Props {
  bubble: Bubble;
  /** For those who are not in yet. */
  asCard?: boolean;
}

/** What a community is about, and how the user belongs to it. */
export const BubbleInfoHeader = memo(function BubbleInfoHeader({ bubble, asCard = false }: Props) {
  const dispatch = useDispatch();
  const { accessLevel } = useSelectOwnPbStatus(bubble.pk);
  const { pk, info, promo_image_url: promoUrl, community_guidelines: guidelines } = bubble;
  // Made once because it has two possible places: directly on the page, or as PromoImage's
  // fallback. When a poster loads, this text is not shown at all. The key on PromoImage remounts
  // it for another URL, which clears its measured ratio and its failed state.
  const about = info ? <LinkingText style={type.body}>{info}</LinkingText> : null;
  return (
    <>
      <Cover bubble={bubble} asCard={asCard} />
      {!asCard && <BubbleActionBar bubble={bubble} />}
      <View style={styles.content}>
        {!asCard && ADMIN_ACCESS_LEVELS.includes(accessLevel) && (
          <Button
            text="Edit Info"
            mode="outlined"
            onPress={() => dispatch(openUrl({ url: `zephora://bubble_edit/${pk}` }))}
          />
        )}
        {promoUrl ? <PromoImage key={promoUrl} url={promoUrl} otherwise={about} /> : about}
        {!asCard && !!guidelines && (
          <>
            <Text role="heading" style={type.heading}>
              Community Guidelines
            </Text>
            <LinkingText style={type.body}>{guidelines}</LinkingText>
          </>
        )}
        {!asCard && <ModList bubbleId={pk} bubbleName={bubble.display_name ?? ''} />}
      </View>
    </>
  );
});

/**
 * In besideClose, paddingTop replaces the 16 of padding at the top only, which leaves room for the
 * modal's close button. The negative margin makes the faces overlap: each is 50 wide but moves the
 * next one by 30, so three take up 110. The height of awaited stands for the names and faces
 * together, so it has to change along with the text size or the image size.
 */
const styles = StyleSheet.create({
  cover: { flexDirection: 'row', gap: 8, padding: 16, minHeight: 160, overflow: 'hidden' },
  besideClose: { paddingTop: 40 },
  texts: { flex: 1, gap: 4 },
  name: { color: palette.text, fontSize: 24, lineHeight: 30, fontWeight: '600' },
  detail: { ...type.detail, color: palette.text },
  dates: { color: palette.plan, fontWeight: '600' },
  awaited: { height: 78 },
  faces: { flexDirection: 'row', marginTop: 4 },
  face: { width: 50, marginRight: -20 },
  share: { alignItems: 'center', minWidth: 44, minHeight: 44 },
  shareText: { ...type.caption, color: palette.text },
  content: { gap: 16, padding: 16 },
});
