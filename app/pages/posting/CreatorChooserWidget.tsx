/*
 * Offers a row of other things to create, each opened through an app link. Post is shown as the
 * current choice and is disabled because the person is already writing one. Plan depends on
 * useCanCreatePlan, while Group Chat and Event can be pressed at any time.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Button } from '../../Components/Buttons/Button';
import { AtPresent } from '../../Components/texts/AtPresent';
import { timeAgo } from '../../foundation/dates';
import { type } from '../../foundation/type';
import { useCanCreatePlan } from '../../hooks/planCreation';
import { useGoToUrl } from '../../hooks/useGoToUrl';

/** What else could be made in place of a post. */
export function CreatorChooserWidget() {
  const goToUrl = useGoToUrl();
  // While plans are locked, the button shows a lock icon and cannot be pressed. The caption under
  // it needs planCreationStart as well, so without that time the locked button stands alone.
  const { canCreatePlan, planCreationStart } = useCanCreatePlan();
  return (
    <View style={styles.row}>
      <View style={styles.choice}>
        <Button text="Post" icon="check" disabled />
        <Text style={type.caption}>creating </Text>
      </View>
      <View style={styles.choice}>
        <Button
          mode="text"
          text="Plan"
          icon={canCreatePlan ? undefined : 'account-lock-open'}
          disabled={!canCreatePlan}
          onPress={() => goToUrl('zephora://plans/create_story')}
        />
        {!canCreatePlan && !!planCreationStart && (
          <Text style={type.caption} numberOfLines={2}>
            <AtPresent>{nowMs => timeAgo(planCreationStart, nowMs)}</AtPresent>
          </Text>
        )}
      </View>
      <Button mode="text" text="Group Chat" onPress={() => goToUrl('zephora://huddles/create')} />
      <Button mode="text" text="Event" onPress={() => goToUrl('zephora://bubble_suggestions')} />
    </View>
  );
}

/**
 * The row wraps on narrow screens, and the width limit keeps a long caption from pushing the other
 * choices away.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between' },
  choice: { alignItems: 'center', maxWidth: 110 },
});
