import type { ClipboardService } from './types';

export * from './types';

/** Marks a text that takes no focus: a dialog would take it back at once, and nothing would be copied. */
function copyMarked(text: string) {
  const source = document.createElement('span');
  source.textContent = text;
  source.style.cssText =
    'position: fixed; top: 0; opacity: 0; white-space: pre; user-select: text; -webkit-user-select: text';
  // Without the colours of this page.
  source.addEventListener('copy', event => {
    event.preventDefault();
    event.clipboardData?.setData('text/plain', text);
  });
  document.body.append(source);
  getSelection()?.selectAllChildren(source);
  const isCopied = document.execCommand('copy');
  source.remove();
  if (!isCopied) throw new Error('The browser did not copy.');
}

export const clipboard: ClipboardService = {
  async setText(text) {
    // Pages without https have no clipboard, as on a phone that looks at a laptop's local server. The browsers inside
    // of other apps may have one and refuse it.
    if (navigator.clipboard) await navigator.clipboard.writeText(text).catch(() => copyMarked(text));
    else copyMarked(text);
  },
};
