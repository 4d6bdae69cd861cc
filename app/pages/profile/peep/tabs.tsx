import { StyleSheet, Text } from 'react-native';
import { useDispatch } from 'react-redux';

import { palette } from '../../../foundation/theme';
import { useRefreshOnReturn } from '../../../hooks/lists';
import { useCurrentPeepPk } from '../../../hooks/lookups';
import type { Feed } from '../../../hooks/useFeedFetch';
import type { Pk } from '../../../state/records';
import { fetchPeepConf } from '../../../state/requestConfs';

// What the tabs of a person's page have in common.

/** Of everything that somebody posted. */
export const TIMELINE = { limit: 20 };

const OWN_EMPTY = 'When you join Events and Communities, post and comment, it will all show up here!';

interface TabEmptyProps {
  peepId: Pk;
  text: string;
  ownText?: string;
}

/** Says what belongs on one's own page, and on others' what there is none of. */
export const TabEmpty = ({ peepId, text, ownText = OWN_EMPTY }: TabEmptyProps) => (
  <Text style={styles.empty}>{useCurrentPeepPk() === peepId ? ownText : text}</Text>
);

/** Whoever pulls a tab down wants to see the person anew, too. */
export function useTabRefresh(peepId: Pk, feed: Feed) {
  const dispatch = useDispatch();
  // One's own page stays open all evening, and what one has joined or posted meanwhile belongs on top.
  useRefreshOnReturn({ ...feed, lookAgain: feed.catchUp });
  return () => {
    dispatch(fetchPeepConf.requestAction({ peepId }));
    feed.fetchFeedInitial();
  };
}

const styles = StyleSheet.create({ empty: { margin: 24, color: palette.text, fontSize: 18 } });
