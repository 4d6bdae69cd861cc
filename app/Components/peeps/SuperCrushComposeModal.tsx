/*
 * Lets the user write an optional message for a Super Hey and plays a flight animation before
 * handing the text to the parent. The parent opens it through the ref's maybeShow, which may show
 * an alert instead. The step then goes from closed to writing, and to sending when the button is
 * pressed. After the flight sendSuperCrush gets the text, and the step stays at sending until the
 * parent calls close on the ref. ComposerCard holds the text and the animation values, and the
 * outer component holds the step.
 */
import { memo, useImperativeHandle, useState, type Ref } from 'react';
import { Image, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { showAlert } from '../../foundation/alert';
import { SUPERCRUSH_TEXT_LIMIT } from '../../foundation/limits';
import { springTo } from '../../foundation/motion';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useDialogField } from '../../hooks/keyboard';
import { useCurrentPeep, useSelectPeep } from '../../hooks/lookups';
import { useTSelector } from '../../hooks/useTSelector';
import type { Peep, Pk } from '../../state/records';
import { Button } from '../Buttons/Button';
import { OkoTextInput } from '../inputs/OkoTextInput';
import { CardOverlay } from '../overlays/CardOverlay';
import { ModalCard } from '../overlays/ModalCard';
import { PeepAvatar } from './PeepAvatar';

const superHey = require('../../../assets/images/superHeyButton.png') as number;
const FLIGHT_MS = 1000;
/**
 * The counter appears once fewer than this many characters are left, so first at 29.
 */
const COUNTS_BELOW = 30;
/**
 * How far one's own avatar moves, as a part of half the screen: on 400 by 800 it goes 44 to the
 * right and 88 up.
 */
const OWN_PART = 0.22;
const AVATAR = 50;
/** Where the flight begins, as a part of the height, and how far from the corner it ends. */
const START = 0.35;
const EDGE = 24;

interface CardProps {
  peep: Peep;
  ownPeep: Peep;
  onFlown: (text: string) => void;
  onSend: () => void;
  isBusy: boolean;
  onClose: () => void;
}

/** Made anew at each opening, so that nobody gets what was written to somebody else. */
function ComposerCard({ peep, ownPeep, onFlown, onSend, isBusy, onClose }: CardProps) {
  const { width, height } = useWindowDimensions();
  const [text, setText] = useState('');
  const field = useDialogField();
  // Two values drive the scene: entry springs both avatars into place, while flight moves the
  // image evenly in time with FLIGHT_MS. At 0 each keeps its parts transparent.
  const flight = useSharedValue(0);
  const entry = useSharedValue(0);

  const send = () => {
    // This makes the card busy, which locks the field and the button, so the text handed over
    // after the flight is the one on screen now.
    onSend();
    entry.set(springTo(1));
    flight.set(
      withTiming(1, { duration: FLIGHT_MS }, () => {
        // The animation's callback runs on the UI thread, so the parent's function has to be
        // scheduled back onto the React Native thread.
        scheduleOnRN(onFlown, text);
      }),
    );
  };
  // Their avatar slides in from 100 to the right and 100 above its resting place in the top right
  // corner.
  const theirs = useAnimatedStyle(() => ({
    opacity: entry.get() > 0 ? 1 : 0,
    transform: [{ translateX: 100 * (1 - entry.get()) }, { translateY: -100 * (1 - entry.get()) }],
  }));
  const own = useAnimatedStyle(() => ({
    opacity: entry.get() > 0 ? 1 : 0,
    transform: [
      { translateX: (OWN_PART * entry.get() * width) / 2 },
      { translateY: (-OWN_PART * entry.get() * height) / 2 },
    ],
  }));
  // The image ends on their avatar. On a screen of 400 by 800 it goes from 25 to 151 right of the
  // middle, which is 49 from the edge, or EDGE plus half of AVATAR. It starts at 280 from the top
  // and moves by 24 - 280 = -256, ending at 24.
  const flying = useAnimatedStyle(() => ({
    opacity: flight.get() > 0 ? 1 : 0,
    transform: [
      { translateX: 25 + flight.get() * (width / 2 - EDGE - AVATAR / 2 - 25) },
      { translateY: flight.get() * (EDGE - START * height) },
    ],
  }));

  const left = SUPERCRUSH_TEXT_LIMIT - text.length;
  return (
    <>
      <ModalCard aria-label="Super Hey" onClose={onClose} contentStyle={styles.content}>
        <View>
          <OkoTextInput
            ref={field}
            multiline
            autoFocus
            maxLength={SUPERCRUSH_TEXT_LIMIT}
            value={text}
            onChangeText={next => setText(next.slice(0, SUPERCRUSH_TEXT_LIMIT))}
            placeholder="Include an optional message"
            aria-label="Include an optional message"
            selectionColor={palette.superHey}
            editable={!isBusy}
            style={styles.input}
          />
          {left < COUNTS_BELOW && (
            <Text style={styles.counter}>
              {text.length} / {SUPERCRUSH_TEXT_LIMIT}
            </Text>
          )}
        </View>
        <Button text="Send Super Hey" color={palette.superHey} compact loading={isBusy} onPress={send} />
        <Text style={styles.explainer}>
          {`Sending a Super Hey will send ${peep.first_name ?? ''} a notification and you will be prioritized in their people sections. If they say Hey back, a chat will open!`}
        </Text>
      </ModalCard>
      <View pointerEvents="none" style={styles.start}>
        <Animated.View style={[styles.atStart, own]}>
          <PeepAvatar peep={ownPeep} size={AVATAR} canShowStory={false} innerRingColor={palette.divider} />
        </Animated.View>
        <Animated.View style={[styles.atStart, flying]}>
          <Image source={superHey} style={styles.superHey} />
        </Animated.View>
      </View>
      <Animated.View pointerEvents="none" style={[styles.theirs, theirs]}>
        <PeepAvatar peep={peep} size={AVATAR} canShowStory={false} innerRingColor={palette.divider} />
      </Animated.View>
    </>
  );
}

export interface SuperCrushComposer {
  maybeShow: () => void;
  close: () => void;
  isOpen: () => boolean;
}

interface Props {
  peepId: Pk;
  /** Called once the Super Hey has flown over; whoever sends it closes the composer. */
  sendSuperCrush: (text: string) => void;
  ref?: Ref<SuperCrushComposer>;
}

/** Asks for a few words to go with a Super Hey. */
export const SuperCrushComposeModal = memo(function SuperCrushComposeModal({
  peepId,
  sendSuperCrush,
  ref,
}: Props) {
  const peep = useSelectPeep(peepId);
  const ownPeep = useCurrentPeep();
  // Only an exact 0 counts as none left; a number that isn't known yet doesn't block the composer.
  const hasNoneLeft = useTSelector(({ user }) => user.numSuperCrushesLeft === 0);
  const [step, setStep] = useState<'closed' | 'writing' | 'sending'>('closed');

  // With no dependency list the handle is rebuilt on each render, so maybeShow and isOpen see the
  // current person, allowance and step.
  useImperativeHandle(ref, () => ({
    maybeShow() {
      const name = peep?.first_name ?? '';
      // Only an explicit false stops here, so a record without the field goes on to the weekly
      // allowance. This check comes first: someone already greeted gets this alert even when no
      // Super Heys are left.
      if (peep?.is_supercrushable === false)
        showAlert(
          `You already sent a Super Hey to ${name}`,
          `You can send another to ${name} after Sunday at 9 pm EST!`,
        );
      else if (hasNoneLeft)
        showAlert(
          'You have no Super Heys left this week',
          `You can send one to ${name} after Sunday at 9 pm EST!`,
        );
      else setStep('writing');
    },
    // Unlike the close given to the card, this one works in any step, and it is the way out of
    // sending.
    close: () => setStep('closed'),
    isOpen: () => step !== 'closed',
  }));

  if (!peep || !ownPeep) return null;
  // What is on its way can't be called back.
  const close = () => step === 'writing' && setStep('closed');
  return (
    <CardOverlay isVisible={step !== 'closed'} onDismiss={close}>
      <ComposerCard
        peep={peep}
        ownPeep={ownPeep}
        isBusy={step === 'sending'}
        onSend={() => setStep('sending')}
        onFlown={sendSuperCrush}
        onClose={close}
      />
    </CardOverlay>
  );
});

const styles = StyleSheet.create({
  content: { padding: 16 },
  input: { ...type.body, minHeight: 88, paddingVertical: 12, paddingBottom: 24, textAlign: 'center' },
  counter: { ...type.caption, position: 'absolute', right: 0, bottom: 4 },
  explainer: { ...type.caption, textAlign: 'center' },
  start: { position: 'absolute', top: `${100 * START}%`, left: 0, right: 0, alignItems: 'center' },
  atStart: { position: 'absolute' },
  superHey: { width: 40, height: 40 },
  theirs: { position: 'absolute', top: EDGE, right: EDGE },
});
