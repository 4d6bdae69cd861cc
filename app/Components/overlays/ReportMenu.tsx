/*
 * Draws a dialog for reporting one entity and sends the answer through `flagContent`. The chosen
 * reason and the typed context live in the store's form drafts, not in the component, so closing
 * the dialog by itself discards neither. Each edit merges into the stored draft, which comes back
 * through the selector and redraws the fields. Pressing the button sends that draft along with the
 * entity's id and kind, and only a send with a truthy result goes on to dispatch the form's name
 * without a draft.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { flagContent } from '../../api/endpoints/friends';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useAsk } from '../../hooks/useAsk';
import { useTSelector } from '../../hooks/useTSelector';
import type { Pk } from '../../state/records';
import type { ContentReport } from '../../state/requestConfs';
import { inDialog, inSnack } from '../../state/sequels';
import { formName, keepFormDraft } from '../../state/slices/formDrafts';
import { Button } from '../Buttons/Button';
import { PressableOpacity } from '../Buttons/PressableOpacity';
import { OkoTextInput } from '../inputs/OkoTextInput';
import { Icon } from '../media/Icon';
import { CardOverlay } from './CardOverlay';
import { DialogButtons } from './DialogButtons';
import { ModalCard } from './ModalCard';

const CONTEXT_LIMIT = 300;

/**
 * `as const` keeps each `value` a literal, so that it fits `flagType` when a row is pressed. The
 * rows appear in this order.
 */
const kinds = [
  { value: 'SPAM', label: 'Spam' },
  { value: 'OFFENSIVE', label: 'Offensive' },
  { value: 'SCAM', label: 'Scam or Fake Account' },
  { value: 'OTHER', label: 'Other' },
] as const;

type Draft = Pick<ContentReport, 'flagType' | 'reasonText'>;
/**
 * Stands in until the first edit, so "Other" starts out marked and a report can be sent without
 * touching the form.
 */
const BLANK: Draft = { flagType: 'OTHER', reasonText: '' };

interface Props {
  isVisible: boolean;
  /**
   * Without an id the dialog still draws, but pressing "report" sends nothing.
   */
  entityId?: Pk | null;
  entityIdType: ContentReport['entityIdType'];
  /** What the reported thing is called. */
  entityRepr: string;
  onDismiss: () => void;
}

/** Asks what is wrong with a person, a post or a comment, and tells those who look after the app. */
export const ReportMenu = memo(function ReportMenu({
  isVisible,
  entityId,
  entityIdType,
  entityRepr,
  onDismiss,
}: Props) {
  const dispatch = useDispatch();
  // Kind and id both go into the name, so a draft belongs to the one thing it was written about.
  const form = formName(`report ${entityIdType}`, entityId);
  const draft = useTSelector(state => state.formDrafts[form] as Draft | undefined) ?? BLANK;
  // Merges into the draft of this render. From the blank one, choosing "Spam" stores `SPAM` with
  // empty text, and typing "ads" afterwards stores `SPAM` with "ads".
  const change = (changes: Partial<Draft>) =>
    dispatch(keepFormDraft({ form, draft: { ...draft, ...changes } }));

  const [send, isSending] = useAsk(flagContent, {
    done() {
      // Whoever has closed it may have opened another menu in its place.
      if (isVisible) onDismiss();
    },
    next: () => inSnack("Thanks for letting us know, we'll look into it as soon as possible!"),
    failed: () => inDialog('Something went wrong', 'Sorry about that, try again later.'),
  });
  // The order matters: the draft is let go only after the send has succeeded, so after a failure
  // the choice and the words are still there for another try.
  const report = async () => {
    if (entityId && (await send({ entityId, entityIdType, ...draft }))) dispatch(keepFormDraft({ form }));
  };

  return (
    <CardOverlay isVisible={isVisible} onDismiss={onDismiss}>
      <ModalCard
        title={`Report ${entityRepr} for:`}
        onClose={onDismiss}
        footer={
          <DialogButtons cancel="back" onCancel={onDismiss}>
            <Button text="report" loading={isSending} onPress={() => void report()} />
          </DialogButtons>
        }
      >
        <View role="radiogroup">
          {kinds.map(({ value, label }) => (
            <PressableOpacity
              key={value}
              role="radio"
              aria-checked={value === draft.flagType}
              onPress={() => change({ flagType: value })}
              style={styles.kind}
            >
              <Icon name={value === draft.flagType ? 'radiobox-marked' : 'radiobox-blank'} />
              <Text style={styles.label}>{label}</Text>
            </PressableOpacity>
          ))}
        </View>
        <OkoTextInput
          multiline
          maxLength={CONTEXT_LIMIT}
          value={draft.reasonText}
          onChangeText={text => change({ reasonText: text })}
          placeholder="Include more context (optional)"
          aria-label="Include more context (optional)"
          style={styles.context}
        />
      </ModalCard>
    </CardOverlay>
  );
});

const styles = StyleSheet.create({
  kind: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 44 },
  label: type.body,
  context: {
    minHeight: 72,
    padding: 12,
    borderRadius: 8,
    backgroundColor: palette.surfaceAlt,
    color: palette.text,
    fontSize: type.body.fontSize,
  },
});
