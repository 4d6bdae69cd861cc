/*
 * Turns a feed widget into an album placeholder whose press calls the thread tracker, if the
 * context has one, and then opens the widget's creation link.
 */
import { useContext } from 'react';
import { useDispatch } from 'react-redux';

import { ThreadTrackerContext } from '../../foundation/contexts';
import { openUrl } from '../../state/navigationActions';
import type { FeedSectionWidget } from '../../state/records';
import { AlbumPlaceholderCell } from './AlbumPlaceholderCell';

/** Begins the row of an event's pictures, and asks for one's own. */
export function NewAlbumPhoto({ widget }: { widget: FeedSectionWidget }) {
  const dispatch = useDispatch();
  const trackThread = useContext(ThreadTrackerContext);
  // A widget without create_url still calls the tracker, but nothing opens.
  const create = () => {
    trackThread?.();
    if (widget.create_url) dispatch(openUrl({ url: widget.create_url }));
  };
  return <AlbumPlaceholderCell createVisible bubbleName={widget.bubble_name} onPress={create} />;
}
