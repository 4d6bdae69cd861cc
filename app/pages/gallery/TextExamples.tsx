/*
 * Shows the text components and inputs with content picked to try their edges: links, long
 * passages, nearly full fields and Markdown. Most examples get constants, but the first search bar
 * and the form fields can really be typed into. Their values live in this component, in one search
 * state and one form, and are lost when it unmounts. Nothing is sent or stored.
 */
import { useState } from 'react';
import { useForm } from 'react-hook-form';
import { StyleSheet } from 'react-native';

import { SectionHeader } from '../../Components/feeds/SectionHeader';
import { FormTextInput } from '../../Components/inputs/FormTextInput';
import { OkoTextInput } from '../../Components/inputs/OkoTextInput';
import { VXSearchBar } from '../../Components/inputs/VXSearchBar';
import { ExpandableText } from '../../Components/texts/ExpandableText';
import { Explainer } from '../../Components/texts/Explainer';
import { IconText } from '../../Components/texts/IconText';
import { LinkingText } from '../../Components/texts/LinkingText';
import { VXMarkdown } from '../../Components/texts/VXMarkdown';
import { HANDLE_MAX_LEN } from '../../foundation/handles';
import { palette } from '../../foundation/theme';
import { Example } from './Example';

/**
 * Mixes a web address, a handle, a mail address and a link into the app. The mail address has an @
 * within it that starts no handle, so LinkingText has to tell the two apart in one text. It serves
 * as the long text of an IconText as well.
 */
const MESSAGE =
  'Doors at nine, tickets at https://lanternrow.example/tickets or from @mara on the day. Write to hello@lanternrow.example, and see zephora://plans/3.';
/**
 * Long on purpose: ExpandableText draws it next to a text of two words, to compare the two cases.
 */
const STORY =
  'We began with four people and a borrowed speaker. By midnight the whole street had brought a chair, somebody had found a trumpet, and the bakery opened early. Since then we meet on the last Friday of every month, at a place that only the last one who joined may choose. Bring something warm, something to sit on and one song that nobody else has heard. The rest sorts itself out.';
/**
 * The lines start at the left edge because Markdown takes four leading spaces for a code block.
 * The indent before the numbered items is part of the sample, too: it nests them under the second
 * bullet.
 */
const MARKDOWN = `# Before you come

**Bring** a jacket, *patience* and ~~an umbrella~~ a hat. [Read more](zephora://plans/3)

- water
- one song
  1. yours
  2. not the one from last year

> It was the best night of the summer.

| Day | Doors |
|---|---|
| Friday | 9 pm |
`;

export function TextExamples() {
  // Only the first search bar writes here. The title of its example repeats the value, which shows
  // what has reached setSearch and when. The second bar has a fixed text and a setter that does
  // nothing, so typing there changes no state of this page.
  const [search, setSearch] = useState('');
  // The three fields share one form, and the name of each must be a key of defaultValues. The name
  // has 21 characters against a limit of 24, so it starts with 3 left, as the example's title
  // promises. Only the handle field is also given setError and clearErrors, since it has
  // validateAsHandle set.
  const { control, setError, clearErrors } = useForm({
    defaultValues: { name: 'Lanterns on the beach', about: '', handle: 'mara' },
  });
  return (
    <>
      <Example title={`VXSearchBar: empty, filled (searching for "${search}")`}>
        <VXSearchBar searchText={search} setSearchText={setSearch} placeholderText="Search events" />
        <VXSearchBar searchText="lanterns" setSearchText={() => {}} debounceMs={0} />
      </Example>
      <Example title="SectionHeader, FormTextInput: few characters left, several lines, a handle">
        <SectionHeader
          title="Your plan"
          description="Who, where and when. Everything can be changed later."
          large
        />
        <FormTextInput control={control} name="name" title="Name" limit={24} />
        <FormTextInput
          control={control}
          name="about"
          title="Description"
          detailText="People see this before they join."
          placeholder="What will you do?"
          multiline
          numberOfLines={4}
        />
        <FormTextInput
          control={control}
          name="handle"
          title="Handle"
          limit={HANDLE_MAX_LEN}
          validateAsHandle
          setError={setError}
          clearErrors={clearErrors}
        />
      </Example>
      <Example title="OkoTextInput">
        <OkoTextInput placeholder="Message" aria-label="Message" style={styles.input} />
      </Example>
      <Example title="IconText: a fact, one that can be pressed, a long one">
        <IconText iconName="account" text="27 years old" />
        <IconText iconName="map-marker" text="The Foundry" color={palette.place} onPress={() => {}} />
        <IconText iconName="calendar" text={MESSAGE} />
      </Example>
      <Example title="LinkingText: links, handles, an e-mail address">
        <LinkingText linkifyHandles style={styles.text}>
          {MESSAGE}
        </LinkingText>
      </Example>
      <Example title="Explainer: closed, opens when pressed">
        <Explainer question="Why?" answer={STORY} color={palette.huddle} />
      </Example>
      <Example title="ExpandableText: long, short">
        <ExpandableText text={STORY} />
        <ExpandableText text="Short enough." />
      </Example>
      <Example title="VXMarkdown">
        <VXMarkdown markdown={MARKDOWN} onLinkPress={() => {}} />
      </Example>
    </>
  );
}

const styles = StyleSheet.create({
  text: { color: palette.text, fontSize: 15, lineHeight: 21 },
  input: {
    padding: 12,
    borderRadius: 20,
    fontSize: 16,
    color: palette.text,
    backgroundColor: palette.surface,
  },
});
