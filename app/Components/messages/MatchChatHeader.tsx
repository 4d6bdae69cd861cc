/*
 * Draws the head of a chat between two people: the other one's avatar, how and when the two came
 * together, their mutual friends if there are any, and a button to the profile. The match holds
 * only the key of the other person, whose record is looked up in the store. Avatar and button
 * share one way to the profile, while the mutual friends are reached by dispatching an address of
 * the app.
 */
import { memo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { isolated } from '../../foundation/visibleText';
import { nounString } from '../../foundation/wording';
import { useSelectPeep } from '../../hooks/lookups';
import { navigate } from '../../navigation/helpers';
import { openUrl } from '../../state/navigationActions';
import type { Convo } from '../../state/records';
import { Button } from '../Buttons/Button';
import { PressableOpacity } from '../Buttons/PressableOpacity';
import { PeepAvatar } from '../peeps/PeepAvatar';
import { TimeAgoText } from '../texts/TimeAgoText';

interface Props {
  match: Convo;
  style?: StyleProp<ViewStyle>;
}

/** Where a talk between two people began. */
export const MatchChatHeader = memo(function MatchChatHeader({ match, style }: Props) {
  const dispatch = useDispatch();
  const peep = useSelectPeep(match.peep);
  // The record may not be there, and everything below reads from it. The hooks have to stay above
  // this return, or their number would change between renders.
  if (!peep) return null;
  // The referrer names the chat one came from: a match with pk 12 gives Convo|12.
  const openProfile = () =>
    navigate('peepDetailExtended', { peepId: peep.pk, referrer: `Convo|${match.pk}` });
  // May be undefined or 0. The double negation below turns both into false, as React Native fails
  // on a bare 0 outside a Text.
  const mutuals = peep.num_mutual_friends;
  return (
    <View style={[styles.header, style]} pointerEvents="box-none">
      <PeepAvatar peep={peep} size={180} canShowStory={false} imageFull onPress={openProfile} />
      <Text style={styles.beginning}>
        You {match.is_friend ? 'became friends' : 'connected'} with {isolated(peep.first_name)}{' '}
        <TimeAgoText timeIso={match.created_on ?? ''} />
      </Text>
      {!!mutuals && (
        <PressableOpacity
          hasHitSlop
          onPress={() => dispatch(openUrl({ url: `zephora://peeps/${peep.pk}/friends` }))}
        >
          <Text style={styles.mutuals}>{`${mutuals} ${nounString('mutual friend', mutuals)}`}</Text>
        </PressableOpacity>
      )}
      <Button text="VIEW PROFILE" mode="outlined" color="white" compact onPress={openProfile} />
    </View>
  );
});

/**
 * In mutuals the spread comes first, so that the colour and weight after it win.
 */
const styles = StyleSheet.create({
  header: { alignItems: 'center', gap: 8, paddingTop: 16, paddingHorizontal: 24, paddingBottom: 16 },
  beginning: { color: palette.text, fontSize: 15, textAlign: 'center' },
  mutuals: { ...type.detail, color: palette.friend, fontWeight: '500' },
});
