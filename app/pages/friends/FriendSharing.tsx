/*
 * Leads from a person's id to a card that explains the ways to befriend them. The record is looked
 * up in the store and fetched only if absent; until there is a usable name, a nameless card shows
 * the wait or the failure. With a name, the contacts permission picks between opening the contact
 * list and prompting for a sync, and canHey adds the hint about a Hey in both cases.
 */
import { StyleSheet, Text } from 'react-native';
import { useDispatch } from 'react-redux';

import { fetchPeep } from '../../api/endpoints/people';
import { Button } from '../../Components/Buttons/Button';
import { ContactSyncPromptWidget } from '../../Components/contacts/ContactSyncPromptWidget';
import { AwaitedRecord } from '../../Components/lists/AwaitedRecord';
import { LoadFailure } from '../../Components/lists/LoadFailure';
import { ModalCard } from '../../Components/overlays/ModalCard';
import { FriendShareLinkButton } from '../../Components/peeps/FriendShareLinkButton';
import { OrLine } from '../../Components/texts/OrLine';
import { GONE } from '../../foundation/errors';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectPeep } from '../../hooks/lookups';
import { useRelation } from '../../hooks/relations';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import { useTSelector } from '../../hooks/useTSelector';
import type { ScreenProps } from '../../navigation/screenProps';
import { openUrl } from '../../state/navigationActions';

/** Explains how to become friends with somebody whom the user can't ask. */
export default function FriendSharing({ route }: ScreenProps<'friendSharing'>) {
  const dispatch = useDispatch();
  const { toPeepId } = route.params;
  const peep = useSelectPeep(toPeepId);
  // Null stands for nothing to fetch: there is no id, or the record is in the store. For id 7
  // without a record the argument is { peepId: 7 }, and it turns to null when the record arrives.
  const fetch = useRecordFetch(fetchPeep, toPeepId && !peep ? { peepId: toPeepId } : null);
  // Has to come before the early return below, as hooks must run in the same order on each render;
  // so it is called without a peep as well.
  const { canHey } = useRelation(peep);
  // An inactive person counts as nameless even if the record has a first name, so the card doesn't
  // explain how to add them.
  const name = peep?._inactive ? undefined : peep?.first_name;
  const isAuthorized = useTSelector(state => state.user.isContactsAuthorized);
  // Without an id, or with a record that yields no name, waiting can't help, and the card says
  // GONE. An id whose record isn't there yet shows the fetch instead.
  if (!name)
    return (
      <ModalCard aria-label="Add a friend" hasCloseButton>
        {!toPeepId || peep ? <LoadFailure text={GONE} /> : <AwaitedRecord fetch={fetch} />}
      </ModalCard>
    );
  return (
    <ModalCard title={`Add ${name}`}>
      <Text style={styles.text}>
        You can only send friend requests to your contacts, or by them opening this link:
      </Text>
      <FriendShareLinkButton style={styles.link} />
      <Text style={styles.text}>If you know {name}, text them this link</Text>
      <OrLine />
      {isAuthorized ? (
        <>
          <Button
            text="see your contacts"
            icon="account-multiple-plus"
            compact
            onPress={() => dispatch(openUrl({ url: 'zephora://friend_inviter' }))}
          />
          <Text style={styles.text}>
            {`If ${name} is in your contacts, you'll be able to add them.`}
            {canHey &&
              `\n\nOtherwise, if you don't know ${name} yet, you can Hey them, and a chat will open if they Hey you back!.`}
          </Text>
        </>
      ) : (
        <>
          <ContactSyncPromptWidget canRequestPermissions />
          <Text style={styles.text}>
            {`If ${name} is in your contacts, you'll be able to add them once you sync them!`}
          </Text>
          {canHey && (
            <Text style={styles.text}>
              {`If you don't know ${name} yet, you can Hey them, and a chat will open if ${name} Heys you back!`}
            </Text>
          )}
        </>
      )}
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  text: { ...type.detail, textAlign: 'center' },
  link: { backgroundColor: palette.surfaceAlt },
});
