/*
 * Builds the bar above a bubble's pages from little more than the bubble's id, reading the record
 * and the user's membership from the store. Each part depends on what has arrived so far, so the
 * bar can be drawn before the bubble is there and fills up afterwards.
 */
import { memo } from 'react';
import { StyleSheet } from 'react-native';

import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { AppbarContent, Navbar } from '../../Components/frame/Navbar';
import { OkoActivityIndicator } from '../../Components/lists/OkoActivityIndicator';
import { DiruvaButton } from '../../Components/peeps/DiruvaButton';
import { ICON_SHARE } from '../../foundation/icons';
import { useSelectBubble } from '../../hooks/lookups';
import { useMemoSelector } from '../../hooks/useTSelector';
import { opens } from '../../navigation/helpers';
import { openBubbleShare } from '../../navigation/sharing';
import type { Pk } from '../../state/records';
import { makeSelectPbForBubblePk } from '../../state/selectors/memberships';

interface Props {
  bubbleId: Pk;
  /** The community is on its way. */
  isLoading: boolean;
  /** In place of the community's name. */
  title?: string;
  /** Leads to the info page; without it the community can be shared. */
  showInfoButton?: boolean;
}

/** The bar above a community's pages. */
export const BubbleToolbar = memo(function BubbleToolbar({
  bubbleId,
  isLoading,
  title,
  showInfoButton = false,
}: Props) {
  // May be undefined at first. The title is then empty unless one was passed in, and a press on
  // Share does nothing.
  const bubble = useSelectBubble(bubbleId);
  // The mod tools button depends on the can_moderate flag of this membership, so without a
  // membership there is no button.
  const membership = useMemoSelector(makeSelectPbForBubblePk, { bubbleId });
  // The spinner needs both a running fetch and a missing name, so refreshing a known bubble shows
  // none. The count of received crushes is tested with !! because a plain 0 before && would be
  // rendered as a bare number, which React Native does not take outside Text.
  return (
    <Navbar hasBottomBorder={false}>
      <AppbarContent title={title ?? bubble?.display_name ?? ''} titleStyle={styles.title} />
      {isLoading && !bubble?.display_name && <OkoActivityIndicator size={24} />}
      {/* It comes last, and must not move the others. */}
      {!!bubble?.num_pcrushes_received && <DiruvaButton bubbleId={bubbleId} compact style={styles.heys} />}
      {membership?.can_moderate && (
        <OkoIconButton icon="account-multiple" label="Mod tools" {...opens('bubbleModTools', { bubbleId })} />
      )}
      {showInfoButton ? (
        <OkoIconButton icon="newspaper-variant" label="Info" {...opens('bubbleInfo', { bubbleId })} />
      ) : (
        <OkoIconButton
          icon={ICON_SHARE}
          label="Share"
          onPress={() => bubble && void openBubbleShare(bubble)}
        />
      )}
    </Navbar>
  );
});

const styles = StyleSheet.create({
  title: { fontSize: 20, lineHeight: 24 },
  heys: { paddingHorizontal: 10, paddingVertical: 4 },
});
