import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import { ModalCard } from '../../Components/overlays/ModalCard';
import { FriendShareLinkButton } from '../../Components/peeps/FriendShareLinkButton';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { openUrl, popRoute } from '../../state/navigationActions';

/** A story is for friends: asks to bring more of them. */
export default function PostPlanCreationModal() {
  const dispatch = useDispatch();
  return (
    <ModalCard title="Plan set!" text="Add more friends so they can see your Plan">
      <FriendShareLinkButton />
      <View style={styles.or}>
        <View style={styles.line} />
        <Text style={type.caption}>or</Text>
        <View style={styles.line} />
      </View>
      <Button
        mode="outlined"
        icon="account-multiple-plus"
        text="Find people you know"
        onPress={() => {
          dispatch(popRoute());
          dispatch(openUrl({ url: 'zephora://friend_inviter' }));
        }}
      />
      <Button mode="text" text="dismiss" onPress={() => dispatch(popRoute())} />
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  or: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  line: { flex: 1, height: StyleSheet.hairlineWidth, backgroundColor: palette.divider },
});
