import type { ReactNode, Ref } from 'react';

export interface WebViewHandle {
  goBack(): void;
  goForward(): void;
  reload(): void;
}

export interface WebPage {
  url: string;
  title: string;
  canGoBack: boolean;
  canGoForward: boolean;
}

export interface WebViewProps {
  uri: string;
  onLoadStart?: (page: WebPage) => void;
  /** Told the part that has arrived, from 0 to 1. */
  onLoadProgress?: (part: number) => void;
  /** Also after a page that failed. */
  onLoadEnd?: (page: WebPage) => void;
  /** Return false to keep the page from following an address. */
  shouldLoad?: (url: string) => boolean;
  /** Covers a page that didn't come. A browser says so itself. */
  failure?: ReactNode;
  ref?: Ref<WebViewHandle>;
}
