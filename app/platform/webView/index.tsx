import { useEffect, useEffectEvent, useImperativeHandle, useState } from 'react';

import type { WebPage, WebViewProps } from './types';

export * from './types';

/** Other sites may refuse to stand inside of this one, and scripts would run with its rights. */
export const canShow = (uri: string) => uri.startsWith(`${globalThis.location?.origin}/`);

const toPage = (url: string, title = ''): WebPage => ({ url, title, canGoBack: false, canGoForward: false });

export function WebView({ uri, onLoadStart, onLoadEnd, ref }: WebViewProps) {
  const [loads, setLoads] = useState(0);
  useImperativeHandle(ref, () => ({
    goBack() {},
    goForward() {},
    reload: () => setLoads(count => count + 1),
  }));
  const tellStart = useEffectEvent(() => onLoadStart?.(toPage(uri)));
  useEffect(() => tellStart(), [uri, loads]);
  return (
    <iframe
      key={loads}
      src={canShow(uri) ? uri : 'about:blank'}
      title={uri}
      onLoad={({ currentTarget }) => onLoadEnd?.(toPage(uri, currentTarget.contentDocument?.title))}
      sandbox="allow-scripts allow-same-origin allow-forms allow-popups"
      // Pages count on a browser's white.
      style={{ flex: 1, border: 0, width: '100%', height: '100%', backgroundColor: 'white' }}
    />
  );
}
