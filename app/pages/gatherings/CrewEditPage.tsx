/*
 * Lets a crew's name, public description and notes for members be edited on one form page. The
 * crew's record gives the starting values, the form hook tracks changes and readiness, and
 * pressing save sends the form's values with the crew's pk through useGatheringSave. That result
 * goes back to the form hook by way of keepUntilSaved.
 */
import { StyleSheet } from 'react-native';

import { FormPage } from '../../Components/frame/FormPage';
import { FormTextInput } from '../../Components/inputs/FormTextInput';
import { palette, theme } from '../../foundation/theme';
import { isFilled } from '../../foundation/visibleText';
import { useRecordForm } from '../../hooks/useRecordForm';
import type { Convo } from '../../state/records';
import { useGatheringSave } from './useGatheringSave';

/**
 * The keys are the field names used below. Null and undefined become an empty string, so each
 * input has a text from the start.
 */
const defaultValsFromConvo = (crew: Convo) => ({
  name: crew.name ?? '',
  description: crew.description ?? '',
  additionalInfoForMembers: crew.additional_info_for_members ?? '',
});

/** Changes what a crew says of itself. */
export function CrewEditPage({ crew }: { crew: Convo }) {
  // The pk is added after the values of toSend, so it always names this crew. Saving needs both a
  // change and a ready form.
  const { control, isDirty, isReady, toSend, keepUntilSaved } = useRecordForm({
    about: 'crew',
    pk: crew.pk,
    values: defaultValsFromConvo(crew),
  });
  const [save, isSaving] = useGatheringSave('Your crew');
  // Spread first into each field, so a prop written after it wins. Only the name has a rule that
  // it be filled.
  const field = { control, themeColor: palette.crew, style: styles.box };
  return (
    <FormPage
      title="Crew"
      action="update"
      color={palette.crew}
      isReady={isDirty && isReady}
      isSaving={isSaving}
      onSave={() => void keepUntilSaved(save({ ...toSend(), pk: crew.pk }))}
    >
      <FormTextInput
        {...field}
        name="name"
        title="Name"
        placeholder="name"
        limit={40}
        rules={{ validate: isFilled }}
        returnKeyType="done"
      />
      <FormTextInput
        {...field}
        name="description"
        title="Public Description"
        placeholder="description"
        limit={2000}
        multiline
      />
      <FormTextInput
        {...field}
        name="additionalInfoForMembers"
        title="Additional Info For Members"
        detailText="Will only by seen by those accepted in the crew"
        placeholder="additional info"
        limit={1000}
        multiline
      />
    </FormPage>
  );
}

const styles = StyleSheet.create({
  box: { padding: 12, borderRadius: 2 * theme.roundness, backgroundColor: palette.surface },
});
