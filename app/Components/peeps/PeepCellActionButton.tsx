/*
 * Picks the one button that fits the relation between the user and a person. A match comes first
 * and leads to the chat; failing that, the user's own row and people kept apart get no button;
 * everybody else can be greeted. "Accept" and the Hey button look different but run the same
 * action, and both show as loading while a Hey to this person is under way.
 */
import { memo } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { OPEN_MATCH_TEXT } from '../../foundation/messages';
import { palette } from '../../foundation/theme';
import { useIsHeyWaiting, useRelation, useSayHey } from '../../hooks/relations';
import { openUrl } from '../../state/navigationActions';
import type { Peep, Pk } from '../../state/records';
import { Button } from '../Buttons/Button';
import { HeyButton } from '../Buttons/HeyButton';
import { OkoIconButton } from '../Buttons/OkoIconButton';

interface Props {
  peep: Peep;
  /** Tells from which list somebody was heyed. */
  referrer: string;
  /**
   * Sent along with the Hey; it plays no part in choosing the button.
   */
  bubbleId?: Pk | null;
  /**
   * Passed on as `announces` when a Hey is said. Opening a chat ignores it.
   */
  showHeySnack?: boolean;
  /** For people who asked first. */
  showAcceptInsteadOfHey?: boolean;
  /** Leaves the row's room to the name. */
  isRound?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** At the end of a person's row: opens their chat, or says Hey so that there will be one. */
export const PeepCellActionButton = memo(function PeepCellActionButton({
  peep,
  referrer,
  bubbleId,
  showHeySnack = false,
  showAcceptInsteadOfHey = false,
  isRound = false,
  style,
}: Props) {
  const dispatch = useDispatch();
  const sayHey = useSayHey();
  // Waiting is kept by the person's key, outside this component, so the button need not track its
  // own request.
  const isWaiting = useIsHeyWaiting(peep.pk);
  const { tie, matchId } = useRelation(peep);
  if (matchId) {
    const openChat = () => dispatch(openUrl({ url: `zephora://convos/${matchId}`, params: { referrer } }));
    return isRound ? (
      <OkoIconButton
        icon="chat"
        label={OPEN_MATCH_TEXT}
        iconColor={palette.onPrimary}
        containerColor={palette.primary}
        onPress={openChat}
        style={[styles.chat, style]}
      />
    ) : (
      <Button text={OPEN_MATCH_TEXT} icon="chat" compact onPress={openChat} style={style} />
    );
  }
  // Has to come after the match check: a person with a `matchId` keeps the chat button whatever
  // their `tie` is.
  if (tie === 'self' || tie === 'apart') return null;

  // Serves both buttons below, so accepting is simply a Hey back. `isRound` has no effect from
  // here on, as it shapes only the chat button.
  const hey = () => sayHey({ peepId: peep.pk, bubbleId, referrer, announces: showHeySnack });
  return showAcceptInsteadOfHey ? (
    <Button text="Accept" icon="chat" mode="text" compact loading={isWaiting} onPress={hey} style={style} />
  ) : (
    <HeyButton
      label={`Say Hey to ${peep.first_name}`}
      loading={isWaiting}
      onPress={hey}
      imageStyle={styles.hey}
      style={style}
    />
  );
});

/**
 * The radius of 20 is half of 40, which makes the round chat button a circle of the Hey picture's
 * size.
 */
const styles = StyleSheet.create({
  hey: { width: 40, height: 40 },
  chat: { width: 40, height: 40, borderRadius: 20, margin: 0 },
});
