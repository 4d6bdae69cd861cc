import { StyleSheet, View } from 'react-native';

import { Button } from '../../Components/Buttons/Button';
import { Navbar } from '../../Components/frame/Navbar';
import { PageScroll } from '../../Components/frame/PageScroll';
import { FormTextInput } from '../../Components/inputs/FormTextInput';
import { commonStyles } from '../../foundation/styles';
import { palette, theme } from '../../foundation/theme';
import { isFilled } from '../../foundation/visibleText';
import { useRecordForm } from '../../hooks/useRecordForm';
import type { Convo } from '../../state/records';
import { useGatheringSave } from './useGatheringSave';

const defaultValsFromConvo = (crew: Convo) => ({
  name: crew.name ?? '',
  description: crew.description ?? '',
  additionalInfoForMembers: crew.additional_info_for_members ?? '',
});

/** Changes what a crew says of itself. */
export function CrewEditPage({ crew }: { crew: Convo }) {
  const { control, isDirty, isReady, toSend, keepUntilSaved } = useRecordForm({
    about: 'crew',
    pk: crew.pk,
    values: defaultValsFromConvo(crew),
  });
  const [save, isSaving] = useGatheringSave('Your crew');
  const field = { control, themeColor: palette.crew, style: styles.box };
  return (
    <View style={commonStyles.page}>
      <Navbar title="Crew">
        <Button
          mode="text"
          text="update"
          color={palette.crew}
          disabled={!isDirty || !isReady}
          loading={isSaving}
          onPress={() => void keepUntilSaved(save({ ...toSend(), pk: crew.pk }))}
        />
      </Navbar>
      <PageScroll isSaving={isSaving} contentContainerStyle={styles.form}>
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
      </PageScroll>
    </View>
  );
}

const styles = StyleSheet.create({
  form: { gap: 12, padding: 12, paddingBottom: 48 },
  box: { padding: 12, borderRadius: 2 * theme.roundness, backgroundColor: palette.surface },
});
