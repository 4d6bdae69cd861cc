/*
 * Shows a searchable board of event requests with a card over it that holds the form for adding
 * one. The list reads from a search feed, and the local isAdding flag decides whether the card is
 * open. Pressing the plus button first starts thread tracking and then opens the card. When the
 * tracker's callback receives an id, that thread goes into the feed, and the flag is cleared.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { SearchList } from '../../Components/feeds/SearchList';
import { Navbar } from '../../Components/frame/Navbar';
import { CardOverlay } from '../../Components/overlays/CardOverlay';
import { commonStyles } from '../../foundation/styles';
import { type } from '../../foundation/type';
import { useIsInSight } from '../../hooks/renders';
import { useSearchFeed } from '../../hooks/useSearchFeed';
import { useThreadTracker } from '../../hooks/useThreadTracker';
import { popRoute } from '../../state/navigationActions';
import { AddBubbleSuggestion } from './AddBubbleSuggestion';

/**
 * One object is shared by all renders, so the feed hook receives the same reference each time.
 */
const REQUESTS = { limit: 20, only_bubble_suggestions: 1 };

/** The events that people would like to see in the app. */
export default function BubbleSuggestionList() {
  const feed = useSearchFeed('/forum_threads', REQUESTS, 'bubble_suggestion__name__icontains');
  const [isAdding, setIsAdding] = useState(false);
  const dispatch = useDispatch();
  const isInSight = useIsInSight();
  // The insertion comes before the check, so a new request joins the list even if its form was
  // closed meanwhile. Only the navigation depends on the form still being open and the screen in
  // sight.
  const { trackThread } = useThreadTracker(id => {
    feed.insertItem({ schema: 'forumThreads', id });
    // Whoever has closed the form, or gone on, stays where they are.
    if (isAdding && isInSight) dispatch(popRoute({ toTop: true }));
    setIsAdding(false);
  });
  const add = () => {
    trackThread();
    setIsAdding(true);
  };
  // Closing touches only the flag. Tracking that has begun is not called off here.
  const close = () => setIsAdding(false);
  return (
    <View style={commonStyles.page}>
      <Navbar title="Event Requests Board">
        <OkoIconButton icon="plus" label="Request an Event" onPress={add} />
      </Navbar>
      <SearchList
        feed={feed}
        outlines="cards"
        placeholder="Search Event Requests"
        top={
          <Text style={styles.explanation}>
            The more upvotes, comments, and shares an Event Request gets, the more likely Oko will put it on
            the main list!
          </Text>
        }
        emptyText={feed.searchText ? undefined : 'No requests yet. Ask for an event with the + button!'}
      />
      <CardOverlay isVisible={isAdding} onDismiss={close}>
        <AddBubbleSuggestion onClose={close} />
      </CardOverlay>
    </View>
  );
}

const styles = StyleSheet.create({
  explanation: { ...type.detail, paddingHorizontal: 12, paddingTop: 12 },
});
