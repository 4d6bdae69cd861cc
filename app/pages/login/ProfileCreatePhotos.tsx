import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import { FieldProblem } from '../../Components/inputs/FieldProblem';
import { ImageChooser } from '../../Components/composer/ImageChooser';
import SortablePhotoContainer from '../../Components/media/SortablePhotoContainer';
import { useUpdateEffect } from '../../hooks/renders';
import { useTSelector } from '../../hooks/useTSelector';
import { postPhotoRequest } from '../../state/slices/profileEditing';
import type { StepProps } from './signUp';
import { OVERHANG, StepFrame } from './StepFrame';

/** Uploads photos to the profile that is being edited, and offers the last one again when it didn't get there. */
function usePhotoUpload() {
  const dispatch = useDispatch();
  const { isPostingPhoto, photos } = useTSelector(state => state.profileEditing);
  const [sent, setSent] = useState<{ imageUrl: string; photosBefore: number } | null>(null);
  const [hasFailed, setHasFailed] = useState(false);

  const upload = (imageUrl: string) => {
    setSent({ imageUrl, photosBefore: photos.length });
    setHasFailed(false);
    dispatch(postPhotoRequest({ imageUrl }));
  };
  useUpdateEffect(() => {
    if (sent && !isPostingPhoto) setHasFailed(photos.length <= sent.photosBefore);
  }, [isPostingPhoto]);
  return { upload, retry: hasFailed && sent ? () => upload(sent.imageUrl) : null };
}

export function ProfileCreatePhotos({ onSubmit }: Pick<StepProps, 'onSubmit'>) {
  const photos = useTSelector(state => state.profileEditing.photos);
  const [isChoosing, setIsChoosing] = useState(photos.length === 0);
  const [isDragging, setIsDragging] = useState(false);
  const { upload, retry } = usePhotoUpload();
  return (
    <StepFrame
      title="Add your photos 🎉"
      description="Choose up to 6 photos for your profile"
      canContinue={photos.length > 0}
      onContinue={() => onSubmit({})}
      scrollEnabled={!isDragging}
    >
      <SortablePhotoContainer
        photos={photos}
        onAddPhotoPress={() => setIsChoosing(true)}
        setDragging={setIsDragging}
        cellSpacing={OVERHANG}
      />
      {retry && (
        <View style={styles.failure}>
          <FieldProblem text="That photo could not be uploaded." style={styles.problem} />
          <Button mode="outlined" text="Try again" onPress={retry} />
        </View>
      )}
      <ImageChooser
        visible={isChoosing}
        setVisible={setIsChoosing}
        onImageSelect={({ uri }) => upload(uri)}
      />
    </StepFrame>
  );
}

const styles = StyleSheet.create({
  failure: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  problem: { flexShrink: 1 },
});
