/*
 * Shows a dialog after a plan is set, which offers two ways to add friends: sharing a link, or
 * going through one's contacts. The second part depends on the contacts permission in the store,
 * and the cancel button pops the route.
 */
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { ContactList } from '../../Components/contacts/ContactList';
import { ContactSyncPromptWidget } from '../../Components/contacts/ContactSyncPromptWidget';
import { DialogButtons } from '../../Components/overlays/DialogButtons';
import { ModalCard } from '../../Components/overlays/ModalCard';
import { FriendShareLinkButton } from '../../Components/peeps/FriendShareLinkButton';
import { OrLine } from '../../Components/texts/OrLine';
import { palette } from '../../foundation/theme';
import { useTSelector } from '../../hooks/useTSelector';
import { popRoute } from '../../state/navigationActions';

/** A story is for friends: asks to bring more of them. */
export default function PostPlanCreationModal() {
  const dispatch = useDispatch();
  // Read through the selector, so granting access from the prompt swaps it for the list while the
  // dialog stays open.
  const hasContacts = useTSelector(state => state.user.isContactsAuthorized);
  return (
    <ModalCard
      title="Plan set!"
      text="Add more friends so they can see your Plan"
      width={360}
      footer={<DialogButtons cancel="dismiss" onCancel={() => dispatch(popRoute())} />}
    >
      <FriendShareLinkButton superText={null} />
      <OrLine />
      {hasContacts ? (
        <View style={styles.contacts}>
          <ContactList style={styles.list} />
        </View>
      ) : (
        <ContactSyncPromptWidget canRequestPermissions />
      )}
    </ModalCard>
  );
}

/**
 * The list gets a fixed height to scroll within, and the negative margin widens it by 16 on both
 * sides beyond the card's content.
 */
const styles = StyleSheet.create({
  contacts: { height: 290, marginHorizontal: -16 },
  list: { backgroundColor: palette.surface },
});
