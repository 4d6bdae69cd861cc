/*
 * Lets the person add and arrange photos, and opens the way on once there is at least one.
 */
import { useState } from 'react';

import { ProfilePhotos } from '../../Components/media/ProfilePhotos';
import { useTSelector } from '../../hooks/useTSelector';
import type { StepProps } from './signUp';
import { OVERHANG, StepFrame } from './StepFrame';

/**
 * The photos live in the store, so this step needs neither `initialState` nor `onChange` and
 * submits an empty object.
 */
export function ProfileCreatePhotos({ onSubmit }: Pick<StepProps, 'onSubmit'>) {
  const hasPhotos = useTSelector(state => state.profileEditing.photos.length > 0);
  const isPostingPhoto = useTSelector(state => state.profileEditing.isPostingPhoto);
  // Scrolling is off during a drag, so that the frame does not move along with the photo.
  const [isDragging, setIsDragging] = useState(false);
  return (
    <StepFrame
      title="Add your photos 🎉"
      description="Choose up to 6 photos for your profile"
      canContinue={hasPhotos}
      isLoading={isPostingPhoto}
      onContinue={() => onSubmit({})}
      scrollEnabled={!isDragging}
    >
      <ProfilePhotos asksForFirst setDragging={setIsDragging} cellSpacing={OVERHANG} />
    </StepFrame>
  );
}
