import { memo, type ReactNode } from 'react';
import { StyleSheet, Text, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { palette, withAlpha } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectBubble } from '../../hooks/lookups';
import { useTSelector } from '../../hooks/useTSelector';
import { navigate } from '../../navigation/helpers';
import { openUrl } from '../../state/navigationActions';
import type { Convo, Pk } from '../../state/records';
import { PressableButton, ROUND_RIPPLE } from '../Buttons/PressableButton';

const HIT_SLOP = 7;

interface Props {
  /** Where the Heys were said: in a community, in a group chat, or else nearby. */
  bubbleId?: Pk | null;
  huddle?: Pick<Convo, 'pk' | 'num_pcrushes_received'> | null;
  /** The bare number. */
  compact?: boolean;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  extraContent?: ReactNode;
}

/** Counts the people who said Hey to the user, and leads to them. */
export const DiruvaButton = memo(function DiruvaButton({
  bubbleId,
  huddle,
  compact = false,
  style,
  textStyle,
  extraContent,
}: Props) {
  const dispatch = useDispatch();
  const bubble = useSelectBubble(bubbleId);
  const countNearby = useTSelector(state => state.user.numPcrushesReceivedLocal);
  const count = bubbleId
    ? bubble?.num_pcrushes_received
    : huddle
      ? huddle.num_pcrushes_received
      : countNearby;
  const sentence = `${count === 1 ? '1 PERSON' : `${count ?? 0} PEOPLE`} HEYED YOU${huddle ? '' : ' NEARBY'}`;
  const open = () => {
    if (bubbleId || huddle) navigate('diruva', { huddleId: huddle?.pk, bubbleId });
    else dispatch(openUrl({ url: 'zephora://zephora_local/diruva' }));
  };
  return (
    <PressableButton
      aria-label={compact ? sentence : undefined}
      onPress={open}
      hitSlop={HIT_SLOP}
      style={[styles.button, style, huddle && count === undefined && styles.unknown]}
    >
      <Text style={[styles.text, textStyle]}>
        {compact ? (count ?? 0) : sentence}
        {extraContent}
      </Text>
    </PressableButton>
  );
});

const styles = StyleSheet.create({
  button: {
    minWidth: 30,
    minHeight: 30,
    justifyContent: 'center',
    paddingHorizontal: 16,
    paddingVertical: 9,
    borderRadius: 8,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: withAlpha(palette.diruva, 0.5),
    backgroundColor: palette.diruva,
    ...ROUND_RIPPLE,
  },
  // A list's record of a group chat doesn't count the Heys, and "0" would be wrong until the whole one has come.
  unknown: { opacity: 0 },
  text: { ...type.body, color: palette.onPrimary, fontWeight: '700', textAlign: 'center' },
});
