/*
 * Shows badges as a strip that scrolls sideways, where pressing one opens the badge viewer with
 * that badge's whole record. `BadgeList` lays out the strip and hands each record to a
 * `BadgeCell`, which is exported and can also stand alone.
 */
import { memo } from 'react';
import { ScrollView, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { commonStyles } from '../../foundation/styles';
import { opens } from '../../navigation/helpers';
import type { Badge } from '../../state/records';
import { PressableButton } from '../Buttons/PressableButton';
import { sideways } from '../lists/sideways';
import { Image } from '../media/Image';

export const BadgeCell = memo(function BadgeCell({ badge }: { badge: Badge }) {
  return (
    <PressableButton
      role="button"
      aria-label={badge.name}
      {...opens('badgeViewerModal', { badge })}
      style={styles.cell}
    >
      <Image source={badge.image_url} contentFit="contain" style={styles.image} />
    </PressableButton>
  );
});

interface Props {
  /**
   * Left out, nothing is drawn at all; an empty array still draws the strip, with no cells in it.
   */
  badges?: Badge[];
  style?: StyleProp<ViewStyle>;
}

/** What somebody has earned, side by side. */
export const BadgeList = ({ badges, style }: Props) =>
  badges && (
    <ScrollView
      {...sideways}
      bounces={false}
      style={[styles.row, style]}
      contentContainerStyle={styles.cells}
    >
      {badges.map(badge => (
        <BadgeCell key={badge.key} badge={badge} />
      ))}
    </ScrollView>
  );

/**
 * A scroll view grows by default, and `flexGrow: 0` keeps the strip from taking the spare room of
 * its parent.
 */
const styles = StyleSheet.create({
  row: { flexGrow: 0 },
  cells: { alignItems: 'center', gap: 4 },
  cell: { ...commonStyles.elevation2, marginVertical: 2, borderRadius: 8 },
  image: { width: 24, height: 24, borderRadius: 12 },
});
