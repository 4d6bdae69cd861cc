/*
 * Puts a link to share and the contact list on one page, with navbar buttons that lead to the QR
 * code and to the pending requests. There is no fetch in the page itself: it reads one number from
 * the store and otherwise hands over to other components and screens.
 */
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { IconButtonBadged } from '../../Components/Buttons/IconButtonBadged';
import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { ContactList } from '../../Components/contacts/ContactList';
import { Navbar } from '../../Components/frame/Navbar';
import { FriendShareLinkButton } from '../../Components/peeps/FriendShareLinkButton';
import { commonStyles } from '../../foundation/styles';
import { useTSelector } from '../../hooks/useTSelector';
import { navigate } from '../../navigation/helpers';
import { openUrl } from '../../state/navigationActions';

/** Every way to more friends. */
export default function FriendInviter() {
  const dispatch = useDispatch();
  // The selector picks the bare number, so the inbox badge follows the store without a copy in
  // local state.
  const numRequests = useTSelector(state => state.user.numFriendRequestPending);
  return (
    <View style={commonStyles.page}>
      <Navbar title="Add Friends" hasBottomBorder={false}>
        <OkoIconButton icon="qrcode" label="Your QR code" onPress={() => navigate('qrCodeViewer')} />
        <IconButtonBadged
          icon="inbox"
          label="Friend requests"
          badgeCount={numRequests}
          onPress={() => dispatch(openUrl({ url: 'zephora://friend_requests' }))}
        />
      </Navbar>
      <FriendShareLinkButton style={styles.link} />
      <ContactList />
    </View>
  );
}

const styles = StyleSheet.create({
  link: { marginHorizontal: 12, marginBottom: 4 },
});
