import { useCallback, useEffect, useRef, useState } from 'react';

import { fetchComments } from '../../api/endpoints/forum';
import { useUpdateEffect } from '../../hooks/renders';
import { useAsk } from '../../hooks/useAsk';
import { useEffectEvent } from '../../hooks/useEffectEvent';
import { useLatest } from '../../hooks/useLatest';
import { useTSelector } from '../../hooks/useTSelector';
import type { ForumThread, Pk } from '../../state/records';

const PAGE_SIZE = 20;
/** Comments that a screen shows at once, at the most. */
const IN_SIGHT = 10;

/**
 * A post's comments come by pages. The next one starts after what the server has delivered: one's own new comments
 * stand in the list, too, and would hide as many others.
 */
export function useComments(forumThreadPk: Pk, thread?: ForumThread | null) {
  const [numDelivered, setNumDelivered] = useState(0);
  const [isComplete, setIsComplete] = useState(false);
  const [hasFailed, setHasFailed] = useState(false);
  const [ask, isFetching] = useAsk(fetchComments, {
    done({ result }, { offset }) {
      setNumDelivered(offset + result.length);
      setIsComplete(result.length < PAGE_SIZE);
      setHasFailed(false);
    },
    // Whoever has all that was written, and asked for nothing, needn't hear that a look failed.
    failed: () => setHasFailed(!isComplete),
  });
  const isOpen = !!thread && !thread._inactive;
  const fetchFrom = (offset: number) => {
    if (isOpen && !isFetching) void ask({ forumThreadPk, offset });
  };
  const fetchMore = () => {
    if (!isComplete) fetchFrom(numDelivered);
  };
  const begin = useEffectEvent(fetchMore);
  useEffect(() => {
    if (isOpen) begin();
  }, [isOpen]);
  /**
   * How far the reader has got. What is known from an earlier visit comes again before it is read, with its new answers.
   * A list tells only once that it reached its end, until it grows.
   */
  const lastRead = useRef(0);
  const keepAhead = useLatest(() => {
    if (!hasFailed && lastRead.current > numDelivered - IN_SIGHT) fetchMore();
  });
  useEffect(() => keepAhead.current(), [isFetching, keepAhead]);
  const noteRead = useCallback(
    ({ viewableItems }: { viewableItems: { index: number }[] }) => {
      lastRead.current = viewableItems.at(-1)?.index ?? lastRead.current;
      keepAhead.current();
    },
    [keepAhead],
  );
  const [askAgain] = useAsk(fetchComments, { failed: () => undefined });
  /** Somebody may have answered what is in sight; a short row comes as a whole anyway. */
  const refreshRead = () => {
    const offset = Math.max(0, lastRead.current - IN_SIGHT);
    if (isOpen && numDelivered >= PAGE_SIZE) void askAgain({ forumThreadPk, offset });
  };
  /** The page that is on its way may come without what has been written since. */
  const isLate = useRef(false);
  // A short row comes as a whole, with the new answers to its comments.
  const startOfNews = numDelivered < PAGE_SIZE ? 0 : numDelivered;
  const fetchNews = () => {
    isLate.current = isFetching;
    setIsComplete(false);
    fetchFrom(startOfNews);
  };
  const catchUp = useEffectEvent(() => {
    if (isLate.current && !isFetching) fetchNews();
  });
  useEffect(() => catchUp(), [isFetching]);
  const numNotices = useTSelector(
    ({ entities }) =>
      entities.notifications
        .all()
        .filter(
          ({ content_link_object: about }) => about?.schema === 'forumThreads' && about.id === forumThreadPk,
        ).length,
  );
  // Whoever is told of a comment finds it on the open page. In a long row it comes with the last of those before it.
  useUpdateEffect(() => {
    refreshRead();
    if (isComplete || isFetching || hasFailed) fetchNews();
  }, [numNotices]);
  return {
    isFetching,
    hasFailed,
    fetchMore() {
      lastRead.current = thread?.comments?.length ?? 0;
      if (!hasFailed) fetchMore();
    },
    noteRead,
    retry: fetchMore,
    /** Somebody may have written since. */
    lookAgain() {
      refreshRead();
      fetchNews();
    },
    lookQuietly() {
      refreshRead();
      if (isComplete) fetchFrom(startOfNews);
    },
  };
}
