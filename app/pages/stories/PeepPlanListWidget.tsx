/*
 * Shows tagged people and phone contacts in a sideways strip and, when `onChange` is given, lets
 * the user remove them or tag more. The parent owns the list: removing and tagging both build a
 * new one for `onChange`, and the strip changes when new props come back. Choosing happens on the
 * friendChooser screen, which deals in keys, so views are turned into keys on the way there and
 * back into views on return. Each cell finds its person or contact in the store by the ids in its
 * view.
 */
import { memo, useState } from 'react';
import { Platform, ScrollView, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { ContactRecordImage } from '../../Components/contacts/ContactRecordImage';
import { GoesFirst } from '../../Components/lists/GoesFirst';
import { sideways } from '../../Components/lists/sideways';
import { Icon } from '../../Components/media/Icon';
import { PeepAvatar } from '../../Components/peeps/PeepAvatar';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useComponentWidth } from '../../hooks/layout';
import { useCurrentPeepPk, useRecord, useSelectPeep } from '../../hooks/lookups';
import { navigate } from '../../navigation/helpers';
import { isEqual } from '../../state/equality';
import { openUrl } from '../../state/navigationActions';
import type { PeepPlanView } from '../../state/planTimes';
import { keyOfView, viewOfKey, withTagged } from './storyForm';

interface CellProps {
  peepPlanView: PeepPlanView;
  /**
   * Without it the cell has no remove button.
   */
  onPressRemove?: (view: PeepPlanView) => void;
  avatarSize: number;
}

/** Somebody who is tagged: a person here, or a phone contact. */
export const ChildPeepPlanCell = memo(function ChildPeepPlanCell({
  peepPlanView,
  onPressRemove,
  avatarSize,
}: CellProps) {
  const dispatch = useDispatch();
  const peep = useSelectPeep(peepPlanView.peep);
  const contact = useRecord('peepContacts', peepPlanView.peep_contact);
  // The user's own cell gets no remove button, even in a list that can be changed.
  const isOwn = useCurrentPeepPk() === peepPlanView.peep;
  // With neither record in the store there is nothing to draw. The return has to stay below the
  // hooks, which must run in the same order on every render.
  if (!peep && !contact) return null;
  const name = peep?.first_name ?? contact?.given_name ?? '';
  // A contact without a person behind it has no profile to open. `openPeep` is then empty, which
  // also disables the pressable.
  const openPeep = peep && (() => dispatch(openUrl({ url: `zephora://peeps/${peep.pk}` })));
  return (
    <View style={styles.cell}>
      <View>
        <PressableOpacity disabled={!openPeep} onPress={openPeep ?? undefined} aria-label={name}>
          {peep ? (
            <PeepAvatar peep={peep} size={avatarSize} canShowStory={false} />
          ) : (
            contact && <ContactRecordImage peepContact={contact} imageSize={avatarSize} />
          )}
        </PressableOpacity>
        {onPressRemove && !isOwn && (
          <OkoIconButton
            icon="close-circle"
            label={`Remove ${name}`}
            size={18}
            onPress={() => onPressRemove(peepPlanView)}
            style={styles.remove}
          />
        )}
      </View>
      <Text numberOfLines={1} style={styles.name} aria-hidden>
        {name}
      </Text>
    </View>
  );
});

interface Props {
  peepPlanViews: readonly PeepPlanView[];
  /** Without it the people can only be looked at. */
  onChange?: (views: PeepPlanView[]) => void;
  avatarSize?: number;
  style?: StyleProp<ViewStyle>;
}

/** The people of a story. */
export const PeepPlanListWidget = memo(function PeepPlanListWidget({
  peepPlanViews,
  onChange,
  avatarSize = 54,
  style,
}: Props) {
  // Leaves out whatever `isEqual` matches, so equal duplicates go together. Without `onChange` it
  // stays undefined, and that is what keeps the remove buttons out of the cells.
  const remove =
    onChange && ((removed: PeepPlanView) => onChange(peepPlanViews.filter(view => !isEqual(view, removed))));
  const tag = () =>
    navigate('friendChooser', {
      preselectedEntityKeys: peepPlanViews.map(keyOfView),
      // The chosen keys are combined with the list as it was when the chooser was opened, because
      // this callback holds the `peepPlanViews` of that render.
      onChooseEntities: keys => onChange?.(withTagged(peepPlanViews, keys.map(viewOfKey))),
    });
  const [room, onRoom] = useComponentWidth();
  // The scroll view reports width and height of its content; the setter takes just the first,
  // which is the length of a sideways strip.
  const [length, setLength] = useState(0);
  // Content of 420 in a room of 360 can scroll, content of 300 cannot. As long as `room` is null,
  // the strip counts as fitting.
  const isLonger = room !== null && length > room;
  return (
    <GoesFirst canScroll={isLonger}>
      <ScrollView
        {...sideways}
        onLayout={onRoom}
        onContentSizeChange={setLength}
        // Else it would keep a finger that turns to the next story.
        scrollEnabled={isLonger || Platform.OS === 'web'}
        style={[styles.strip, !isLonger && styles.still, style]}
      >
        <View style={styles.row}>
          {peepPlanViews.map(view => (
            <ChildPeepPlanCell
              key={`${view.peep ?? ''}|${view.peep_contact ?? ''}`}
              peepPlanView={view}
              onPressRemove={remove}
              avatarSize={avatarSize}
            />
          ))}
          {onChange && (
            <PressableOpacity onPress={tag} style={styles.cell}>
              <View
                style={[styles.add, { width: avatarSize, height: avatarSize, borderRadius: avatarSize / 2 }]}
              >
                <Icon name="plus" size={24} color={palette.text} />
              </View>
              <Text style={styles.name}>Tag Friends</Text>
            </PressableOpacity>
          )}
        </View>
      </ScrollView>
    </GoesFirst>
  );
});

/**
 * On the web scrolling stays enabled, so a strip that fits is held still by `overflow: clip`,
 * which forbids scrolling altogether. The negative offsets of `remove` let the button stick out
 * over the corner of the picture.
 */
const styles = StyleSheet.create({
  strip: { flexGrow: 0 },
  still: { ...(Platform.OS === 'web' && { overflowX: 'clip', overflowY: 'clip' }) } as ViewStyle,
  row: { flexDirection: 'row', gap: 12, paddingTop: 8 },
  cell: { alignItems: 'center', gap: 4, maxWidth: 100 },
  name: { ...type.caption, color: palette.text },
  add: { alignItems: 'center', justifyContent: 'center', borderWidth: 1, borderColor: palette.text },
  remove: { position: 'absolute', top: -12, right: -10 },
});
