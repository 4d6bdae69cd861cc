import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Provider, useDispatch } from 'react-redux';

import { OkoRadioControl } from '../../Components/Buttons/OkoRadioControl';
import { GlobalSnackbar } from '../../Components/GlobalSnackbar';
import { Navbar } from '../../Components/Navbar';
import { palette } from '../../foundation/theme';
import { ButtonExamples } from './ButtonExamples';
import { ListExamples } from './ListExamples';
import { LoadingExamples } from './LoadingExamples';
import { MediaExamples } from './MediaExamples';
import { OverlayExamples } from './OverlayExamples';
import { PeopleExamples } from './PeopleExamples';
import { createSampleStore } from './samples';
import { TextExamples } from './TextExamples';

const CHAPTERS = [
  { key: 'buttons', title: 'Buttons', Examples: ButtonExamples },
  { key: 'people', title: 'People', Examples: PeopleExamples },
  { key: 'texts', title: 'Texts', Examples: TextExamples },
  { key: 'lists', title: 'Lists', Examples: ListExamples },
  { key: 'media', title: 'Media', Examples: MediaExamples },
  { key: 'loading', title: 'Loading', Examples: LoadingExamples },
  { key: 'overlays', title: 'Overlays', Examples: OverlayExamples },
];

/** Shows every part of the kit in its states: the place to look at while changing it. */
export default function Gallery() {
  const dispatch = useDispatch();
  const [store] = useState(() => createSampleStore(dispatch));
  const [chapter, setChapter] = useState(CHAPTERS[0].key);
  const { Examples } = CHAPTERS.find(({ key }) => key === chapter) ?? CHAPTERS[0];
  return (
    <Provider store={store}>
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

const styles = StyleSheet.create({
  screen: { flex: 1, width: '100%', backgroundColor: palette.background },
  chapters: { flexGrow: 0, flexShrink: 0 },
  examples: { padding: 16, paddingBottom: 48, gap: 28 },
});
