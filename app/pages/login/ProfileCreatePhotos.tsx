import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import { FieldProblem } from '../../Components/inputs/FieldProblem';
import { ImageChooser } from '../../Components/composer/ImageChooser';
import SortablePhotoContainer from '../../Components/media/SortablePhotoContainer';
import { useTSelector } from '../../hooks/useTSelector';
import { photoFailuresSeen, postPhotoRequest } from '../../state/slices/profileEditing';
import type { StepProps } from './signUp';
import { OVERHANG, StepFrame } from './StepFrame';

export function ProfileCreatePhotos({ onSubmit }: Pick<StepProps, 'onSubmit'>) {
  const dispatch = useDispatch();
  const { photos, failedPhotoUrls, isPostingPhoto } = useTSelector(state => state.profileEditing);
  const [isChoosing, setIsChoosing] = useState(photos.length === 0);
  const [isDragging, setIsDragging] = useState(false);
  const upload = (imageUrl: string) => dispatch(postPhotoRequest({ imageUrl }));
  const hasFailed = failedPhotoUrls.length > 0;
  useEffect(() => () => void dispatch(photoFailuresSeen()), [dispatch]);
  return (
    <StepFrame
      title="Add your photos 🎉"
      description="Choose up to 6 photos for your profile"
      canContinue={photos.length > 0}
      // One that fails after this step would vanish without a word.
      isLoading={isPostingPhoto}
      onContinue={() => onSubmit({})}
      scrollEnabled={!isDragging}
    >
      <SortablePhotoContainer
        photos={photos}
        onAddPhotoPress={() => setIsChoosing(true)}
        setDragging={setIsDragging}
        cellSpacing={OVERHANG}
      />
      {hasFailed && (
        <View style={styles.failure}>
          <FieldProblem text="That photo could not be uploaded." style={styles.problem} />
          <Button mode="outlined" text="Try again" onPress={() => failedPhotoUrls.forEach(upload)} />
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
