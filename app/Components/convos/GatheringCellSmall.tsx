/*
 * Shows a gathering as a card of fixed width with picture, name, date, place and number of people.
 * It looks the record up by its pk, draws nothing while there is none, and opens the gathering's
 * conversation when pressed.
 */
import { memo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { toGatheringShortDate } from '../../foundation/dates';
import { palette, theme } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { isolated } from '../../foundation/visibleText';
import { useSelectGathering } from '../../hooks/lookups';
import { openUrl } from '../../state/navigationActions';
import type { Pk } from '../../state/records';
import { PressableButton } from '../Buttons/PressableButton';
import { NumMemberView } from '../peeps/NumMemberView';
import { GatheringIcon } from './GatheringIcon';

interface Props {
  gatheringId: Pk;
  style?: StyleProp<ViewStyle>;
}

/** A gathering as a card. */
export const GatheringCellSmall = memo(function GatheringCellSmall({ gatheringId, style }: Props) {
  // The hooks run ahead of the early return, which keeps their order the same whether or not the
  // gathering is loaded.
  const dispatch = useDispatch();
  const gathering = useSelectGathering(gatheringId);
  if (!gathering) return null;
  const { name, location_name: place, is_member: isMember } = gathering;
  // Friends are counted here beside the members. The name may take two lines on phones of any
  // width, unlike ConvoName, which allows the second only on narrow ones.
  return (
    <PressableButton
      onPress={() => dispatch(openUrl({ url: `zephora://convos/${gatheringId}` }))}
      style={[styles.card, style]}
    >
      <View style={styles.top}>
        <GatheringIcon gathering={gathering} size={32} />
        <Text numberOfLines={2} style={styles.name}>
          {isolated(name)}
        </Text>
      </View>
      <Text style={styles.detail}>{`${toGatheringShortDate(gathering)} · ${place ?? ''}`}</Text>
      <NumMemberView numMembers={gathering.num_peeps} numFriends={gathering.num_friends} />
      {isMember && <Text style={styles.joined}>joined</Text>}
    </PressableButton>
  );
});

/**
 * Colour and weight follow the spread because they replace what the shared text styles may set.
 */
const styles = StyleSheet.create({
  card: { width: 180, gap: 4, padding: 8, borderRadius: theme.roundness, backgroundColor: palette.surface },
  top: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { ...type.detail, flex: 1, color: palette.gathering, fontWeight: '500' },
  detail: type.detail,
  joined: { ...type.caption, color: palette.accent },
});
