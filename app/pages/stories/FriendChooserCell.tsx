/*
 * Draws one row of a chooser in which people and phone contacts can be ticked. The row is a
 * checkbox: whether it is ticked comes from the parent as `selected`, and presses go back through
 * `onAddPress`. The `_model_type` of the entity decides which of two inner parts is drawn, and
 * these can be pressed on their own. A person opens a profile through the store, while a contact
 * opens its card in the device's address book where the platform can do that.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { useCountsOnce } from '../../Components/Buttons/doubleTap';
import { PressableButton } from '../../Components/Buttons/PressableButton';
import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { ContactRecordImage } from '../../Components/contacts/ContactRecordImage';
import { contactCount, contactName } from '../../Components/contacts/contactTexts';
import { Icon } from '../../Components/media/Icon';
import { PeepAvatar } from '../../Components/peeps/PeepAvatar';
import { PeepName } from '../../Components/peeps/PeepName';
import { log, logError } from '../../foundation/log';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { contacts } from '../../platform/contacts';
import { openUrl } from '../../state/navigationActions';
import type { Peep, PeepContact } from '../../state/records';

/**
 * Width of the picture column for both kinds of row. A contact's image is 50 wide and centred in
 * these 54, so names start at the same distance from the edge.
 */
const PHOTO_SIZE = 54;

async function openContact({ pk, record_id: recordId }: PeepContact) {
  // Nothing is tried without a record id. Where the platform has no `openCard`, the optional call
  // gives undefined and ends in the log line just like a false result, which is why Contact checks
  // for the method before it offers the press.
  if (recordId && !(await contacts.openCard?.(recordId))) log(`Contact ${pk} is not in the address book`);
}

function Person({ peep }: { peep: Peep }) {
  const dispatch = useDispatch();
  const open = () =>
    dispatch(openUrl({ url: `zephora://peeps/${peep.pk}`, params: { referrer: 'FriendChooserCell' } }));
  return (
    <PressableOpacity onPress={open} aria-label={`Profile of ${peep.first_name}`} style={styles.person}>
      <PeepAvatar peep={peep} size={PHOTO_SIZE} />
      <PeepName peep={peep} separateLines />
    </PressableOpacity>
  );
}

function Contact({ contact }: { contact: PeepContact }) {
  // Both are needed: a platform that can open cards, and an id that says which one.
  const canOpen = !!contacts.openCard && !!contact.record_id;
  // With a plain View this part takes no press of its own, so a touch on it counts for the
  // checkbox around it.
  const Part = canOpen ? PressableOpacity : View;
  return (
    <Part
      {...(canOpen && { onPress: () => void openContact(contact).catch(logError) })}
      style={styles.person}
    >
      <View style={styles.photo}>
        <ContactRecordImage peepContact={contact} imageSize={50} />
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.name}>
          {contactName(contact)}
        </Text>
        <Text style={type.detail}>{contactCount(contact)}</Text>
      </View>
    </Part>
  );
}

interface Props {
  entity: Peep | PeepContact;
  selected: boolean;
  onAddPress: () => void;
}

/**
 * Being a type guard, it also narrows the other branch to Peep, so the cell can read `first_name`
 * and render Person without a cast.
 */
const isContact = (entity: Peep | PeepContact): entity is PeepContact => entity._model_type === 'PeepContact';

/** Somebody who can be tagged. */
export const FriendChooserCell = memo(function FriendChooserCell({ entity, selected, onAddPress }: Props) {
  return (
    <PressableButton
      role="checkbox"
      aria-checked={selected}
      aria-label={isContact(entity) ? contactName(entity) : entity.first_name}
      onPress={useCountsOnce(onAddPress)}
      style={styles.row}
    >
      {isContact(entity) ? <Contact contact={entity} /> : <Person peep={entity} />}
      <View style={styles.filler} />
      <Icon
        name={selected ? 'checkbox-marked' : 'checkbox-blank-outline'}
        size={24}
        color={selected ? palette.plan : palette.textMedium}
      />
    </PressableButton>
  );
});

/**
 * A long name gives way because `person` and `texts` may shrink. The filler takes the room that is
 * left, at least 24, and so pushes the tick box to the right edge.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 12, paddingVertical: 4 },
  person: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, gap: 12 },
  photo: { width: PHOTO_SIZE, alignItems: 'center' },
  texts: { flexShrink: 1, minWidth: 0 },
  name: { ...type.body, fontWeight: '700' },
  filler: { flex: 1, minWidth: 24 },
});
