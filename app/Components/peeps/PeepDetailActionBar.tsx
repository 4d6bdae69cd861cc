/*
 * Offers the actions that suit how the user and a person stand to each other. `useRelation` works
 * out the tie, a possible match and whether a Hey is allowed, and each button has its own
 * condition on these, so several can show at once. The Hey pair and "add friend" exclude one
 * another. A super Hey passes through the composer, which hands its text back to the same `send`
 * that the plain Hey uses.
 */
import { memo, useRef } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { palette } from '../../foundation/theme';
import { useFriendRequest, useRelation, useSayHey } from '../../hooks/relations';
import { useTutorial } from '../../hooks/tutorials';
import { openUrl, popRoute } from '../../state/navigationActions';
import type { Peep, Pk } from '../../state/records';
import { Button } from '../Buttons/Button';
import { HeyButton, SuperCrushButton } from '../Buttons/HeyButton';
import { SuperCrushComposeModal, type SuperCrushComposer } from './SuperCrushComposeModal';

export interface Visit {
  bubbleId?: Pk | null;
  huddleId?: Pk | null;
  /** Where the person was met. Without it there is no Hey. */
  referrer?: string;
  /** A friend link led here, which gives the right to ask. */
  autoFriend?: boolean;
}

interface Props extends Visit {
  peep: Peep;
  /** The Hey buttons stand in the place of "add friend". */
  heyReplacesAddFriend?: boolean;
  /** Leaves the screen after a Hey. */
  dismissOnCrush?: boolean;
  style?: StyleProp<ViewStyle>;
}

/**
 * `autoFriend` is left out because it bears on the relation, which is settled before the pair is
 * shown.
 */
type HeyProps = Pick<Props, 'peep' | 'bubbleId' | 'huddleId' | 'referrer' | 'dismissOnCrush'>;

/**
 * What remains in `visit` is spread into the Hey, so a prop added to `HeyProps` is sent too unless
 * it is taken out here.
 */
function HeyPair({ peep, dismissOnCrush, ...visit }: HeyProps) {
  const dispatch = useDispatch();
  const sayHey = useSayHey();
  // The composer is opened and closed through this ref, and the calls use `?.` because it is null
  // until the modal has mounted.
  const composer = useRef<SuperCrushComposer>(null);
  const { tooltipSourceRef } = useTutorial('HeyTooltip', { tooltip: true, delay: 1000 });

  // Leaving out the text is what makes a Hey plain; an empty string still counts as super. For
  // that reason the Hey button calls `send()` through an arrow function, or the press event would
  // arrive as `superText`.
  const send = (superText?: string) => {
    composer.current?.close();
    // Runs before the Hey is sent, so leaving the screen does not wait for an answer.
    if (dismissOnCrush) dispatch(popRoute());
    sayHey({ ...visit, peepId: peep.pk, isSuper: superText !== undefined, superText, announces: true });
  };
  // `collapsable={false}` keeps Android from dropping this view from the native tree, where the
  // tutorial's ref needs it.
  return (
    <View ref={tooltipSourceRef} collapsable={false} style={styles.pair}>
      <SuperCrushButton imageStyle={styles.superHey} onPress={() => composer.current?.maybeShow()} />
      <HeyButton imageStyle={styles.hey} onPress={() => send()} />
      <SuperCrushComposeModal ref={composer} peepId={peep.pk} sendSuperCrush={send} />
    </View>
  );
}

/** What the user can do about somebody, by how they stand to each other. */
export const PeepDetailActionBar = memo(function PeepDetailActionBar({
  peep,
  autoFriend,
  heyReplacesAddFriend = false,
  dismissOnCrush = false,
  style,
  ...visit
}: Props) {
  const dispatch = useDispatch();
  const { tie, matchId, canHey } = useRelation(peep, autoFriend);
  // Asking and accepting use the same request, so "Accept Request" and "add friend" share one
  // loading state.
  const [askToBeFriends, isAsking] = useFriendRequest(peep.pk);
  // With a tie of `mayAsk`, "add friend" shows and the Hey pair is held back. If
  // `heyReplacesAddFriend` is set this turns false, and the pair may show, given a referrer and
  // `canHey`.
  const offersFriendship = tie === 'mayAsk' && !heyReplacesAddFriend;
  // `box-none` lets touches between the buttons reach what lies beneath the bar, while the buttons
  // still take theirs.
  return (
    <View pointerEvents="box-none" style={[styles.bar, style]}>
      {!!visit.referrer && canHey && !offersFriendship && (
        <HeyPair {...{ peep, dismissOnCrush }} {...visit} />
      )}
      {!!matchId && (
        <Button
          text="Open Chat"
          icon="chat"
          compact
          onPress={() => dispatch(openUrl({ url: `zephora://convos/${matchId}` }))}
        />
      )}
      {tie === 'incoming' && (
        <Button
          text="Accept Request"
          icon="plus"
          mode="outlined"
          color={palette.text}
          compact
          loading={isAsking}
          onPress={askToBeFriends}
        />
      )}
      {tie === 'outgoing' && <Button text="requested" mode="outlined" compact disabled />}
      {offersFriendship && <Button text="add friend" compact loading={isAsking} onPress={askToBeFriends} />}
    </View>
  );
});

const styles = StyleSheet.create({
  bar: { gap: 4 },
  pair: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end' },
  superHey: { width: 46, height: 46 },
  hey: { width: 56, height: 56, marginHorizontal: 8 },
});
