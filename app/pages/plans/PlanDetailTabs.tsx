import { createContext, useContext, useState } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { TopTabBar, TopTabs, type TabsOf } from '../../Components/frame/TopTabs';
import { MessageList } from '../../Components/messages/MessageList';
import PotentialsPage from '../../Components/potentials/PotentialsPage';
import { PlanDetailContext } from '../../foundation/contexts';
import { FONT_EMO_SEMIBOLD } from '../../foundation/fonts';
import { commonStyles } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { useSelectHuddle, useSelectPlan } from '../../hooks/lookups';
import { useSheetSnap } from '../../hooks/mapSheet';
import type { ScreenProps } from '../../navigation/screenProps';
import type { Pk } from '../../state/records';
import { canLookInside } from './PlanDetailOverlay';

const ChatOnItsWayContext = createContext(false);

/**
 * An event's chat, for those who have joined and once they are enough: behind the cover the keyboard would still write in
 * it, and what people write to one another is not even loaded for somebody else.
 */
function useOpenHuddle() {
  const plan = useSelectPlan(useContext(PlanDetailContext));
  const huddle = useSelectHuddle(plan?.huddle_primary);
  return plan && canLookInside(plan, huddle) ? huddle : null;
}

function PlanMessageList() {
  const huddle = useOpenHuddle();
  const isOnItsWay = useContext(ChatOnItsWayContext);
  // Beside a phone's keyboard the part that it shows otherwise has room for the event's head alone.
  const showWholeSheet = useSheetSnap('94%');
  return (
    huddle && (
      <MessageList
        convoPk={huddle.pk}
        isConvoOnItsWay={isOnItsWay}
        onFocusInput={showWholeSheet}
        overflowVisible
        style={commonStyles.flex}
      />
    )
  );
}

const PlanPotentials = (props: ScreenProps<'planPotentials'>) =>
  useOpenHuddle() && <PotentialsPage {...props} />;

interface Props {
  planId: Pk;
  huddleId: Pk;
  isChatOnItsWay: boolean;
  style?: StyleProp<ViewStyle>;
}

/** An event's chat, and the people who go. */
export function PlanDetailTabs({ planId, huddleId, isChatOnItsWay, style }: Props) {
  // Whoever the cards are about stays the same for as long as the page is open.
  const [tabs] = useState<TabsOf<'planDetail'>>(() => ({
    planMessaging: { title: 'Chat', screen: PlanMessageList, initialParams: { planId } },
    planPotentials: {
      title: 'People',
      screen: PlanPotentials,
      initialParams: { huddleId, includeSafeArea: true },
    },
  }));
  return (
    <PlanDetailContext value={planId}>
      <ChatOnItsWayContext value={isChatOnItsWay}>
        <View style={[styles.tabs, style]}>
          <TopTabs<'planDetail'>
            tabs={tabs}
            renderTabBar={props => (
              <TopTabBar {...props} indicatorColor={palette.plan} labelStyle={styles.label} />
            )}
          />
        </View>
      </ChatOnItsWayContext>
    </PlanDetailContext>
  );
}

const styles = StyleSheet.create({
  tabs: { flex: 1, backgroundColor: palette.background },
  label: { fontFamily: FONT_EMO_SEMIBOLD, fontSize: 16 },
});
