/*
 * Shows the people chosen for an invitation as a strip of faces, with buttons to send or to clear.
 * The parent owns the list and does the sending; this component only draws it and keeps the newest
 * face in view. With nobody chosen it takes no room at all.
 */
import { useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { Button } from '../../Components/Buttons/Button';
import { sideways } from '../../Components/lists/sideways';
import { CroppedPhoto } from '../../Components/media/CroppedPhoto';
import { PeepName } from '../../Components/peeps/PeepName';
import { palette } from '../../foundation/theme';
import { useSelectPeep } from '../../hooks/lookups';
import type { Pk } from '../../state/records';

/** The newest one has been laid out by then. */
const SCROLL_DELAY_MS = 300;

function Chosen({ peepId }: { peepId: Pk }) {
  const peep = useSelectPeep(peepId);
  // A peep that is not in the store is left out of the strip but still counted: of three pks with
  // one unknown, two faces appear beside "clear (3)".
  if (!peep) return null;
  return (
    <View style={styles.person}>
      <CroppedPhoto photo={peep.photos?.[0]} style={styles.photo} />
      <PeepName peep={peep} nameOnly fontSize={12} numberOfLines={1} style={styles.name} />
    </View>
  );
}

interface Props {
  /**
   * Has to be a new array after each change, as the scrolling effect compares it by identity.
   */
  peepIds: readonly Pk[];
  isSending: boolean;
  onSend: () => void;
  onClear: () => void;
}

/** Who will be invited. */
export function CrewInviteHeader({ peepIds, isSending, onSend, onClear }: Props) {
  const strip = useRef<ScrollView>(null);
  // Scrolls to the end after each change. The cleanup drops a timer still waiting: with people
  // added at 0 and 200 ms, the strip scrolls once, at 500 ms. With an empty list there is no
  // strip, hence the optional call.
  useEffect(() => {
    const timer = setTimeout(() => strip.current?.scrollToEnd(), SCROLL_DELAY_MS);
    return () => clearTimeout(timer);
  }, [peepIds]);
  // Must stay below the hooks, since React needs the same hooks in each render, whether or not
  // anybody is chosen.
  if (peepIds.length === 0) return null;
  return (
    <View style={styles.box}>
      <ScrollView ref={strip} {...sideways} contentContainerStyle={styles.people}>
        {peepIds.map(peepId => (
          <Chosen key={peepId} peepId={peepId} />
        ))}
      </ScrollView>
      <View>
        <Button text="Send Invites" mode="text" color={palette.crew} loading={isSending} onPress={onSend} />
        <Button
          text={`clear (${peepIds.length})`}
          mode="text"
          color={palette.textMedium}
          compact
          disabled={isSending}
          onPress={onClear}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    marginHorizontal: 12,
    marginVertical: 8,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: palette.textMedium,
    borderRadius: 4,
  },
  people: { alignItems: 'center', gap: 4, padding: 8 },
  person: { width: 52, alignItems: 'center', gap: 2 },
  photo: { width: 40, height: 40, borderRadius: 20 },
  name: { width: 52, justifyContent: 'center', textAlign: 'center' },
});
