/*
 * Shows the media staged for a post, or a button that opens the image chooser when nothing is
 * staged. The staged file lives in the `media` object that the parent gets from `usePostMedia`;
 * here only the visibility of the chooser is kept. A chosen file goes to `stage`, the button shows
 * loading while `isReading` holds, and once `staged` is set the preview takes the button's place
 * until `clear` empties it.
 */
import { useState } from 'react';
import { Keyboard, StyleSheet } from 'react-native';

import { Button } from '../../Components/Buttons/Button';
import { ImageChooser, type ChooserOptions } from '../../Components/composer/ImageChooser';
import { StagedMedia } from '../../Components/composer/StagedMedia';
import type { usePostMedia } from './usePostMedia';

interface Props {
  media: ReturnType<typeof usePostMedia>;
  /** Of the button, while there is nothing to show. */
  text: string;
  color?: string;
  pickerOptions: ChooserOptions;
}

/** The photo or video of a post, or the way to choose one. */
export function PostMedia({ media, text, color, pickerOptions }: Props) {
  const { staged, isReading, stage, clear } = media;
  const [isChoosing, setIsChoosing] = useState(false);
  const choose = () => {
    // The keyboard is open when somebody was typing the text, so it is dismissed before the
    // chooser appears.
    Keyboard.dismiss();
    setIsChoosing(true);
  };
  return (
    <>
      {staged ? (
        <StagedMedia media={staged} isPlaying onRemove={clear} style={styles.chosen} />
      ) : (
        <Button
          mode="outlined"
          icon="camera-plus"
          text={text}
          color={color}
          loading={isReading}
          onPress={choose}
          style={styles.add}
        />
      )}
      <ImageChooser
        visible={isChoosing}
        setVisible={setIsChoosing}
        onImageSelect={file => void stage(file)}
        pickerOptions={pickerOptions}
      />
    </>
  );
}

const styles = StyleSheet.create({
  add: { alignSelf: 'flex-start' },
  // Below the text.
  chosen: { marginLeft: 0 },
});
