/*
 * Joins two conditions for playing a post's video: its screen has the focus, and the post itself
 * is in view.
 */
import { useIsFocused } from '@react-navigation/native';
import { memo, useContext, useSyncExternalStore, type ComponentProps } from 'react';

import { FeedVisibilityContext } from '../../foundation/contexts';
import { feedKeyExtractor } from '../../state/feedItems';
import type { Pk } from '../../state/records';
import { VideoPlayerView } from '../media/VideoPlayerView';

interface Props extends ComponentProps<typeof VideoPlayerView> {
  forumThreadPk: Pk;
}

/** A post's video, which plays while the post can be seen. */
export const ForumThreadVideo = memo(function ForumThreadVideo({
  forumThreadPk,
  isViewable,
  ...rest
}: Props) {
  const isFocused = useIsFocused();
  const { get, watch } = useContext(FeedVisibilityContext);
  const key = feedKeyExtractor({ schema: 'forumThreads', id: forumThreadPk });
  // The snapshot is a boolean, so scrolling renders this video again just when its own post comes
  // or goes.
  const isSeen = useSyncExternalStore(watch, () => get().has(key));
  // A caller's explicit false wins too; the feed decides when nothing is passed.
  const isOnScreen = isViewable ?? isSeen;
  return <VideoPlayerView {...rest} isViewable={isFocused && isOnScreen} />;
});
