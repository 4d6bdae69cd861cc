import { useImperativeHandle, useRef } from 'react';
import { Platform } from 'react-native';
import { WebView as NativeWebView } from 'react-native-webview';

import type { WebViewProps } from './types';

export * from './types';

/** Phones let an app show only pages that nobody on the way can read. The system's own browser shows the others. */
export const canShow = (uri: string) => /^https:/i.test(uri);

/** Its ground stays white: pages count on it, and Android no longer darkens those that name no colours. */
export function WebView({
  uri,
  onLoadStart,
  onLoadProgress,
  onLoadEnd,
  shouldLoad,
  failure,
  ref,
}: WebViewProps) {
  const view = useRef<NativeWebView>(null);
  useImperativeHandle(ref, () => ({
    goBack: () => view.current?.goBack(),
    goForward: () => view.current?.goForward(),
    reload: () => view.current?.reload(),
  }));
  return (
    <NativeWebView
      ref={view}
      source={{ uri }}
      onLoadStart={({ nativeEvent }) => onLoadStart?.(nativeEvent)}
      onLoadProgress={({ nativeEvent }) => onLoadProgress?.(nativeEvent.progress)}
      onLoadEnd={({ nativeEvent }) => onLoadEnd?.(nativeEvent)}
      renderError={() => <>{failure}</>}
      onShouldStartLoadWithRequest={request => shouldLoad?.(request.url) ?? true}
      // A page that wants a new window gets this one.
      javaScriptCanOpenWindowsAutomatically={Platform.OS === 'android'}
      setSupportMultipleWindows={false}
      androidLayerType="hardware"
    />
  );
}
