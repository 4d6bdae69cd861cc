/*
 * Draws the fields of a group chat: name, description, discoverability, tagged events and what
 * newcomers must do to join. It holds no draft of its own; the values live in the form behind the
 * control it is given, and each input writes back there. The chosen requirement decides the
 * explanation and whether a prompt has to be written. The only local state is the set of example
 * prompts shown as placeholders. Saving and the choice of an event are left to the parent.
 */
import { useState, type ReactNode } from 'react';
import { useController, type Control } from 'react-hook-form';
import { StyleSheet, Text, View } from 'react-native';

import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { SwitchThemed } from '../../Components/Buttons/SwitchThemed';
import { FormTextInput } from '../../Components/inputs/FormTextInput';
import { Icon, type IconName } from '../../Components/media/Icon';
import { Explainer } from '../../Components/texts/Explainer';
import { type JoinReqType } from '../../foundation/access';
import { anyOf } from '../../foundation/chance';
import {
  HUDDLE_DESCRIPTION_CHAR_LIMIT,
  HUDDLE_JOIN_REQ_CHAR_LIMIT,
  HUDDLE_NAME_CHAR_LIMIT,
} from '../../foundation/limits';
import { palette, theme } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { BubbleTagCell } from './BubbleTagCell';
import type { HuddleDraft } from './huddleForm';

/**
 * Kept by hiding the add button: with four tags it disappears, and removing one brings it back.
 * Tags already in the form are all listed, even if there are more.
 */
const MOST_TAGS = 4;

const HOW_IT_WORKS = `These are Group Chats that you control! By default, new members must post a photo of something to join, but you can change this to a question, or nothing at all!

Invite people by sharing the link, and they'll be brought right to the group chat. Text the link to a friend, post it to a Zephora forum, to Facebook, or anywhere else!

As usual, let Oko know if you have any questions or suggestions!`;

/**
 * One way to guard the entrance: a button with an icon, an explanation, and for some types a
 * prompt that the owner writes.
 */
interface Requirement {
  type: JoinReqType;
  icon: IconName;
  label: string;
  info: string;
  /** The heading above the prompt, and what it could ask. */
  prompt?: string;
  /**
   * Shown as placeholders only, never written into the form. Empty for a type without a prompt.
   */
  examples: readonly string[];
}

/**
 * The order is that of the buttons on the page, and the first entry also stands in for a type that
 * is not listed. An entry without a prompt hides the text field, as with NONE.
 */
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

/**
 * Picks one example for each type at once and keeps them by type, so the placeholder is found by
 * the chosen requirement. The pick for NONE is not shown, since that type has no prompt.
 */
const drawExamples = () => new Map(requirements.map(({ type, examples }) => [type, anyOf(examples)]));

/**
 * Gives the switch and the tags the same framed look that the text inputs get through their style.
 */
const Box = ({ label, children }: { label: string; children: ReactNode }) => (
  <View style={styles.box}>
    <Text style={type.detail}>{label}</Text>
    {children}
  </View>
);

interface Props {
  control: Control<HuddleDraft>;
  /**
   * Takes and returns nothing: it just asks the parent to let the user choose, and a new tag
   * arrives here through the form's tags field.
   */
  addBubbleTag: () => void;
}

/** The form of a group chat. */
export function HuddleEditPage({ control, addBubbleTag }: Props) {
  // The form stores the opposite of what the switch shows: isPrivate false means the switch for
  // "Discoverable" is on. Both its value and its change are therefore negated below.
  const privacy = useController({ control, name: 'isPrivate' }).field;
  const tags = useController({ control, name: 'tags' }).field;
  const requirement = useController({ control, name: 'joinReqType' }).field;
  // The function itself is passed, not its result, so React calls it for the first render only.
  // Drawing on each render could change the placeholder while somebody types.
  const [examples, setExamples] = useState(drawExamples);
  // Both follow from the form's value, so they cannot disagree with the button that is marked as
  // chosen.
  const { info, prompt } = requirements.find(one => one.type === requirement.value) ?? requirements[0];
  const choose = (chosen: JoinReqType) => {
    // Pressing the button that is already chosen changes nothing, neither the form nor the example
    // on show.
    if (chosen === requirement.value) return;
    // Draws anew for all types, so coming back to a type may show another example than before.
    // Only joinReqType is written to the form; a prompt already typed is not cleared here.
    setExamples(drawExamples());
    requirement.onChange(chosen);
  };
  // Spread into each text input before its own props, which keeps the inputs alike and bound to
  // the same form.
  const field = { control, themeColor: palette.huddle, countedFrom: Infinity, style: styles.box };
  return (
    <>
      <Explainer question="How do these work?" answer={HOW_IT_WORKS} color={palette.huddle} />
      <FormTextInput
        {...field}
        name="name"
        title="Group Chat Name"
        limit={HUDDLE_NAME_CHAR_LIMIT}
        placeholder="Awesome Squad For Awesome People"
      />
      <FormTextInput
        {...field}
        name="description"
        title="Group Chat Description (optional)"
        limit={HUDDLE_DESCRIPTION_CHAR_LIMIT}
        placeholder="This is a really cool chat because it is cool."
        multiline
        scrollEnabled={false}
      />
      <Box label="Discoverable">
        <View style={styles.switchRow}>
          <SwitchThemed
            aria-label="Discoverable"
            color={palette.huddle}
            value={!privacy.value}
            onValueChange={isDiscoverable => privacy.onChange(!isDiscoverable)}
          />
          <Text style={[type.detail, styles.text]}>
            We’ll show your group chat to people in the same Events as you who we think might be interested.
          </Text>
        </View>
      </Box>
      <Box label="Tagged Events (optional)">
        {tags.value.map(tag => (
          <BubbleTagCell
            key={tag.pk}
            name={tag.name}
            onRemove={() => tags.onChange(tags.value.filter(({ pk }) => pk !== tag.pk))}
          />
        ))}
        {tags.value.length < MOST_TAGS && (
          <PressableOpacity onPress={addBubbleTag} style={styles.add}>
            <Text style={[type.body, styles.addText]}>+ Add Event Tag</Text>
          </PressableOpacity>
        )}
      </Box>
      <View>
        <View style={styles.kinds} role="radiogroup" aria-label="What newcomers must do">
          {requirements.map(({ type: kind, icon, label }, index) => {
            // The type is renamed to kind in this callback because the name type already stands
            // for the text styles used on this page.
            const isChosen = kind === requirement.value;
            return (
              <PressableOpacity
                key={kind}
                role="radio"
                aria-label={label}
                aria-checked={isChosen}
                onPress={() => choose(kind)}
                style={[styles.kind, index > 0 && styles.divided, isChosen && styles.chosen]}
              >
                <Icon name={icon} color={isChosen ? palette.onPrimary : palette.textDisabled} />
              </PressableOpacity>
            );
          })}
        </View>
        <Text style={[type.detail, styles.info]}>{info}</Text>
      </View>
      {prompt && (
        <FormTextInput
          {...field}
          name="joinReqText"
          title={prompt}
          // Its example looks like an answer, and without one nothing can be saved.
          detailText="Write what new members will be asked"
          limit={HUDDLE_JOIN_REQ_CHAR_LIMIT}
          accepts={text => !/[\r\n]/.test(text)}
          placeholder={examples.get(requirement.value)}
          multiline
          numberOfLines={4}
        />
      )}
    </>
  );
}

/**
 * The row of kinds hides its overflow so that the fill of a chosen first or last button follows
 * the rounded corners. Its buttons share the width equally, with a hairline before each but the
 * first.
 */
const styles = StyleSheet.create({
  box: { gap: 8, padding: 12, borderRadius: 2 * theme.roundness, backgroundColor: palette.surface },
  switchRow: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  text: { flex: 1 },
  add: { alignSelf: 'flex-start', paddingVertical: 8 },
  addText: { color: palette.huddle, fontWeight: '500' },
  kinds: {
    flexDirection: 'row',
    overflow: 'hidden',
    borderRadius: 2 * theme.roundness,
    backgroundColor: palette.surface,
  },
  kind: { flex: 1, height: 48, alignItems: 'center', justifyContent: 'center' },
  divided: { borderLeftWidth: StyleSheet.hairlineWidth, borderLeftColor: palette.huddle },
  chosen: { backgroundColor: palette.huddle },
  info: { marginTop: 8, textAlign: 'center' },
});
