/*
 * Connects the shared composition to the panel that offers people. Text and cursor are boiled down
 * to two values, the handle at the cursor and whether a mention has begun, and a chosen person is
 * written back into the same composition.
 */
import { memo, useCallback, type RefObject } from 'react';
import type { TextInput } from 'react-native';

import {
  handleAtSelectionIndex,
  hasHandleStartSymbolAtSelection,
  insertHandle,
  type HandleChosen,
} from '../../foundation/handles';
import { writeIn } from '../../platform/keyboard';
import type { Pk } from '../../state/records';
import { useComposed, type Composition } from './composition';
import { MentionPanel } from './MentionPanel';

interface Props {
  composition: Composition;
  input: RefObject<TextInput | null>;
  convoPk?: Pk | null;
}

/** Mentions people in a composition. */
export const ComposerMentions = memo(function ComposerMentions({ composition, input, convoPk }: Props) {
  const handle = useComposed(composition, ({ text, cursor }) => handleAtSelectionIndex(text, cursor));
  const hasStarted = useComposed(composition, ({ text, cursor }) =>
    hasHandleStartSymbolAtSelection(text, cursor),
  );
  const insert = useCallback<HandleChosen>(
    (...choice) => {
      // Read when somebody is chosen, so letters typed since the panel was drawn are replaced too,
      // and the callback needn't change with them.
      const { text, cursor } = composition.get();
      if (cursor === undefined) return;
      composition.change(insertHandle(text, cursor, ...choice));
      writeIn(input.current);
    },
    [composition, input],
  );
  return <MentionPanel handle={handle} hasStarted={hasStarted} onSelectHandle={insert} convoPk={convoPk} />;
});
