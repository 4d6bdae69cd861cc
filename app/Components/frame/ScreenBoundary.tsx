import { useNavigationState } from '@react-navigation/native';
import { useEffect, type ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';

import { palette } from '../../foundation/theme';
import { useSheetSnap } from '../../hooks/mapSheet';
import { useNavigationOptional, useOnReturn } from '../../hooks/renders';
import { LoadFailure } from '../lists/LoadFailure';
import { Boundary } from './Boundary';
import { Navbar } from './Navbar';

interface Props {
  text: string;
  onTryAgain: () => void;
  onReturn: () => void;
}

function BrokenScreen({ text, onTryAgain, onReturn }: Props) {
  useOnReturn(onReturn);
  // The screen didn't come so far as to raise the map's sheet itself.
  const raiseSheet = useSheetSnap('64%', true);
  useEffect(raiseSheet, [raiseSheet]);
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
    renderFallback={(tryAgain, isCodeMissing, lookAgain) => (
      <BrokenScreen
        text={isCodeMissing ? 'This page didn’t load. Are you online?' : 'Something went wrong here.'}
        onTryAgain={tryAgain}
        onReturn={lookAgain}
      />
    )}
  >
    {children}
  </Boundary>
);

const styles = StyleSheet.create({
  screen: { flex: 1, alignSelf: 'stretch', backgroundColor: palette.background },
});
