/*
 * Lets the user pick friends and phone contacts from a searchable list and hands them to the
 * screen that asked. The picks live in the dialog's state: rows reach them and the toggle through
 * a context, the strip above through props. Done passes the picks to onChooseEntities and then
 * pops the route, while the close button pops it and passes nothing. People who were already
 * selected beforehand are filtered out of the list.
 */
import { createContext, memo, useContext, useEffect, useMemo, useState } from 'react';
import { LayoutAnimation, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import { XButton } from '../../Components/Buttons/OkoIconButton';
import { FeedCell } from '../../Components/feeds/feedCells';
import { SearchList } from '../../Components/feeds/SearchList';
import { sideways } from '../../Components/lists/sideways';
import { DialogCard } from '../../Components/overlays/DialogCard';
import { OwnFriendWidget } from '../../Components/peeps/OwnFriendWidget';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useRecord } from '../../hooks/lookups';
import { useSearchFeed } from '../../hooks/useSearchFeed';
import type { ScreenProps } from '../../navigation/screenProps';
import { feedKeyExtractor } from '../../state/feedItems';
import { popRoute } from '../../state/navigationActions';
import type { FeedItemKey } from '../../state/records';
import { FriendChooserCell } from './FriendChooserCell';
import { ChildPeepPlanCell } from './PeepPlanListWidget';
import { keyOfView, viewOfKey } from './storyForm';

const FIRST_PAGE = { limit: 10 };

interface Choice {
  /**
   * In the order of choosing, without duplicates, as toggle removes a key that is already there.
   */
  chosen: readonly FeedItemKey[];
  toggle: (key: FeedItemKey) => void;
}

/** The rows are drawn by the list, which hands them nothing but their record. */
const ChoiceContext = createContext<Choice>({ chosen: [], toggle: () => {} });

/**
 * Compares extracted keys, not objects: the strip turns a key into a view and back, so toggle may
 * get a different object for the same person. Taking one argument at a time lets it serve directly
 * as the test for some.
 */
const isSame = (a: FeedItemKey) => (b: FeedItemKey) => feedKeyExtractor(a) === feedKeyExtractor(b);

const Row = memo(function Row({ feedItemKey }: { feedItemKey: FeedItemKey }) {
  const { chosen, toggle } = useContext(ChoiceContext);
  // Both lookups run for every row, since hooks can't be conditional; the one that doesn't fit the
  // schema gets null. If neither finds a record, the general feed cell takes over.
  const { schema, id } = feedItemKey;
  const peep = useRecord('peeps', schema === 'peeps' ? id : null);
  const contact = useRecord('peepContacts', schema === 'peepContacts' ? id : null);
  const entity = peep ?? contact;
  if (!entity) return <FeedCell feedItemKey={feedItemKey} />;
  return (
    <FriendChooserCell
      entity={entity}
      selected={chosen.some(isSame(feedItemKey))}
      onAddPress={() => toggle(feedItemKey)}
    />
  );
});

interface ChosenProps extends Choice {
  onDone: () => void;
}

/** Who is chosen so far, the last one first. */
function Chosen({ chosen, toggle, onDone }: ChosenProps) {
  // One phone contact among the chosen is enough for the notice.
  const willNotify = chosen.some(({ schema }) => schema === 'peepContacts');
  // toReversed makes a copy, so the state keeps its order: A, B, C is shown as C, B, A but handed
  // over as A, B, C. Removing someone here uses the same toggle as the rows.
  return (
    <View style={styles.chosen}>
      <ScrollView {...sideways} contentContainerStyle={styles.strip}>
        {chosen.toReversed().map(key => (
          <ChildPeepPlanCell
            key={feedKeyExtractor(key)}
            peepPlanView={viewOfKey(key)}
            avatarSize={50}
            onPressRemove={view => toggle(keyOfView(view))}
          />
        ))}
      </ScrollView>
      <View style={styles.done}>
        {willNotify && <Text style={type.caption}>will notify</Text>}
        <Button
          text="Add to Plan"
          color={palette.plan}
          compact
          disabled={chosen.length === 0}
          onPress={onDone}
        />
      </View>
    </View>
  );
}

/** Friends and phone contacts, to be tagged on a plan. */
export default function FriendChooser({ route }: ScreenProps<'friendChooser'>) {
  const { onChooseEntities, preselectedEntityKeys = [] } = route.params;
  const dispatch = useDispatch();
  const [chosen, setChosen] = useState<readonly FeedItemKey[]>([]);
  // Memoized so that the context value changes with the choice alone; a new object at each render
  // would redraw every row, memo or not.
  const choice = useMemo(() => {
    const toggle = (key: FeedItemKey) => {
      // Has to come before the state change, as it animates the next layout.
      LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
      // Works from the latest state, so quick presses add up. With A and B chosen, toggling A
      // leaves B, and toggling C gives A, B, C.
      setChosen(last =>
        last.some(isSame(key)) ? last.filter(other => !isSame(key)(other)) : [...last, key],
      );
    };
    return { chosen, toggle };
  }, [chosen]);
  const feed = useSearchFeed('/peeps/own_friends', FIRST_PAGE);
  // Extracted keys are put in the set because key objects would be compared by identity and might
  // not match.
  const taken = new Set(preselectedEntityKeys.map(feedKeyExtractor));
  const items = feed.items.filter(key => !taken.has(feedKeyExtractor(key)));
  const { fetchFeedNext } = feed;
  // True when something was loaded but all of it is taken, for instance ten results that were all
  // selected before. A search without results doesn't count, so it asks for nothing more.
  const isPageTaken = feed.items.length > 0 && items.length === 0;
  useEffect(() => {
    // A list without rows never comes to its end, where it would ask for more.
    if (isPageTaken) fetchFeedNext();
  }, [isPageTaken, feed.items, fetchFeedNext]);
  const close = () => dispatch(popRoute());
  const finish = () => {
    // A copy, since the state is a readonly array. The picks are handed over before the route is
    // popped.
    onChooseEntities([...chosen]);
    close();
  };
  return (
    <DialogCard aria-label="Tag friends" onClose={close} style={styles.card}>
      <View style={styles.bar}>
        <OwnFriendWidget compact style={styles.ways} />
        <XButton onPress={close} />
      </View>
      <Chosen {...choice} onDone={finish} />
      <ChoiceContext value={choice}>
        <SearchList
          feed={{ ...feed, items }}
          placeholder="Search Friends and Contacts"
          debounceMs={200}
          emptyText="No Friends or Contacts Matching"
          CellComponent={Row}
          backgroundColor={palette.surface}
        />
      </ChoiceContext>
    </DialogCard>
  );
}

const styles = StyleSheet.create({
  card: {
    flex: 1,
    alignSelf: 'stretch',
    marginHorizontal: 8,
    marginVertical: 24,
    overflow: 'hidden',
    borderRadius: 16,
    backgroundColor: palette.surface,
  },
  bar: { flexDirection: 'row', alignItems: 'center', paddingVertical: 8 },
  ways: { flex: 1 },
  chosen: { flexDirection: 'row', alignItems: 'center', gap: 8, height: 84, paddingHorizontal: 12 },
  strip: { gap: 12, paddingTop: 8, paddingRight: 12 },
  done: { alignItems: 'center', gap: 4 },
});
