/*
 * Invites the user to look for friends among their contacts, and becomes the contact list once
 * access is granted. The store's authorization flag drives this: while it is false there is a
 * button that asks for permission, and when it turns true the button goes, the picture shrinks and
 * the list appears. Opening it is recorded in the store with the time.
 */
import { useEffect, useState } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import { ContactList } from '../../Components/contacts/ContactList';
import { DialogButtons } from '../../Components/overlays/DialogButtons';
import { ModalCard } from '../../Components/overlays/ModalCard';
import { now } from '../../foundation/clock';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useTSelector } from '../../hooks/useTSelector';
import { popRoute } from '../../state/navigationActions';
import { requestContactPermissionsAction } from '../../state/slices/contacts';
import { promptFriendAddShown } from '../../state/slices/prompts';

const illustration = require('../../../assets/images/okoContacts.png') as number;
/**
 * Read out as the card's label and shown as its heading, so the two stay alike.
 */
const TITLE = 'See who you know is on Zephora';

/** Asks for the contacts, and shows who of them is here. */
export default function FriendAddModal() {
  const dispatch = useDispatch();
  const isAuthorized = useTSelector(state => state.user.isContactsAuthorized);
  // Runs after the first render, and not again as long as `dispatch` stays the same. An effect may
  // return only a cleanup function or nothing, so `void` drops what the dispatch returns.
  useEffect(() => void dispatch(promptFriendAddShown({ timeMs: now() })), [dispatch]);
  // Offline, a browser doesn't get it.
  const [hasPicture, setHasPicture] = useState(true);
  const close = () => dispatch(popRoute());
  // Asks for no navigation on success, as the contacts are to appear in this same card.
  const findFriends = () => dispatch(requestContactPermissionsAction({ navigateOnSuccess: false }));
  return (
    <ModalCard
      aria-label={TITLE}
      width={360}
      footer={
        <DialogButtons cancel="dismiss" onCancel={close}>
          {!isAuthorized && <Button text="Find Friends" onPress={findFriends} />}
        </DialogButtons>
      }
    >
      {hasPicture && (
        <Image
          source={illustration}
          resizeMode="contain"
          style={[styles.illustration, isAuthorized && styles.small]}
          onError={() => setHasPicture(false)}
          aria-hidden
        />
      )}
      <Text role="heading" style={styles.title}>
        {TITLE}
      </Text>
      <Text style={styles.text}>
        Zephora is better with friends! See which friends are already on Zephora and choose who to add.
      </Text>
      {isAuthorized && (
        <View style={styles.contacts}>
          <ContactList style={styles.list} />
        </View>
      )}
    </ModalCard>
  );
}

/**
 * The aspect ratio sets the picture's height: 330 wide gives 300 high, and the small one, 110
 * wide, gives 100. The contact list gets a fixed 290 in height, and the negative margin lets it
 * reach 16 further out on each side.
 */
const styles = StyleSheet.create({
  illustration: { alignSelf: 'center', width: '100%', maxWidth: 330, height: 'auto', aspectRatio: 1.1 },
  small: { width: 110 },
  title: { ...type.heading, textAlign: 'center' },
  text: { ...type.body, color: palette.textMedium, textAlign: 'center' },
  contacts: { height: 290, marginHorizontal: -16 },
  list: { backgroundColor: palette.surface },
});
