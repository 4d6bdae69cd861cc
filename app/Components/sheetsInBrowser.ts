import { Platform, TextInput } from 'react-native';

// Sheets come from a package that was made for phones. Whoever draws one in a browser imports this first.

const DRAG_PX = 8;

if (Platform.OS === 'web') {
  // The sheet's text field asks for the focused field by the name that phones have for it.
  const state: { currentlyFocusedInput?: () => unknown; currentlyFocusedField?: () => unknown } =
    TextInput.State;
  state.currentlyFocusedInput ??= () => state.currentlyFocusedField?.();

  // Dragging the sheet with a mouse must not press the row on which the drag began.
  let start = { x: 0, y: 0 };
  window.addEventListener('pointerdown', ({ clientX: x, clientY: y }) => (start = { x, y }), true);
  window.addEventListener(
    'click',
    event => {
      const isPointer = event.detail > 0;
      if (!isPointer || Math.hypot(event.clientX - start.x, event.clientY - start.y) <= DRAG_PX) return;
      event.stopPropagation();
      event.preventDefault();
    },
    true,
  );
}
