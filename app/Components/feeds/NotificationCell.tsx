/*
 * Draws a notification as a row with an unread dot, a picture, its text and its age. A press first
 * marks an unseen one as seen and then goes where the notification leads. That target is the link
 * in its `custom` JSON if it can be opened, or else the record it points to. Links inside the text
 * open by themselves, apart from the row's own press.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { log } from '../../foundation/log';
import { palette, theme } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { validDeeplink } from '../../foundation/urls';
import { fromLeft } from '../../foundation/visibleText';
import { openUrl, pushRoute } from '../../state/navigationActions';
import type { Notification } from '../../state/records';
import { markNoteSeenRequest } from '../../state/slices/notifications';
import { PressableButton } from '../Buttons/PressableButton';
import { Image } from '../media/Image';
import { TimeAgoText } from '../texts/TimeAgoText';
import { VXMarkdown } from '../texts/VXMarkdown';

/** Where the server wants a press to lead; empty when it names no address that can be opened. */
function linkOf({ pk, custom }: Pick<Notification, 'pk' | 'custom'>): string {
  // `custom` is a JSON string from outside, so nothing about its shape is taken for granted. The
  // text `null` parses to null and is caught by `?.`, and `{"url":5}` gives an empty string
  // because 5 is no string. Text that does not parse is logged and gives an empty string as well,
  // so a press can still fall back on the linked record.
  if (!custom) return '';
  try {
    const url = (JSON.parse(custom) as { url?: unknown } | null)?.url;
    return typeof url === 'string' && validDeeplink(url) ? url : '';
  } catch {
    log(`Notification pk=${pk} carries a broken link`, true);
    return '';
  }
}

/**
 * The explicit link wins over the linked record. Of the records only threads and bubbles have a
 * screen here; for others the result is undefined, and the press does no more than mark the
 * notification.
 */
function targetOf(notification: Notification) {
  const url = linkOf(notification);
  if (url) return openUrl({ url });
  const { schema, id } = notification.content_link_object ?? {};
  if (schema === 'forumThreads') return pushRoute('threadDetail', { forumThreadPk: Number(id) });
  if (schema === 'bubbles') return pushRoute('bubbleDetail', { bubbleId: Number(id) });
  return undefined;
}

/** Something that happened to the user. */
export const NotificationCell = memo(function NotificationCell({
  notification,
}: {
  notification: Notification;
}) {
  const { pk, seen_on: seenOn, image_url: imageUrl, updated_on: updatedOn } = notification;
  const dispatch = useDispatch();
  const press = () => {
    // The check spares a request for a notification that already has its `seen_on`.
    if (!seenOn) dispatch(markNoteSeenRequest({ pk }));
    const target = targetOf(notification);
    if (target) dispatch(target);
  };
  return (
    <PressableButton onPress={press} style={styles.row}>
      <View
        style={[styles.dot, !seenOn && styles.unread]}
        role="img"
        aria-label={seenOn ? undefined : 'New'}
      />
      {imageUrl ? (
        <Image source={{ uri: imageUrl }} contentFit="contain" style={styles.picture} />
      ) : (
        <View style={styles.picture} />
      )}
      <View style={styles.texts}>
        <VXMarkdown
          markdown={fromLeft(notification.text_md)}
          markdownStyles={markdownStyles}
          onLinkPress={url => dispatch(openUrl({ url }))}
        />
        {updatedOn && <TimeAgoText timeIso={updatedOn} style={styles.time} />}
      </View>
    </PressableButton>
  );
});

/**
 * Kept outside the component so that each render passes the same object.
 */
const markdownStyles = { paragraph: { ...type.body, marginVertical: 0 } };

/**
 * The dot and the picture keep their place even when they have nothing to show, so the texts of
 * all rows line up: 10 of padding, 10 for the dot, then 40 for the picture with 10 on either side,
 * which makes 80.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 80,
    paddingHorizontal: 10,
    paddingVertical: 10,
    flexDirection: 'row',
    alignItems: 'center',
  },
  dot: { width: 10, height: 10, borderRadius: 5 },
  unread: { backgroundColor: palette.primary },
  picture: { width: 40, height: 40, marginHorizontal: 10, borderRadius: theme.roundness },
  texts: { flex: 1, gap: 4 },
  time: type.caption,
});
