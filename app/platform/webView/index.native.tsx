import { forwardRef, useImperativeHandle, useRef } from 'react';
import { WebView as NativeWebView } from 'react-native-webview';

import type { WebViewHandle, WebViewProps } from './types';

export * from './types';

export const WebView = forwardRef<WebViewHandle, WebViewProps>(function WebView(
  { uri, onStateChange, shouldLoad },
  ref,
) {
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
      onNavigationStateChange={onStateChange}
      onShouldStartLoadWithRequest={request => shouldLoad?.(request.url) ?? true}
    />
  );
});
