/*
 * Builds the menu of an event, where the cells depend on whether the user is a member, its creator
 * or was removed from it. Plan and huddle come from the store, and the choices go back as request
 * actions, navigation or, for removal, through useRemovePlan. Actions that lead elsewhere close
 * the menu first, and leaving or removing also pops the page below it. Creator cells sit inside
 * the member block, so a creator who isn't a member doesn't see them.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { MenuCell } from '../../Components/overlays/MenuCell';
import { MenuSheet } from '../../Components/overlays/MenuSheet';
import { confirm } from '../../foundation/alert';
import { getRelativeWeekStr } from '../../foundation/dates';
import { type } from '../../foundation/type';
import { useCurrentPeepPk, useSelectHuddle, useSelectPeep, useSelectPlan } from '../../hooks/lookups';
import { usePresent } from '../../hooks/present';
import { useCloseScreen } from '../../hooks/useCloseScreen';
import { useWasRemoved } from '../../hooks/useJoinPlan';
import { navigate } from '../../navigation/helpers';
import type { ScreenProps } from '../../navigation/screenProps';
import { openUrl, popRoute, shareEntity } from '../../state/navigationActions';
import { planStartMdate } from '../../state/planTimes';
import type { Plan } from '../../state/records';
import { changeHuddleSettingsConf, joinPlanConf } from '../../state/requestConfs';
import { useRemovePlan } from './useRemovePlan';

/**
 * The plan's own name wins, then the wording for one's own plan, then the creator's first name. It
 * is empty while the plan, or the creator of an unnamed plan, is unknown, and the sheet's label
 * then falls back to "Plan". All hooks run before the first return, as React needs them in the
 * same order on each render.
 */
function useTitle(plan?: Plan | null): string {
  // Without a plan this compares with undefined, which could match a missing user pk. The check
  // for the plan below comes before isOwn is used.
  const isOwn = useCurrentPeepPk() === plan?.creator;
  const creator = useSelectPeep(plan?.creator);
  const week = usePresent(nowMs => (plan?.times?.lower ? getRelativeWeekStr(plan.times.lower, nowMs) : ''));
  if (!plan) return '';
  if (plan.name) return plan.name;
  if (isOwn) return `Your Plan for ${week}`;
  return creator ? `${creator.first_name}'s Plan for ${week}` : '';
}

/** All that one can do with an event as a whole. */
export default function PlanMoreMenu({ route }: ScreenProps<'planMoreMenu'>) {
  const { planId } = route.params;
  const dispatch = useDispatch();
  const plan = useSelectPlan(planId);
  const huddle = useSelectHuddle(plan?.huddle_primary);
  const isCreator = useCurrentPeepPk() === plan?.creator;
  const isMember = !!plan?.is_member;
  const wasRemoved = useWasRemoved(plan);
  // An empty name falls back as well, so the question to leave reads "leave this Plan?".
  const name = plan?.name || 'this Plan';
  const title = useTitle(plan);

  // Until the huddle is known the box shows as ticked, and toggleNotifications does nothing.
  const isNotified = huddle?.notifications_enabled ?? true;
  const closeMenu = useCloseScreen();
  // The callback is handed on as useAsk's done. The page below is popped only if closeMenu gives
  // back a truthy value, so a menu that didn't close doesn't cost another page.
  const [askToRemove, isRemoving] = useRemovePlan(planId, () => {
    // Nothing is left to see on the page below.
    if (closeMenu()) dispatch(popRoute());
  });

  // Sends the opposite of what the box shows: ticked sends false. The box itself changes only when
  // the huddle in the store does.
  const toggleNotifications = () => {
    if (!huddle) return;
    dispatch(
      changeHuddleSettingsConf.requestAction({ convoPk: huddle.pk, notificationsEnabled: !isNotified }),
    );
  };
  // The menu closes before the list opens. In the opposite order, closing would come after the new
  // screen was already on the stack.
  const openMembers = () => {
    if (!huddle) return;
    closeMenu();
    navigate('huddleMembers', { huddleId: huddle.pk });
  };
  const edit = () => {
    closeMenu();
    dispatch(openUrl({ url: `zephora://plans/${planId}/edit` }));
  };
  // Nothing happens unless the user confirms. The request is dispatched and the menu closes at
  // once, without waiting for an answer, whereas removal closes from its done callback.
  const askToLeave = async () => {
    const isSure = await confirm({
      title: `Are you sure you want to leave ${name}?`,
      text: `This will also take ${name} off your Plan.`,
      confirm: 'Leave',
      destructive: true,
    });
    if (!isSure) return;
    dispatch(joinPlanConf.requestAction({ planId, active: false }));
    if (closeMenu()) dispatch(popRoute());
  };

  return (
    <MenuSheet aria-label={title || 'Plan'}>
      <View style={styles.heading}>
        <Text style={type.heading} numberOfLines={2}>
          {title}
        </Text>
        {plan && <Text style={type.detail}>{planStartMdate(plan).format('dddd, MMMM Do YYYY')}</Text>}
      </View>
      <MenuCell
        icon="share"
        title="Share"
        onPress={() => dispatch(shareEntity({ pk: planId, entityType: 'Plan' }))}
      />
      {!isMember && !wasRemoved && (
        <MenuCell
          icon="check"
          title="Join"
          onPress={() =>
            dispatch(joinPlanConf.requestAction({ planId, active: true, navigateOnSuccess: true }))
          }
        />
      )}
      {isMember && (
        <>
          <MenuCell
            icon="bell"
            accessoryIcon={isNotified ? 'checkbox-marked' : 'checkbox-blank-outline'}
            title="Notifications"
            onPress={toggleNotifications}
          />
          <MenuCell icon="account-multiple" title="Member List" onPress={openMembers} />
          {isCreator && (
            <>
              <MenuCell icon="pencil" title="Edit" onPress={edit} />
              <MenuCell
                icon="delete"
                title={isRemoving ? 'Removing…' : 'Remove'}
                onPress={() => void askToRemove()}
              />
            </>
          )}
          <MenuCell icon="exit-run" title="Leave" onPress={() => void askToLeave()} />
        </>
      )}
    </MenuSheet>
  );
}

const styles = StyleSheet.create({ heading: { paddingHorizontal: 16, paddingBottom: 8 } });
