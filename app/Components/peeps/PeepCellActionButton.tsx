import { memo } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { triggerHaptic } from '../../foundation/haptics';
import { useCurrentPeepPk } from '../../hooks/lookups';
import { openUrl } from '../../state/navigationActions';
import type { Peep, Pk } from '../../state/records';
import { enqueueGlobalSnack } from '../../state/slices/globalSnacks';
import { crushPeepRequest } from '../../state/slices/potentials';
import { Button } from '../Buttons/Button';
import { HeyButton } from '../Buttons/HeyButton';
import { getMatchId } from '../texts/entityTexts';

interface Props {
  peep: Peep;
  /** Tells from which list somebody was heyed. */
  referrer: string;
  bubbleId?: Pk | null;
  showHeySnack?: boolean;
  /** For people who asked first. */
  showAcceptInsteadOfHey?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** At the end of a person's row: opens their chat, or says Hey so that there will be one. */
export const PeepCellActionButton = memo(function PeepCellActionButton({
  peep,
  referrer,
  bubbleId,
  showHeySnack = false,
  showAcceptInsteadOfHey = false,
  style,
}: Props) {
  const dispatch = useDispatch();
  const isOwn = useCurrentPeepPk() === peep.pk;
  const matchId = getMatchId(peep);
  if (matchId) {
    const openChat = () => dispatch(openUrl({ url: `zephora://convos/${matchId}`, params: { referrer } }));
    return <Button text="Open Chat" icon="chat" onPress={openChat} style={[styles.button, style]} />;
  }
  if (isOwn) return null;

  const sayHey = () => {
    triggerHaptic('impactMedium');
    dispatch(
      crushPeepRequest({
        peepId: peep.pk,
        isPositive: true,
        isSuper: false,
        superText: '',
        bubbleId,
        huddleId: null,
        referrer,
      }),
    );
    if (showHeySnack)
      dispatch(
        enqueueGlobalSnack({
          text: `You just Heyed ${peep.first_name ?? ''}, if they Hey you back a chat will open!`,
        }),
      );
  };
  return showAcceptInsteadOfHey ? (
    <Button text="Accept" icon="chat" mode="text" onPress={sayHey} style={[styles.button, style]} />
  ) : (
    <HeyButton
      label={`Say Hey to ${peep.first_name}`}
      onPress={sayHey}
      imageStyle={styles.hey}
      style={style}
    />
  );
});

const styles = StyleSheet.create({
  button: { minHeight: 36, paddingHorizontal: 12, paddingVertical: 4 },
  hey: { width: 40, height: 40 },
});
