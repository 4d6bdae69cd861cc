import { useImperativeHandle, useRef, useState } from 'react';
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
  const [numLost, setNumLost] = useState(0);
  useImperativeHandle(ref, () => ({
    goBack: () => view.current?.goBack(),
    goForward: () => view.current?.goForward(),
    reload: () => view.current?.reload(),
  }));
  return (
    <NativeWebView
      key={numLost}
      ref={view}
      source={{ uri }}
      // A phone that runs out of room behind another app takes the page away, and would leave a white one. Android's view
      // is of no more use then.
      onContentProcessDidTerminate={() => view.current?.reload()}
      onRenderProcessGone={({ nativeEvent }) => {
        if (!nativeEvent.didCrash) setNumLost(numLost + 1);
      }}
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
