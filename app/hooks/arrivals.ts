/*
 * Turns links and push messages into Redux actions and passes native events to a handler, each
 * from a hook that subscribes in an effect and unsubscribes in its cleanup. A link can come from
 * the system or from the link service; short links are left to the latter, which alone can resolve
 * them, so that none opens twice. A push message is dispatched with a flag that tells whether it
 * arrived while the app was in use. Addresses, parameters and messages are masked or shortened
 * before they are logged.
 */
import { useEffect } from 'react';
import { Linking, Platform } from 'react-native';
import { useDispatch } from 'react-redux';

import { log, logError, pp } from '../foundation/log';
import { maskUrl, subjectOf, withoutCredentials } from '../foundation/redact';
import { nativeModules } from '../platform/nativeModules';
import { push, type PushMessage } from '../platform/push';
import { shortLinks, type ShortLinkDelivery } from '../platform/shortLinks';
import { openUrl } from '../state/navigationActions';
import { offerLink, sayOfLink } from '../state/slices/globalSnacks';
import { receiveNotification } from '../state/slices/notifications';
import { updateRemoteNotificationStatus } from '../state/slices/user';
import { useEffectEvent } from './useEffectEvent';
import { isShortLink, takePress } from './useGoToUrl';

// All that reaches the running app from outside: links, push messages and events of its native side.

const NOT_OPENED = 'This link couldn’t be opened. Please try again.';

const forLog = (value: unknown) => pp(withoutCredentials(value));

export function useHandleUrls() {
  const dispatch = useDispatch();

  useEffect(() => {
    const openShortLink = ({ error, params, uri }: ShortLinkDelivery) => {
      // Taken before any branch, so a delivery that fails or has no path uses up the press as
      // well. Left over, it would make a later link from outside look like one pressed in a text.
      const press = takePress();
      if (error) {
        log(`Branch error going to uri=${maskUrl(uri ?? '')}, params=${forLog(params)}: ${error}`, true);
        // It also tells of starts without a link, and of links that the system has opened.
        if (press || isShortLink(uri ?? '')) dispatch(sayOfLink(NOT_OPENED));
        return;
      }
      const path = params?.$deeplink_path;
      if (!path) {
        log(`Received link from Branch with no deeplink params: ${forLog(params)}`);
        return;
      }
      log(`Received deep link from Branch: ${forLog(params)}`);
      const url = `zephora://${path.replace('://', '/')}`;
      // A link from outside opens at once. One pressed in a text had to be resolved first, so
      // `isInFront` is asked only now; if the user has moved on, the link is offered instead.
      dispatch(!press || press.isInFront() ? openUrl({ url }) : offerLink(url));
    };

    const openSystemLink = ({ url }: { url: string }) => {
      log(`Linking got URL while app already running: ${maskUrl(url)}`, true);
      // The link service hears of its own links as well, and knows where they lead.
      if (isShortLink(url))
        log(
          `Not doing anything in Linking handler, assuming that Branch handler will also be called to handle url: ${maskUrl(url)}`,
        );
      else dispatch(openUrl({ url }));
    };

    const unsubscribe = shortLinks.subscribe(openShortLink);
    const subscription = Linking.addEventListener('url', openSystemLink);
    return () => {
      unsubscribe();
      subscription.remove();
    };
  }, [dispatch]);
}

export function useHandleNotifications() {
  const dispatch = useDispatch();
  useEffect(() => {
    // `isForeground` is false for both ways in which a notification opens the app, the start and
    // the return, and true for a message that arrives while it is open.
    const receive = (message: PushMessage, isForeground: boolean) =>
      dispatch(receiveNotification({ message, isForeground }));

    const takeInitialMessage = async () => {
      const message = await push.getInitialMessage();
      log(`App started with initial notification: ${subjectOf(message)}`);
      if (message) receive(message, false);
    };
    // Nobody awaits this promise, so a failure is caught here and logged; the subscriptions below
    // are made regardless.
    takeInitialMessage().catch(logError);

    const subscriptions = [
      push.onOpened(message => {
        log(`Opening app from notification: ${subjectOf(message)}`);
        receive(message, false);
      }),
      push.onForegroundMessage(message => {
        log(`Got FCM message in foreground: ${subjectOf(message)}`);
        receive(message, true);
      }),
      push.onTokenRefresh(fcmToken => {
        // The line leaves out the token itself, which must not reach the log.
        log('The push token was refreshed.');
        if (fcmToken) dispatch(updateRemoteNotificationStatus({ fcmToken }));
      }),
    ];
    return () => subscriptions.forEach(unsubscribe => unsubscribe());
  }, [dispatch]);
}

/** Listens to the app's own native side, which speaks on iOS only. */
export function useEventEmitterListener<Event>(eventName: string, handler: (event: Event) => void) {
  // Throws during the render, so a component that uses this hook may be rendered on iOS only. The
  // platform does not change while the app runs, so the hooks below keep their order.
  if (Platform.OS !== 'ios') throw new Error('can only use useEventEmitterListener on ios');
  const onEvent = useEffectEvent(handler);
  // What `addListener` returns serves as the cleanup. Only another `eventName` subscribes anew; a
  // new `handler` on each render does not.
  useEffect(
    () =>
      nativeModules.events.addListener(eventName, event => {
        log(`NativeEventHandler received ${eventName}.`);
        onEvent(event as Event);
      }),
    [eventName],
  );
}
