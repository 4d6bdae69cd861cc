import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { BubbleChooser } from '../../Components/bubbles/BubbleChooser';
import { Button } from '../../Components/Buttons/Button';
import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { ImageChooser } from '../../Components/composer/ImageChooser';
import { MentionField } from '../../Components/composer/MentionField';
import { StagedMedia } from '../../Components/composer/StagedMedia';
import { Overlay } from '../../Components/overlays/Overlay';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useBubble } from '../../hooks/useBubble';
import { useTSelector } from '../../hooks/useTSelector';
import { navigate } from '../../navigation/helpers';
import type { ScreenProps } from '../../navigation/screenProps';
import { postThreadRequest, updateStagedData } from '../../state/slices/postThread';
import { PostCard } from './PostCard';
import { usePostMedia } from './usePostMedia';

const ALBUM_MEDIA = { mediaType: 'mixed', maxWidth: 1000, maxHeight: 1000 } as const;
const LOCAL = [null];

/** Adds a photo or video to one's album of an event. */
export default function CreateAlbumFt({ route, navigation }: ScreenProps<'createAlbumFt'>) {
  const { bubbleId } = route.params ?? {};
  const dispatch = useDispatch();
  const { stagedText, isPosting } = useTSelector(state => state.postThread);
  const explainer = useTSelector(state => state.appConfig.albumExplainerMarkdown);
  const { bubble } = useBubble(bubbleId);
  const { isReading, stage, clear, staged } = usePostMedia();
  const [isChoosingMedia, setIsChoosingMedia] = useState(false);
  const [isChoosingEvent, setIsChoosingEvent] = useState(!bubbleId);

  useEffect(() => {
    // Whatever a forum post had set would go out with the photo.
    dispatch(
      updateStagedData({
        albumOnly: true,
        inAlbum: true,
        isMarketplace: false,
        notifyOnCreate: false,
        showOnTimeline: true,
      }),
    );
  }, [dispatch]);

  return (
    <PostCard
      action="add to album"
      color={palette.plan}
      isReady={!!staged && !isReading && !!bubble}
      isPosting={isPosting}
      staged={staged}
      onPost={() => dispatch(postThreadRequest({ bubbleId, inAlbum: true }))}
    >
      <View style={styles.to}>
        <OkoIconButton
          icon="information-outline"
          label="About albums"
          onPress={() => navigate('tutorialModal', { title: 'Albums', text: explainer ?? '' })}
        />
        <Text style={type.detail}>Add to your Album for </Text>
        <PressableOpacity onPress={() => setIsChoosingEvent(true)} style={styles.event}>
          <Text style={styles.name} numberOfLines={2}>
            {bubble?.display_name ?? '...'}
          </Text>
        </PressableOpacity>
      </View>
      <MentionField
        text={stagedText}
        onChangeText={text => dispatch(updateStagedData({ text }))}
        placeholder="Tap to Caption and Tag"
      >
        {staged ? (
          <StagedMedia media={staged} isPlaying onRemove={clear} />
        ) : (
          <Button
            mode="outlined"
            icon="camera-plus"
            color={palette.plan}
            text="Choose a photo or video"
            loading={isReading}
            onPress={() => setIsChoosingMedia(true)}
            style={styles.add}
          />
        )}
      </MentionField>
      <ImageChooser
        visible={isChoosingMedia}
        setVisible={setIsChoosingMedia}
        onImageSelect={file => void stage(file)}
        pickerOptions={ALBUM_MEDIA}
      />
      <Overlay visible={isChoosingEvent} onRequestClose={() => setIsChoosingEvent(false)}>
        <BubbleChooser
          title="Choose an event to add to your album!"
          includeCommunities={false}
          excludedBubblePks={LOCAL}
          selectedBubblePk={bubbleId}
          dismiss={() => setIsChoosingEvent(false)}
          didChooseBubble={chosen => {
            setIsChoosingEvent(false);
            if (chosen) navigation.setParams({ bubbleId: chosen.pk });
          }}
        />
      </Overlay>
    </PostCard>
  );
}

const styles = StyleSheet.create({
  to: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap' },
  event: { minHeight: 44, justifyContent: 'center', flexShrink: 1 },
  name: { ...type.title, fontWeight: '700' },
  add: { alignSelf: 'flex-start' },
});
