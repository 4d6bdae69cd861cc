/*
 * Offers to connect Instagram while there is no username, and otherwise shows the username with a
 * button to disconnect. Both ways only dispatch a request. The component keeps no state of its
 * own, so it changes its look when the parent passes another `username`.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import { Icon } from '../../Components/media/Icon';
import { confirm } from '../../foundation/alert';
import { log } from '../../foundation/log';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { instagramConnectConf, instagramDisconnectConf } from '../../state/requestConfs';

/** Links the user's photo account with their profile, or ends that. */
export const InstagramButton = memo(function InstagramButton({ username }: { username: string | null }) {
  const dispatch = useDispatch();
  // Null and an empty string both count as not connected. Hooks have to stay above this return,
  // since they must run in the same order on each render.
  if (!username)
    return (
      <Button
        text="Connect Instagram"
        icon="instagram"
        mode="outlined"
        color={palette.text}
        onPress={() => dispatch(instagramConnectConf.requestAction())}
      />
    );
  // Disconnecting asks first and waits for the answer; a refusal sends no request and is only
  // logged. The username stays visible until the prop changes.
  const disconnect = async () => {
    const isSure = await confirm({
      title: '😱',
      text: 'Are you sure you want to disconnect your Instagram account?',
      confirm: 'Disconnect',
    });
    if (isSure) dispatch(instagramDisconnectConf.requestAction());
    else log('Cancel Instagram disconnect pressed');
  };
  return (
    <View style={styles.account}>
      <Icon name="instagram" size={30} color={palette.primary} />
      <Text numberOfLines={1} style={styles.name}>
        {username}
      </Text>
      <Button text="DISCONNECT" mode="text" onPress={disconnect} />
    </View>
  );
});

const styles = StyleSheet.create({
  account: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { ...type.body, flex: 1 },
});
