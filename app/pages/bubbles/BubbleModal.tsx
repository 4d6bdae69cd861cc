/*
 * Presents a bubble on a modal card with a join bar as its footer, and moves on to the bubble's
 * own page once the user has access. Access is read from the store, so JoinBar needs no callback:
 * when the user's status changes there, the effect closes the card and opens the bubble.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { fetchBubbleSingle } from '../../api/endpoints/bubbles';
import { AwaitedRecord } from '../../Components/lists/AwaitedRecord';
import { ModalCard } from '../../Components/overlays/ModalCard';
import { useSelectBubble, useSelectOwnPbStatus } from '../../hooks/lookups';
import { useCloseScreen } from '../../hooks/useCloseScreen';
import { useEffectEvent } from '../../hooks/useEffectEvent';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import type { ScreenProps } from '../../navigation/screenProps';
import { canAccessWithAccessLevel } from '../../state/accessLevels';
import { openUrl } from '../../state/navigationActions';
import { JoinBar } from './BubbleActionBar';
import { BubbleInfoHeader } from './BubbleInfoHeader';

/** Tells outsiders what a community is about, and lets them in. */
export default function BubbleModal({ route }: ScreenProps<'bubbleModal'>) {
  const { bubbleId } = route.params;
  const dispatch = useDispatch();
  const bubble = useSelectBubble(bubbleId);
  const fetch = useRecordFetch(fetchBubbleSingle, {
    bubbleId,
    includeFriends: true,
    includeNumFriends: true,
  });
  const closeCard = useCloseScreen();
  const hasAccess = canAccessWithAccessLevel(useSelectOwnPbStatus(bubbleId).accessLevel);
  // The bubble is opened only if closeCard reports success, so a card that could not be closed
  // does not lead anywhere. As an effect event, it can use the current bubbleId and closeCard
  // without making the effect depend on them.
  const enter = useEffectEvent(() => {
    if (closeCard()) dispatch(openUrl({ url: `zephora://bubbles/${bubbleId}` }));
  });
  // It also runs on mount, so those who already have access are sent straight on. With hasAccess
  // as the sole dependency, later renders do not enter again.
  useEffect(() => {
    if (hasAccess) enter();
  }, [hasAccess]);

  return (
    <ModalCard
      aria-label={bubble?.display_name || 'Community'}
      hasCloseButton
      width="92%"
      contentStyle={styles.content}
      footer={bubble && <JoinBar bubble={bubble} />}
    >
      {bubble ? (
        <BubbleInfoHeader bubble={bubble} asCard />
      ) : (
        <View style={styles.empty}>
          <AwaitedRecord fetch={fetch} />
        </View>
      )}
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  content: { padding: 0 },
  empty: { minHeight: 240, justifyContent: 'center' },
});
