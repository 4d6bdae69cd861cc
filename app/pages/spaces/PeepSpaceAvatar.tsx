/*
 * Draws one person on a room's floor: photo, name, bounces and spoken greetings. PeepSpaceAvatar
 * reads the person from the store and places the box, while the memoized Face draws what is inside
 * it. Both kinds of emote arrive in the same last_emote field; useEmotes picks out one kind and
 * counts it, and the counts drive the bounce animation and the greeting's timers. A double tap
 * sends an emote through the store.
 */
import { memo, useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import Animated, { css, type CSSAnimationKeyframes } from 'react-native-reanimated';
import { useDispatch } from 'react-redux';

import { CroppedPhoto } from '../../Components/media/CroppedPhoto';
import { MultiTapHandler } from '../../Components/frame/MultiTapHandler';
import { palette } from '../../foundation/theme';
import { useTSelector } from '../../hooks/useTSelector';
import type { Emote, PeepSpace, Pk } from '../../state/records';
import { spaceEmoteSend } from '../../state/slices/spaces';
import { Glide } from './Glide';

/**
 * The whole box with photo and name. PeepSpaceAvatar subtracts half its width when placing
 * somebody.
 */
export const AVATAR_SIZE = { width: 100, height: 70 };
const PHOTO_SIZE = 50;
const FADE_IN_MS = 200;
const FADE_OUT_MS = 400;
const GREETING_MS = 1700;
const BOUNCE_MS = 1800;

/** A spring that is pushed inwards and swings back, as the steps of an animation that needs no script to run. */
function springKeyframes(): CSSAnimationKeyframes {
  // 37 steps make 36 intervals of 50 ms, from 0% to 100% of the 1800 ms.
  const steps = Array.from({ length: 37 }, (_, index) => {
    const seconds = (index / 36) * (BOUNCE_MS / 1000);
    // A sine that dies away. At 0.1 seconds it is about 0.33 * 0.82 * 1.0 = 0.27, so the scale is
    // 0.73; later swings also pass above 1.
    const swing = 0.33 * Math.exp(-2 * seconds) * Math.sin(15 * seconds);
    return [`${(index / 36) * 100}%`, { transform: [{ scale: 1 - swing }] }] as const;
  });
  // Object.fromEntries lets the later entry win, so this replaces the computed last step, which
  // would end at about 0.99, with exactly 1.
  return Object.fromEntries([...steps, ['100%', { transform: [{ scale: 1 }] }]]);
}
// An animation begins again only under another name.
const BOUNCES = [css.keyframes(springKeyframes()), css.keyframes(springKeyframes())];

type MaybeEmote = Emote | null | undefined;

/** The newest emote of one kind, and how many came since the person was first shown. */
function useEmotes(emote: MaybeEmote, kind: Emote['emote_type']) {
  // An emote of the other kind leaves the latest and the count as they are.
  const newest = emote?.emote_type === kind ? emote : undefined;
  // An emote that is already there at the first render counts as seen, so an old greeting is not
  // shown again.
  const [{ latest, count }, setSeen] = useState({ latest: newest, count: 0 });
  // Setting state while rendering makes React render again at once with the new count. The
  // comparison by created_on ends that loop, and keeps a fresh object for the same emote from
  // counting twice.
  if (newest && newest.created_on !== latest?.created_on) setSeen({ latest: newest, count: count + 1 });
  return { latest, count };
}

/** What somebody said, for as long as it lasts. */
function Greeting({ emote }: { emote: MaybeEmote }) {
  const { latest, count } = useEmotes(emote, 'greeting');
  // Holds the number of the greeting that has faded, not a flag; gone works likewise. A new
  // greeting raises count, so both stop matching and the text shows without a reset. At count 0
  // both match, so nothing is drawn.
  const [faded, setFaded] = useState(0);
  const [gone, setGone] = useState(0);
  // With || a duration of 0 also falls back to the default. That default starts the fade after 200
  // + 1700 = 1900 ms and removes the text after 2300 ms.
  const fadeAfterMs = FADE_IN_MS + (latest?.duration_ms || GREETING_MS);
  useEffect(() => {
    const timers = [
      setTimeout(() => setFaded(count), fadeAfterMs),
      setTimeout(() => setGone(count), fadeAfterMs + FADE_OUT_MS),
    ];
    // A greeting that arrives early cancels the timers of the one before, and its text replaces
    // the old one in place.
    return () => timers.forEach(clearTimeout);
  }, [count, fadeAfterMs]);
  if (gone === count) return null;
  return (
    <View style={styles.band} pointerEvents="none">
      <Animated.Text style={[styles.greeting, fading, faded === count && styles.faded]}>
        {latest?.text}
      </Animated.Text>
    </View>
  );
}

interface FaceProps extends Pick<PeepSpace, 'peep_first_name' | 'peep_photo' | 'last_emote'> {
  isOwn: boolean;
}

/**
 * Takes single fields instead of the person, whose location changes with each step. As long as
 * these fields keep their identity, memo skips the redraw.
 */
const Face = memo(function Face({ peep_first_name: name, peep_photo, last_emote, isOwn }: FaceProps) {
  const dispatch = useDispatch();
  const { count: bounces } = useEmotes(last_emote, 'bounce');
  // One's own avatar bounces; anybody else's is greeted by name.
  const greet = () =>
    dispatch(
      spaceEmoteSend(isOwn ? { emote_type: 'bounce' } : { emote_type: 'greeting', text: `👋 ${name}` }),
    );
  // Odd and even counts switch between the two animation names, which restarts the bounce. Count 0
  // picks a name as well, so the box also bounces when it first appears.
  return (
    <Animated.View
      style={[styles.box, { animationName: BOUNCES[bounces % 2], animationDuration: BOUNCE_MS }]}
      pointerEvents="box-none"
    >
      <MultiTapHandler onSingleTap={noop} onDoubleTap={greet}>
        <View onStartShouldSetResponder={() => true}>
          <CroppedPhoto photo={peep_photo} style={[styles.photo, isOwn && styles.own]} />
        </View>
      </MultiTapHandler>
      <Text style={styles.name} numberOfLines={1}>
        {name}
      </Text>
      <Greeting emote={last_emote} />
    </Animated.View>
  );
});

interface Props {
  peepSpaceId: Pk;
  /** Stands still in the middle while the floor moves. */
  isOwn?: boolean;
}

/** One person on the floor. A step moves the box and redraws nothing in it. */
export const PeepSpaceAvatar = memo(function PeepSpaceAvatar({ peepSpaceId, isOwn = false }: Props) {
  const person = useTSelector(({ spaces }) => spaces.peepSpaces[peepSpaceId]);
  // The person may be absent from the store, for instance when the id has no entry yet.
  if (!person) return null;
  const { location, peep_first_name, peep_photo, last_emote } = person;
  const face = <Face {...{ peep_first_name, peep_photo, last_emote, isOwn }} />;
  if (isOwn) return face;
  // The location is the centre of the photo, which sits at the top of the box: a location of 300,
  // 200 puts the box's corner at 250, 175.
  const place = { x: location.x - AVATAR_SIZE.width / 2, y: location.y - PHOTO_SIZE / 2 };
  return (
    <Glide to={place} style={styles.placed}>
      {face}
    </Glide>
  );
});

/**
 * Kept outside the component so that each render passes the same function.
 */
const noop = () => {};

/**
 * The animation fades the text in when it is mounted. The transition takes over when the faded
 * style sets the opacity to 0, and its length must match the delay before the text is removed.
 */
const fading = {
  animationName: css.keyframes({ from: { opacity: 0 } }),
  animationDuration: FADE_IN_MS,
  transitionProperty: 'opacity',
  transitionDuration: FADE_OUT_MS,
} as const;

/**
 * The greeting's band starts 75 above the bottom of the 70 high box, so it floats 5 above the
 * photo. It reaches 25 past both sides, which gives the text a width of 150.
 */
const styles = StyleSheet.create({
  placed: { position: 'absolute', top: 0, left: 0 },
  box: { ...AVATAR_SIZE, alignItems: 'center' },
  photo: { width: PHOTO_SIZE, height: PHOTO_SIZE, borderRadius: PHOTO_SIZE / 2 },
  own: { borderWidth: 2, borderColor: palette.accent },
  name: {
    marginTop: 2,
    color: palette.text,
    opacity: 0.7,
    fontSize: 12,
    textShadowColor: 'black',
    textShadowOffset: { width: -1, height: 1 },
    textShadowRadius: 4,
    pointerEvents: 'none',
  },
  band: { position: 'absolute', bottom: 75, left: -25, right: -25, alignItems: 'center' },
  greeting: { color: palette.primary, fontSize: 18, textAlign: 'center' },
  faded: { opacity: 0 },
});
