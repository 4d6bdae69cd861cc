import {
  useCallback,
  useEffect,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
  type ComponentProps,
  type RefObject,
} from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import { useDispatch, useStore } from 'react-redux';

import { readers } from '../../api/missedMessages';
import { CLEAR_OF_NOTCH } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { isBlank } from '../../foundation/visibleText';
import { useIsDevTeam, useSelectOwnPeepConvo } from '../../hooks/lookups';
import { useOnReturn, usePrevious } from '../../hooks/renders';
import { useComposerInset } from '../../hooks/useComposerInset';
import { useEffectEvent } from '../../hooks/useEffectEvent';
import { useMemoSelector, useTSelector } from '../../hooks/useTSelector';
import { isMod } from '../../state/accessLevels';
import { isEqual } from '../../state/equality';
import { openUrl } from '../../state/navigationActions';
import type { Convo, Pk } from '../../state/records';
import type { RichMessage } from '../../state/richMessage';
import type { RootState } from '../../state/rootReducer';
import { isSameTalk, selectConvo } from '../../state/selectors/chat';
import { makeSelectMessages, selectTimeOfNextMessage, type MessageRow } from '../../state/selectors/messages';
import {
  keepUnsentMessage,
  navigateAwayFromMessaging,
  postPrivateMessageRequest,
  showMoreMessages,
  showNewestMessages,
  type PendingMessage,
} from '../../state/slices/privateMessages';
import { PressableOpacity } from '../Buttons/PressableOpacity';
import { TextInputBar, type TextInputBarHandle } from '../composer/TextInputBar';
import { Boundary } from '../frame/Boundary';
import { OkoActivityIndicator } from '../lists/OkoActivityIndicator';
import { HuddleChatHeader } from './HuddleChatHeader';
import { MatchChatHeader } from './MatchChatHeader';
import { MessageCell } from './MessageCell';
import { MessageRows } from './MessageRows';
import type { MessageRowsHandle, MessageRowsProps } from './rowsContract';
import { useSideSwipe } from './sideSwipe';
import { useReadChat } from './useReadChat';

const ChatHeader = ({ convo }: { convo: Convo }) =>
  convo._model_type === 'Match' ? <MatchChatHeader match={convo} /> : <HuddleChatHeader huddle={convo} />;

interface PagingProps {
  isFetching: boolean;
  /** Not even the newest messages have come. */
  isFirst: boolean;
  onPress?: () => void;
}

/** The older end of what is loaded. The button is there for when a page did not come. */
const EarlierMessages = ({ isFetching, isFirst, onPress }: PagingProps) => (
  <View style={styles.paging}>
    {isFetching && <OkoActivityIndicator color={palette.placeholder} />}
    {!isFetching && onPress && (
      <PressableOpacity onPress={onPress} hasHitSlop>
        <Text style={styles.earlier}>
          {isFirst ? 'Messages couldn’t be loaded. Try again' : 'Show earlier messages'}
        </Text>
      </PressableOpacity>
    )}
  </View>
);

const selectNumMessages = (state: RootState, convoPk: Pk) =>
  selectConvo(state, { convoPk })?.num_privatemessages ?? 0;

/** Whether the server has messages before the ones that show. */
const selectHasMore = (state: RootState, convoPk: Pk, numShown: number) =>
  numShown < selectNumMessages(state, convoPk) &&
  // A count may include messages that the server no longer hands out.
  (state.privateMessages.numOlderMessagesByConvo[convoPk] ?? 1) > 0;

/** Whether the phone has messages before the ones that show. They wait for no answer. */
function hasKnownBefore({ entities }: RootState, convoPk: Pk, numShown: number) {
  const messages = entities.convos.get(convoPk)?.messages ?? [];
  return messages.filter(pk => entities.privateMessages.get(pk)?.active).length > numShown;
}

type List = RefObject<MessageRowsHandle | null>;

/** Whoever was away for more than a page of messages reads on from the newest ones: others may be missing before them. */
function useStartOver(convoPk: Pk, rows: readonly MessageRow[], list: List) {
  const dispatch = useDispatch();
  const newest = rows.find(({ pk }) => pk)?.pk ?? 0;
  const oldest = rows.findLast(({ pk }) => pk)?.pk ?? 0;
  const newestBefore = usePrevious(newest);
  useLayoutEffect(() => {
    if (!newestBefore || newestBefore >= oldest) return;
    dispatch(showNewestMessages({ convoPk }));
    list.current?.scrollToNewest();
  });
}

/** Whoever reads back stays there while the messages between come, also when there are many. */
function useReader(convoPk: Pk, list: List) {
  useEffect(() => {
    const reader = { convoPk, isReadBack: () => !!list.current?.isReadBack() };
    readers.add(reader);
    return () => void readers.delete(reader);
  }, [convoPk, list]);
}

interface MessagesProps extends Pick<MessageRowsProps, 'renderRow' | 'swipe'> {
  list: List;
  convoPk: Pk;
  convo?: Convo;
  isConvoOnItsWay: boolean;
}

/** The messages, which load page by page. A new one draws nothing anew around them. */
function Messages({ list, convoPk, convo, isConvoOnItsWay, ...rest }: MessagesProps) {
  const dispatch = useDispatch();
  const store = useStore<RootState>();
  const rows = useMemoSelector(makeSelectMessages, { convoPk });
  useStartOver(convoPk, rows, list);
  useReader(convoPk, list);
  const numFromServer = rows.filter(({ pk }) => pk).length;
  const hasMore = useTSelector(state => selectHasMore(state, convoPk, numFromServer));
  const isPaging = useTSelector(
    // Another chat may still wait for a page of its own.
    ({ privateMessages }) =>
      privateMessages.isFetching && convoPk in privateMessages.numMessagesShowingByConvo,
  );
  const isUpdating = useTSelector(({ convos }) => convos.isFetchingSingle) || isConvoOnItsWay;
  const isFetching = isPaging || isUpdating;
  // Its first words are still to come: the beginning of the chat would look like all of it.
  const isAwaited = isConvoOnItsWay && !numFromServer && !!convo?.num_privatemessages;

  /** The list tells only once that it reached its end: a page that another answer keeps from coming follows it. */
  const isMoreAwaited = useRef(false);
  /** How many messages stood there when the last page was asked for. As many still do when it failed to come. */
  const numBeforePage = useRef(0);
  const showMore = () => {
    const total = selectNumMessages(store.getState(), convoPk);
    const isReady = !isFetching || hasKnownBefore(store.getState(), convoPk, numFromServer);
    isMoreAwaited.current = !isReady;
    if (!hasMore || !isReady) return;
    numBeforePage.current = numFromServer;
    dispatch(showMoreMessages({ convoPk, numShown: numFromServer, total }));
  };
  useOnReturn(() => {
    if (numBeforePage.current === numFromServer) showMore();
  });
  const catchUp = useEffectEvent(showMore);
  useEffect(() => {
    if (!isFetching && isMoreAwaited.current) catchUp();
  }, [isFetching]);

  return (
    <MessageRows
      {...rest}
      ref={list}
      rows={rows}
      onReachOldest={showMore}
      header={
        convo && !hasMore && !isAwaited ? (
          <ChatHeader convo={convo} />
        ) : (
          <EarlierMessages
            isFetching={isFetching}
            isFirst={!numFromServer}
            onPress={hasMore ? showMore : undefined}
          />
        )
      }
    />
  );
}

/** What is being written waits for the next visit, also in a chat that is open a second time in the map's sheet. */
function useUnsentMessage(convoPk: Pk) {
  const dispatch = useDispatch();
  const store = useStore<RootState>();
  const ref = useRef<TextInputBarHandle>(null);
  const read = useCallback(
    () => store.getState().privateMessages.unsentRichMessagesByConvo[convoPk],
    [convoPk, store],
  );
  const [initialRichMessage] = useState(read);
  const known = useRef(initialRichMessage);
  useLayoutEffect(
    () =>
      store.subscribe(() => {
        const unsent = read();
        if (unsent === known.current) return;
        known.current = unsent;
        ref.current?.setRichMessage(unsent);
      }),
    [read, store],
  );
  useLayoutEffect(
    // The last letters follow when the bar goes.
    () => () => void dispatch(navigateAwayFromMessaging({ convoPk, richMessage: read() })),
    [convoPk, dispatch, read],
  );
  const onPause = useCallback(
    (richMessage?: RichMessage) => {
      // The other one has kept it already, and may have gone on.
      if (isEqual(richMessage, read())) return;
      known.current = richMessage;
      dispatch(keepUnsentMessage({ convoPk, richMessage }));
    },
    [convoPk, dispatch, read],
  );
  return { ref, onPause, initialRichMessage };
}

function usePostMessage(convoPk: Pk) {
  const dispatch = useDispatch();
  const store = useStore<RootState>();
  return useCallback(
    (message: RichMessage & Partial<PendingMessage>) => {
      const { text, imageUri, movieUri, movieType, imageDims, annoPlan } = message;
      const createdOn = message.createdOn ?? selectTimeOfNextMessage(store.getState(), convoPk);
      dispatch(
        postPrivateMessageRequest({
          convoPk,
          // Blanks beside a photo say nothing.
          text: isBlank(text) ? undefined : text,
          imageUri,
          movieUri,
          movieType,
          imageDims,
          annoPlan,
          createdOn,
        }),
      );
    },
    [convoPk, dispatch, store],
  );
}

interface Props {
  convoPk: Pk;
  /** The page is asking for the conversation and its latest messages. */
  isConvoOnItsWay?: boolean;
  onFocusInput?: () => void;
  /** The screen is about nothing else. */
  isPage?: boolean;
  /** Rows may draw outside of the list. */
  overflowVisible?: boolean;
  textInputStyle?: ComponentProps<typeof TextInputBar>['style'];
  style?: StyleProp<ViewStyle>;
}

/** A conversation's messages, and the bar to write the next one. */
export const MessageList = (props: Props) => <Conversation key={props.convoPk} {...props} />;

function Conversation({
  convoPk,
  isConvoOnItsWay = false,
  onFocusInput,
  isPage = false,
  overflowVisible = false,
  textInputStyle,
  style,
}: Props) {
  const dispatch = useDispatch();
  useReadChat(convoPk, isConvoOnItsWay);
  const convo = useTSelector(state => selectConvo(state, { convoPk }), isSameTalk);
  const isModerator = isMod(useSelectOwnPeepConvo(convoPk)?.access_level) && convo?._model_type !== 'Match';
  const canMod = useIsDevTeam() || isModerator;

  const list = useRef<MessageRowsHandle>(null);
  const unsent = useUnsentMessage(convoPk);
  const post = usePostMessage(convoPk);
  const send = useCallback(
    (message: RichMessage) => {
      post(message);
      list.current?.scrollToNewest();
    },
    [post],
  );

  const hasConvo = !!convo;
  const openAuthor = useCallback(
    (peepId?: Pk) => {
      if (!peepId || !hasConvo) return;
      const params = {
        bootable_from_convo_id: String(isModerator ? convoPk : 0),
        referrer: `Convo|${convoPk}`,
      };
      dispatch(openUrl({ url: `zephora://peeps/${peepId}`, params }));
    },
    [convoPk, dispatch, hasConvo, isModerator],
  );

  const { gesture, shifts } = useSideSwipe();
  const renderRow = useCallback(
    (message: MessageRow) => (
      <Boundary name={`message ${message.pk}`} subject={message}>
        <MessageCell
          message={message}
          convoId={convoPk}
          canMod={canMod}
          shifts={shifts}
          onRetryPressed={post}
          onAvatarPressed={openAuthor}
        />
      </Boundary>
    ),
    [canMod, convoPk, openAuthor, post, shifts],
  );
  const inset = useComposerInset();
  const barStyle = useMemo(() => [inset, textInputStyle], [inset, textInputStyle]);

  return (
    <View style={[styles.screen, !overflowVisible && styles.clipped, style]}>
      <GestureDetector gesture={gesture} touchAction="pan-y">
        <View style={styles.list}>
          <Messages
            list={list}
            convoPk={convoPk}
            convo={convo}
            isConvoOnItsWay={isConvoOnItsWay}
            renderRow={renderRow}
            swipe={gesture}
          />
        </View>
      </GestureDetector>
      <TextInputBar
        {...unsent}
        convoPk={convoPk}
        isMain={isPage}
        onFocus={onFocusInput}
        onSubmit={send}
        placeholderText="Send a message"
        style={barStyle}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { ...CLEAR_OF_NOTCH, flex: 1 },
  clipped: { overflow: 'hidden' },
  list: { flex: 1 },
  paging: { height: 48, alignItems: 'center', justifyContent: 'center' },
  earlier: type.detail,
});
