/*
 * Offers the buttons for a community or an event: one row to get in, another for what members do.
 * A press in the first row dispatches a status change with the bubble's key, and the store tells
 * when the request is under way. Local state only adds which button was pressed.
 */
import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import type { AccessLevel, JoinedStatus } from '../../foundation/access';
import { REFERRER_ZEPHORA_APP } from '../../foundation/addresses';
import { ICON_INTERESTED, ICON_JOINED } from '../../foundation/icons';
import { palette } from '../../foundation/theme';
import { useTSelector } from '../../hooks/useTSelector';
import { openUrl } from '../../state/navigationActions';
import type { Bubble, Pk } from '../../state/records';
import { selectBubbleStatusIsPosting } from '../../state/selectors/core';
import { changeBubbleStatusRequest } from '../../state/slices/requestStatus';
import { BubbleNotificationMenu } from './BubbleNotificationMenu';
import { BubbleStatusMenu } from './BubbleStatusMenu';

/**
 * A way in sets just one of the two fields: events a joinedStatus, communities an accessLevel. The
 * text is also the button's React key and the mark of the pressed one, so it must differ within a
 * list.
 */
interface Way {
  text: string;
  icon: typeof ICON_INTERESTED | typeof ICON_JOINED;
  change: { joinedStatus?: JoinedStatus; accessLevel?: AccessLevel };
}

const TO_EVENT: Way[] = [
  { text: 'Interested', icon: ICON_INTERESTED, change: { joinedStatus: 'MAYBE' } },
  { text: 'Going', icon: ICON_JOINED, change: { joinedStatus: 'YES' } },
];
const TO_COMMUNITY: Way[] = [{ text: 'JOIN', icon: ICON_JOINED, change: { accessLevel: 'STANDARD' } }];

function JoinButtons({ bubbleId, ways }: { bubbleId: Pk; ways: Way[] }) {
  const dispatch = useDispatch();
  // The store's flag does not say which button started the request, so alone it would put a
  // spinner on both. After a press on "Going" only that one shows it. The remembered text stays
  // when the request ends, but has no effect until the flag is up again.
  const isPosting = useTSelector(selectBubbleStatusIsPosting);
  const [pressed, setPressed] = useState<string>();
  return ways.map(({ text, icon, change }) => (
    <Button
      key={text}
      text={text}
      icon={icon}
      loading={isPosting && pressed === text}
      onPress={() => {
        setPressed(text);
        dispatch(changeBubbleStatusRequest({ bubbleId, ...change }));
      }}
      style={styles.join}
    />
  ));
}

interface Props {
  /**
   * A filled date_start makes the bubble an event, with the two buttons "Interested" and "Going";
   * without it there is the one button "JOIN".
   */
  bubble: Bubble;
}

/** The ways into a community, for those who are not in yet. */
export const JoinBar = ({ bubble: { pk, date_start: isEvent } }: Props) => (
  <View style={styles.ways}>
    <JoinButtons bubbleId={pk} ways={isEvent ? TO_EVENT : TO_COMMUNITY} />
  </View>
);

/** What members do about their community. */
export const BubbleActionBar = memo(function BubbleActionBar({ bubble }: Props) {
  const dispatch = useDispatch();
  // The double negation below matters: an empty string before && would itself become a child of
  // the View, and React Native wants text only inside a Text.
  const { pk, info_url: website } = bubble;
  return (
    <View style={styles.bar}>
      <BubbleStatusMenu bubbleId={pk} />
      {!!website && (
        <Button
          text="Website"
          icon="web"
          mode="text"
          color={palette.text}
          onPress={() =>
            dispatch(openUrl({ url: website, inBrowser: true, params: { referrer: REFERRER_ZEPHORA_APP } }))
          }
        />
      )}
      <BubbleNotificationMenu bubbleId={pk} />
    </View>
  );
});

/**
 * Two join buttons and their gap take 138 + 8 + 138 = 284 points. In a narrower row flexShrink
 * lets them give way instead of running over the edge.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingTop: 12, paddingHorizontal: 16 },
  ways: { flexDirection: 'row', justifyContent: 'center', gap: 8 },
  join: { width: 138, flexShrink: 1 },
});
