/*
 * Offers quick replies to a plan as chips, with their texts taken from the app configuration in
 * the store. A press hands a message with that text to the parent, which does the sending and
 * names the texts still under way in `sending`; their chips show a spinner. If the creator's
 * record gives a match id, a chip for one's own words and a button to the chat can join them, each
 * only when the props ask for it.
 */
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { OkoActivityIndicator } from '../../Components/lists/OkoActivityIndicator';
import { Icon } from '../../Components/media/Icon';
import { triggerHaptic } from '../../foundation/haptics';
import { ICON_FRIEND } from '../../foundation/icons';
import { OPEN_MATCH_TEXT } from '../../foundation/messages';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectPeep } from '../../hooks/lookups';
import { useTSelector } from '../../hooks/useTSelector';
import { openUrl } from '../../state/navigationActions';
import type { Plan } from '../../state/records';
import { getMatchId } from '../../state/relations';
import type { RichMessage } from '../../state/richMessage';

interface Props {
  plan: Plan;
  onSubmitMessage: (message: RichMessage) => void;
  /** Opens the composer, for those who share a chat. */
  onPressCustomMessage?: () => void;
  /**
   * Has an effect only when there is a match id, since the button needs one for its address.
   */
  showOpenChat?: boolean;
  /** The answers that are on their way. */
  sending?: readonly (string | undefined)[];
  style?: StyleProp<ViewStyle>;
}

/** Quick answers to somebody's week. */
export function PlanResponseBar({
  plan,
  onSubmitMessage,
  onPressCustomMessage,
  showOpenChat = false,
  sending = [],
  style,
}: Props) {
  const dispatch = useDispatch();
  // A reply is known by its text alone: the text is the React key and also what `sending` is
  // searched for. The list therefore counts on texts that differ from one another; two equal ones
  // would share a key and a spinner.
  const replies = useTSelector(state => state.appConfig.planResponseTextOptions);
  // A missing id hides both the Custom chip and the chat button. The `!!` in those conditions
  // turns the id into a boolean, because a falsy value such as 0 would otherwise be rendered as a
  // child.
  const matchId = getMatchId(useSelectPeep(plan.creator));
  // With `box-none` the bar and the row of chips take no touches themselves. Presses in the gaps
  // reach what lies behind or around them, while the chips can still be pressed.
  return (
    <View style={[styles.bar, style]} pointerEvents="box-none">
      <Text style={styles.title}>Respond to Plan:</Text>
      <View style={styles.chips} pointerEvents="box-none">
        {replies.map(text => (
          <PressableOpacity
            key={text}
            aria-busy={sending.includes(text)}
            style={[styles.chip, styles.quick]}
            onPress={() => {
              triggerHaptic();
              onSubmitMessage({ text });
            }}
          >
            <Text style={[styles.text, sending.includes(text) && styles.hidden]}>{text}</Text>
            {sending.includes(text) && (
              <OkoActivityIndicator color={palette.text} style={StyleSheet.absoluteFill} />
            )}
          </PressableOpacity>
        ))}
        {!!matchId && onPressCustomMessage && (
          <PressableOpacity onPress={onPressCustomMessage} style={[styles.chip, styles.custom]}>
            <Icon name={ICON_FRIEND} size={18} color={palette.friend} />
            <Text style={styles.text}>Custom</Text>
          </PressableOpacity>
        )}
        {!!matchId && showOpenChat && (
          <Button
            mode="outlined"
            compact
            icon="chat"
            text={OPEN_MATCH_TEXT}
            color={palette.text}
            onPress={() => dispatch(openUrl({ url: `zephora://convos/${matchId}` }))}
          />
        )}
      </View>
    </View>
  );
}

/**
 * `hidden` makes the text of a busy chip transparent instead of removing it, so the chip keeps its
 * width while the spinner lies over it and its neighbours do not move.
 */
const styles = StyleSheet.create({
  bar: { gap: 8, alignItems: 'center' },
  title: type.detail,
  chips: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8 },
  chip: {
    minHeight: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 14,
    borderRadius: 20,
  },
  quick: { backgroundColor: palette.surfaceAlt },
  hidden: { opacity: 0 },
  custom: { borderWidth: 1, borderColor: palette.buttonOutline },
  text: { ...type.detail, fontWeight: '500', color: palette.text },
});
