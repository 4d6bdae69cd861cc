/*
 * Composes a forum post and asks whatever must be asked before it is sent. The route's destination
 * names a community or an event, or neither for the local feed, while text and tick marks live in
 * the postThread slice. From these, postRules works out which options to show and which question a
 * press must raise. A press goes through those checks to send, which settles the flags in the
 * draft and then dispatches the request. The effect that clears album marks on opening is needed
 * because the album screen writes to the same draft.
 */
import { useEffect, useState } from 'react';
import { Keyboard, StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { fetchPlan } from '../../api/endpoints/plans';
import { Button } from '../../Components/Buttons/Button';
import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { MentionField } from '../../Components/composer/MentionField';
import { CroppedPhoto } from '../../Components/media/CroppedPhoto';
import { Icon } from '../../Components/media/Icon';
import { showAlert } from '../../foundation/alert';
import { FORUMTHREAD_CHAR_LIMIT } from '../../foundation/limits';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useCurrentPeep, useSelectPlan } from '../../hooks/lookups';
import { useBubble } from '../../hooks/useBubble';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import { useMemoSelector, useTSelector } from '../../hooks/useTSelector';
import { navigate } from '../../navigation/helpers';
import type { ScreenProps } from '../../navigation/screenProps';
import type { ThreadPlace } from '../../state/navigationActions';
import { makeSelectPbForBubblePk } from '../../state/selectors/memberships';
import { postThreadRequest, updateStagedData } from '../../state/slices/postThread';
import { CheckRow } from './CheckRow';
import { CommunityGuidelinesModal } from './CommunityGuidelinesModal';
import { CreatorChooserWidget } from './CreatorChooserWidget';
import { PostCard } from './PostCard';
import { PostMedia } from './PostMedia';
import { MARKETPLACE_RULES, postRules } from './postRules';
import { usePostMedia } from './usePostMedia';

/**
 * Stands in when the route gives no destination. Both ids are then undefined, which the code below
 * treats as the local feed, and the shared object keeps one reference between renders.
 */
const NOWHERE: ThreadPlace = {};
const ANY_MEDIA = { mediaType: 'mixed' } as const;

/** Writes a post to a community, a festival, an event or the people around. */
export default function ForumThreadCreate({ route, navigation }: ScreenProps<'forumThreadCreate'>) {
  // The destination is read from the route on each render, so a new choice made through setParams
  // takes effect without remounting the screen or losing the draft.
  const { destination = NOWHERE, otherCreateOptionsVisible = false } = route.params ?? {};
  const { bubbleId, planId } = destination;
  const dispatch = useDispatch();
  const post = useTSelector(state => state.postThread);
  const { bubble, fetch: bubbleFetch } = useBubble(bubbleId);
  const plan = useSelectPlan(planId);
  const membership = useMemoSelector(makeSelectPbForBubblePk, { bubbleId });
  const photo = useCurrentPeep()?.photos?.[0];
  const media = usePostMedia(destination);
  const [isAskedForRules, setIsAskedForRules] = useState(false);
  // One knows where one posts before one does.
  const planFetch = useRecordFetch(fetchPlan, planId && !plan ? { planId } : null);
  // An id without its record means the place is still loading or has failed to load. With bubbleId
  // 7 and no bubble yet this is false, the name shows as three dots and the post button is
  // disabled. With neither id it is true at once, and the name is Zephora Local.
  const isPlaceKnown = (!bubbleId || !!bubble) && (!planId || !!plan);

  const text = post.stagedText;
  // Worked out afresh on each render, so the options follow the text as it is typed and the
  // destination as it changes.
  const rules = postRules({ destination, bubble, membership, text });
  const name = bubble?.display_name ?? plan?.name ?? (isPlaceKnown ? 'Zephora Local' : '...');

  useEffect(() => {
    // An album's post that was never sent leaves its marks in the draft.
    dispatch(updateStagedData({ albumOnly: false, inAlbum: false }));
  }, [dispatch]);

  // The tick marks outlive a change of destination, so they are checked against the present rules
  // before sending. If Marketplace was ticked for one community and the post then moved to one
  // without a marketplace, hasMarketplace is false and so is the flag that goes out. Callers use
  // send() inside an arrow function, as an argument passed on by a button would be taken for
  // isMarketplace.
  const send = (isMarketplace = rules.hasMarketplace && post.isMarketplace) => {
    dispatch(updateStagedData({ isMarketplace, notifyOnCreate: rules.canNotify && post.notifyOnCreate }));
    // Must follow the update above, because the request itself carries neither flag. It names the
    // place and the form key only.
    dispatch(postThreadRequest({ bubbleId, planId, formKey: media.formKey }));
  };
  // The first condition that holds decides, so one press raises at most one question. A ticked
  // marketplace asks for its rules, missing acceptance opens the guidelines, text that reads like
  // selling offers the marketplace, and anything else goes straight out.
  const press = () => {
    if (rules.hasMarketplace && post.isMarketplace)
      showAlert('Marketplace Rules', MARKETPLACE_RULES, [
        { text: 'Cancel', style: 'cancel' },
        { text: 'Accept and Post', onPress: () => send() },
      ]);
    else if (rules.needsGuidelines) {
      // The keyboard goes away first, as the guidelines open in a card at the bottom of the
      // screen.
      Keyboard.dismiss();
      setIsAskedForRules(true);
    } else if (rules.smellsOfSelling)
      showAlert(
        'Buying or selling?',
        `We require posts related to transactions to be posted in the ${name} marketplace. It's now easier than ever to find what you're looking for! 🤩`,
        [
          { text: 'Cancel', style: 'cancel' },
          { text: 'Post to Marketplace', onPress: () => send(true) },
          { text: 'Post to regular forum', onPress: () => send() },
        ],
      );
    else send();
  };
  // The chooser returns its answer through a callback in the route params. The whole destination
  // is replaced, so picking an event after a community leaves no old bubbleId behind.
  const chooseDestination = () =>
    navigate('forumThreadDestinationChooser', {
      selectedDestination: destination,
      onSelect: chosen => navigation.setParams({ destination: chosen }),
    });

  return (
    <PostCard
      action="POST"
      isReady={isPlaceKnown && !media.isReading && (!!text.trim() || !!media.staged)}
      isPosting={post.isPosting}
      staged={media.staged}
      onPost={press}
      below={otherCreateOptionsVisible && <CreatorChooserWidget />}
    >
      <View style={styles.to}>
        {photo && <CroppedPhoto photo={photo} style={styles.photo} />}
        <Text style={type.detail}>to </Text>
        <PressableOpacity onPress={chooseDestination} style={styles.destination}>
          <Text numberOfLines={2} style={styles.name}>
            {name}
          </Text>
          <Icon name="menu-down" size={20} color={palette.text} />
        </PressableOpacity>
      </View>
      {!!bubbleFetch.error && (
        <Button
          mode="text"
          text="The community couldn’t be loaded. Try again"
          onPress={bubbleFetch.tryAgain}
        />
      )}
      {!!planFetch.error && (
        <Button mode="text" text="The event couldn’t be loaded. Try again" onPress={planFetch.tryAgain} />
      )}
      <MentionField
        text={text}
        onChangeText={typed => dispatch(updateStagedData({ text: typed }))}
        placeholder="Tap to write"
        autoFocus
        offersAtOnce
      >
        <PostMedia media={media} text="add photo or video" pickerOptions={ANY_MEDIA} />
      </MentionField>
      {rules.smellsOfSelling && (
        <Text style={type.caption}>
          If you&apos;re buying or selling something, post it in the marketplace for more engagement.
        </Text>
      )}
      {text.length > FORUMTHREAD_CHAR_LIMIT && (
        <Text style={styles.problem}>Your message is too long, shorten it to post!</Text>
      )}
      <View>
        {rules.canNotify && (
          <CheckRow
            text="Notify community members on post"
            isOn={post.notifyOnCreate}
            onChange={notifyOnCreate => dispatch(updateStagedData({ notifyOnCreate }))}
          />
        )}
        {rules.hasMarketplace && (
          <CheckRow
            text="Post to Marketplace"
            isOn={post.isMarketplace}
            onChange={isMarketplace => dispatch(updateStagedData({ isMarketplace }))}
          />
        )}
        <CheckRow
          text="Show on Profile"
          isOn={post.showOnTimeline}
          onChange={showOnTimeline => dispatch(updateStagedData({ showOnTimeline }))}
        />
      </View>
      {bubble && rules.needsGuidelines && (
        <CommunityGuidelinesModal
          bubble={bubble}
          visible={isAskedForRules}
          dismiss={() => setIsAskedForRules(false)}
          onAccepted={() => {
            // The card is closed before sending. This calls send and not press, so the questions
            // are not gone through a second time.
            setIsAskedForRules(false);
            send();
          }}
        />
      )}
    </PostCard>
  );
}

/**
 * The destination and its name may shrink, so a long name wraps to its two lines and leaves room
 * for the photo and the arrow.
 */
const styles = StyleSheet.create({
  to: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  photo: { width: 36, height: 36, borderRadius: 18, marginRight: 4 },
  destination: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, minHeight: 44 },
  name: { ...type.title, flexShrink: 1, fontWeight: '700' },
  problem: { ...type.detail, color: palette.primaryLight },
});
