/*
 * Shows a gathering as a row over the full width, with picture, name, date, place and member
 * count. The record is looked up by its pk, and without one there is no row. GatheringIcon falls
 * back to the people when the gathering has no picture, and a press opens the conversation.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { toGatheringShortDate } from '../../foundation/dates';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectGathering } from '../../hooks/lookups';
import { openUrl } from '../../state/navigationActions';
import type { Pk } from '../../state/records';
import { PressableButton } from '../Buttons/PressableButton';
import { Icon } from '../media/Icon';
import { NumMemberView } from '../peeps/NumMemberView';
import { ConvoName } from './ConvoName';
import { GatheringIcon } from './GatheringIcon';

/** A gathering as a row. */
export const GatheringCellWide = memo(function GatheringCellWide({ gatheringPk }: { gatheringPk: Pk }) {
  const dispatch = useDispatch();
  const gathering = useSelectGathering(gatheringPk);
  if (!gathering) return null;
  // Start and place may each be missing, and their parts are then left out, the pin together with
  // the place.
  const { verified, datetime_start: start, location_name: place, is_member: isMember } = gathering;
  return (
    <PressableButton
      onPress={() => dispatch(openUrl({ url: `zephora://convos/${gatheringPk}` }))}
      style={styles.row}
    >
      <GatheringIcon gathering={gathering} size={60} />
      <View style={styles.texts}>
        <View style={styles.line}>
          <ConvoName convo={gathering} style={type.body} />
          {verified && <Icon name="check-decagram" size={14} color={palette.verified} />}
        </View>
        <View style={styles.line}>
          <Icon name="party-popper" size={16} color={palette.huddle} />
          {!!start && <Text style={styles.date}>{toGatheringShortDate(gathering)}</Text>}
          {!!place && (
            <>
              <Icon name="map-marker" size={20} color={palette.accent} />
              <Text numberOfLines={1} style={[styles.detail, styles.place]}>
                {place}
              </Text>
            </>
          )}
        </View>
        <NumMemberView numMembers={gathering.num_peeps} />
      </View>
      {isMember && <Text style={styles.detail}>Joined</Text>}
    </PressableButton>
  );
});

/**
 * In numbers: 7 + 60 + 7 = 74 is where the texts begin, as in CrewCellDiscover with 12 + 50 + 12,
 * and both pictures have their centre at 37. Changing the picture size, gap or left padding in one
 * row breaks this. The date keeps its width, so a long place is what gets cut off.
 */
const styles = StyleSheet.create({
  // The larger picture stands centred above those of group chats, the texts below one another.
  row: {
    minHeight: 80,
    paddingVertical: 6,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 7,
    paddingLeft: 7,
    paddingRight: 12,
  },
  texts: { flex: 1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  detail: type.detail,
  date: { ...type.detail, flexShrink: 0 },
  place: { flexShrink: 1 },
});
