import { StyleSheet, Text } from 'react-native';

import type { IconName } from '../../Components/media/Icon';
import { MenuCell } from '../../Components/overlays/MenuCell';
import { MenuSheet } from '../../Components/overlays/MenuSheet';
import { palette } from '../../foundation/theme';
import { useGoToUrl } from '../../hooks/useGoToUrl';

interface Creatable {
  text: string;
  icon: IconName;
  url: string;
}

/** A kind gets its row together with the screen that makes it. */
const creatables: readonly Creatable[] = [
  { text: 'Group Chat', icon: 'chat', url: 'zephora://huddles/create' },
];

/** Everything that the user can make. */
export default function ContentCreationSheet() {
  const goToUrl = useGoToUrl();
  return (
    <MenuSheet>
      <Text role="heading" style={styles.title}>
        Create
      </Text>
      {creatables.map(({ text, icon, url }) => (
        <MenuCell key={text} icon={icon} title={text} onPress={() => goToUrl(url)} style={styles.row} />
      ))}
    </MenuSheet>
  );
}

const styles = StyleSheet.create({
  title: { paddingVertical: 12, color: palette.text, fontSize: 18, fontWeight: '700', textAlign: 'center' },
  row: {
    minHeight: 60,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: palette.divider,
  },
});
