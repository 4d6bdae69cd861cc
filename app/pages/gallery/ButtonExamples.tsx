/*
 * Lays out button and switch components in their variants, grouped into titled examples. Many are
 * fixed by their props, while others share three pieces of local state, so that pressing one shows
 * how it changes and how those with the same state follow. The handlers either set that state or
 * do nothing.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button } from '../../Components/Buttons/Button';
import { CountBadge } from '../../Components/Buttons/CountBadge';
import { IconButtonBadged } from '../../Components/Buttons/IconButtonBadged';
import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { OkoRadioControl } from '../../Components/Buttons/OkoRadioControl';
import { OkoSegmentedControl } from '../../Components/Buttons/OkoSegmentedControl';
import { OkoTextButton } from '../../Components/Buttons/OkoTextButton';
import { PressableButton } from '../../Components/Buttons/PressableButton';
import { SurfaceButton } from '../../Components/Buttons/SurfaceButton';
import { SwitchThemed } from '../../Components/Buttons/SwitchThemed';
import { TouchableButton } from '../../Components/Buttons/TouchableButton';
import { VXChip } from '../../Components/Buttons/VXChip';
import { VXFab } from '../../Components/Buttons/VXFab';
import { palette } from '../../foundation/theme';
import { Example } from './Example';

/**
 * For examples that need a handler but have nothing to do. The disabled Button and the disabled
 * reload icon get no handler at all.
 */
const press = () => {};
/**
 * The keys are also the source of the type of gender below. as const keeps them as the literals
 * 'all', 'f' and 'm'; without it they would widen to string, and a wrong key would compile.
 */
const GENDERS = [
  { key: 'all', title: 'All' },
  { key: 'f', title: 'Women' },
  { key: 'm', title: 'Men' },
] as const;

/**
 * Returns a fragment, so the examples become direct children of Gallery's scroll content and get
 * its gap of 28 between them; a View around them would make them one child and lose it. Where
 * counts are mapped to badges, the count is the React key too, so the counts in one array must
 * differ.
 */
export function ButtonExamples() {
  // Shared by four controls: the heart, the "Near me" chip and the two switches that aren't
  // disabled. Starting from true, a tap on the heart gives heart-outline, an unselected chip and
  // both switches off. The heart and the chip work out the opposite value themselves, while the
  // switches pass on the value they report.
  const [isOn, setIsOn] = useState(true);
  // Index into the values of the first segmented control, so 0 is "Active" and 2 is "Marketplace".
  // The second control gets no index, to show nothing chosen, and the third is held at 1, "Past".
  const [segment, setSegment] = useState(0);
  // Null means that no option is chosen. The handler turns a second press on the same key into
  // null: from 'f', pressing 'f' gives null, and pressing 'm' after that gives 'm'.
  const [gender, setGender] = useState<(typeof GENDERS)[number]['key'] | null>('f');
  return (
    <>
      <Example title="OkoTextButton: enabled, loading, disabled, coloured">
        <OkoTextButton text="Join the crew" onPress={press} />
        <OkoTextButton text="Joining" loading onPress={press} />
        <OkoTextButton text="Not yet" enabled={false} onPress={press} />
        <OkoTextButton text="Say hey" onPress={press} style={styles.accent} />
      </Example>
      <Example title="Button: filled, outlined, text, disabled, loading" row>
        <Button text="Continue" icon="check" onPress={press} />
        <Button text="Add friends" mode="outlined" onPress={press} />
        <Button text="Dismiss" mode="text" onPress={press} />
        <Button text="Continue" icon="check" disabled />
        <Button text="Continue" icon="check" loading onPress={press} />
      </Example>
      <Example title="OkoIconButton: plain, filled, selected, changing, disabled" row>
        <OkoIconButton icon="share-variant" label="Share" onPress={press} />
        <OkoIconButton icon="chat-plus" label="Chat" containerColor={palette.surfaceAlt} onPress={press} />
        <OkoIconButton icon="star" label="Star" selected onPress={press} />
        <OkoIconButton
          animated
          icon={isOn ? 'heart' : 'heart-outline'}
          label="Like"
          iconColor={palette.primary}
          onPress={() => setIsOn(!isOn)}
        />
        <OkoIconButton icon="refresh" label="Reload" disabled />
      </Example>
      <Example title="IconButtonBadged: none, some, many" row>
        {[0, 3, 128].map(count => (
          <IconButtonBadged
            key={count}
            icon="bell"
            label="Notifications"
            badgeCount={count}
            onPress={press}
          />
        ))}
      </Example>
      <Example title="CountBadge: one, many; none" row>
        {[1, 1280, 0].map(count => (
          <View key={count} style={styles.spot}>
            <CountBadge count={count} />
          </View>
        ))}
      </Example>
      <Example title="OkoSegmentedControl: chosen, nothing chosen, disabled">
        <OkoSegmentedControl
          values={['Active', 'New', 'Marketplace']}
          selectedIndex={segment}
          onChange={({ nativeEvent }) => setSegment(nativeEvent.selectedSegmentIndex)}
        />
        <OkoSegmentedControl values={['Upcoming', 'Past']} />
        <OkoSegmentedControl values={['Upcoming', 'Past']} selectedIndex={1} enabled={false} />
      </Example>
      <Example title="OkoRadioControl (a second press clears it here), VXChip">
        <OkoRadioControl
          filterConf={GENDERS}
          selectedKey={gender}
          onChange={key => setGender(key === gender ? null : key)}
        />
        <View style={styles.row}>
          <VXChip selected={isOn} onPress={() => setIsOn(!isOn)}>
            Near me
          </VXChip>
          <VXChip onPress={press} fontSize={11}>
            Small
          </VXChip>
        </View>
      </Example>
      <Example title="SwitchThemed: free, accent, disabled" row>
        <SwitchThemed value={isOn} onValueChange={setIsOn} aria-label="Brand colour" />
        <SwitchThemed
          value={isOn}
          onValueChange={setIsOn}
          color={palette.accent}
          aria-label="Accent colour"
        />
        <SwitchThemed value disabled aria-label="On, disabled" />
        <SwitchThemed value={false} disabled aria-label="Off, disabled" />
      </Example>
      <Example title="SurfaceButton, PressableButton with two round corners, TouchableButton">
        <SurfaceButton onPress={press} innerStyle={styles.padded}>
          <Text style={styles.text}>A card</Text>
        </SurfaceButton>
        <SurfaceButton elevated onPress={press} innerStyle={styles.padded}>
          <Text style={styles.text}>A raised card</Text>
        </SurfaceButton>
        <PressableButton onPress={press} style={[styles.padded, styles.tab]}>
          <Text style={styles.text}>Pressed, it keeps its corners</Text>
        </PressableButton>
        <TouchableButton onPress={press} style={styles.padded}>
          <Text style={styles.text}>A plain row</Text>
        </TouchableButton>
      </Example>
      <Example title="VXFab" row>
        <VXFab onPress={press} />
        <VXFab onPress={press} icon="pencil" label="Write" color={palette.accent} />
      </Example>
    </>
  );
}

/**
 * spot gives the badges boxes of one size, so the count of 0 keeps its place in the row whatever
 * the badge draws. tab rounds the top corners alone, which makes it plain whether the pressed
 * state keeps to the button's shape.
 */
const styles = StyleSheet.create({
  accent: { backgroundColor: palette.accent },
  spot: { width: 56, height: 32 },
  padded: { padding: 16 },
  tab: { borderTopLeftRadius: 16, borderTopRightRadius: 16, backgroundColor: palette.surface },
  text: { color: palette.text },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
});
