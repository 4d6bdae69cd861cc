/*
 * Shows a plan as a card of fixed size, with its name, time and place at the top and its members
 * and the reader's own status at the bottom. If the plan has a promo image, it lies faded behind
 * the texts with a shade over it. The order of the children matters, since later ones are painted
 * over earlier ones: image, shade, then texts.
 */
import { memo } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { palette, theme } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectPlan } from '../../hooks/lookups';
import { openUrl } from '../../state/navigationActions';
import type { Pk } from '../../state/records';
import { PressableButton } from '../Buttons/PressableButton';
import { FadeIn } from '../festive/FadeIn';
import { Image } from '../media/Image';
import { PhotoShade } from '../media/PhotoShade';
import { OwnJoinedStatus } from '../peeps/OwnJoinedStatus';
import { PlanMembers } from './PlanMembers';
import { PlanName } from './PlanName';
import { PlanWhenWhere } from './PlanWhenWhere';

/** Dark enough for the place's blue on a white photo. */
const SHADE = [
  [0, 0.75],
  [0.5, 0.75],
  [1, 0.1],
] as const;

interface Props {
  planId: Pk;
  /**
   * Replaces opening the plan's page. It is declared without arguments, so the caller has to know
   * which plan the card stands for.
   */
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** An event as a card. */
export const PlanCellSmall = memo(function PlanCellSmall({ planId, onPress, style }: Props) {
  const dispatch = useDispatch();
  const plan = useSelectPlan(planId);
  // Renders nothing for a plan that isn't found or is marked inactive; an undefined flag counts as
  // active.
  if (!plan || plan.active === false) return null;
  const openPlan = () => dispatch(openUrl({ url: `zephora://plans/${planId}` }));
  return (
    <FadeIn>
      <PressableButton
        onPress={onPress ?? openPlan}
        shouldRasterizeIOS
        renderToHardwareTextureAndroid
        style={[styles.card, style]}
      >
        {!!plan.promo_image_url && (
          <>
            <Image source={{ uri: plan.promo_image_url }} style={[StyleSheet.absoluteFill, styles.picture]} />
            <PhotoShade stops={SHADE} />
          </>
        )}
        <View style={styles.texts}>
          <PlanName plan={plan} numberOfLines={2} style={styles.name} />
          <PlanWhenWhere plan={plan} withDistance />
        </View>
        <View style={styles.bottom}>
          {/* The mark of those who have joined needs the room of a photo. */}
          <PlanMembers plan={plan} photoSize={32} maxPhotos={plan.is_member ? 2 : 3} />
          <OwnJoinedStatus entity={plan} iconOnly />
        </View>
      </PressableButton>
    </FadeIn>
  );
});

/**
 * The image and its shade fill the card absolutely, so overflow has to be hidden for the rounded
 * corners to cut them. At 0.4 opacity the card's surface colour shows through the image.
 */
const styles = StyleSheet.create({
  card: {
    width: 200,
    height: 140,
    padding: 12,
    overflow: 'hidden',
    justifyContent: 'space-between',
    borderRadius: 2 * theme.roundness,
    backgroundColor: palette.surface,
  },
  picture: { opacity: 0.4 },
  texts: { gap: 4 },
  name: { ...type.title, fontWeight: '600' },
  bottom: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
});
