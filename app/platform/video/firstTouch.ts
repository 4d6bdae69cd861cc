/** Browsers play no sound on a page that nobody has touched yet. */
export const wasTouched = () => globalThis.navigator?.userActivation?.hasBeenActive ?? true;

/** What a browser takes for a wish to hear something. */
export const TOUCHES = ['pointerup', 'touchend', 'keydown'] as const;

/** Calls back as soon as the page may be heard; the answer ends the wait. Buttons keep their clicks to themselves. */
export function onFirstTouch(then: () => void): () => void {
  const stop = () => {
    for (const touch of TOUCHES) window.removeEventListener(touch, listen, true);
  };
  const listen = () => {
    if (!wasTouched()) return;
    stop();
    then();
  };
  for (const touch of TOUCHES) window.addEventListener(touch, listen, true);
  return stop;
}
