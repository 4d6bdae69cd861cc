import { memo, type ComponentType, type ReactNode } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch } from 'react-redux';

import { OutsidePress } from '../Components/overlays/OutsidePress';
import { popRoute } from '../state/navigationActions';

/** Lays a card over the screen; a tap beside it closes it, or only hides the keyboard. */
function VXModal({
  children,
  outsideTapDismisses = false,
}: {
  children: ReactNode;
  outsideTapDismisses?: boolean;
}) {
  const dispatch = useDispatch();
  const { top, bottom } = useSafeAreaInsets();
  const onPressOutside = () => {
    if (outsideTapDismisses) dispatch(popRoute());
    else Keyboard.dismiss();
  };
  return (
    <View style={[styles.screen, { paddingTop: top, paddingBottom: bottom }]}>
      <OutsidePress onPress={onPressOutside} />
      {children}
    </View>
  );
}

export function withModal<P extends object>(Screen: ComponentType<P>, outsideTapDismisses = true) {
  return memo(function ModalScreen(props: P) {
    return (
      <VXModal outsideTapDismisses={outsideTapDismisses}>
        <Screen {...props} />
      </VXModal>
    );
  });
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center' },
});
