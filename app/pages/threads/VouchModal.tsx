/*
 * Shows a card with the current user's photo and a thread author's photo, and offers the vouch
 * button only when the relation between the two is 'friend'. The route brings the thread's pk, the
 * thread leads to its author, and the author to the relation. Vouching dispatches a like request
 * for the thread and closes the card without waiting for an outcome; for any other relation the
 * card shows a widget or a button about friendship in its place.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { fetchPeep } from '../../api/endpoints/people';
import { Button } from '../../Components/Buttons/Button';
import { FriendStatusActionButton } from '../../Components/contacts/FriendStatusActionButton';
import { CroppedPhoto } from '../../Components/media/CroppedPhoto';
import { Icon } from '../../Components/media/Icon';
import { ModalCard } from '../../Components/overlays/ModalCard';
import { OwnFriendWidget } from '../../Components/peeps/OwnFriendWidget';
import { ICON_VOUCH_FILL } from '../../foundation/icons';
import { LIKABLE_OBJ_TYPE } from '../../foundation/likes';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useCurrentPeep, useRecord, useSelectPeep } from '../../hooks/lookups';
import { useRelation } from '../../hooks/relations';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import type { ScreenProps } from '../../navigation/screenProps';
import { popRoute } from '../../state/navigationActions';
import { likeObjRequest } from '../../state/slices/requestStatus';

/** Explains what it means to vouch for somebody, and lets friends do so. */
export default function VouchModal({ route }: ScreenProps<'vouchModal'>) {
  const { forumThreadPk } = route.params;
  const dispatch = useDispatch();
  const me = useCurrentPeep();
  const thread = useRecord('forumThreads', forumThreadPk);
  const poster = useSelectPeep(thread?.peep);
  // Zero stands in as long as the thread isn't in the store. Being falsy, it turns the argument of
  // the fetch below into null.
  const posterPk = thread?.peep ?? 0;
  const { tie } = useRelation(poster);
  // An author's record can be in the store without a friendship_status. It is then asked for by
  // its pk, and once the field is filled the argument becomes null again.
  const knowsRelation = !!poster?.friendship_status;
  useRecordFetch(fetchPeep, posterPk && !knowsRelation ? { peepId: posterPk } : null);
  // This return has to stay below the hooks, since React needs the same hooks in the same order on
  // each render.
  if (!poster) return null;

  const vouch = () => {
    // The card closes right after the request is dispatched, so whatever shows success or failure
    // has to live outside it.
    dispatch(likeObjRequest(forumThreadPk, LIKABLE_OBJ_TYPE.THREAD, true));
    dispatch(popRoute());
  };
  const name = poster.first_name ?? '';
  return (
    <ModalCard aria-label="Vouch" width="92%">
      <View style={styles.faces}>
        <CroppedPhoto photo={me?.photos?.[0]} full style={styles.face} />
        <Icon name={ICON_VOUCH_FILL} size={50} color={palette.marketplace} />
        <CroppedPhoto photo={poster.photos?.[0]} full style={styles.face} />
      </View>
      <Text style={type.detail}>
        Vouching means you believe the contents of this post to be valid and that {name} is a real person,
        selling/buying a valid item, and that you personally trust what’s being said, and the person who
        posted it. Please do not vouch for people you don’t trust or for items you don’t actually know exist.
      </Text>
      {tie === 'friend' ? (
        <>
          <Text style={styles.line}>You&apos;re vouching for {name}</Text>
          <Button text="Vouch" color={palette.accentLight} onPress={vouch} />
        </>
      ) : (
        <>
          <Text style={styles.line}>You can only vouch for people who you&apos;re friends with!</Text>
          {tie === 'stranger' || tie === 'apart' ? (
            <OwnFriendWidget style={styles.ways} />
          ) : (
            <FriendStatusActionButton peepId={posterPk} />
          )}
        </>
      )}
      <Button mode="text" text="DISMISS" color={palette.accentLight} onPress={() => dispatch(popRoute())} />
    </ModalCard>
  );
}

/**
 * The radius is half of the 75 point side, which makes the faces round. Change the three numbers
 * together.
 */
const styles = StyleSheet.create({
  faces: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  face: { width: 75, height: 75, borderRadius: 37.5 },
  line: { ...type.body, textAlign: 'center' },
  // It brings an edge of its own.
  ways: { marginHorizontal: -12 },
});
