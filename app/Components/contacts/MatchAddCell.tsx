/*
 * Draws a chat partner as a row with an unread dot, photo, name and the day they connected. The
 * chat's id leads to the match, and the match to the person. Pressing the row opens that person's
 * profile, while an "Add" button appears only where `OnSelectPeepContext` provides a handler.
 */
import { memo, useContext } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { OnSelectPeepContext } from '../../foundation/contexts';
import { toMessageDateString } from '../../foundation/dates';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectMatch, useSelectPeep } from '../../hooks/lookups';
import { openUrl } from '../../state/navigationActions';
import type { Pk } from '../../state/records';
import { Button } from '../Buttons/Button';
import { PressableButton } from '../Buttons/PressableButton';
import { CroppedPhoto } from '../media/CroppedPhoto';
import { PeepName } from '../peeps/PeepName';
import { TimeAgoText } from '../texts/TimeAgoText';

interface Props {
  convoPk: Pk;
  style?: StyleProp<ViewStyle>;
}

/** Somebody with whom the user has a chat, to be added to something. */
export const MatchAddCell = memo(function MatchAddCell({ convoPk, style }: Props) {
  const dispatch = useDispatch();
  // Gets the person's pk, not that of the chat, so a handler must not take it for a `convoPk`.
  const onSelect = useContext(OnSelectPeepContext);
  const match = useSelectMatch(convoPk);
  // Hooks can't be skipped, so this one runs with undefined while the match is missing, and the
  // check for both records follows after it.
  const peep = useSelectPeep(match?.peep);
  if (!match || !peep) return null;
  return (
    <PressableButton
      role="article"
      aria-label={peep.first_name}
      onPress={() => dispatch(openUrl({ url: `zephora://peeps/${peep.pk}` }))}
      style={[styles.row, style]}
    >
      <View style={[styles.dot, match.has_seen === false && styles.unseen]} />
      <CroppedPhoto photo={peep.photos?.[0]} style={styles.photo} />
      <View style={styles.texts}>
        <View style={styles.top}>
          <PeepName peep={peep} numberOfLines={1} style={styles.name} />
          {!!match.updated_on && <TimeAgoText timeIso={match.updated_on} style={type.caption} />}
        </View>
        {!!match.created_on && (
          <Text numberOfLines={2} style={type.detail}>
            Connected {toMessageDateString(match.created_on)}
          </Text>
        )}
      </View>
      {onSelect && (
        <Button text="Add" compact mode="outlined" color={palette.text} onPress={() => onSelect(peep.pk)} />
      )}
    </PressableButton>
  );
});

/**
 * The dot has its size in any case and gets a colour only when `has_seen` is exactly false. Seen
 * and unseen rows therefore line up, and a match without that field counts as seen. The row's
 * fixed height of 70 leaves room for the photo of 50, whose radius of 25 makes it a circle.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, height: 70, paddingHorizontal: 8 },
  dot: { width: 8, height: 8, borderRadius: 4 },
  unseen: { backgroundColor: palette.accent },
  photo: { width: 50, height: 50, borderRadius: 25 },
  texts: { flex: 1 },
  top: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flex: 1 },
});
