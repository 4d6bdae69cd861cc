/*
 * Puts the tabs among the app's pages and, while they are drawn, listens for the end of a game to
 * open its leaderboard.
 */
import { Platform } from 'react-native';

import { log } from '../foundation/log';
import { useWatchActivity } from '../hooks/activity';
import { useEventEmitterListener } from '../hooks/arrivals';
import { navigate } from '../navigation/helpers';
import { makePages } from './pages';
import { OkoTabNavigator } from './Tabs';

/**
 * Made once, outside of the component; a new navigator at each drawing would lose its place.
 */
const Pages = makePages(OkoTabNavigator);

function useGameEnd() {
  useEventEmitterListener<{ score: number }>('okoGameFinished', ({ score }) => {
    log(`Got okoGame score: ${score}`);
    navigate('okoGameLeaderboard', { score });
  });
}

// Only iOS has the game; the platform never changes while the app runs.
const useGameEndWhereItExists = Platform.OS === 'ios' ? useGameEnd : () => {};

export default function RootNavigator() {
  useGameEndWhereItExists();
  useWatchActivity(true);
  return <Pages />;
}
