/*
 * Draws a full-page story that introduces plans: a text at the top, a toy in the middle and
 * widgets for finding friends at the bottom. The text part offers a cell for one's own plan when a
 * plan can be created, and otherwise an opening time, if there is one, with a hint to play. The
 * toy takes friends from a feed, gives them random places around the mascot and hands heads and
 * places to ChatHeads, while the tilt of the device sways the whole layer. Presses on the page
 * itself turn to the neighbouring story, by the half of the screen they land on.
 */
import { memo, useMemo, useState } from 'react';
import {
  Pressable,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
  type GestureResponderEvent,
} from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch } from 'react-redux';

import { inParts } from '../../Components/Buttons/inParts';
import { XButton } from '../../Components/Buttons/OkoIconButton';
import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { Image } from '../../Components/media/Image';
import { OwnFriendWidget } from '../../Components/peeps/OwnFriendWidget';
import { PeepAvatar } from '../../Components/peeps/PeepAvatar';
import { ChatHeads } from '../../Components/plans/ChatHeads';
import { PlanOwnStoryCell } from '../../Components/plans/PlanOwnStoryCell';
import { StoryGradient, TUTORIAL_COLORS_ID } from '../../Components/plans/StoryGradient';
import { AtPresent } from '../../Components/texts/AtPresent';
import { toShortRelTime } from '../../foundation/dates';
import { zephoraOko1 } from '../../foundation/images';
import { springTo, popping } from '../../foundation/motion';
import { palette, ZEPHORA_COLORS } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useCurrentPeepPkOr0, useSelectPeep } from '../../hooks/lookups';
import { useCanCreatePlan, useNextPlanCreation } from '../../hooks/planCreation';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import { useTSelector } from '../../hooks/useTSelector';
import { ownLayer } from '../../platform/layers';
import { useTilt } from '../../platform/tilt';
import { openUrl } from '../../state/navigationActions';
import type { Pk } from '../../state/records';
import { selectMyPhotoThumbUrl } from '../../state/selectors/core';
import { ContactPreviewWidget } from './ContactPreviewWidget';
import type { Step } from './paging';

/**
 * The limit goes to the feed request, but also sets how many random places are drawn and how many
 * friends are kept. The three have to agree, or a friend could be left without a place.
 */
const FRIENDS = { limit: 12 };
const HEAD_SIZE = 80;
/**
 * The mascot's distance from the top of the toy where the window is tall enough; Toy lowers it on
 * shorter ones.
 */
const HEAD_TOP = 100;
/** What stands above and below the mascot, and he himself: small phones leave less above him. */
const OTHER_HEIGHT = 550;
/**
 * The full width of the spread, not its radius: a friend lands up to 100 to either side of the
 * mascot's corner, and as far above or below.
 */
const SCATTER = 200;
const OWN_START = { left: 80, top: 20 };
const TILT_DISTANCE = 10;

/**
 * Made once at module level, so the friends share one style and a new render of the toy hands them
 * the same value.
 */
const bouncingIn = popping(200);

/** A friend in the chain that the mascot pulls. */
const PeepChatHead = memo(function PeepChatHead({
  peepId,
  imageSize = 70,
}: {
  peepId: Pk;
  /**
   * The toy passes 50; the default counts where no size is given.
   */
  imageSize?: number;
}) {
  const dispatch = useDispatch();
  const peep = useSelectPeep(peepId);
  // Stands after the hooks, so that their order stays the same whether or not the friend is in the
  // store yet. The component renders again with the name once the selector finds the record.
  if (!peep) return null;
  const open = () =>
    dispatch(openUrl({ url: `zephora://peeps/${peepId}`, params: { referrer: 'PeepChatHead' } }));
  return (
    <PressableOpacity {...ownLayer} onPress={open} style={styles.friend}>
      <PeepAvatar peep={peep} size={imageSize} innerRingColor={palette.divider} />
      <Text numberOfLines={1} style={styles.small}>
        {peep.first_name}
      </Text>
    </PressableOpacity>
  );
});

/** One's friends, each at a place of their own around the mascot. */
function useFriendsAround(left: number, top: number) {
  const { items } = useFeedFetch(`/peeps/${useCurrentPeepPkOr0()}/friends`, FRIENDS);
  // Drawn in the state initializer, once per mount: random numbers taken during render would make
  // the friends jump each time. Each pair holds a horizontal and a vertical share, from 0 up to
  // but not including 1.
  const [places] = useState(() =>
    Array.from({ length: FRIENDS.limit }, () => [Math.random(), Math.random()]),
  );
  // Filtering comes before slicing, so index counts friends and stays below the number of drawn
  // places even if the feed holds more items. With left 155 and top 100, the pair 0.75 and 0.5
  // gives left 155 + 0.25 * 200 = 205 and top 100. The memo keeps the array until the items or the
  // mascot's corner change.
  return useMemo(
    () =>
      items
        .filter(({ schema }) => schema === 'peeps')
        .slice(0, FRIENDS.limit)
        .map(({ id }, index) => ({
          id: id as Pk,
          place: {
            left: left + (places[index][0] - 0.5) * SCATTER,
            top: top + (places[index][1] - 0.5) * SCATTER,
          },
        })),
    [items, left, top, places],
  );
}

/** A toy: the mascot pulls his copies, oneself and one's friends behind him. */
function Toy() {
  const { width, height } = useWindowDimensions();
  // The left edge that centres a head: a window 390 wide gives (390 - 80) / 2 = 155.
  const left = (width - HEAD_SIZE) / 2;
  // Kept between 0 and HEAD_TOP. A height of 844 leaves 294, so 100 wins; 600 leaves 50, which is
  // used; 500 would give -50 and ends at 0, so the mascot doesn't start above the toy.
  const top = Math.max(0, Math.min(HEAD_TOP, height - OTHER_HEIGHT));
  const ownPhoto = useTSelector(selectMyPhotoThumbUrl);
  const friends = useFriendsAround(left, top);
  const tilt = useTilt();
  // The tilt is read inside the animated style, so swaying moves the layer without rendering the
  // heads again. The vertical axis is negated: a tilt of 0.5 on both axes aims at 5 to the right
  // and 5 up.
  const swaying = useAnimatedStyle(() => ({
    transform: [
      { translateX: springTo(TILT_DISTANCE * tilt.get().x) },
      { translateY: springTo(-TILT_DISTANCE * tilt.get().y) },
    ],
  }));
  const start = { left, top };
  // Runs parallel to the children of ChatHeads below: mascot, coloured copies, own photo, friends.
  // The photo's entry hangs on the same condition as its image; a head added, dropped or moved in
  // one list needs the same change in the other, or the heads after it would get their neighbours'
  // places.
  const places = [
    start,
    ...ZEPHORA_COLORS.map(() => start),
    ...(ownPhoto ? [OWN_START] : []),
    ...friends.map(({ place }) => place),
  ];
  // The snap insets are built from the mascot's starting square, with the top and left ones
  // negated: left 155 and top 100 give top -100, right 235, bottom 180 and left -155.
  return (
    <Animated.View style={[styles.toy, swaying]}>
      <ChatHeads
        style={styles.toy}
        places={places}
        snapInsets={{ top: -top, right: left + HEAD_SIZE, bottom: top + HEAD_SIZE, left: -left }}
      >
        <View style={styles.mascot}>
          <Image source={zephoraOko1} contentFit="contain" style={styles.oko} />
          <Text style={styles.label}>DRAG ME</Text>
        </View>
        {ZEPHORA_COLORS.map(color => (
          <Image key={color} source={zephoraOko1} tintColor={color} contentFit="contain" style={styles.oko} />
        ))}
        {!!ownPhoto && <Image source={ownPhoto} style={styles.own} />}
        {friends.map(({ id }) => (
          <Animated.View key={id} style={bouncingIn}>
            <PeepChatHead peepId={id} imageSize={50} />
          </Animated.View>
        ))}
      </ChatHeads>
    </Animated.View>
  );
}

interface Props {
  /**
   * Gets -1 for back and 1 for on, as pressSide below works it out.
   */
  onTurn: (step: Step) => void;
  onClose: () => void;
}

/** The story that explains stories. */
export const PlanTutorialStory = memo(function PlanTutorialStory({ onTurn, onClose }: Props) {
  // Serves pressSide, which draws its border one point left of the middle. In a window 390 wide, a
  // press at 193 goes back, while 194 and beyond goes on, the exact centre at 195 included.
  const { width } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const { canCreatePlan } = useCanCreatePlan();
  // Matters just while no plan can be created. Without a time the line about it is left out, but
  // the hint to play remains.
  const opensOn = useNextPlanCreation();
  // The preview of contacts appears at the bottom once access to them is granted.
  const hasContacts = useTSelector(state => state.user.isContactsAuthorized);
  // Screen readers press the middle.
  const pressSide = ({ nativeEvent: { pageX } }: GestureResponderEvent) =>
    onTurn(pageX < width / 2 - 1 ? -1 : 1);
  return (
    <Pressable
      role="article"
      aria-label="What are plans?"
      {...inParts}
      tabIndex={-1}
      onPress={pressSide}
      style={styles.page}
    >
      <StoryGradient planId={TUTORIAL_COLORS_ID} vertical />
      <XButton onPress={onClose} style={[styles.close, { marginTop: top + 6 }]} />
      <View style={styles.texts}>
        <Text style={styles.text}>
          <Text style={styles.bold}>Plans</Text> is a new feature that makes it easy to connect with your
          friends, meet new people, find new things to do, and see who is going out 🙌
        </Text>
        {canCreatePlan ? (
          <PlanOwnStoryCell imageSize={90} style={styles.cell} />
        ) : (
          <>
            {!!opensOn && (
              <Text numberOfLines={2} style={styles.opens}>
                Make your Plan starting{' '}
                <AtPresent>{nowMs => toShortRelTime(opensOn, nowMs, false, { expanded: true })}</AtPresent>
              </Text>
            )}
            <Text style={styles.text}>In the meantime, play with Oko or add your friends on Zephora!</Text>
          </>
        )}
      </View>
      <Toy />
      <View style={[styles.bottom, { paddingBottom: bottom + 10 }]}>
        <OwnFriendWidget />
        {hasContacts && <ContactPreviewWidget />}
      </View>
    </Pressable>
  );
});

/**
 * The toy's flex takes the height that the texts and the bottom part leave. That style is used
 * twice, on the swaying layer and on ChatHeads inside it, so that both fill the same room.
 */
const styles = StyleSheet.create({
  page: { flex: 1, cursor: 'auto' },
  close: { alignSelf: 'flex-end' },
  texts: { gap: 12, paddingHorizontal: 16 },
  text: { ...type.detail, color: palette.text },
  bold: { fontWeight: '700' },
  opens: { fontSize: 20, lineHeight: 26, fontWeight: '700', textAlign: 'center', color: palette.text },
  cell: { alignSelf: 'center' },
  toy: { flex: 1 },
  mascot: { width: HEAD_SIZE, alignItems: 'center' },
  oko: { width: HEAD_SIZE, height: HEAD_SIZE },
  label: {
    ...type.caption,
    fontSize: 9,
    paddingHorizontal: 4,
    borderRadius: 4,
    overflow: 'hidden',
    color: palette.text,
    backgroundColor: palette.surface,
  },
  own: { width: 50, height: 50, borderRadius: 25 },
  friend: { width: 60, alignItems: 'center' },
  small: { ...type.caption, fontSize: 11 },
  bottom: { gap: 10, padding: 10, backgroundColor: '#00000033' },
});
