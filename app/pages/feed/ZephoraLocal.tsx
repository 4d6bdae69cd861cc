/*
 * Shows the local forum in three views, with stories and a further button above the threads when
 * they apply. useForum gets the route's parameters as input and setParams as the way to write them
 * back. The stories load apart from the forum, so this component wraps forum.refresh in one that
 * also reloads their row, and hands that to both ForumList and the location hook.
 */
import { useEffect, useRef } from 'react';
import { StyleSheet } from 'react-native';

import type { RingRowHandle } from '../../Components/lists/useRingRow';
import { DiruvaButton } from '../../Components/peeps/DiruvaButton';
import { PlanStoryList } from '../../Components/plans/PlanStoryList';
import { ForumList } from '../../Components/threads/ForumList';
import { PEEP_META_NUM_PCRUSHES_RECEIVED_LOCAL } from '../../foundation/peepMeta';
import { useOnLocationSyncedWithBackend } from '../../hooks/activity';
import { useCurrentPeepPkOr0 } from '../../hooks/lookups';
import { useMaybeRequestAndSavePermissions } from '../../hooks/prompts';
import { useTutorial } from '../../hooks/tutorials';
import { useEffectEvent } from '../../hooks/useEffectEvent';
import { useForum, type ForumView } from '../../hooks/useForum';
import { useTSelector } from '../../hooks/useTSelector';
import type { ScreenProps } from '../../navigation/screenProps';
import { selectHasLocalPcrushes } from '../../state/selectors/core';

/**
 * New and Marketplace share the ordering 'new'; is_marketplace is what tells their requests apart.
 */
const VIEWS: ForumView[] = [
  { title: 'Active', ordering: 'active', is_marketplace: 0 },
  { title: 'New', ordering: 'new', is_marketplace: 0 },
  { title: 'Marketplace', ordering: 'new', is_marketplace: 1 },
];

/** The forum of the people around. */
export function ZephoraLocal({ route, navigation }: ScreenProps<'zephoraLocal'>) {
  const forum = useForum({
    path: `/peeps/${useCurrentPeepPkOr0()}/local_forum_threads`,
    views: VIEWS,
    query: {
      initial_forum_thread_id: route.params?.initialForumthreadId,
      __peep_meta: PEEP_META_NUM_PCRUSHES_RECEIVED_LOCAL,
    },
    asked: route.params,
    setAsked: navigation.setParams,
  });
  const stories = useRef<RingRowHandle>(null);
  const hasHeys = useTSelector(selectHasLocalPcrushes);

  const askForPermissions = useEffectEvent(useMaybeRequestAndSavePermissions());
  // The empty dependency list limits the request to the mount; void drops its result, since an
  // effect may return only a cleanup function.
  useEffect(() => void askForPermissions(), []);
  useTutorial('ZephoraLocal');

  // In the marketplace view the story row isn't mounted, so its ref is null and only the threads
  // are renewed.
  const refresh = () => {
    forum.refresh();
    stories.current?.reload();
  };
  // Nobody is around somebody whose place isn't known yet.
  useOnLocationSyncedWithBackend(refresh, forum.feed.hasReadOn);

  // refresh must follow the spread: placed before it, forum's own refresh would win and the
  // stories would stay as they were.
  return (
    <ForumList
      forum={{ ...forum, refresh }}
      placeName={forum.isMarketplace ? 'the Zephora Local Marketplace' : 'Zephora Local'}
      header={
        <>
          {!forum.isMarketplace && <PlanStoryList ref={stories} friendsOnly={false} local />}
          {hasHeys && <DiruvaButton style={styles.heys} />}
        </>
      }
    />
  );
}

const styles = StyleSheet.create({ heys: { marginHorizontal: 16, marginVertical: 8 } });
