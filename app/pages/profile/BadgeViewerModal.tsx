/*
 * Shows a badge's picture, name and, where present, its description and a button to its community.
 * Everything comes from the route's parameters, so whoever opens the modal has to pass the whole
 * badge; nothing is fetched here. The button dispatches `openUrl` and leaves the navigation to the
 * store.
 */
import { memo } from 'react';
import { StyleSheet, Text } from 'react-native';
import { useDispatch } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import { Image } from '../../Components/media/Image';
import { ModalCard } from '../../Components/overlays/ModalCard';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import type { ScreenProps } from '../../navigation/screenProps';
import { openUrl } from '../../state/navigationActions';

/** Explains a badge. */
const BadgeViewerModal = memo(function BadgeViewerModal({ route }: ScreenProps<'badgeViewerModal'>) {
  // Description and link may be empty: `!!` turns an empty string into false, so neither an empty
  // text nor a button without a target is rendered.
  const { name, image_url: picture, description, link_url: url } = route.params.badge;
  const dispatch = useDispatch();
  return (
    <ModalCard aria-label={name} hasCloseButton contentStyle={styles.content}>
      <Image source={picture} contentFit="contain" style={styles.picture} />
      <Text style={type.heading}>{name}</Text>
      {!!description && <Text style={styles.description}>{description}</Text>}
      {!!url && <Button text="go to community" mode="text" onPress={() => dispatch(openUrl({ url }))} />}
    </ModalCard>
  );
});

export default BadgeViewerModal;

/**
 * The radius is half of the 70 point side, which makes the picture a circle.
 */
const styles = StyleSheet.create({
  content: { alignItems: 'center', gap: 8 },
  picture: { width: 70, height: 70, borderRadius: 35 },
  description: { ...type.body, color: palette.textMedium, textAlign: 'center' },
});
