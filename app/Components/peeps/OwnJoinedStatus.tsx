/*
 * Derives a label, an icon and a background from a membership, a plan or a chat, and draws them as
 * a pill. `describe` makes that choice by `_model_type`, and the component decides whether what
 * came back is enough to draw. Whoever does not belong to a plan or chat gets no pill.
 */
import { memo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { ICON_JOINED } from '../../foundation/icons';
import { palette, withAlpha } from '../../foundation/theme';
import { iconForPb, isMod, userStringForPb } from '../../state/accessLevels';
import type { Convo, PeepBubble, Plan } from '../../state/records';
import { Icon, isIconName } from '../media/Icon';

/**
 * `_model_type` tells the three apart, and narrowing on it is what lets `describe` read fields
 * that only one of them has. A caller needs to hand over just the picked fields.
 */
type Entity =
  | Pick<PeepBubble, '_model_type' | 'access_level' | 'joined_status'>
  | Pick<Plan, '_model_type' | 'is_member'>
  | Pick<Convo, '_model_type' | 'is_member'>;

const MEMBER_COLOR = withAlpha(palette.primary, 0.12);
const MOD_COLOR = withAlpha(palette.accent, 0.15);

/**
 * Undefined means there is nothing to say. A bubble gets an answer whatever its fields hold, with
 * its wording and icon taken from the shared access level helpers.
 */
function describe(entity: Entity) {
  switch (entity._model_type) {
    case 'PeepBubble':
      return {
        label: userStringForPb(entity),
        icon: iconForPb(entity),
        backgroundColor: isMod(entity.access_level) ? MOD_COLOR : MEMBER_COLOR,
      };
    // Plans and chats know only membership, without levels, so they share one look and never take
    // the mod color.
    case 'Plan':
    case 'Huddle':
      return entity.is_member
        ? { label: 'Joined', icon: ICON_JOINED, backgroundColor: MEMBER_COLOR }
        : undefined;
    default:
      return undefined;
  }
}

interface Props {
  /** The user's membership of a bubble, or a plan or group chat. */
  entity: Entity;
  iconOnly?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A pill that says how the user belongs to something. */
export const OwnJoinedStatus = memo(function OwnJoinedStatus({ entity, iconOnly = false, style }: Props) {
  const { label = '', icon = '', backgroundColor } = describe(entity) ?? {};
  // The fallbacks above turn an undefined description into empty strings, which end here. A label
  // without an icon is still drawn, unless only the icon was asked for.
  if (!icon && (iconOnly || !label)) return null;
  return (
    <View style={[styles.pill, { backgroundColor }, style]} aria-label={label}>
      {isIconName(icon) && (
        <Icon name={icon} size={16} color={palette.primary} style={!iconOnly && styles.icon} />
      )}
      {!iconOnly && <Text style={styles.label}>{label}</Text>}
    </View>
  );
});

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 6,
    paddingVertical: 4,
    borderRadius: 30,
  },
  icon: { marginRight: 4 },
  label: { color: palette.textMedium, fontSize: 11, fontWeight: '500' },
});
