/*
 * Draws a scrolling page of settings from plain data: sections, each with its rows, and an
 * optional footer at the end. The caller owns all state; it arrives in the rows' cell props and is
 * passed on to SettingsCell.
 */
import { Fragment, type ReactElement } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { PageScroll } from '../../Components/frame/PageScroll';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { SettingsCell, type SettingsCellProps } from './SettingsCell';

export interface SettingsRow extends SettingsCellProps {
  /**
   * Taken out before the remaining props are spread into the cell. It must be unique within its
   * section.
   */
  key: string;
}

export interface SettingsSection {
  key: string;
  /**
   * A section with neither title nor header still gets an empty band 24 high, which is what
   * separates it from the section before.
   */
  title?: string;
  /** Stands above the rows in place of the title. */
  header?: ReactElement | false;
  rows: SettingsRow[];
}

interface Props {
  sections: SettingsSection[];
  /**
   * False is allowed so that a caller can write a condition followed by && and the element.
   */
  footer?: ReactElement | false;
}

/** Rows in groups, with a gap between two groups. */
export function SettingsSections({ sections, footer }: Props) {
  // The inset becomes padding inside the scrolled content, so the last row can be scrolled clear
  // of the screen's lower edge.
  const { bottom } = useSafeAreaInsets();
  return (
    <PageScroll contentContainerStyle={{ paddingBottom: bottom }}>
      {sections.map(({ key: sectionKey, title, header, rows }) => (
        <Fragment key={sectionKey}>
          {header || (
            <View style={styles.header}>{!!title && <Text style={styles.title}>{title}</Text>}</View>
          )}
          {rows.map(({ key, ...cell }, index) => (
            <Fragment key={key}>
              {index > 0 && (
                <View style={styles.gap}>
                  <View style={styles.line} />
                </View>
              )}
              <SettingsCell {...cell} />
            </Fragment>
          ))}
        </Fragment>
      ))}
      {footer}
    </PageScroll>
  );
}

const styles = StyleSheet.create({
  header: { minHeight: 24, justifyContent: 'center' },
  title: { ...type.detail, paddingHorizontal: 24, paddingTop: 16, paddingBottom: 8 },
  gap: { backgroundColor: palette.surface, paddingLeft: 20 },
  line: { height: StyleSheet.hairlineWidth, backgroundColor: palette.outline },
});
