/*
 * Draws one row of the settings: a title with an optional detail line, then a switch, a text and
 * an icon, each shown when its prop is given. The row keeps no state of its own, so the switch
 * moves when the caller passes a new `switchState`.
 */
import type { ReactElement } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { PressableButton } from '../../Components/Buttons/PressableButton';
import { SwitchThemed } from '../../Components/Buttons/SwitchThemed';
import { Icon, type IconName } from '../../Components/media/Icon';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';

const ICON_SIZE = 24;

export interface SettingsCellProps {
  /**
   * An element works too, but the switch then gets no accessibility label, as that is taken from
   * string titles.
   */
  title: string | ReactElement;
  detailText?: string;
  /** The row has a switch as soon as this is given. */
  switchState?: boolean;
  /**
   * Gets the wanted value, which the caller has to store and pass back as `switchState`.
   */
  toggleSwitch?: (isOn: boolean) => void;
  /** Greys the title and holds the switch; the row itself can still be pressed. */
  disabled?: boolean;
  rightText?: string;
  accessoryIcon?: IconName;
  onPress?: () => void;
  /**
   * Fires as soon as the finger touches the row, ahead of `onPress`, which waits for the release.
   */
  onPressIn?: () => void;
}

export function SettingsCell({
  title,
  detailText,
  switchState,
  toggleSwitch,
  disabled = false,
  rightText,
  accessoryIcon,
  onPress,
  onPressIn,
}: SettingsCellProps) {
  // The switch is tested against undefined and not for truth, because false is a proper state: a
  // row that is off must still show its switch. The texts are tested for truth, so empty ones take
  // no space.
  return (
    <PressableButton onPress={onPress} onPressIn={onPressIn} style={styles.row}>
      <View style={styles.texts}>
        <Text style={[styles.title, disabled && styles.disabled]}>{title}</Text>
        {!!detailText && <Text style={styles.detail}>{detailText}</Text>}
      </View>
      {switchState !== undefined && (
        <SwitchThemed
          value={switchState}
          onValueChange={toggleSwitch}
          disabled={disabled}
          aria-label={typeof title === 'string' ? title : undefined}
        />
      )}
      {!!rightText && (
        <Text numberOfLines={1} style={styles.right}>
          {rightText}
        </Text>
      )}
      {accessoryIcon && <Icon name={accessoryIcon} size={ICON_SIZE} color={palette.textMedium} />}
    </PressableButton>
  );
}

/**
 * `texts` takes the free width and pushes the rest to the right edge. It may shrink as well, so
 * that a long title wraps instead of pushing the switch or icon out of the row.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 24,
    minHeight: 56,
    paddingVertical: 16,
    backgroundColor: palette.surface,
  },
  texts: { flexGrow: 1, flexShrink: 1, gap: 2 },
  title: type.body,
  disabled: { color: palette.textDisabled },
  detail: type.detail,
  right: { ...type.detail, flexShrink: 1 },
});
