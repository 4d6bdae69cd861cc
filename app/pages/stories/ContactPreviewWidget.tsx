/*
 * Fetches a first page of contacts and wraps it as a feed section, so that the ordinary section
 * cell can draw it with a link to the full list.
 */
import { memo, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { FeedSectionCell } from '../../Components/feeds/FeedSectionCell';
import { OkoActivityIndicator } from '../../Components/lists/OkoActivityIndicator';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import type { FeedSection } from '../../state/records';

/**
 * Kept outside the component, so the hook is given the same object at every render.
 */
const FIRST_PAGE = { limit: 10 };

/** Some people of the address book whom one may want here. */
export const ContactPreviewWidget = memo(function ContactPreviewWidget() {
  const { items, refreshing, totalCount, error } = useFeedFetch('/contacts', FIRST_PAGE);
  const section = useMemo<FeedSection>(
    () => ({
      key: 'contactpreview',
      title: 'Recommended from Contacts',
      more_text: 'All contacts',
      more_url: 'zephora://friend_inviter',
      items,
      _model_type: 'FeedSection',
    }),
    [items],
  );
  // A null count without an error means that the first answer is still due. After an error with no
  // items, the widget disappears instead of spinning on.
  const isLoading = refreshing || (totalCount === null && !error);
  // Nothing to recommend needs no room.
  if (!isLoading && items.length === 0) return null;
  return (
    <View style={styles.box}>
      {isLoading ? (
        <OkoActivityIndicator />
      ) : (
        <FeedSectionCell feedSection={section} cellSeparationSize={4} />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  box: { height: 210, overflow: 'hidden', justifyContent: 'flex-end', borderRadius: 8 },
});
