import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { deletePlan } from '../../api/endpoints/plans';
import { MenuCell } from '../../Components/overlays/MenuCell';
import { MenuSheet } from '../../Components/overlays/MenuSheet';
import { confirm } from '../../foundation/alert';
import { getRelativeWeekStr, timeAgo } from '../../foundation/dates';
import { type } from '../../foundation/type';
import { useCurrentPeepPk, useSelectPlan } from '../../hooks/lookups';
import { useAsk } from '../../hooks/useAsk';
import { navigate } from '../../navigation/helpers';
import type { ScreenProps } from '../../navigation/screenProps';
import { popRoute, shareEntity } from '../../state/navigationActions';

/** What one can do with one's weekly story. */
export default function PlanStoryMenu({ route }: ScreenProps<'planStoryMenu'>) {
  const { planId } = route.params;
  const dispatch = useDispatch();
  const story = useSelectPlan(planId);
  const isOwn = useCurrentPeepPk() === story?.creator;
  const week = story?.times?.lower ? getRelativeWeekStr(story.times.lower) : '';
  const [remove, isRemoving] = useAsk(deletePlan, {
    done: () => dispatch(popRoute()),
    failed: 'Your Plan is still there. Please try again.',
  });
  const askToRemove = async () => {
    const isSure = await confirm({
      title: 'Are you sure you want to remove this Plan?',
      confirm: 'Remove',
      destructive: true,
    });
    if (isSure) void remove({ planId });
  };
  return (
    <MenuSheet>
      {story && (
        <View style={styles.heading}>
          <Text style={type.heading}>{story.name || `Your Plan for ${week}`}</Text>
          {!!story.updated_on && <Text style={type.detail}>updated {timeAgo(story.updated_on)}</Text>}
        </View>
      )}
      <MenuCell
        icon="share"
        title="Share"
        onPress={() => dispatch(shareEntity({ pk: planId, entityType: 'Plan' }))}
      />
      {isOwn && story?.is_container && (
        <MenuCell
          icon="view-carousel"
          title="Preview"
          onPress={() => {
            dispatch(popRoute());
            navigate('planStoryViewer', { planIds: [planId] });
          }}
        />
      )}
      {isOwn && (
        <MenuCell
          icon="delete"
          title={isRemoving ? 'Removing …' : 'Remove'}
          onPress={() => void askToRemove()}
        />
      )}
    </MenuSheet>
  );
}

const styles = StyleSheet.create({ heading: { paddingHorizontal: 16, paddingBottom: 8 } });
