import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { commonStyles } from '../../foundation/styles';
import { Button } from '../Buttons/Button';
import { Navbar } from './Navbar';
import { PageScroll } from './PageScroll';

export interface FormPageProps {
  title: string;
  /** What the button says that saves the form. */
  action: string;
  color?: string;
  isReady: boolean;
  isSaving: boolean;
  onSave: () => void;
  /** Lies behind the form. */
  behind?: ReactNode;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A page that one fills in, with the button that saves it at its top. */
export const FormPage = (props: FormPageProps) => (
  <View style={commonStyles.page}>
    {props.behind}
    <Navbar title={props.title}>
      <Button
        text={props.action}
        mode="text"
        color={props.color}
        disabled={!props.isReady}
        loading={props.isSaving}
        onPress={props.onSave}
      />
    </Navbar>
    <PageScroll isSaving={props.isSaving} contentContainerStyle={[styles.form, props.style]}>
      {props.children}
    </PageScroll>
  </View>
);

const styles = StyleSheet.create({
  form: { gap: 12, padding: 12, paddingBottom: 48 },
});
