/*
 * Shows loading and progress components without loading anything for them to wait on. One step
 * counter stands for both the pull on the refresh logo and the current page of the two page
 * controls, so the Pull button moves them together. Refreshing is a separate switch, which lets
 * the logo be seen refreshing at each pull distance.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';

import { OkoTextButton } from '../../Components/Buttons/OkoTextButton';
import { OkoParty } from '../../Components/festive/OkoParty';
import { PageBarControl, PageControl } from '../../Components/frame/PageControl';
import { OkoActivityIndicator } from '../../Components/lists/OkoActivityIndicator';
import { ShimmeringView } from '../../Components/lists/ShimmeringView';
import { SpinningRefreshLogo } from '../../Components/lists/SpinningRefreshLogo';
import { LoadingModal } from '../../Components/overlays/LoadingModal';
import { zephoraOko1 } from '../../foundation/images';
import { palette } from '../../foundation/theme';
import { Example } from './Example';
import { photo } from './samples';

const PULL_LENGTH = 100;
/**
 * Fractions of PULL_LENGTH. Their number is also the page count of both page controls.
 */
const STEPS = [0, 0.3, 0.6, 0.9, 1];

export function LoadingExamples() {
  const [step, setStep] = useState(0);
  const [isRefreshing, setIsRefreshing] = useState(false);
  // Takes the place of a list's scroll position. Setting a shared value doesn't cause a render;
  // the title and the page controls follow step instead.
  const offset = useSharedValue(0);
  // Goes one step on and wraps after the last: from step 2, next is 3 and the offset -100 * 0.9 =
  // -90; from step 4, (4 + 1) % 5 = 0 takes the pull back. The sign is that of a list dragged down
  // past its top. next is worked out once for both uses, since step keeps its old value until the
  // next render.
  const pull = () => {
    const next = (step + 1) % STEPS.length;
    setStep(next);
    offset.set(-PULL_LENGTH * STEPS[next]);
  };
  return (
    <>
      <Example
        title={`SpinningRefreshLogo: pulled ${STEPS[step] * 100} %${isRefreshing ? ', refreshing' : ''}`}
      >
        <View style={styles.stage}>
          <SpinningRefreshLogo
            refreshing={isRefreshing}
            scrollAnim={offset}
            progressViewOffset={0}
            pullLength={PULL_LENGTH}
            canShowParty
          />
        </View>
        <OkoTextButton text="Pull" onPress={pull} />
        <OkoTextButton
          text={isRefreshing ? 'Stop' : 'Refresh'}
          onPress={() => setIsRefreshing(!isRefreshing)}
        />
      </Example>
      <Example title="OkoParty">
        <OkoParty photos={[zephoraOko1, { uri: photo(1).image_url }, zephoraOko1]} style={styles.party} />
      </Example>
      <Example title="ShimmeringView: a photo and two lines on their way" row>
        <ShimmeringView style={styles.disc} />
        <View style={styles.lines}>
          <ShimmeringView style={styles.line} />
          <ShimmeringView style={[styles.line, styles.short]} />
        </View>
      </Example>
      <Example title="OkoActivityIndicator, PageControl, PageBarControl">
        <OkoActivityIndicator />
        <PageControl currentPage={step} pageCount={STEPS.length} multicolored />
        <PageBarControl currentPage={step} pageCount={STEPS.length} />
      </Example>
      <Example title="LoadingModal">
        <View style={styles.screen}>
          <LoadingModal loadingText="Sit tight!" />
        </View>
      </Example>
    </>
  );
}

/**
 * stage is as high as a full pull and clips what lies beyond. The disc and the lines have a radius
 * of half their height, 28 for 56 and 7 for 14, which rounds their ends fully.
 */
const styles = StyleSheet.create({
  stage: { height: PULL_LENGTH, overflow: 'hidden', borderRadius: 12, backgroundColor: palette.surface },
  party: { paddingTop: 20 },
  disc: { width: 56, height: 56, borderRadius: 28 },
  lines: { flex: 1, gap: 8 },
  line: { height: 14, borderRadius: 7 },
  short: { width: '60%' },
  screen: { height: 420, borderRadius: 12, overflow: 'hidden' },
});
