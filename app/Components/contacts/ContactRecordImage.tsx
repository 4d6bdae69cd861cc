/*
 * Draws somebody's initials in a circle and lays the device's photo over them once it is found.
 * The hook looks the photo up by `record_id` after checking the permission. When there is no id,
 * no permission or no photo, or when the lookup fails, the initials simply stay visible.
 */
import { memo, useEffect, useState } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { rlog } from '../../foundation/log';
import { getIsContactsAuthorized } from '../../foundation/permissions';
import { palette } from '../../foundation/theme';
import { contacts } from '../../platform/contacts';
import type { PeepContact } from '../../state/records';
import { Image } from '../media/Image';
import { contactInitials } from './contactTexts';

/**
 * Font size as a share of the circle: 40 gives 15.2.
 */
const INITIALS_PER_SIZE = 0.38;

interface Props {
  peepContact: PeepContact;
  imageSize?: number;
  style?: StyleProp<ViewStyle>;
}

/** The photo that the device has of somebody. */
function useDevicePhoto({ record_id: recordId, linked_peep: linkedPeep }: PeepContact) {
  // The uri is kept with the id it belongs to. If the props change from contact a to b, a's photo
  // no longer matches and b's initials show until b's own photo arrives.
  const [found, setFound] = useState<{ recordId: string; uri: string }>();
  useEffect(() => {
    if (!recordId) return undefined;
    // The lookup can't be cancelled, so the cleanup only marks its answer as unwanted; a late one
    // is then dropped.
    let isWanted = true;
    const find = async () => {
      const uri = (await getIsContactsAuthorized()) ? await contacts.getPhoto(recordId) : null;
      if (isWanted && uri) setFound({ recordId, uri });
    };
    // The effect itself can't be async, and without this `catch` a failed lookup would be an
    // unhandled rejection.
    find().catch(error =>
      rlog.error(
        `Failed to get photo from contacts for PeepContact.linked_peep=${linkedPeep ?? ''} record_id: ${recordId} error: ${String(error)}`,
      ),
    );
    return () => {
      isWanted = false;
    };
  }, [recordId, linkedPeep]);
  return found?.recordId === recordId ? found?.uri : undefined;
}

/** Somebody from the phone's address book: their photo there, or their initials. */
export const ContactRecordImage = memo(function ContactRecordImage({
  peepContact,
  imageSize = 40,
  style,
}: Props) {
  const photo = useDevicePhoto(peepContact);
  const circle = { width: imageSize, height: imageSize, borderRadius: imageSize / 2 };
  return (
    <View style={[styles.circle, circle, style]}>
      <Text style={[styles.initials, { fontSize: imageSize * INITIALS_PER_SIZE }]} aria-hidden>
        {contactInitials(peepContact)}
      </Text>
      {!!photo && <Image source={{ uri: photo }} style={StyleSheet.absoluteFill} />}
    </View>
  );
});

const styles = StyleSheet.create({
  circle: {
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: palette.surfaceAlt,
  },
  initials: { fontWeight: '600', color: palette.textMedium },
});
