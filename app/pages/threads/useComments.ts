import { useEffect, useRef, useState } from 'react';

import { fetchComments } from '../../api/endpoints/forum';
import { useUpdateEffect } from '../../hooks/renders';
import { useAsk } from '../../hooks/useAsk';
import { useEffectEvent } from '../../hooks/useEffectEvent';
import { useTSelector } from '../../hooks/useTSelector';
import type { ForumThread, Pk } from '../../state/records';

const PAGE_SIZE = 20;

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
  const numShown = thread?.comments?.length ?? 0;
  /** The list tells once that it reached its end, and pages that were read at an earlier visit don't move it. */
  const numAtEnd = useRef<number>(undefined);
  const goOnAtEnd = useEffectEvent(() => {
    if (!isFetching && !hasFailed && numAtEnd.current === numShown) fetchMore();
  });
  useEffect(() => goOnAtEnd(), [isFetching]);
  /** The page that is on its way may come without what has been written since. */
  const isLate = useRef(false);
  // A short row comes as a whole, with the new answers to its comments.
  const startOfNews = numDelivered < PAGE_SIZE ? 0 : numDelivered;
  /** Somebody may have written since. */
  const lookAgain = () => {
    isLate.current = isFetching;
    setIsComplete(false);
    fetchFrom(startOfNews);
  };
  const catchUp = useEffectEvent(() => {
    if (isLate.current && !isFetching) lookAgain();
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
    if (isComplete || isFetching || hasFailed) lookAgain();
  }, [numNotices]);
  return {
    isFetching,
    hasFailed,
    fetchMore() {
      numAtEnd.current = numShown;
      if (!hasFailed) fetchMore();
    },
    retry: fetchMore,
    lookAgain,
    lookQuietly() {
      if (isComplete) fetchFrom(startOfNews);
    },
  };
}
