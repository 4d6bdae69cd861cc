/*
 * Draws one conversation as a pressable row: a dot while it is unread, a picture, a heading and a
 * line with the last words. ConvoCell gets just the pk and looks the conversation up in the Redux
 * store; the parts inside take the found record as a prop and fetch what else they need, such as
 * the plan, the person or the last message, through their own hooks. LastMessage picks between the
 * notice of an unsent message, the last words, and a substitute when those are empty. A press
 * dispatches openUrl with the conversation's address.
 */
import { memo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { shortTimeAgo, toMessageDateString, toPlanRelTime } from '../../foundation/dates';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { isolated } from '../../foundation/visibleText';
import { useCurrentPeepPk, useSelectPeep, useSelectPlan } from '../../hooks/lookups';
import { useTimeColor } from '../../hooks/present';
import { useIsNarrow } from '../../hooks/useIsNarrow';
import { useTSelector } from '../../hooks/useTSelector';
import { openUrl } from '../../state/navigationActions';
import type { Convo, Pk, Plan } from '../../state/records';
import type { RootState } from '../../state/rootReducer';
import { selectConvo } from '../../state/selectors/chat';
import { selectCurrentPeepPk, selectPeep } from '../../state/selectors/core';
import { selectIsLastUnsent, selectLastActiveMessage } from '../../state/selectors/messages';
import { PressableButton } from '../Buttons/PressableButton';
import { Icon } from '../media/Icon';
import { PeepName } from '../peeps/PeepName';
import { PlanName } from '../plans/PlanName';
import { AtPresent } from '../texts/AtPresent';
import { TimeAgoText } from '../texts/TimeAgoText';
import { ConvoIcon } from './ConvoIcon';
import { ConvoName } from './ConvoName';

interface PartProps {
  convo: Convo;
}

/**
 * Read out here because Name uses the word type for the model type, which hides the imported text
 * styles inside it.
 */
const NAME_SIZE = type.title.fontSize;

/**
 * A person who is found wins over the plan, and the plan over the conversation's own name. A Match
 * whose person isn't in the store falls through to the name, but never gets the badge.
 */
function Name({ convo, plan }: PartProps & { plan?: Plan | null }) {
  const { _model_type: type, peep, verified } = convo;
  const person = useSelectPeep(peep);
  if (person) return <PeepName peep={person} numberOfLines={1} fontSize={NAME_SIZE} style={styles.person} />;
  return (
    <View style={styles.name}>
      {plan ? (
        <PlanName plan={plan} numberOfLines={1} style={styles.title} />
      ) : (
        <ConvoName convo={convo} style={styles.title} />
      )}
      {type !== 'Match' && verified && <Icon name="check-decagram" size={16} color={palette.verified} />}
    </View>
  );
}

function LastUpdate({ convo: { updated_on: updatedOn } }: PartProps) {
  const isNarrow = useIsNarrow();
  if (!updatedOn) return null;
  // Narrow screens get the short form; AtPresent hands in the time that it is measured against.
  if (!isNarrow) return <TimeAgoText timeIso={updatedOn} style={styles.quiet} />;
  return (
    <Text style={styles.quiet}>
      <AtPresent>{nowMs => shortTimeAgo(updatedOn, nowMs)}</AtPresent>
    </Text>
  );
}

function Creator({ convo: { owner } }: PartProps) {
  // Without a signed-in person and without an owner both sides could be undefined and equal, so
  // the next line asks for an owner too.
  const isOwner = useCurrentPeepPk() === owner;
  return owner && isOwner ? <Text style={styles.quiet}>creator</Text> : null;
}

/** “Sat at 6:00am” would read like the next one. */
function timeOf(plan: Plan, nowMs: number): string {
  // A plan without times, or with a start that can't be parsed, counts as not begun: Date.parse
  // then gives NaN, and NaN is less than nothing.
  const hasBegun = !!plan.times && Date.parse(plan.times.lower) < nowMs;
  return toPlanRelTime(plan, nowMs, { expanded: hasBegun }).toLowerCase();
}

/** What the conversation is called, and when something happened there. */
function Heading({ convo }: PartProps) {
  // Only a Huddle is headed by its plan. Other kinds ask for null and take the short layout below,
  // even if they have a plan_primary.
  const plan = useSelectPlan(convo._model_type === 'Huddle' ? convo.plan_primary : null);
  const color = useTimeColor(plan);
  if (!plan)
    return (
      <View style={styles.top}>
        <Name convo={convo} />
        <View>
          <LastUpdate convo={convo} />
          <Creator convo={convo} />
        </View>
      </View>
    );
  // With a plan there are two lines: its time beside the last update, then the name beside the
  // creator mark. Without one, update and mark are stacked at the right of the name.
  return (
    <View>
      <View style={styles.top}>
        <View style={styles.name}>
          <Icon name="calendar-blank" size={16} color={color} />
          <Text numberOfLines={1} style={[styles.planTime, { color }]}>
            <AtPresent>{nowMs => timeOf(plan, nowMs)}</AtPresent>
          </Text>
        </View>
        <LastUpdate convo={convo} />
      </View>
      <View style={styles.top}>
        <Name convo={convo} plan={plan} />
        <Creator convo={convo} />
      </View>
    </View>
  );
}

/** What was said last, and in a group also by whom. */
function selectLastWords(state: RootState, convo: Convo): string {
  // The result is a plain string, so a store change that leaves the words the same compares as
  // equal in LastMessage.
  const message = selectLastActiveMessage(state, { convoPk: convo.pk });
  if (!message) return '';
  const sender = isolated(selectPeep(state, { pk: message.peep })?.first_name);
  // Text wins over a picture sent with it. In a group “hi” from Mia becomes “Mia: hi”; in a Match,
  // or without a known first name, it stays “hi”.
  if (message.message)
    return sender && convo._model_type !== 'Match' ? `${sender}: ${message.message}` : message.message;
  // A video counts only if it has an image_url as well; movie_url just decides the word at the
  // end.
  if (!message.image_url) return '';
  const who = message.peep === selectCurrentPeepPk(state) ? 'You' : sender || 'Somebody';
  return `${who} sent a ${message.movie_url ? 'video' : 'photo'}`;
}

/**
 * The order matters: a chat with a plan stays without words even for people who haven't joined,
 * since the plan is asked about before membership.
 */
function wordsOfSilentChat({ _model_type, plan_primary, is_member, created_on }: Convo): string {
  if (_model_type === 'Match') return '👋';
  if (plan_primary) return '';
  if (!is_member) return 'Join to see messages in chat';
  return created_on ? `Created ${toMessageDateString(created_on)}` : '';
}

function LastMessage({ convo }: PartProps) {
  const isUnsent = useTSelector(state => selectIsLastUnsent(state, { convoPk: convo.pk }));
  // An empty string falls through to the substitute, which covers a chat without messages as well
  // as a last message with neither text nor picture.
  const lastWords = useTSelector(state => selectLastWords(state, convo)) || wordsOfSilentChat(convo);
  // Whoever has left the chat would wait for an answer to it.
  const words = isUnsent ? 'Your last message wasn’t sent' : lastWords;
  // Without words the line is left out, and the heading stands alone in the middle of the row.
  if (!words) return null;
  return (
    <Text numberOfLines={1} style={[styles.message, isUnsent && styles.unsent]}>
      {words}
    </Text>
  );
}

interface Props {
  convoPk: Pk;
  style?: StyleProp<ViewStyle>;
}

/** A conversation as a row. */
export const ConvoCell = memo(function ConvoCell({ convoPk, style }: Props) {
  const dispatch = useDispatch();
  const convo = useTSelector(state => selectConvo(state, { convoPk }));
  // Has to run before the early return, as hooks must be called in the same order on each render;
  // hence the optional chaining on a conversation that may be missing.
  const plan = useSelectPlan(convo?.plan_primary);
  // The chat of an event ends with it.
  if (!convo || plan?.active === false) return null;
  return (
    <PressableButton
      onPress={() => dispatch(openUrl({ url: `zephora://convos/${convoPk}` }))}
      shouldRasterizeIOS
      renderToHardwareTextureAndroid
      style={[styles.row, style]}
    >
      {convo.has_seen ? (
        <View style={styles.seen} />
      ) : (
        <View role="img" aria-label="Unread" style={styles.unseen} />
      )}
      <ConvoIcon convo={convo} />
      <View style={styles.texts}>
        <Heading convo={convo} />
        <LastMessage convo={convo} />
      </View>
    </PressableButton>
  );
});

/**
 * The unread dot takes 8 + 10 + 6 = 24, the same as the empty view of a seen row. Change one and
 * the other must follow.
 */
const styles = StyleSheet.create({
  row: {
    height: 76,
    paddingRight: 12,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: palette.background,
  },
  // The dot's room, so that all icons stand in one line.
  seen: { width: 24 },
  unseen: {
    width: 10,
    height: 10,
    marginLeft: 8,
    marginRight: 6,
    borderRadius: 5,
    backgroundColor: palette.primary,
  },
  texts: { flex: 1, marginLeft: 12, gap: 2 },
  top: { flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
  name: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 4 },
  planTime: { flexShrink: 1, fontSize: 13 },
  person: { flex: 1 },
  title: { ...type.title, fontWeight: '700', flexShrink: 1, minWidth: 0 },
  quiet: { ...type.caption, textAlign: 'right' },
  message: { color: palette.textMedium, fontSize: 15 },
  unsent: { color: palette.text },
});
