/** Something that a press on "back" leaves. */
export interface Way {
  goBack: () => void;
  /** Always, unless told otherwise. */
  canGoBack?: () => boolean;
}

/** The back button of a phone or a browser. */
export interface BackButton {
  /** Gives each press to the last listener that can go back. The returned function ends it. */
  listen(way: Way): () => void;
  /** Somebody's `canGoBack` may have changed. */
  refresh(): void;
}
