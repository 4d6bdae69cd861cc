/*
 * Shows the address book with an invite button beside the contacts, and sends each invitation to
 * the plan's huddle. The page doesn't pass the button to ContactList directly: it puts a render
 * function into a context, from which the rows' accessory is drawn. Each accessory looks up the
 * plan's huddle and tracks its own sending, so one contact's spinner doesn't touch the others.
 */
import { useCallback } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { inviteToHuddle } from '../../api/endpoints/chat';
import { fetchPlan } from '../../api/endpoints/plans';
import { Button } from '../../Components/Buttons/Button';
import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { ContactList } from '../../Components/contacts/ContactList';
import { Navbar } from '../../Components/frame/Navbar';
import { ContactRenderAccessoryContext, type ContactOfRow } from '../../foundation/contexts';
import { rlog } from '../../foundation/log';
import { commonStyles } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectPlan } from '../../hooks/lookups';
import { useAsk } from '../../hooks/useAsk';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import { navigate } from '../../navigation/helpers';
import type { ScreenProps } from '../../navigation/screenProps';
import type { Pk } from '../../state/records';
import { confirmInSnack } from '../../state/slices/globalSnacks';

interface AccessoryProps {
  peepContact: ContactOfRow;
  planId: Pk;
}

function PlanInviteAccessory({ peepContact, planId }: AccessoryProps) {
  const { pk, given_name: name, linked_peep: linkedPeep } = peepContact;
  const dispatch = useDispatch();
  // This is undefined until the store has the plan, which the page may still be fetching. It is
  // read from the store here, so the button starts to work once the plan arrives.
  const huddleId = useSelectPlan(planId)?.huddle_primary;
  const [sendInvitation, isSending] = useAsk(inviteToHuddle);
  // The snack appears only if the call gives back something truthy. With the name Ada it reads
  // "Ada invited!"; without a name the trim removes the leading space and leaves "invited!".
  const invite = async () => {
    if (!huddleId) return;
    rlog.debug(`Inviting contact ${pk} to plan ${planId}`);
    const sent = await sendInvitation({ huddleId, peepContactId: pk });
    if (sent) dispatch(confirmInSnack(`${name ?? ''} invited!`.trim()));
  };
  return (
    <View style={styles.accessory}>
      <Button
        text="invite"
        mode="text"
        color={palette.plan}
        compact
        loading={isSending}
        onPress={() => void invite()}
      />
      {!!linkedPeep && <Text style={type.caption}>via Zephora</Text>}
    </View>
  );
}

/** Brings people from the address book into a plan's chat. */
export default function PlanInviter({ route }: ScreenProps<'planInviter'>) {
  const { planId } = route.params;
  const plan = useSelectPlan(planId);
  // Arguments are passed only while the store lacks the plan, as when the page is opened without
  // the event having been loaded.
  useRecordFetch(fetchPlan, plan ? null : { planId });
  // The function is the context's value, so a new one on each render would make all its consumers
  // render again. It changes only with planId.
  const renderInvite = useCallback(
    (peepContact: ContactOfRow) => <PlanInviteAccessory peepContact={peepContact} planId={planId} />,
    [planId],
  );
  return (
    <View style={commonStyles.page}>
      <Navbar>
        <Text role="heading" numberOfLines={2} style={[type.title, styles.title]}>
          Invite to {plan?.name ? <Text style={styles.name}>{plan.name}</Text> : 'plan'}
        </Text>
        <OkoIconButton
          icon="qrcode"
          label="Your QR code"
          size={20}
          onPress={() => navigate('qrCodeViewer')}
        />
      </Navbar>
      <ContactRenderAccessoryContext value={renderInvite}>
        <ContactList />
      </ContactRenderAccessoryContext>
    </View>
  );
}

const styles = StyleSheet.create({
  title: { flex: 1, paddingHorizontal: 8 },
  name: { fontWeight: '700' },
  accessory: { alignItems: 'center' },
});
