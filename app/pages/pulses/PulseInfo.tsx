/*
 * Shows the form in which the user writes a pulse, above two short texts on what it brings. The
 * field starts from the text held in the store's `pulse` slice, and its value leaves as a save
 * request dispatched to the store. The screen closes right after that dispatch without waiting for
 * the outcome, so a failure has to be handled outside this component.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import { Navbar } from '../../Components/frame/Navbar';
import { PageScroll } from '../../Components/frame/PageScroll';
import { FormTextInput } from '../../Components/inputs/FormTextInput';
import { PULSE_TEXT_LIMIT } from '../../foundation/limits';
import { commonStyles } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { isFilled } from '../../foundation/visibleText';
import { useCloseScreen } from '../../hooks/useCloseScreen';
import { useRecordForm } from '../../hooks/useRecordForm';
import { useTSelector } from '../../hooks/useTSelector';
import { navigate } from '../../navigation/helpers';
import { savePulseConf } from '../../state/requestConfs';

/** Sets a pulse, and tells what it is good for. */
export default function PulseInfo() {
  const dispatch = useDispatch();
  const close = useCloseScreen();
  // `isPosting` lives in the store and not here, so the button also stays disabled when the screen
  // is opened again during a save.
  const { isPosting, unsavedText } = useTSelector(({ pulse }) => pulse);
  const { control, isReady, getValues } = useRecordForm({ about: 'pulse', values: { text: unsavedText } });
  // The form is read when the button is pressed, so what goes out is its content at that moment.
  const save = () => {
    dispatch(savePulseConf.requestAction(getValues()));
    // Leaving comes before the move to the profile. The other way round, the close could act on
    // the screen just navigated to.
    close();
    // The other tabs show no pulse.
    navigate('profile', { screen: 'peepDetailTabAll' });
  };

  // The length limit goes to the field twice: in `rules` it makes longer text invalid, and `limit`
  // tells the input itself. The blanks around "30x" stand inside the nested text because JSX drops
  // white space that contains a line break, which would otherwise join "up to" and "30x".
  return (
    <View style={commonStyles.page}>
      <Navbar title="" hasBottomBorder={false}>
        <Button
          text="Set Pulse"
          mode="text"
          color={palette.pulse}
          disabled={!isReady || isPosting}
          onPress={save}
        />
      </Navbar>
      <PageScroll
        alwaysBounceVertical={false}
        keyboardDismissMode="on-drag"
        contentContainerStyle={styles.content}
      >
        <FormTextInput
          control={control}
          name="text"
          rules={{ validate: isFilled, maxLength: PULSE_TEXT_LIMIT }}
          limit={PULSE_TEXT_LIMIT}
          title="Write Your Pulse"
          placeholder="Looking for a place to stay at the festival!"
          themeColor={palette.pulse}
          autoFocus
        />
        <View style={styles.reason}>
          <Text style={styles.reasonTitle}>Receive up to 30x more Heys</Text>
          <Text style={styles.reasonText}>
            Pulses are statuses that live on your profile. While you have a Pulse set, your profile is shown
            up to
            <Text style={styles.bold}> 30x </Text>more!
          </Text>
        </View>
        <View style={styles.reason}>
          <Text style={styles.reasonTitle}>Get Replies Faster</Text>
          <Text style={styles.reasonText}>
            Anyone can reply to your Pulse, and you won’t need to find or Hey them back! When someone replies,
            you’ll be notified and can choose if you want to continue the conversation.
          </Text>
        </View>
      </PageScroll>
    </View>
  );
}

const styles = StyleSheet.create({
  content: { padding: 16, gap: 24 },
  reason: { gap: 4 },
  reasonTitle: { ...type.heading, fontWeight: '700' },
  reasonText: { color: palette.textMedium, fontSize: 15, lineHeight: 21 },
  bold: { color: palette.text, fontWeight: '700' },
});
