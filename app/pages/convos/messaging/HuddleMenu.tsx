/*
 * Offers sharing, editing, a notification switch and leaving for one convo, behind a button with
 * three dots. Whether the menu is open is its only local state; everything else is read from the
 * `huddle` prop. The actions go to different places: some dispatch to the store, some navigate,
 * and leaving asks for confirmation, sends the request and then closes the chat.
 */
import { memo, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useDispatch } from 'react-redux';

import { leaveHuddle } from '../../../api/endpoints/chat';
import { OkoIconButton } from '../../../Components/Buttons/OkoIconButton';
import { MenuButton } from '../../../Components/overlays/MenuButton';
import { MenuCell } from '../../../Components/overlays/MenuCell';
import { convoTypeRepr } from '../../../Components/texts/entityTexts';
import { confirm } from '../../../foundation/alert';
import { useCurrentPeepPk } from '../../../hooks/lookups';
import { useAsk } from '../../../hooks/useAsk';
import { useCloseScreen } from '../../../hooks/useCloseScreen';
import { navigate } from '../../../navigation/helpers';
import { openHuddleShare } from '../../../navigation/sharing';
import { openUrl, shareEntity } from '../../../state/navigationActions';
import type { Convo } from '../../../state/records';
import { changeHuddleSettingsConf } from '../../../state/requestConfs';

/** What a member can do with a group chat, a gathering or a crew. */
export const HuddleMenu = memo(function HuddleMenu({ huddle }: { huddle: Convo }) {
  const dispatch = useDispatch();
  const [isOpen, setIsOpen] = useState(false);
  const isOwner = useCurrentPeepPk() === huddle.owner;
  // A missing notification setting counts as on, so just an explicit false clears the tick, and
  // the first toggle of an unset one sends false.
  const { pk, name, plan_primary: planId, notifications_enabled: isNotified = true } = huddle;
  const kind = convoTypeRepr(huddle);
  const close = () => setIsOpen(false);
  const [askToLeave] = useAsk(leaveHuddle);
  const closeChat = useCloseScreen();

  // A convo with a primary plan shares the plan in its place. Otherwise the menu closes once the
  // promise of `openHuddleShare` has resolved.
  const share = () => {
    if (planId) dispatch(shareEntity({ pk: planId, entityType: 'Plan' }));
    else void openHuddleShare(huddle).then(close);
  };
  // Huddles have an edit screen of their own; any other model type goes by the gathering's
  // address.
  const edit = () => {
    close();
    if (huddle._model_type === 'Huddle') navigate('huddleEdit', { convoPk: pk });
    else dispatch(openUrl({ url: `zephora://gatherings/${pk}/edit` }));
  };
  // Sends the opposite of what is shown. The tick is not kept locally, so it changes when the
  // `huddle` prop brings the new value.
  const toggleNotifications = () =>
    dispatch(changeHuddleSettingsConf.requestAction({ convoPk: pk, notificationsEnabled: !isNotified }));
  // The menu closes before the question is put. A refusal ends here without a request, and the
  // chat is closed only when `askToLeave` gives a truthy answer, so a falsy one leaves the user
  // where they were.
  const leave = async () => {
    close();
    const isSure = await confirm({
      title: `Are you sure you want to leave ${name ?? ''}?`,
      confirm: 'Leave',
      destructive: true,
    });
    // By the time of the answer the open chat may have heard of it, and this menu be gone.
    if (isSure && (await askToLeave({ convoPk: pk }))) closeChat();
  };

  return (
    <MenuButton
      isOpen={isOpen}
      onClose={close}
      button={
        <OkoIconButton
          icon="dots-vertical"
          label="More"
          onPress={() => setIsOpen(true)}
          style={styles.button}
        />
      }
    >
      <MenuCell icon="share" title="Share" onPress={share} />
      {isOwner && <MenuCell icon="pencil" title="Edit Info" onPress={edit} />}
      <MenuCell
        icon={isNotified ? 'checkbox-marked' : 'checkbox-blank-outline'}
        title={`${kind} Notifications`}
        onPress={toggleNotifications}
      />
      <MenuCell icon="exit-run" title={`Leave ${kind}`} onPress={() => void leave()} />
    </MenuButton>
  );
});

const styles = StyleSheet.create({
  button: { width: 40, height: 40, margin: 0 },
});
