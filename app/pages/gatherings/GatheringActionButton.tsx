/*
 * Draws the button for getting into a gathering, with optional texts above and below it. The
 * selector decides from the store what the button says, whether it can be pressed and whether a
 * press joins at once or only applies. While either request runs, the button shows as loading.
 */
import { memo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { applyToGathering } from '../../api/endpoints/gatherings';
import { Button } from '../../Components/Buttons/Button';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useAsk } from '../../hooks/useAsk';
import { useJoinHuddle } from '../../hooks/useJoinHuddle';
import { useTSelector } from '../../hooks/useTSelector';
import type { Convo } from '../../state/records';
import { selectGatheringModalActionConfig } from '../../state/selectors/chat';

interface Props {
  gathering: Convo;
  style?: StyleProp<ViewStyle>;
}

/** Joins a gathering, or asks its host to be let in. */
export const GatheringActionButton = memo(function GatheringActionButton({ gathering, style }: Props) {
  const { pk: gatheringPk } = gathering;
  // Only the pk goes in, so the answer follows the store and not the gathering prop.
  const action = useTSelector(state => selectGatheringModalActionConfig(state, { gatheringPk }));
  const [join, isJoining] = useJoinHuddle();
  // Both requests are set up on every render, as hooks can't depend on canJoin; a press calls just
  // one of them.
  const [apply, isApplying] = useAsk(applyToGathering);
  // Without a config there is nothing to offer, so the texts go as well as the button.
  if (!action) return null;
  // The same pk goes out under two names: 7 is joined as convoPk 7, but applied for as gatheringPk
  // 7.
  const press = () => {
    if (action.canJoin) void join({ convoPk: gatheringPk });
    else void apply({ gatheringPk });
  };
  return (
    <View style={[styles.column, style]}>
      {!!action.upperText && <Text style={type.body}>{action.upperText}</Text>}
      <Button
        text={action.buttonText}
        color={palette.huddle}
        disabled={action.buttonDisabled}
        loading={isJoining || isApplying}
        onPress={press}
        labelStyle={[styles.label, action.buttonDisabled && styles.told]}
        style={styles.button}
      />
      {!!action.buttonDetailText && <Text style={type.detail}>{action.buttonDetailText}</Text>}
    </View>
  );
});

const styles = StyleSheet.create({
  column: { alignItems: 'center', gap: 4 },
  button: { borderRadius: 24, paddingHorizontal: 24 },
  label: { fontSize: 20, lineHeight: 26 },
  // Nothing to press, but to read.
  told: { color: palette.text },
});
