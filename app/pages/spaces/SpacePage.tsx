import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import type { Action } from 'redux';

import { OkoTextButton } from '../../Components/Buttons/OkoTextButton';
import { disconnect } from '../../api/socket/actions';
import type { ScreenProps } from '../../navigation/screenProps';
import {
  circleCreate,
  circleJoin,
  setAudioMode,
  spaceConnect,
  spacesClearStore,
} from '../../state/slices/spaces';
import { Room } from './Room';
import { SpaceArea } from './SpaceArea';

export default function SpacePage({ route }: ScreenProps<'space'>) {
  const spaceId = route.params?.spaceId ?? 1;
  const dispatch = useDispatch();
  useEffect(() => {
    dispatch(spaceConnect({ spaceId }));
    return () => {
      dispatch(disconnect());
      dispatch(spacesClearStore());
    };
  }, [spaceId, dispatch]);
  const ask = (action: Action) => () => dispatch(action);
  return (
    <View style={styles.page}>
      <SpaceArea />
      <Room />
      <View style={styles.controls}>
        <OkoTextButton text="Create" onPress={ask(circleCreate())} />
        <OkoTextButton text="Join" onPress={ask(circleJoin())} />
        <OkoTextButton text="Talk" onPress={ask(setAudioMode({ audio_mode: 'mingle' }))} />
        <OkoTextButton text="Dance" onPress={ask(setAudioMode({ audio_mode: 'dance' }))} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  controls: { flexDirection: 'row', height: 56 },
});
