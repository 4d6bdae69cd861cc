import { useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { PressableButton } from '../../Components/Buttons/PressableButton';
import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { SwitchThemed } from '../../Components/Buttons/SwitchThemed';
import { Icon, type IconName } from '../../Components/media/Icon';
import { OkoTextInput } from '../../Components/inputs/OkoTextInput';
import {
  HUDDLE_DESCRIPTION_CHAR_LIMIT,
  HUDDLE_JOIN_REQ_CHAR_LIMIT,
  HUDDLE_NAME_CHAR_LIMIT,
} from '../../foundation/limits';
import { type JoinReqType } from '../../foundation/access';
import { BLACK_PRESSED, palette, theme } from '../../foundation/theme';
import { BubbleTagCell } from './BubbleTagCell';
import type { HuddleDraft } from './huddleForm';

const MOST_TAGS = 4;

const HOW_IT_WORKS = `These are Group Chats that you control! By default, new members must post a photo of something to join, but you can change this to a question, or nothing at all!

Invite people by sharing the link, and they'll be brought right to the group chat. Text the link to a friend, post it to a Zephora forum, to Facebook, or anywhere else!

As usual, let Oko know if you have any questions or suggestions!`;

interface Requirement {
  type: JoinReqType;
  icon: IconName;
  label: string;
  info: string;
  /** The heading above the prompt, and what it could ask. */
  prompt?: string;
  examples: readonly string[];
}

const requirements: readonly Requirement[] = [
  {
    type: 'PHOTO',
    icon: 'camera',
    label: 'Photo',
    info: 'Photo Initiation: New members must post a photo to join',
    prompt: 'Photo prompt',
    examples: [
      'Introduce yourself!',
      'Show yourself being super cool',
      'Show you doing something good for the environment',
      'Take a picture of the back of your hand.',
    ],
  },
  {
    type: 'QUESTION',
    icon: 'help-circle-outline',
    label: 'Question',
    info: 'Question Initiation: New members must answer a question to join',
    prompt: 'Question',
    examples: [
      'How much wood could a woodchuck chuck if a woodchuck could chuck wood?',
      'How much do you love Zephora?',
      'What was your first festival like?',
      "What's your favorite color and why?",
    ],
  },
  {
    type: 'NONE',
    icon: 'lock-open-variant',
    label: 'Nothing',
    info: 'No Initiation: New members can join without doing anything',
    examples: [],
  },
];

const drawExamples = () =>
  new Map(
    requirements.map(({ type, examples }) => [type, examples[Math.floor(Math.random() * examples.length)]]),
  );

function HowItWorks() {
  const [isExpanded, setIsExpanded] = useState(false);
  return (
    <PressableButton
      aria-expanded={isExpanded}
      overlayColor={BLACK_PRESSED}
      onPress={() => setIsExpanded(!isExpanded)}
      style={styles.explainer}
    >
      <Text style={isExpanded ? styles.explanation : styles.question}>
        {isExpanded ? HOW_IT_WORKS : 'How do these work?'}
      </Text>
    </PressableButton>
  );
}

interface BoxProps {
  label: string;
  charsLeft?: number;
  children: ReactNode;
}

const Box = ({ label, charsLeft, children }: BoxProps) => (
  <View style={styles.box}>
    <View style={styles.head}>
      <Text style={styles.label}>{label}</Text>
      {charsLeft !== undefined && <Text style={styles.label}>{charsLeft}</Text>}
    </View>
    {children}
  </View>
);

interface FieldProps {
  label: string;
  value: string;
  limit: number;
  placeholder?: string;
  multiline?: boolean;
  isTall?: boolean;
  onChangeText: (text: string) => void;
}

const Field = ({ label, limit, isTall = false, ...rest }: FieldProps) => (
  <Box label={label} charsLeft={limit - rest.value.length}>
    <OkoTextInput
      aria-label={label}
      maxLength={limit}
      scrollEnabled={isTall}
      selectionColor={palette.huddle}
      {...rest}
      style={[styles.input, isTall && styles.tall]}
    />
  </Box>
);

interface Props {
  draft: HuddleDraft;
  onChange: (changes: Partial<HuddleDraft>) => void;
  addBubbleTag: () => void;
}

/** The form of a group chat. */
export function HuddleEditPage({ draft, onChange, addBubbleTag }: Props) {
  const { name, description, isPrivate, joinReqType, joinReqText, tags } = draft;
  const [examples, setExamples] = useState(drawExamples);
  const { info, prompt } = requirements.find(({ type }) => type === joinReqType) ?? requirements[0];
  const choose = (type: JoinReqType) => {
    if (type === joinReqType) return;
    setExamples(drawExamples());
    onChange({ joinReqType: type });
  };
  return (
    <ScrollView
      automaticallyAdjustKeyboardInsets
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={styles.form}
    >
      <HowItWorks />
      <Field
        label="Group Chat Name"
        value={name}
        limit={HUDDLE_NAME_CHAR_LIMIT}
        placeholder="Awesome Squad For Awesome People"
        onChangeText={text => onChange({ name: text })}
      />
      <Field
        label="Group Chat Description (optional)"
        value={description}
        limit={HUDDLE_DESCRIPTION_CHAR_LIMIT}
        placeholder="This is a really cool chat because it is cool."
        multiline
        onChangeText={text => onChange({ description: text })}
      />
      <Box label="Discoverable">
        <View style={styles.switchRow}>
          <SwitchThemed
            aria-label="Discoverable"
            color={palette.huddle}
            value={!isPrivate}
            onValueChange={isDiscoverable => onChange({ isPrivate: !isDiscoverable })}
          />
          <Text style={styles.text}>
            We’ll show your group chat to people in the same Events as you who we think might be interested.
          </Text>
        </View>
      </Box>
      <Box label="Tagged Events (optional)">
        {tags.map(tag => (
          <BubbleTagCell
            key={tag.pk}
            name={tag.name}
            onRemove={() => onChange({ tags: tags.filter(({ pk }) => pk !== tag.pk) })}
          />
        ))}
        {tags.length < MOST_TAGS && (
          <PressableOpacity onPress={addBubbleTag} style={styles.add}>
            <Text style={styles.addText}>+ Add Event Tag</Text>
          </PressableOpacity>
        )}
      </Box>
      <View>
        <View style={styles.kinds} role="radiogroup" aria-label="What newcomers must do">
          {requirements.map(({ type, icon, label }, index) => {
            const isChosen = type === joinReqType;
            return (
              <PressableOpacity
                key={type}
                role="radio"
                aria-label={label}
                aria-checked={isChosen}
                onPress={() => choose(type)}
                style={[styles.kind, index > 0 && styles.divided, isChosen && styles.chosen]}
              >
                <Icon name={icon} color={isChosen ? palette.onPrimary : palette.textDisabled} />
              </PressableOpacity>
            );
          })}
        </View>
        <Text style={styles.info}>{info}</Text>
      </View>
      {prompt && (
        <Field
          label={prompt}
          value={joinReqText}
          limit={HUDDLE_JOIN_REQ_CHAR_LIMIT}
          placeholder={examples.get(joinReqType)}
          multiline
          isTall
          onChangeText={text => !/[\r\n]/.test(text) && onChange({ joinReqText: text })}
        />
      )}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  form: { gap: 12, padding: 12, paddingBottom: 48 },
  explainer: { padding: 12, borderRadius: 2 * theme.roundness, backgroundColor: palette.huddle },
  question: { color: palette.onPrimary, fontSize: 16, fontWeight: '600', textAlign: 'center' },
  explanation: { color: palette.onPrimary, fontSize: 14, lineHeight: 19 },
  box: { gap: 8, padding: 12, borderRadius: 2 * theme.roundness, backgroundColor: palette.surface },
  head: { flexDirection: 'row', justifyContent: 'space-between' },
  label: { color: palette.textMedium, fontSize: 13 },
  input: { color: palette.text, fontSize: 17, paddingVertical: 4 },
  tall: { height: 100, textAlignVertical: 'top' },
  switchRow: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  text: { flex: 1, color: palette.textMedium, fontSize: 14, lineHeight: 19 },
  add: { alignSelf: 'flex-start', paddingVertical: 8 },
  addText: { color: palette.huddle, fontSize: 16, fontWeight: '500' },
  kinds: {
    flexDirection: 'row',
    overflow: 'hidden',
    borderRadius: 2 * theme.roundness,
    backgroundColor: palette.surface,
  },
  kind: { flex: 1, height: 48, alignItems: 'center', justifyContent: 'center' },
  divided: { borderLeftWidth: StyleSheet.hairlineWidth, borderLeftColor: palette.huddle },
  chosen: { backgroundColor: palette.huddle },
  info: { marginTop: 8, color: palette.textMedium, fontSize: 14, textAlign: 'center' },
});
