/*
 * Renders one plan as a story: a gradient, its creator, the days, a description and suggested
 * replies. The plan is looked up by id and leads to its creator, and until both are there a
 * spinner takes the place of the card. Content arrives in two steps, a light first frame and then
 * the rest. Presses on the outer thirds go to onTurn, and the chip for a custom reply focuses the
 * ReplySheet through a ref.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { memo, useDeferredValue, useRef } from 'react';
import {
  Pressable,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
  type GestureResponderEvent,
} from 'react-native';

import { VXChip } from '../../Components/Buttons/VXChip';
import { XButton } from '../../Components/Buttons/OkoIconButton';
import { ExpandableText } from '../../Components/texts/ExpandableText';
import { OkoActivityIndicator } from '../../Components/lists/OkoActivityIndicator';
import { PeepAvatar } from '../../Components/peeps/PeepAvatar';
import { PeepName } from '../../Components/peeps/PeepName';
import { palette } from '../../foundation/theme';
import { useSelectPeep, useSelectPlan } from '../../hooks/lookups';
import { useTSelector } from '../../hooks/useTSelector';
import { planIdToGradient } from '../../state/planTimes';
import type { Pk } from '../../state/records';
import type { Step } from './paging';
import { ReplySheet, type ReplySheetHandle } from './ReplySheet';

const DAYS = ['Thu', 'Fri', 'Sat', 'Sun'];

interface Props {
  planId: Pk;
  /**
   * While this is false the reply sheet isn't mounted, so a card that shouldn't answer to the
   * keyboard doesn't unfold its composer along with it.
   */
  canReactToKeyboard: boolean;
  onTurn: (step: Step) => void;
  onClose: () => void;
}

/** One person's week. */
export const StoryCard = memo(function StoryCard({ planId, canReactToKeyboard, onTurn, onClose }: Props) {
  const plan = useSelectPlan(planId);
  // Depends on the plan found above: as long as that is missing, the lookup gets undefined.
  const creator = useSelectPeep(plan?.creator);
  // The texts come from the app's config and serve as React keys below, so they have to differ
  // from one another.
  const replies = useTSelector(state => state.appConfig.planResponseTextOptions);
  const { width } = useWindowDimensions();
  // Empty until the reply sheet is mounted, hence the optional call in the chip: a press before
  // that does nothing.
  const sheet = useRef<ReplySheetHandle>(null);

  // The first frame is the colours and the person; the rest follows while the story grows.
  const isWhole = useDeferredValue(true, false);
  // Starts as false even if the prop is true, which keeps the composer out of the first frame, and
  // then follows the prop in a later, less urgent render.
  const canReply = useDeferredValue(canReactToKeyboard, false);

  // The middle third is left without effect, so that a stray press between the controls doesn't
  // turn the page. In a window 390 wide, a press at 100 goes back, one at 300 goes on, and
  // anything from 130 to 260 is ignored.
  const pressSide = ({ nativeEvent: { pageX } }: GestureResponderEvent) => {
    if (pageX > (2 * width) / 3) onTurn(1);
    else if (pageX < width / 3) onTurn(-1);
  };
  // Comes after the hooks, whose order must not change between loading and loaded. The close
  // button isn't drawn yet, so a press anywhere on this placeholder closes the story and one isn't
  // stuck with a plan that doesn't load.
  if (!plan || !creator)
    return (
      <Pressable tabIndex={-1} style={styles.loading} onPress={onClose}>
        <OkoActivityIndicator />
      </Pressable>
    );
  return (
    <Pressable
      role="article"
      aria-label={`${creator.first_name}’s week`}
      tabIndex={-1}
      onPress={pressSide}
      style={styles.card}
    >
      <LinearGradient
        colors={planIdToGradient(planId)}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={[StyleSheet.absoluteFill, styles.gradient]}
      />
      <XButton onPress={onClose} style={styles.close} />
      <View style={styles.creator}>
        <PeepAvatar peep={creator} size={50} canShowStory={false} />
        <PeepName peep={creator} fontSize={17} />
      </View>
      {isWhole && (
        <>
          <View style={styles.days}>
            {DAYS.map(day => (
              <View key={day} style={styles.day}>
                <Text style={styles.text}>{day}</Text>
              </View>
            ))}
          </View>
          {!!plan.description_public?.trim() && (
            <ExpandableText text={plan.description_public.trim()} style={styles.text} />
          )}
          <View style={styles.space} pointerEvents="none" />
          <View style={styles.replies} pointerEvents="box-none">
            {replies.map(text => (
              <VXChip key={text} onPress={() => {}}>
                {text}
              </VXChip>
            ))}
            <VXChip onPress={() => sheet.current?.focus()}>Custom</VXChip>
          </View>
        </>
      )}
      {canReply && <ReplySheet ref={sheet} placeholder={`Message ${creator.first_name}`} />}
    </Pressable>
  );
});

/**
 * The space between description and replies grows to push the chips to the bottom. It lets touches
 * through, and the row of chips does so between them, so that presses there still reach the card
 * and can turn the page.
 */
const styles = StyleSheet.create({
  loading: { flex: 1, justifyContent: 'center' },
  card: { flex: 1, padding: 12, gap: 12, cursor: 'auto' },
  gradient: { opacity: 0.8 },
  close: { alignSelf: 'flex-end' },
  creator: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  days: { flexDirection: 'row', gap: 6 },
  day: { flex: 1, padding: 10, borderRadius: 8, backgroundColor: palette.surfaceTransparent },
  text: { color: palette.text, fontSize: 16 },
  space: { flex: 1 },
  replies: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8, paddingBottom: 24 },
});
