/*
 * A form that makes a new community or changes an existing one, depending on whether the route has
 * a bubbleId. The stored record gives the first values, the inputs and pictures work on one shared
 * control, and the pictures also tell the form when an upload is running. Saving sends the form's
 * values together with its key and the bubble's. The outcome comes back through the callbacks
 * given to useAsk, which close the screen or put up a dialog.
 */
import { useController, type Control } from 'react-hook-form';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';

import { fetchBubbleSingle, saveBubble } from '../../api/endpoints/bubbles';
import { FormPage } from '../../Components/frame/FormPage';
import { FormTextInput } from '../../Components/inputs/FormTextInput';
import { PickableImage } from '../../Components/media/PickableImage';
import { Explainer } from '../../Components/texts/Explainer';
import { notSaved, ownWords } from '../../foundation/errors';
import { BUBBLE_COVER_IMAGE_SIZE, BUBBLE_ICON_IMAGE_SIZE } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { isFilled } from '../../foundation/visibleText';
import { useSelectBubble } from '../../hooks/lookups';
import { useAsk } from '../../hooks/useAsk';
import { useCloseScreen } from '../../hooks/useCloseScreen';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import { useRecordForm } from '../../hooks/useRecordForm';
import { useTSelector } from '../../hooks/useTSelector';
import type { ScreenProps } from '../../navigation/screenProps';
import { selectAfterBubbleCreateText } from '../../state/selectors/core';
import { inDialog } from '../../state/sequels';
import { defaultValsFromBubble, type BubbleForm } from './bubbleForm';

const LONG_TEXT = 2000;
/**
 * The form's padding, and so also what the cover image loses at each side. In a window 390 wide
 * the image is (390 - 2 * 12) / 2 = 183 high, as long as BUBBLE_COVER_IMAGE_SIZE.width is at least
 * 366; in wider windows that width sets the limit.
 */
const EDGE = 12;

/**
 * The blank line is part of the text and parts its two paragraphs. Indenting the second one in the
 * code would put the spaces on the screen too.
 */
const EXPLANATION = `Zephora Communities are places for people to chat about anything and everything, festival-related or not, with like-minded people.

All Communities must follow Zephora's Terms of Use and are subject to approval before being made public`;
/**
 * Stands in when the store has no text, or an empty one, for the dialog after a community was
 * made.
 */
const REVIEW_TEXT =
  "Every Community must be reviewed before going live. We'll let you know once yours has been reviewed!";

/**
 * The name may only be one of the two form fields that hold a picture, and it decides more than
 * the field: the label and whether a picture is required follow from it.
 */
interface PictureProps {
  control: Control<BubbleForm>;
  name: 'coverPhotoInfo' | 'iconInfo';
  title: string;
  size: { width: number; height: number };
  displayHeight: number;
  setIsUploading: (isUploading: boolean) => void;
}

function Picture({ control, name, title, size, displayHeight, setIsUploading }: PictureProps) {
  // Only the cover image is required, so a form without an icon still passes. The controller ties
  // the picker to the form: field.value is what it shows, and field.onChange takes what was
  // picked.
  const { field } = useController({ control, name, rules: { required: name === 'coverPhotoInfo' } });
  return (
    <View style={styles.picture}>
      <Text style={type.detail}>{title}</Text>
      <PickableImage
        label={name === 'iconInfo' ? 'Icon' : 'Cover image'}
        photoInfo={field.value}
        onChange={field.onChange}
        setIsUploading={setIsUploading}
        imageWidth={size.width}
        imageHeight={size.height}
        displayHeight={displayHeight}
        resizeMode="cover"
      />
    </View>
  );
}

/** Makes a community, or changes what one says about itself. */
export default function BubbleEdit({ route }: ScreenProps<'bubbleEdit'>) {
  const { bubbleId } = route.params;
  // Undefined for a new community, and also for an existing one that is not in the store yet. The
  // form's values are made from it in each render, so they can follow when the fetch below brings
  // the record.
  const bubble = useSelectBubble(bubbleId);
  // All texts are saved, and a list may have brought only some of them.
  useRecordFetch(fetchBubbleSingle, bubbleId ? { bubbleId } : null);
  const afterCreateText = useTSelector(selectAfterBubbleCreateText);
  const { width } = useWindowDimensions();
  // Both pictures get the same setIsUploading, and the form's other inputs share the control.
  // toSend and formKey are called only on submit, so they give what holds at that moment.
  const { control, isDirty, isReady, setIsUploading, toSend, formKey, keepUntilSaved } =
    useRecordForm<BubbleForm>({
      about: 'community',
      pk: bubbleId,
      values: defaultValsFromBubble(bubble),
    });
  const closeScreen = useCloseScreen();
  const [save, isSaving] = useAsk(saveBubble, {
    done: closeScreen,
    // Only a new community gets the dialog about what happens next; after an update the screen
    // just closes.
    next: () => (bubbleId ? undefined : inDialog('Success!', afterCreateText || REVIEW_TEXT)),
    // Gives two forms of the same failure: a dialog with the words of the error, and a line that
    // says the community was not saved.
    failed: error => ({
      ...inDialog('Sorry, something went wrong', ownWords(error)),
      line: notSaved('Your community')(error),
    }),
  });
  // keepUntilSaved gets the promise of the running save and not its result. Nobody awaits it here,
  // as the callbacks above deal with the outcome. A missing bubbleId is sent as undefined, never
  // as null.
  const submit = () =>
    void keepUntilSaved(save({ ...toSend(), formKey: formKey(), pk: bubbleId ?? undefined }));

  // Saving takes both a change and a ready form, so an untouched one cannot be sent. Name and
  // description are checked with isFilled; guidelines and tags have no rule and may stay empty.
  return (
    <FormPage
      title={bubble?.display_name ?? 'Make your Community'}
      action={bubbleId ? 'update' : 'create'}
      isReady={isDirty && isReady}
      isSaving={isSaving}
      onSave={submit}
      style={styles.form}
    >
      <Explainer question="What’s a Community?" answer={EXPLANATION} color={palette.primary} />
      <FormTextInput
        control={control}
        name="name"
        title="Name"
        limit={40}
        rules={{ validate: isFilled }}
        returnKeyType="done"
        placeholder="What will you call this Community?"
      />
      <FormTextInput
        control={control}
        name="info"
        title="Description"
        limit={LONG_TEXT}
        rules={{ validate: isFilled }}
        multiline
        placeholder="How would you describe your Community in a few sentences? This will show up in the preview before new people join!"
      />
      <FormTextInput
        control={control}
        name="communityGuidelines"
        title="Community Guidelines"
        limit={LONG_TEXT}
        multiline
        placeholder="What guidelines do you deem fit for your Community? All Communities must follow Zephora’s Terms of Use. Help us keep the platform a safe space :) "
      />
      <Picture
        control={control}
        name="coverPhotoInfo"
        title="Cover image"
        size={BUBBLE_COVER_IMAGE_SIZE}
        // Larger than it is, it would hide the rest of the form on a laptop.
        displayHeight={Math.min(width - 2 * EDGE, BUBBLE_COVER_IMAGE_SIZE.width) / 2}
        setIsUploading={setIsUploading}
      />
      <Picture
        control={control}
        name="iconInfo"
        title="Icon (optional)"
        size={BUBBLE_ICON_IMAGE_SIZE}
        displayHeight={100}
        setIsUploading={setIsUploading}
      />
      <FormTextInput
        control={control}
        name="tagsText"
        title="Tags"
        limit={100}
        returnKeyType="done"
        placeholder="Relevant words e.g. music,city,festival,meetup"
      />
    </FormPage>
  );
}

/**
 * paddingBottom wins over padding at the lower edge, which leaves 64 points instead of 12 below
 * the last input.
 */
const styles = StyleSheet.create({
  form: { gap: 16, padding: EDGE, paddingBottom: 64 },
  picture: { gap: 12 },
});
