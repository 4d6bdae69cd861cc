/*
 * Joins the sortable grid of profile photos with the chooser that adds to them. The photos, the
 * failed addresses and the number of running uploads come from the store's profileEditing state. A
 * chosen image is dispatched as an upload request and shows up here through that state; failed
 * ones bring up a notice whose button sends all their addresses again. Locally there is just
 * whether the chooser is open.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { WIDEST_COLUMN } from '../../foundation/styles';
import { useTSelector } from '../../hooks/useTSelector';
import { photoFailuresSeen, postPhotoRequest } from '../../state/slices/profileEditing';
import { Button } from '../Buttons/Button';
import { ImageChooser } from '../composer/ImageChooser';
import { FieldProblem } from '../inputs/FieldProblem';
import SortablePhotoContainer, { MOST_PHOTOS } from './SortablePhotoContainer';

interface Props {
  /** Asks for the first photo at once. */
  asksForFirst?: boolean;
  setDragging: (isDragging: boolean) => void;
  cellSpacing?: number;
  onOpenFacebook?: () => void;
}

/** The photos of the profile that is being edited, and the way to more of them. */
export function ProfilePhotos({ asksForFirst = false, setDragging, cellSpacing, onOpenFacebook }: Props) {
  const dispatch = useDispatch();
  const { photos, failedPhotoUrls, numPostingPhotos } = useTSelector(state => state.profileEditing);
  // Evaluated at mounting only. With no photos but one upload running the sum is 1, and the
  // chooser stays closed.
  const [isChoosing, setIsChoosing] = useState(asksForFirst && photos.length + numPostingPhotos === 0);
  // Serves new images and retries alike, as both need no more than an address.
  const upload = (imageUrl: string) => dispatch(postPhotoRequest({ imageUrl }));
  // The inner function is the cleanup, so failures are marked as seen on leaving, not while the
  // notice is still being shown.
  useEffect(() => () => void dispatch(photoFailuresSeen()), [dispatch]);
  // Running uploads take up places as well: with four photos and two uploads the sum is 6, and
  // pressing the add cell doesn't open the chooser.
  return (
    <>
      <SortablePhotoContainer
        photos={photos}
        onAddPhotoPress={() => setIsChoosing(photos.length + numPostingPhotos < MOST_PHOTOS)}
        setDragging={setDragging}
        cellSpacing={cellSpacing}
        style={styles.photos}
      />
      {failedPhotoUrls.length > 0 && (
        <View style={styles.failure}>
          <FieldProblem text="That photo could not be uploaded." style={styles.problem} />
          <Button mode="outlined" text="Try again" onPress={() => failedPhotoUrls.forEach(upload)} />
        </View>
      )}
      <ImageChooser
        visible={isChoosing}
        setVisible={setIsChoosing}
        onImageSelect={({ uri }) => upload(uri)}
        onOpenFacebook={onOpenFacebook}
      />
    </>
  );
}

const styles = StyleSheet.create({
  photos: { maxWidth: WIDEST_COLUMN },
  failure: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  problem: { flexShrink: 1 },
});
