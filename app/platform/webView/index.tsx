import { forwardRef, useImperativeHandle, useRef } from 'react';

import type { WebViewHandle, WebViewProps } from './types';

export * from './types';

// A page of another site tells neither its title nor its history, and may refuse to be framed.
export const WebView = forwardRef<WebViewHandle, WebViewProps>(function WebView({ uri, onStateChange }, ref) {
  const frame = useRef<HTMLIFrameElement>(null);
  useImperativeHandle(ref, () => ({
    goBack() {},
    goForward() {},
    reload() {
      if (frame.current) frame.current.src = uri;
    },
  }));
  const tell = () =>
    onStateChange?.({
      title: new URL(uri).hostname,
      url: uri,
      loading: false,
      canGoBack: false,
      canGoForward: false,
    });
  return (
    <iframe
      ref={frame}
      src={uri}
      title={uri}
      onLoad={tell}
      sandbox="allow-scripts allow-same-origin allow-forms allow-popups"
      style={{ flex: 1, border: 0, width: '100%', height: '100%' }}
    />
  );
});
