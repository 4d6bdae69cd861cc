import { StyleSheet } from 'react-native';

import { CroppedPhoto } from '../../Components/media/CroppedPhoto';
import { HuddleIcon } from '../../Components/convos/HuddleIcon';
import { NumMemberView } from '../../Components/peeps/NumMemberView';
import { OwnJoinedStatus } from '../../Components/peeps/OwnJoinedStatus';
import { PeepAvatar } from '../../Components/peeps/PeepAvatar';
import { PeepName } from '../../Components/peeps/PeepName';
import { PlanName } from '../../Components/plans/PlanName';
import { TimeAgoText } from '../../Components/texts/TimeAgoText';
import { nowIso } from '../../foundation/clock';
import { palette } from '../../foundation/theme';
import { Example } from './Example';
import {
  brokenPhoto,
  faceless,
  groups,
  june,
  longName,
  longPlan,
  mara,
  photo,
  seenStory,
  story,
  theo,
} from './samples';

const openedIso = nowIso();

export const PeopleExamples = () => (
  <>
    <Example title="PeepAvatar: new story, seen story and friend, none, no photo, small, large" row>
      <PeepAvatar peep={mara} onPress={() => {}} />
      <PeepAvatar peep={theo} showFriendIcon />
      <PeepAvatar peep={june} />
      <PeepAvatar peep={faceless} />
      <PeepAvatar peep={mara} size={32} />
      <PeepAvatar peep={mara} size={84} />
    </Example>
    <Example title="CroppedPhoto: filled, missing, broken, upper part only" row>
      <CroppedPhoto photo={photo(6)} style={styles.tile} />
      <CroppedPhoto style={styles.tile} />
      <CroppedPhoto photo={brokenPhoto} style={styles.tile} />
      <CroppedPhoto photo={photo(7)} squishFromTop style={styles.low} />
    </Example>
    <Example title="HuddleIcon: three, two, one and no photos; with its members" row>
      {groups.map(group => (
        <HuddleIcon key={group.pk} huddle={group} memberCountVisible size={64} />
      ))}
    </Example>
    <Example title="PeepName: line, two lines, name only, shortened, long">
      <PeepName peep={mara} />
      <PeepName peep={mara} separateLines fontSize={20} />
      <PeepName peep={theo} nameOnly boldName={false} onPress={() => {}} />
      <PeepName peep={longName} truncateAtNumChars={18} />
      <PeepName peep={longName} numberOfLines={1} />
    </Example>
    <Example title="PlanName: named, unnamed, long">
      <PlanName plan={story} />
      <PlanName plan={seenStory} />
      <PlanName plan={longPlan} />
    </Example>
    <Example title="NumMemberView, OwnJoinedStatus, TimeAgoText" row>
      <NumMemberView numMembers={12} />
      <NumMemberView numMembers={240} numFriends={3} />
      <OwnJoinedStatus entity={seenStory} />
      <OwnJoinedStatus entity={{ _model_type: 'PeepBubble', access_level: 'OWNER' }} />
      <OwnJoinedStatus entity={seenStory} iconOnly />
      <TimeAgoText timeIso={openedIso} style={styles.time} />
    </Example>
  </>
);

const styles = StyleSheet.create({
  tile: { width: 72, height: 72, borderRadius: 12 },
  low: { width: 96, height: 48, borderRadius: 12 },
  time: { color: palette.textMedium },
});
