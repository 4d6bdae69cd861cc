export interface WebViewHandle {
  goBack(): void;
  goForward(): void;
  reload(): void;
}

export interface WebViewState {
  title: string;
  url: string;
  loading: boolean;
  canGoBack: boolean;
  canGoForward: boolean;
}

export interface WebViewProps {
  uri: string;
  onStateChange?: (state: WebViewState) => void;
  /** Return false to keep the page from following an address. */
  shouldLoad?: (url: string) => boolean;
}
