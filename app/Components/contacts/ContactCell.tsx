/*
 * Draws one address-book entry as a row. The entry's `linked_peep` id is looked up in the store,
 * and the record found there decides between avatar and device photo, and whether the phone number
 * is shown. A render function from the context takes the place at the end of the row; without one,
 * a known member gets the action bar and anybody else the invite button.
 */
import { memo, useContext } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { ContactRenderAccessoryContext } from '../../foundation/contexts';
import { PERSON_ROW } from '../../foundation/styles';
import { type } from '../../foundation/type';
import { useSelectPeep } from '../../hooks/lookups';
import { openUrl } from '../../state/navigationActions';
import type { PeepContact } from '../../state/records';
import { PressableButton } from '../Buttons/PressableButton';
import { PeepAvatar } from '../peeps/PeepAvatar';
import { PeepDetailActionBar } from '../peeps/PeepDetailActionBar';
import { ContactRecordImage } from './ContactRecordImage';
import { contactLine, contactName } from './contactTexts';
import { InviteButton } from './InviteButton';

/**
 * The avatar's size and the width of the photo column. `ContactRecordImage` keeps its own default
 * of 40 and is centred in these 48, so the names start at the same place in both cases.
 */
const PHOTO_SIZE = 48;

/** Somebody from the phone's address book, who may be a member. */
export const ContactCell = memo(function ContactCell({ peepContact }: { peepContact: PeepContact }) {
  const dispatch = useDispatch();
  // The id can be set while `peep` is still missing. The row then opens the profile, but shows the
  // device photo, the phone number and the invite button.
  const { linked_peep: linkedPeep, phone_number: phoneNumber } = peepContact;
  const peep = useSelectPeep(linkedPeep);
  const renderAccessory = useContext(ContactRenderAccessoryContext);
  const openPeep = () =>
    dispatch(openUrl({ url: `zephora://peeps/${linkedPeep}`, params: { referrer: 'ContactCell' } }));
  // Empty when nothing is known; the `!!` below then renders nothing and leaves no bare string
  // inside a `View`.
  const line = contactLine(peepContact, peep);
  // What is in a disabled row counts as disabled, too.
  const Row = linkedPeep ? PressableButton : View;
  return (
    <Row
      role="article"
      aria-label={contactName(peepContact)}
      {...(linkedPeep && { onPress: openPeep })}
      style={styles.row}
    >
      <View style={styles.photo}>
        {peep ? (
          <PeepAvatar peep={peep} size={PHOTO_SIZE} />
        ) : (
          <ContactRecordImage peepContact={peepContact} />
        )}
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.name}>
          {contactName(peepContact)}
        </Text>
        {!!line && (
          <Text numberOfLines={1} style={type.detail}>
            {line}
          </Text>
        )}
        {!peep && (
          <Text numberOfLines={1} style={type.caption}>
            {phoneNumber}
          </Text>
        )}
      </View>
      {renderAccessory ? (
        renderAccessory(peepContact)
      ) : peep ? (
        <PeepDetailActionBar peep={peep} />
      ) : (
        <InviteButton />
      )}
    </Row>
  );
});

const styles = StyleSheet.create({
  row: { ...PERSON_ROW, minHeight: 64, paddingVertical: 6 },
  photo: { width: PHOTO_SIZE, alignItems: 'center' },
  texts: { flexGrow: 1, flexShrink: 1, flexBasis: 84 },
  name: { ...type.body, fontWeight: '700' },
});
