import { useState } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { TopTabBar, TopTabs, type TabsOf } from '../../Components/frame/TopTabs';
import { PlanDetailContext } from '../../foundation/contexts';
import { commonStyles } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { useSelectHuddle, useSelectPlan } from '../../hooks/lookups';
import type { ScreenProps } from '../../navigation/screenProps';
import type { Pk } from '../../state/records';
import { MessageList } from '../convos/messaging/MessageList';
import PotentialsPage from '../people/PotentialsPage';

/** An event's group chat. */
function PlanMessageList({ route }: ScreenProps<'planMessaging'>) {
  const plan = useSelectPlan(route.params?.planId);
  const huddle = useSelectHuddle(plan?.huddle_primary);
  return huddle ? <MessageList convoPk={huddle.pk} overflowVisible style={commonStyles.flex} /> : null;
}

interface Props {
  planId: Pk;
  huddleId: Pk;
  style?: StyleProp<ViewStyle>;
}

/** An event's chat, and the people who go. */
export function PlanDetailTabs({ planId, huddleId, style }: Props) {
  // Whoever the cards are about stays the same for as long as the page is open.
  const [tabs] = useState<TabsOf<'planDetail'>>(() => ({
    planMessaging: { title: 'Chat', screen: PlanMessageList, initialParams: { planId } },
    planPotentials: {
      title: 'People',
      screen: PotentialsPage,
      initialParams: { huddleId, includeSafeArea: true },
    },
  }));
  return (
    <PlanDetailContext value={planId}>
      <View style={[styles.tabs, style]}>
        <TopTabs<'planDetail'>
          tabs={tabs}
          renderTabBar={props => <TopTabBar {...props} indicatorColor={palette.plan} />}
        />
      </View>
    </PlanDetailContext>
  );
}

const styles = StyleSheet.create({ tabs: { flex: 1, backgroundColor: palette.background } });
