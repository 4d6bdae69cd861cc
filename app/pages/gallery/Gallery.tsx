/*
 * Shows one chapter of component examples at a time, picked from a table by a radio control. The
 * chapter's entry also decides which redux store the whole screen runs on: a sample store kept for
 * the life of the screen, or the app's own. The navbar and the snackbar sit inside the same
 * provider as the examples, so they change stores along with them.
 */
import { useState, type ComponentType } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Provider, useStore } from 'react-redux';

import { OkoRadioControl } from '../../Components/Buttons/OkoRadioControl';
import { Navbar } from '../../Components/frame/Navbar';
import { GlobalSnackbar } from '../../Components/overlays/GlobalSnackbar';
import { palette } from '../../foundation/theme';
import { ButtonExamples } from './ButtonExamples';
import { ListExamples } from './ListExamples';
import { LoadingExamples } from './LoadingExamples';
import { MediaExamples } from './MediaExamples';
import { OverlayExamples } from './OverlayExamples';
import { PageExamples } from './PageExamples';
import { PeopleExamples } from './PeopleExamples';
import { createSampleStore } from './samples';
import { TextExamples } from './TextExamples';

interface Chapter {
  key: string;
  title: string;
  Examples: ComponentType;
  /** Opens screens and uploads, which takes the app's own store. */
  inApp?: boolean;
}

/**
 * The first entry is the one that opens first. Keys must be unique, because a chapter is found by
 * its key.
 */
const CHAPTERS: Chapter[] = [
  { key: 'buttons', title: 'Buttons', Examples: ButtonExamples },
  { key: 'people', title: 'People', Examples: PeopleExamples },
  { key: 'texts', title: 'Texts', Examples: TextExamples },
  { key: 'lists', title: 'Lists', Examples: ListExamples },
  { key: 'pages', title: 'Pages', Examples: PageExamples },
  { key: 'media', title: 'Media', Examples: MediaExamples, inApp: true },
  { key: 'loading', title: 'Loading', Examples: LoadingExamples },
  { key: 'overlays', title: 'Overlays', Examples: OverlayExamples },
];

/** Shows every part of the kit in its states: the place to look at while changing it. */
export default function Gallery() {
  // Must be read here, above the Provider that this component renders: a component below it would
  // get whichever store is in use there.
  const appStore = useStore();
  // The function itself is passed, so React calls it for the first render and keeps the result.
  // What examples change in this store outlasts a switch of chapter, but not leaving the gallery.
  const [sampleStore] = useState(createSampleStore);
  const [chapter, setChapter] = useState(CHAPTERS[0].key);
  // The chapter is also the key of the lower ScrollView, so switching builds a new one, scrolled
  // to the top and with fresh example state.
  const { Examples, inApp } = CHAPTERS.find(({ key }) => key === chapter) ?? CHAPTERS[0];
  return (
    <Provider store={inApp ? appStore : sampleStore}>
      <View style={styles.screen}>
        <Navbar title="Gallery" />
        <ScrollView horizontal showsHorizontalScrollIndicator={false} style={styles.chapters}>
          <OkoRadioControl filterConf={CHAPTERS} selectedKey={chapter} onChange={setChapter} />
        </ScrollView>
        <ScrollView key={chapter} contentContainerStyle={styles.examples}>
          <Examples />
        </ScrollView>
        <GlobalSnackbar />
      </View>
    </Provider>
  );
}

/**
 * A ScrollView grows by default; without flexGrow 0 the row of choices would take height from the
 * examples below it.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, width: '100%', backgroundColor: palette.background },
  chapters: { flexGrow: 0, flexShrink: 0 },
  examples: { padding: 16, paddingBottom: 48, gap: 28 },
});
