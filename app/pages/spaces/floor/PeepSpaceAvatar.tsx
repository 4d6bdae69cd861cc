/*
 * Draws a person at their stored place, with photo, name and the emotes they send. PeepSpaceAvatar
 * reads the person from the store, gives the place to Glide and the rest to the memoized Face, so
 * a change of place alone stops at Glide. Face hands the last emote to useBounce and Greeting,
 * which both count new ones through useEmotes and compare that count with the last one finished to
 * decide whether to show anything. Taps lead back to the store: one opens the person's modal, two
 * send an emote.
 */
import { memo, useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import Animated, { css } from 'react-native-reanimated';
import { useDispatch } from 'react-redux';

import { MultiTapHandler } from '../../../Components/frame/MultiTapHandler';
import { CroppedPhoto } from '../../../Components/media/CroppedPhoto';
import { Icon } from '../../../Components/media/Icon';
import { triggerHaptic } from '../../../foundation/haptics';
import { palette } from '../../../foundation/theme';
import { useThrottle } from '../../../hooks/timing';
import { useTSelector } from '../../../hooks/useTSelector';
import type { Emote, PeepSpace, Pk } from '../../../state/records';
import { showPeepSpaceModal, spaceEmoteSend } from '../../../state/slices/spaces';
import { Glide } from './Glide';
import { rubberBand, swing } from './swing';

export const AVATAR_SIZE = { width: 100, height: 70 };
const PHOTO_SIZE = 50;
const FADE_IN_MS = 200;
const FADE_OUT_MS = 400;
const GREETING_MS = 1700;
const BOUNCE_EVERY_MS = 500;
const BOTH_ENDS = { leading: true, trailing: true };

/**
 * Serves both the animation and the timer in useBounce that takes it away. A shorter timer would
 * cut the swing off.
 */
const BOUNCE_MS = 1800;

/**
 * The negative push shrinks the avatar first: after a tenth of a second it is at about 0.73 of its
 * size, then it swings past 1 and settles.
 */
const bounce = swing({ velocity: -5, damping: 4, durationMs: BOUNCE_MS });

type MaybeEmote = Emote | null | undefined;

/** The newest emote of one kind, and how many came since the person was first shown. */
function useEmotes(emote: MaybeEmote, kind: Emote['emote_type']) {
  const newest = emote?.emote_type === kind ? emote : undefined;
  const [{ latest, count }, setSeen] = useState({ latest: newest, count: 0 });
  // Setting state while rendering makes React render again at once with the new count. Comparing
  // created_on keeps a re-sent copy of the same emote from counting twice. An emote of the other
  // kind leaves `latest` alone, so a greeting keeps its text when a bounce follows it.
  if (newest && newest.created_on !== latest?.created_on) setSeen({ latest: newest, count: count + 1 });
  return { latest, count };
}

/** The bounce that is under way: many at once become one at the end. Browsers would play an old one anew on every return. */
function useBounce(emote: MaybeEmote) {
  const { count } = useEmotes(emote, 'bounce');
  const [bounces, setBounces] = useState(0);
  // Starts below the first count of 0, so an avatar bounces once when it appears.
  const [rested, setRested] = useState(-1);
  const follow = useThrottle(setBounces, BOUNCE_EVERY_MS, BOTH_ENDS);
  useEffect(() => follow(count), [count, follow]);
  // Each new bounce restarts the wait. Once it has run out, `rested` equals `bounces` and the
  // style is dropped, so nothing is left to replay.
  useEffect(() => {
    const timer = setTimeout(() => setRested(bounces), BOUNCE_MS);
    return () => clearTimeout(timer);
  }, [bounces]);
  return rested !== bounces && bounce(bounces);
}

/** What somebody said, for as long as it lasts. */
function Greeting({ emote }: { emote: MaybeEmote }) {
  const { latest, count } = useEmotes(emote, 'greeting');
  const [faded, setFaded] = useState(0);
  // Equal to the first count, so a greeting that was already there when the avatar appeared is not
  // shown.
  const [gone, setGone] = useState(0);
  // A missing or zero duration falls back to the default: fading then starts at 200 + 1700 = 1900
  // ms, and the text is removed at 2300 ms.
  const fadeAfterMs = FADE_IN_MS + (latest?.duration_ms || GREETING_MS);
  // A newer greeting clears both timers, so the earlier one can't cut it short. With count 2 and
  // `faded` still 1, the faded style comes off and the new text shows in the same band.
  useEffect(() => {
    const timers = [
      setTimeout(() => setFaded(count), fadeAfterMs),
      setTimeout(() => setGone(count), fadeAfterMs + FADE_OUT_MS),
    ];
    return () => timers.forEach(clearTimeout);
  }, [count, fadeAfterMs]);
  if (gone === count) return null;
  return (
    <Animated.View style={[styles.band, rubberBand]} pointerEvents="none">
      <Animated.Text style={[styles.greeting, fading, faded === count && styles.faded]}>
        {latest?.text}
      </Animated.Text>
    </Animated.View>
  );
}

interface FaceProps extends Pick<PeepSpace, 'peep_id' | 'peep_first_name' | 'peep_photo' | 'last_emote'> {
  isOwn: boolean;
}

/**
 * Takes single fields instead of the whole person, because a step changes the record but none of
 * these props.
 */
const Face = memo(function Face({
  peep_id: peepId,
  peep_first_name: name,
  peep_photo: photo,
  last_emote,
  isOwn,
}: FaceProps) {
  const dispatch = useDispatch();
  const bouncing = useBounce(last_emote);
  const open = () => {
    triggerHaptic();
    dispatch(showPeepSpaceModal(peepId));
  };
  const greet = () => dispatch(isOwn ? spaceEmoteSend('bounce') : spaceEmoteSend('greeting', `👋 ${name}`));
  const frame = [styles.photo, isOwn && styles.own];
  return (
    <Animated.View style={[styles.box, bouncing]} pointerEvents="box-none">
      <MultiTapHandler onSingleTap={open} onDoubleTap={greet}>
        {/* Keeps the floor from taking the same touch for a step. */}
        <View
          accessible
          onStartShouldSetResponder={() => true}
          role="button"
          aria-label={isOwn ? 'You' : name}
        >
          {photo?.image_thumb_url ? (
            <CroppedPhoto photo={photo} style={frame} />
          ) : (
            <View style={[frame, styles.noPhoto]}>
              <Icon name="binoculars" size={PHOTO_SIZE / 2} />
            </View>
          )}
        </View>
      </MultiTapHandler>
      {/* Android's texts take touches whatever they are told, and this one hides some of the floor. */}
      <View pointerEvents="none" aria-hidden style={styles.nameFrame}>
        <Text style={styles.name} numberOfLines={1}>
          {name}
        </Text>
      </View>
      <Greeting emote={last_emote} />
    </Animated.View>
  );
});

/** Whoever spoke last stands before the others, so that their words can be read. */
const inFrontSince = (emote: MaybeEmote) =>
  emote && { zIndex: Math.floor(Date.parse(emote.created_on) / 1000) || 0 };

interface Props {
  peepSpaceId: Pk;
  /** Stands still in the middle while the floor moves. */
  isOwn?: boolean;
}

/** One person on the floor. A step moves the box and redraws nothing in it. */
export const PeepSpaceAvatar = memo(function PeepSpaceAvatar({ peepSpaceId, isOwn = false }: Props) {
  const person = useTSelector(({ spaces }) => spaces.peepSpaces[peepSpaceId]);
  // Somebody who has left, or has no place yet, is not drawn.
  if (!person?.location) return null;
  const { location, peep_id, peep_first_name, peep_photo, last_emote } = person;
  const face = <Face {...{ peep_id, peep_first_name, peep_photo, last_emote, isOwn }} />;
  // One's own avatar gets no place here, since SpaceArea holds it in the middle of the pane.
  if (isOwn) return face;
  // The location marks the middle of the photo, not of the whole box. Somebody at (300, 400) gets
  // a box whose top left corner is at (250, 375).
  const place = { x: location.x - AVATAR_SIZE.width / 2, y: location.y - PHOTO_SIZE / 2 };
  return (
    <Glide to={place} style={[styles.placed, inFrontSince(last_emote)]}>
      {face}
    </Glide>
  );
});

/**
 * The keyframes name only the start, so the text fades in to its own opacity. The transition does
 * the fading out, once the faded style is added.
 */
const fading = {
  animationName: css.keyframes({ from: { opacity: 0 } }),
  animationDuration: FADE_IN_MS,
  transitionProperty: 'opacity',
  transitionDuration: FADE_OUT_MS,
} as const;

const shadow = {
  textShadowColor: 'black',
  textShadowOffset: { width: -1, height: 1 },
  textShadowRadius: 4,
};

/**
 * The greeting's band reaches 25 past the box on both sides, 150 in all, and ends 5 above it.
 */
const styles = StyleSheet.create({
  placed: { position: 'absolute', top: 0, left: 0 },
  box: { ...AVATAR_SIZE, alignItems: 'center' },
  photo: { width: PHOTO_SIZE, height: PHOTO_SIZE, borderRadius: PHOTO_SIZE / 2 },
  noPhoto: { alignItems: 'center', justifyContent: 'center', backgroundColor: palette.surfaceAlt },
  own: { borderWidth: 2, borderColor: palette.accent },
  nameFrame: { maxWidth: '100%' },
  name: {
    ...shadow,
    marginTop: 2,
    color: palette.text,
    opacity: 0.7,
    fontSize: 12,
  },
  band: { position: 'absolute', bottom: 75, left: -25, right: -25, alignItems: 'center' },
  greeting: { ...shadow, color: palette.primaryLight, fontSize: 18, textAlign: 'center' },
  faded: { opacity: 0 },
});
