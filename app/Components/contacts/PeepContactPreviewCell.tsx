/*
 * Draws an address-book entry as a narrow card with photo, name, a line about them and a button.
 * The linked member's record supplies the photo and the line, while the id alone decides whether
 * the card can be pressed and which button it gets. Members get the friend button and others the
 * invite button.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectPeep } from '../../hooks/lookups';
import { openUrl } from '../../state/navigationActions';
import type { PeepContact } from '../../state/records';
import { PressableButton } from '../Buttons/PressableButton';
import { CroppedPhoto } from '../media/CroppedPhoto';
import { ContactRecordImage } from './ContactRecordImage';
import { contactLine, contactName } from './contactTexts';
import { FriendStatusActionButton } from './FriendStatusActionButton';
import { InviteButton } from './InviteButton';

/** Somebody from the phone's address book, as a card. */
export const PeepContactPreviewCell = memo(function PeepContactPreviewCell({
  peepContact,
}: {
  peepContact: PeepContact;
}) {
  const dispatch = useDispatch();
  // The id may be there before the record is. Such a card already opens the profile and offers the
  // friend button, but still shows the device photo and the number of contacts.
  const { linked_peep: linkedPeep } = peepContact;
  const peep = useSelectPeep(linkedPeep);
  const openPeep = () =>
    dispatch(
      openUrl({ url: `zephora://peeps/${linkedPeep}`, params: { referrer: 'PeepContactPreviewCell' } }),
    );
  // Up to two lines here: the member's handle, or how many contacts somebody has; empty if neither
  // is known, and then no `Text` is drawn.
  const line = contactLine(peepContact, peep);
  // Without an id there is no profile to open, so a plain `View` holds the card and the invite
  // button inside stays the only thing to press.
  const Card = linkedPeep ? PressableButton : View;
  return (
    <Card
      role="article"
      aria-label={contactName(peepContact)}
      {...(linkedPeep && { onPress: openPeep })}
      shouldRasterizeIOS
      renderToHardwareTextureAndroid
      style={styles.card}
    >
      {peep ? (
        <CroppedPhoto photo={peep.photos?.[0]} style={styles.photo} />
      ) : (
        <ContactRecordImage peepContact={peepContact} />
      )}
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.name}>
          {contactName(peepContact)}
        </Text>
        {!!line && (
          <Text numberOfLines={2} style={styles.line}>
            {line}
          </Text>
        )}
      </View>
      {linkedPeep ? (
        <FriendStatusActionButton peepId={linkedPeep} autofriend style={styles.button} />
      ) : (
        <InviteButton style={styles.button} />
      )}
    </Card>
  );
});

/**
 * The photo's 40 equals the default size of `ContactRecordImage`, so both kinds of card have the
 * same layout. The texts keep at least 50 in height and take up spare room, which pushes the
 * button to the bottom edge. A tie of self or apart leaves the card without any button.
 */
const styles = StyleSheet.create({
  card: {
    width: 124,
    alignItems: 'center',
    gap: 6,
    padding: 8,
    borderRadius: 8,
    backgroundColor: palette.surface,
  },
  photo: { width: 40, height: 40, borderRadius: 20 },
  texts: { flexGrow: 1, minHeight: 50, alignSelf: 'stretch', justifyContent: 'center' },
  name: { ...type.detail, fontWeight: '600', color: palette.text, textAlign: 'center' },
  line: { ...type.caption, lineHeight: 14, textAlign: 'center' },
  button: { alignSelf: 'stretch', paddingHorizontal: 4 },
});
