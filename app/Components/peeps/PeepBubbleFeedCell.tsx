/*
 * Draws a line of news from a membership record: the person's photo and name, what they did, when,
 * and a small cell of the bubble concerned. Photo and name lead to the person by the same handler,
 * while the bubble's cell gets only the bubble's key. The row vanishes if the person is not found
 * or inactive, or if the membership has ended.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { WINDOW_WIDTH } from '../../foundation/styles';
import { palette, withAlpha } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectPeep } from '../../hooks/lookups';
import { openUrl } from '../../state/navigationActions';
import type { PeepBubble } from '../../state/records';
import { BubbleCellSmall } from '../bubbles/BubbleCellSmall';
import { TimeAgoText } from '../texts/TimeAgoText';
import { PeepAvatar } from './PeepAvatar';
import { PeepName } from './PeepName';

/** A longer name would take a second line, and with it the room of what the person did and when. */
const NAME_LIMIT = WINDOW_WIDTH < 360 ? 10 : 12;

/**
 * No status gives "joined", `YES` gives "going to", and whatever other status there is gives
 * "interested in". A new status would therefore read as mere interest until it gets a case here.
 */
function verbFor({ joined_status: status }: PeepBubble): string {
  if (!status) return 'joined';
  return status === 'YES' ? 'going to' : 'interested in';
}

/** Somebody has joined a community, or wants to go to a festival. */
export const PeepBubbleFeedCell = memo(function PeepBubbleFeedCell({
  peepBubble,
}: {
  peepBubble: PeepBubble;
}) {
  const { pk, bubble, updated_on: updatedOn } = peepBubble;
  const dispatch = useDispatch();
  const peep = useSelectPeep(peepBubble.peep);
  // The record can outlive the membership, so `UNJOINED` has to be checked as well as the person.
  if (!peep || peep._inactive || peepBubble.access_level === 'UNJOINED') return null;
  // A record with pk 5 sends the referrer `PeepBubble|5`, naming the piece of news that led to the
  // person.
  const openPeep = () =>
    dispatch(openUrl({ url: `zephora://peeps/${peep.pk}`, params: { referrer: `PeepBubble|${pk}` } }));
  // Both props have the row drawn into one bitmap, on iOS and on Android, so that scrolling moves
  // a finished picture.
  return (
    <View shouldRasterizeIOS renderToHardwareTextureAndroid style={styles.row}>
      <PeepAvatar peep={peep} size={40} onPress={openPeep} />
      <Text numberOfLines={3} style={styles.text}>
        <PeepName peep={peep} nameOnly truncateAtNumChars={NAME_LIMIT} fontSize={16} onPress={openPeep} />{' '}
        {verbFor(peepBubble)}
        {'\n'}
        {updatedOn && <TimeAgoText timeIso={updatedOn} style={styles.time} />}
      </Text>
      <BubbleCellSmall bubbleId={bubble} bottomRowVisible={false} style={styles.bubble} />
    </View>
  );
});

/**
 * The text stops at 140 and the bubble takes what is left, but not below 136. In `text`, size and
 * color must follow the spread of `type.detail`, or its values would win.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    margin: 4,
    padding: 8,
    gap: 8,
    backgroundColor: withAlpha('white', 0.05),
  },
  text: { ...type.detail, flexShrink: 1, maxWidth: 140, color: palette.text },
  time: { color: palette.textMedium },
  // A community's name has mostly one word that long.
  bubble: { flex: 1, width: 'auto', minWidth: 136 },
});
