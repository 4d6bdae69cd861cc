import { useCallback, useRef } from 'react';
import { Keyboard, Platform, TextInput, type ScrollView, type View } from 'react-native';

import { measureInWindow } from './measure';

/**
 * For what scrolls around text fields. Android follows what one writes by itself. An iPhone scrolls to the line in which
 * one begins to write, and stays there: the next ones would go behind the keyboard. So all of the field rises above it,
 * and one that is too tall by as much as it grows. On both, what appears below the field comes into sight.
 */
export function useFieldInSight(): object {
  const scroller = useRef<View & ScrollView>(null);
  const content = useRef<View>(null);
  const contentHeight = useRef(0);
  const heightBelow = useRef(0);
  const raise = useCallback((grownBy: number) => {
    const keyboard = Keyboard.metrics();
    if (!keyboard || !content.current) return;
    // It tells nothing of a field that stands elsewhere.
    TextInput.State.currentlyFocusedInput()?.measureLayout(content.current, (_left, top, _width, height) => {
      const end = top + height;
      const below = contentHeight.current - end;
      if (!grownBy) heightBelow.current = below;
      // What appears there says what is wrong with the field, such as a handle that is taken.
      const said = Math.max(0, below - heightBelow.current);
      void Promise.all([scroller, content].map(measureInWindow)).then(([frame, page]) => {
        if (!frame || !page) return;
        const scrolled = frame.y - page.y;
        const room = Math.min(frame.height, keyboard.screenY - frame.y);
        const hidden = end - scrolled - room;
        const risen = Platform.OS === 'ios' ? Math.min(hidden, Math.max(grownBy, top - scrolled)) : 0;
        // Whatever appears below it, the field itself stays.
        const by = Math.max(risen, said && Math.min(hidden + said, top - scrolled));
        if (by > 0) scroller.current?.scrollTo({ y: scrolled + by, animated: !grownBy });
      });
    });
  }, []);
  return {
    ref: scroller,
    innerViewRef: content,
    onKeyboardDidShow: () => raise(0),
    // Android's keyboard says nothing when one goes on to the next field.
    onFocus: Platform.OS === 'android' ? () => raise(0) : undefined,
    onContentSizeChange(_width: number, height: number) {
      const before = contentHeight.current;
      contentHeight.current = height;
      // The keyboard may be there before the page has any height, which is no growth.
      if (height > before) raise(before && height - before);
    },
  };
}
