import { memo } from 'react';
import { Platform, useWindowDimensions } from 'react-native';

import { AlbumCell } from '../../Components/albums/AlbumCell';
import { AlbumFtCell } from '../../Components/albums/AlbumFtCell';
import { WIDEST_POST } from '../../foundation/styles';
import { useRecord } from '../../hooks/lookups';
import type { FeedItemKey } from '../../state/records';

const GAP = 1;

/** A picture or an album in a grid of two columns. */
export const FeedCellAlbum = memo(function FeedCellAlbum({ feedItemKey }: { feedItemKey: FeedItemKey }) {
  const { schema, id } = feedItemKey;
  const thread = useRecord('forumThreads', schema === 'forumThreads' ? id : null);
  const album = useRecord('albums', schema === 'albums' ? id : null);
  const side = Math.min(useWindowDimensions().width, WIDEST_POST) / 2 - 2 * GAP;
  const square = { width: side, height: side, margin: GAP };
  if (thread) return <AlbumFtCell forumThread={thread} style={square} />;
  return album && <AlbumCell album={album} style={square} />;
});

/** What makes a list such a grid. */
export const albumGrid = {
  numColumns: 2,
  ItemSeparatorComponent: undefined,
  CellComponent: FeedCellAlbum,
  estimatedItemSize: 195,
  // A browser's bar would take its room from the pictures at the right.
  showsVerticalScrollIndicator: Platform.OS !== 'web',
};
