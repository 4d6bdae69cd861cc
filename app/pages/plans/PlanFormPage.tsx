import { StyleSheet } from 'react-native';

import { Voredivo } from '../../Components/festive/Voredivo';
import { FormPage, type FormPageProps } from '../../Components/frame/FormPage';
import { useSheetSnapOnFocus } from '../../hooks/mapSheet';

/** The frame of the forms that make a plan, in a tab's stack as well as in the map's sheet. */
export function PlanFormPage(props: FormPageProps) {
  useSheetSnapOnFocus('64%');
  return (
    <FormPage
      {...props}
      behind={<Voredivo repeat style={StyleSheet.absoluteFill} />}
      style={{ gap: 16, padding: 16, paddingBottom: 64 }}
    />
  );
}
