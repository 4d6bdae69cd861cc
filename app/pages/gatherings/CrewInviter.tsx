/*
 * Collects people from two tabs, contacts and matches, and invites them to a crew in one request.
 * The chosen pks live here: the tabs add to them through two contexts, and the header shows, sends
 * or clears them. A contact with no linked peep skips that list and gets a share by phone number
 * at once. After a successful request the page closes, unless somebody chosen was not part of it.
 */
import { useCallback, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { fetchSingleConvo } from '../../api/endpoints/chat';
import { createCrew } from '../../api/endpoints/gatherings';
import { Button } from '../../Components/Buttons/Button';
import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { ContactList } from '../../Components/contacts/ContactList';
import { Navbar } from '../../Components/frame/Navbar';
import { TopTabBar, TopTabs, type TabsOf } from '../../Components/frame/TopTabs';
import {
  ContactRenderAccessoryContext,
  OnSelectPeepContext,
  type ContactOfRow,
} from '../../foundation/contexts';
import { FONT_EMO_SEMIBOLD } from '../../foundation/fonts';
import { commonStyles } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectGathering } from '../../hooks/lookups';
import { useDebouncedVal } from '../../hooks/timing';
import { useAsk } from '../../hooks/useAsk';
import { useCloseScreen } from '../../hooks/useCloseScreen';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import { useMemoSelector } from '../../hooks/useTSelector';
import type { ScreenProps } from '../../navigation/screenProps';
import { shareEntity } from '../../state/navigationActions';
import type { Pk } from '../../state/records';
import { fetchPeepBubbleConf } from '../../state/requestConfs';
import { makeSelectPbForBubblePk } from '../../state/selectors/memberships';
import { ContactMatchList } from './ContactMatchList';
import { CrewInviteHeader } from './CrewInviteHeader';

/**
 * The lists get no props from here. What a press or an Add button does reaches them through the
 * contexts wrapped around the tabs.
 */
const tabs: TabsOf<'crewInviter'> = {
  contacts: { title: 'Contacts', screen: () => <ContactList /> },
  matches: { title: 'Matches', screen: () => <ContactMatchList /> },
};

/** Brings more people into a crew: several at once, or one by a text message. */
export default function CrewInviter({ route }: ScreenProps<'crewInviter'>) {
  // 0 means that no crew was named; nothing is fetched then, and the title falls back to "Add
  // friends".
  const crewPk = route.params?.existingCrewPk ?? 0;
  const dispatch = useDispatch();
  const close = useCloseScreen();
  const crew = useSelectGathering(crewPk);
  // Null in place of parameters when the crew is already in the store or there is no pk to ask
  // for.
  useRecordFetch(fetchSingleConvo, crew || !crewPk ? null : { convoPk: crewPk });
  // Found by way of the crew's first huddle bubble. Each step may be missing until the crew has
  // arrived, so the selector has to take an undefined bubbleId.
  const membership = useMemoSelector(makeSelectPbForBubblePk, {
    bubbleId: crew?.huddle_bubbles?.[0]?.bubble.pk,
  });
  // In the order of choosing, without duplicates.
  const [peepIds, setPeepIds] = useState<readonly Pk[]>([]);
  // The first one moves the list: the second press of a double tap would invite somebody else.
  const hasChosen = peepIds.length > 0;
  // True while the delayed copy lags behind. On the first add hasChosen turns true at once and the
  // copy follows later; in between, the lists take no touches. Clearing does the same the other
  // way round. A second person changes neither value, so quick adding goes on undisturbed.
  const isMoving = useDebouncedVal(hasChosen) !== hasChosen;
  // Works from the last state and so needs no dependencies, which keeps the context value the same
  // between renders. For somebody already chosen it returns the same array, so React sees no
  // change and the header does not scroll.
  const add = useCallback((pk: Pk) => setPeepIds(last => (last.includes(pk) ? last : [...last, pk])), []);
  const renderAdd = useCallback(
    ({ linked_peep: linkedPeep, phone_number: phoneNumber }: ContactOfRow) => {
      // Shares the crew with this one number straight away, apart from the chosen people and their
      // request. A null number becomes undefined, as if none were given.
      const invite = () =>
        dispatch(
          shareEntity({ pk: crewPk, entityType: 'Gathering', toPhoneNumber: phoneNumber ?? undefined }),
        );
      return (
        <Button
          text="Add"
          mode="text"
          color={palette.crew}
          compact
          onPress={linkedPeep ? () => add(linkedPeep) : invite}
        />
      );
    },
    [add, crewPk, dispatch],
  );

  const [sendInvitations, isSending] = useAsk(createCrew, {
    // Compares the chosen people with those in the request. With [1, 2] sent and [1, 2, 3] chosen,
    // 3 stays chosen and the page stays open for another round; with nobody left over, it closes.
    done(_, { peepIds: sentIds = [] }) {
      // What one's own page tells of the crew counts the new people, too.
      if (membership) dispatch(fetchPeepBubbleConf.requestAction({ peepBubblePk: membership.pk }));
      const addedSince = peepIds.filter(pk => !sentIds.includes(pk));
      if (addedSince.length > 0) setPeepIds(addedSince);
      else close();
    },
  });
  // The header draws nothing until somebody is chosen, so its appearance pushes the lists down.
  // That is why the touch block sits on the lists alone: Send and Clear keep working meanwhile.
  // The pks are copied for sending because the state is a readonly array.
  return (
    <View style={commonStyles.page}>
      <Navbar>
        <View style={styles.titles}>
          <Text role="heading" numberOfLines={1} style={styles.title}>
            {crew?.name ? `Invite to ${crew.name}` : 'Add friends'}
          </Text>
          <Text numberOfLines={2} style={type.caption}>
            Invite from contacts or matches, or share the link!
          </Text>
        </View>
        <OkoIconButton
          icon="share"
          label="Share"
          onPress={() => dispatch(shareEntity({ pk: crewPk, entityType: 'Gathering' }))}
        />
      </Navbar>
      <CrewInviteHeader
        peepIds={peepIds}
        isSending={isSending}
        onSend={() => void sendInvitations({ crewId: crewPk, peepIds: [...peepIds] })}
        onClear={() => setPeepIds([])}
      />
      <View style={[styles.lists, isMoving && styles.moving]}>
        <ContactRenderAccessoryContext value={renderAdd}>
          <OnSelectPeepContext value={add}>
            <TopTabs<'crewInviter'>
              tabs={tabs}
              renderTabBar={props => <TopTabBar {...props} labelStyle={styles.tab} />}
            />
          </OnSelectPeepContext>
        </ContactRenderAccessoryContext>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  titles: { flex: 1, paddingHorizontal: 8 },
  title: { ...type.title, fontSize: 18 },
  lists: { flex: 1 },
  moving: { pointerEvents: 'none' },
  tab: { fontFamily: FONT_EMO_SEMIBOLD, fontSize: 14 },
});
