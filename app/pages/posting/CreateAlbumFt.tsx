/*
 * Composes an album post from a caption, a photo or video, and an event. The caption lives in the
 * postThread slice, the event in the route's bubbleId, and the media in usePostMedia. Opening the
 * screen marks the shared draft as an album post, and without an event it also opens the event
 * chooser. A choice is written back to the route params, from which the bubble and the media hook
 * get their id. Posting then sends that id with the media's form key.
 */
import { useEffect, useState } from 'react';
import { Platform, StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { BubbleChooser } from '../../Components/bubbles/BubbleChooser';
import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { MentionField } from '../../Components/composer/MentionField';
import { Icon } from '../../Components/media/Icon';
import { Overlay } from '../../Components/overlays/Overlay';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useBubble } from '../../hooks/useBubble';
import { useTSelector } from '../../hooks/useTSelector';
import { navigate } from '../../navigation/helpers';
import type { ScreenProps } from '../../navigation/screenProps';
import { postThreadRequest, updateStagedData } from '../../state/slices/postThread';
import { PostCard } from './PostCard';
import { PostMedia } from './PostMedia';
import { usePostMedia } from './usePostMedia';

/**
 * Defined once outside the component, so the picker options keep the same reference between
 * renders.
 */
const ALBUM_MEDIA = { mediaType: 'mixed', maxWidth: 1000, maxHeight: 1000 } as const;
/**
 * Leaves the entry with a null pk out of the chooser, since the post button needs a loaded event.
 */
const LOCAL = [null];

/** Adds a photo or video to one's album of an event. */
export default function CreateAlbumFt({ route, navigation }: ScreenProps<'createAlbumFt'>) {
  const { bubbleId } = route.params ?? {};
  const dispatch = useDispatch();
  const { stagedText, isPosting } = useTSelector(state => state.postThread);
  const explainer = useTSelector(state => state.appConfig.albumExplainerMarkdown);
  const { bubble } = useBubble(bubbleId);
  const media = usePostMedia({ bubbleId, inAlbum: true });
  // With an event given, the chooser starts closed. Without one it starts open, except on iOS,
  // where the effect below opens it later.
  const [isChoosingEvent, setIsChoosingEvent] = useState(!bubbleId && Platform.OS !== 'ios');
  useEffect(() => {
    if (bubbleId || Platform.OS !== 'ios') return undefined;
    // An iPhone opens nothing over a card that is still on its way in.
    const stop = navigation.addListener('transitionEnd', () => {
      // The listener removes itself at the first transition's end. Otherwise a later transition
      // could open the chooser again after it was dismissed.
      stop();
      setIsChoosingEvent(true);
    });
    // The cleanup also drops a listener that has not fired yet, when the screen goes away or an
    // event arrives first.
    return stop;
  }, [bubbleId, navigation]);

  // The flags go into the store on opening, before a post can be sent, because the request below
  // carries only the bubble, inAlbum and the form key. The staged text is left alone.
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
      isReady={!!media.staged && !media.isReading && !!bubble}
      isPosting={isPosting}
      staged={media.staged}
      onPost={() => dispatch(postThreadRequest({ bubbleId, inAlbum: true, formKey: media.formKey }))}
    >
      <View style={styles.to}>
        <OkoIconButton
          icon="information-outline"
          label="About albums"
          onPress={() => navigate('tutorialModal', { title: 'Albums', text: explainer ?? '' })}
          style={styles.info}
        />
        <Text style={type.detail}>Add to your Album for </Text>
        <PressableOpacity onPress={() => setIsChoosingEvent(true)} style={styles.event}>
          <Text style={styles.name} numberOfLines={2}>
            {bubble?.display_name ?? '...'}
          </Text>
          <Icon name="menu-down" size={20} color={palette.text} />
        </PressableOpacity>
      </View>
      <MentionField
        text={stagedText}
        onChangeText={text => dispatch(updateStagedData({ text }))}
        placeholder="Tap to Caption and Tag"
      >
        <PostMedia
          media={media}
          text="Choose a photo or video"
          color={palette.plan}
          pickerOptions={ALBUM_MEDIA}
        />
      </MentionField>
      <Overlay visible={isChoosingEvent} onRequestClose={() => setIsChoosingEvent(false)}>
        <BubbleChooser
          title="Choose an event to add to your album!"
          excludedBubblePks={LOCAL}
          selectedBubblePk={bubbleId}
          dismiss={() => setIsChoosingEvent(false)}
          didChooseBubble={chosen => {
            // The chooser closes even when nothing was chosen. With a choice, setParams changes
            // bubbleId in place, so the screen stays mounted and the staged caption is kept.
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
  // The sign itself stands above the text.
  info: { marginLeft: -8 },
  event: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, minHeight: 44 },
  name: { ...type.title, flexShrink: 1, fontWeight: '700' },
});
