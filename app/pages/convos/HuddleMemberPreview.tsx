/*
 * Renders a pressable line with up to three faces, the number of friends and the first names of
 * members, followed by a count of the rest. The faces are selected from the store for the given
 * huddle, and the same selection feeds both the pictures and the names, so the two agree in order.
 * The total comes from the huddle itself, not from the faces.
 */
import { memo, type ReactNode } from 'react';
import { StyleSheet, Text, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { selectFaces } from '../../Components/messages/memberFaces';
import { FaceRow } from '../../Components/peeps/FaceRow';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { isolated } from '../../foundation/visibleText';
import { nounString } from '../../foundation/wording';
import { useTSelector } from '../../hooks/useTSelector';
import { isShallowEqual } from '../../state/equality';
import { openUrl } from '../../state/navigationActions';
import type { Convo } from '../../state/records';

/**
 * Both the number of faces selected and the number subtracted from the total. It has to match the
 * three names that `namesToPreviewStr` takes apart, or the count of others would be off.
 */
const FACES = 3;

const Name = ({ children }: { children: ReactNode }) => <Text style={styles.name}>{children}</Text>;

/** Names the first members and counts the others. */
export function namesToPreviewStr([first, second, third]: string[], total: number): ReactNode {
  // The first gap ends the list, and an empty string counts as a gap. With one name or two the
  // total is ignored.
  if (!second) return first && <Name>{first}</Name>;
  if (!third)
    return (
      <>
        <Name>{first}</Name> and <Name>{second}</Name>
      </>
    );
  // A total of 15 leaves 12 others. A total below 3, such as the default 0, gives a negative
  // number, which the `> 0` check keeps out of the text.
  const others = total - FACES;
  return (
    <>
      <Name>{first}</Name>, <Name>{second}</Name>, <Name>{third}</Name>
      {others > 0 && (
        <>
          , and <Name>{`${others} ${nounString('other', others)}`}</Name>
        </>
      )}
    </>
  );
}

interface Props {
  huddle: Convo;
  /** In place of opening the list of members. */
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** Who is in a group, in one line. */
export const HuddleMemberPreview = memo(function HuddleMemberPreview({ huddle, onPress, style }: Props) {
  const dispatch = useDispatch();
  // The shallow comparison lets a new array with the same faces pass as unchanged, which spares a
  // render on unrelated store updates.
  const faces = useTSelector(state => selectFaces(state, huddle, FACES), isShallowEqual);
  const { pk, num_friends: friends, num_peeps: total = 0 } = huddle;
  // Used just when the caller passes no `onPress`.
  const openMembers = () => dispatch(openUrl({ url: `zephora://huddles/${pk}/members` }));
  return (
    <PressableOpacity onPress={onPress ?? openMembers} hitSlop={2} style={[styles.row, style]}>
      <FaceRow faces={faces.map(({ pk: id, photos }) => ({ pk: id, photo: photos?.[0] }))} overlap={8} />
      <Text numberOfLines={2} style={styles.text}>
        {!!friends && (
          <Text style={styles.friends}>
            <Name>{friends}</Name> {nounString('friend', friends)},{' '}
          </Text>
        )}
        {namesToPreviewStr(
          faces.map(({ first_name: firstName = '' }) => isolated(firstName)),
          total,
        )}
      </Text>
    </PressableOpacity>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 12, paddingBottom: 8 },
  text: { ...type.detail, flex: 1 },
  name: { fontWeight: '600' },
  friends: { color: palette.friend },
});
