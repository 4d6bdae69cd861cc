/*
 * Chooses what the sheet shows by the city in context. With a city these are two top tabs, one for
 * people and one for events; without one, a list of plan stories, a hint and a button that opens
 * the city chooser. The sheet's snap height hangs on the same condition.
 */
import { useContext } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button } from '../../Components/Buttons/Button';
import { TopTabs, type TabsOf } from '../../Components/frame/TopTabs';
import { EmptyFeed } from '../../Components/lists/EmptyFeed';
import { PlanStoryList } from '../../Components/plans/PlanStoryList';
import { BubbleDetailContext } from '../../foundation/contexts';
import { commonStyles } from '../../foundation/styles';
import { useSheetSnapOnFocus } from '../../hooks/mapSheet';
import { opens } from '../../navigation/helpers';
import { ZadavCalendar } from './ZadavCalendar';
import { ZadavHub } from './ZadavHub';
import { ZadavTabBar } from './ZadavTabBar';

/**
 * Gives back a component and not an element, so that the colour can be passed in when the label is
 * drawn. `styles` stands further down, which works because it is read only at that time.
 */
const makeLabel = (text: string) =>
  function Label({ color }: { color: string }) {
    return <Text style={[styles.label, { color }]}>{text}</Text>;
  };

/**
 * Must stay outside of the component: each call of `makeLabel` creates a new component type, and
 * labels made during a render would be mounted anew.
 */
const tabs: TabsOf<'zadav'> = {
  zadavHub: { screen: ZadavHub, Label: makeLabel('People') },
  zadavCalendar: { screen: ZadavCalendar, Label: makeLabel('Events') },
};

/** What the map's sheet begins with: the city's people and events, or everybody's week while there is no city. */
export default function ZadavInnerTabContainer() {
  const cityPk = useContext(BubbleDetailContext);
  // 136 is also the height to which the map and its toolbar collapse the sheet.
  useSheetSnapOnFocus(cityPk ? '64%' : 136, !!cityPk, [cityPk]);
  return (
    <View style={commonStyles.page}>
      {cityPk ? (
        <TopTabs<'zadav'> tabs={tabs} renderTabBar={props => <ZadavTabBar {...props} />} />
      ) : (
        <>
          <PlanStoryList style={styles.stories} />
          <EmptyFeed text="A city’s people and events appear here" />
          <Button text="Choose a city" mode="outlined" {...opens('zadavChooser')} style={styles.choose} />
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  stories: { flexShrink: 0, paddingTop: 0 },
  choose: { alignSelf: 'center' },
  label: { fontSize: 15, fontWeight: '500' },
});
