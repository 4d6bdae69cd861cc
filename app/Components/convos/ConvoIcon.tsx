/*
 * Chooses the picture at the start of a conversation's row from its model type. A Match shows the
 * other person, a Huddle its plan or else its members, and what remains is drawn as a crew or as a
 * dated gathering. The last two put a small column beside the members' picture.
 */
import { StyleSheet, Text, View } from 'react-native';

import { toMonthDay, toNaiveDateRepr } from '../../foundation/dates';
import { palette } from '../../foundation/theme';
import { useSelectPeep } from '../../hooks/lookups';
import type { Convo } from '../../state/records';
import { Icon } from '../media/Icon';
import { Image } from '../media/Image';
import { FriendMark } from '../peeps/FriendMark';
import { PeepAvatar } from '../peeps/PeepAvatar';
import { PlanIcon } from '../plans/PlanIcon';
import { CrewText } from './CrewText';
import { HuddleIcon } from './HuddleIcon';

interface Props {
  convo: Convo;
}

function MatchIcon({ convo }: Props) {
  // Until the person is in the store there is no picture at all, not even an empty frame.
  const peep = useSelectPeep(convo.peep);
  if (!peep) return null;
  return (
    <View style={styles.round}>
      <PeepAvatar peep={peep} size={60} />
      {convo.is_friend && <FriendMark />}
    </View>
  );
}

/** What a row has left for the pictures above the word. */
const BUBBLES_HEIGHT = 54;
/**
 * The largest edge of one picture. One gets min(38, 54) = 38, two get 27 each and three 18, so
 * that the column never grows beyond 54.
 */
const BUBBLE_SIZE = 38;

function CrewIcon({ convo }: Props) {
  const { huddle_bubbles: bubbles = [] } = convo;
  const size = Math.min(BUBBLE_SIZE, BUBBLES_HEIGHT / bubbles.length);
  return (
    <>
      <View style={styles.column}>
        {bubbles.map(({ pk, bubble }) => (
          <Image
            key={pk}
            source={bubble.icon_url ? { uri: bubble.icon_url } : null}
            contentFit="contain"
            style={{ width: size, height: size }}
          />
        ))}
        <CrewText style={styles.crew} />
      </View>
      <HuddleIcon huddle={convo} size={50} memberCountVisible />
    </>
  );
}

/**
 * Takes icon and datetime_start out of the record, so HuddleIcon gets a new object without them on
 * each render and can't draw the gathering's icon a second time.
 */
const DatedIcon = ({ convo: { icon, datetime_start: start, ...convo } }: Props) => (
  <>
    <View style={styles.column}>
      {icon ? (
        <Image source={{ uri: icon }} style={styles.gathering} />
      ) : (
        <Icon name="party-popper" size={28} color={palette.huddle} />
      )}
      {!!start && <Text style={styles.date}>{toMonthDay(toNaiveDateRepr(start))}</Text>}
    </View>
    <HuddleIcon huddle={convo} size={60} memberCountVisible />
  </>
);

/** Tells at a glance what kind of conversation it is, and with whom. */
export function ConvoIcon({ convo }: Props) {
  // plan_primary matters for a Huddle alone; for other kinds is_crew decides.
  const { _model_type: type, plan_primary: planId } = convo;
  if (type === 'Match') return <MatchIcon convo={convo} />;
  if (type === 'Huddle')
    return planId ? (
      <PlanIcon planId={planId} style={styles.plan} />
    ) : (
      <HuddleIcon huddle={convo} size={60} memberCountVisible style={styles.round} />
    );
  return convo.is_crew ? <CrewIcon convo={convo} /> : <DatedIcon convo={convo} />;
}

/**
 * A plan is 64 wide, and a round picture of 60 has a margin of 2 on both sides, which adds up to
 * the same.
 */
const styles = StyleSheet.create({
  column: { alignItems: 'center', marginRight: 6 },
  crew: { fontSize: 11 },
  gathering: { width: 28, height: 28 },
  date: { color: palette.textMedium, fontSize: 13 },
  plan: { width: 64 },
  // As wide as a plan's, so that all names of a list begin on one line.
  round: { marginHorizontal: 2 },
});
