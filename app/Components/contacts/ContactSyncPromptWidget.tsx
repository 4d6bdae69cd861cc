/*
 * Draws a faded row of made-up contacts with a line of text and a button above it. The labels are
 * drawn at random when the widget mounts and again when the app comes to the foreground. The
 * button either starts the permission request itself or leads to the friend inviter, depending on
 * `canRequestPermissions`, and shows a spinner state while contacts are being uploaded.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { memo, useState } from 'react';
import {
  Image,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
  type ImageSourcePropType,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { useDispatch } from 'react-redux';

import { anyOf } from '../../foundation/chance';
import { zephoraOko1 } from '../../foundation/images';
import { CONTACT_PROMPT_HEIGHT } from '../../foundation/styles';
import { palette, storyGradients } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useOnAppForeground } from '../../hooks/appState';
import { useTSelector } from '../../hooks/useTSelector';
import { pushRoute } from '../../state/navigationActions';
import { requestContactPermissionsAction } from '../../state/slices/contacts';
import { Button } from '../Buttons/Button';

/**
 * The labels also serve as React keys, so no two may be equal.
 */
const LABELS = [
  'gym buddy',
  'old roomie',
  'taco truck friend',
  'that one neighbor',
  'festival bestie',
  'karaoke partner',
  'cousin who dances',
  'do NOT answer',
  'Kit (maybe??)',
  'dj from saturday',
];
/**
 * May not exceed the number of labels, since each one drawn is taken out of the pool.
 */
const SHOWN = 5;
/**
 * Taken off on both sides: an image of 50 leaves 44 for the picture, and the gradient shows around
 * it.
 */
const RING = 3;
/**
 * The space kept free at each side of the screen: a window 360 wide allows a widget of 344.
 */
const EDGE = 8;

/** Five of the labels, in any order. */
function drawLabels(): string[] {
  // A copy, because `splice` removes what it draws; working on `LABELS` itself would empty it
  // after two draws. Removing each label is also what keeps the five distinct.
  const left = [...LABELS];
  return Array.from({ length: SHOWN }, () => left.splice(left.indexOf(anyOf(left)), 1)[0]);
}

interface CellProps {
  name: string;
  image: ImageSourcePropType;
  imageSize?: number;
}

/** Somebody whom the user may know. */
const ContactSyncPromptCell = memo(function ContactSyncPromptCell({
  name,
  image,
  imageSize = 50,
}: CellProps) {
  // Drawn once per mounted cell, so that the colours don't jump on a rerender. A new label brings
  // a new key, and with it a new cell and a new draw.
  const [colors] = useState(() => anyOf(storyGradients));
  const inner = imageSize - 2 * RING;
  return (
    <View style={styles.cell}>
      <View style={[styles.circle, { width: imageSize, height: imageSize, borderRadius: imageSize / 2 }]}>
        <LinearGradient colors={colors} start={START} end={END} style={StyleSheet.absoluteFill} />
        <Image source={image} tintColor={palette.textMedium} style={{ width: inner, height: inner }} />
      </View>
      <Text numberOfLines={2} style={styles.label}>
        {name}
      </Text>
      <View style={styles.shade} />
    </View>
  );
});

/**
 * Read only when a cell renders, by which time the module has run to its end, so standing below
 * the component does no harm. The gradient runs from the top left to the bottom right.
 */
const START = { x: 0, y: 0 };
const END = { x: 1, y: 1 };

interface Props {
  /** Asks for the contacts at once, and doesn't lead to the page that does. */
  canRequestPermissions?: boolean;
  /** The contacts come to the list below it, so that nobody is led away from inviting them. */
  isAboveContacts?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Shows what the address book is good for, and asks to read it. */
export const ContactSyncPromptWidget = memo(function ContactSyncPromptWidget({
  canRequestPermissions = false,
  isAboveContacts = false,
  style,
}: Props) {
  const dispatch = useDispatch();
  const isUploading = useTSelector(state => state.contacts.isUploading);
  // The function itself is passed, not its result, so React calls it for the first render only.
  const [labels, setLabels] = useState(drawLabels);
  const { width } = useWindowDimensions();
  useOnAppForeground(() => setLabels(drawLabels()));
  // `isAboveContacts` matters only in the first branch, where it turns off the navigation that
  // would follow success.
  const sync = () =>
    dispatch(
      canRequestPermissions
        ? requestContactPermissionsAction({ navigateOnSuccess: !isAboveContacts })
        : pushRoute('friendInviter'),
    );
  return (
    // A row that scrolls would make it wider than the screen.
    <View style={[styles.widget, { maxWidth: width - 2 * EDGE }, style]}>
      <View style={styles.row} aria-hidden>
        {labels.map(label => (
          <ContactSyncPromptCell key={label} name={label} image={zephoraOko1} />
        ))}
      </View>
      <View style={styles.overlay}>
        <Text style={styles.text}>See who you know is on Zephora. We&apos;ll never text them.</Text>
        <Button text="Sync Contacts" compact loading={isUploading} onPress={sync} />
      </View>
    </View>
  );
});

/**
 * The cells don't shrink: five of 80 make 400, which in a widget 344 wide runs over by 28 on each
 * side. Centring spreads that evenly and `overflow: 'hidden'` cuts it off. The overlay comes after
 * the row, so it is painted above the shaded cells.
 */
const styles = StyleSheet.create({
  widget: { overflow: 'hidden', borderRadius: 8 },
  row: { flexDirection: 'row', justifyContent: 'center', opacity: 0.7 },
  cell: {
    flexShrink: 0,
    width: 80,
    height: CONTACT_PROMPT_HEIGHT,
    alignItems: 'center',
    paddingTop: 12,
    gap: 4,
  },
  circle: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden', opacity: 0.2 },
  label: { ...type.caption, textAlign: 'center' },
  shade: { ...StyleSheet.absoluteFill, backgroundColor: '#00000066' },
  overlay: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 12,
  },
  text: { ...type.caption, color: palette.text, fontWeight: '600', textAlign: 'center' },
});
