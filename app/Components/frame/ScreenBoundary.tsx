import { useNavigationState } from '@react-navigation/native';
import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';

import { palette } from '../../foundation/theme';
import { useNavigationOptional } from '../../hooks/renders';
import { LoadFailure } from '../lists/LoadFailure';
import { Boundary } from './Boundary';
import { Navbar } from './Navbar';

function BrokenScreen({ text, onTryAgain }: { text: string; onTryAgain: () => void }) {
  const navigation = useNavigationOptional();
  const isFirst = useNavigationState(({ type, index }) => type !== 'stack' || index === 0);
  return (
    <View style={styles.screen}>
      {/* This is no moment to ask for a rating, as the bar does by itself. */}
      {!isFirst && <Navbar title="" backButtonOnPress={() => navigation?.goBack()} />}
      <LoadFailure text={text} onTryAgain={onTryAgain} />
    </View>
  );
}

/** A navigator's layout: a screen that breaks, or whose code doesn't load, says so and leaves the others alone. */
export const screenBoundary = ({ route, children }: { route: { name: string }; children: ReactElement }) => (
  <Boundary
    name={`screen ${route.name}`}
    renderFallback={(tryAgain, isCodeMissing) => (
      <BrokenScreen
        text={isCodeMissing ? 'This page didn’t load. Are you online?' : 'Something went wrong here.'}
        onTryAgain={tryAgain}
      />
    )}
  >
    {children}
  </Boundary>
);

const styles = StyleSheet.create({
  screen: { flex: 1, alignSelf: 'stretch', backgroundColor: palette.background },
});
