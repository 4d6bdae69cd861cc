/*
 * Shows the current visibility of a plan as a chip and lets one choose another from a card. The
 * value belongs to the parent: the chip looks up its text and icon in the shared config, and a
 * choice goes back through onChange. Just whether the card is open is kept here.
 */
import { useState } from 'react';
import { Keyboard, StyleSheet, Text } from 'react-native';

import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { Icon } from '../../Components/media/Icon';
import { BottomCard } from '../../Components/overlays/BottomCard';
import { MenuCell } from '../../Components/overlays/MenuCell';
import { planVisibilityConfig, type PlanVisibility } from '../../foundation/plans';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';

interface Props {
  visibility: PlanVisibility;
  onChange: (visibility: PlanVisibility) => void;
}

/**
 * The editor isn't told the current value, so the card doesn't mark it.
 */
interface EditorProps {
  isOpen: boolean;
  onChange: (visibility: PlanVisibility) => void;
  onDismiss: () => void;
}

const PlanVisibilityEditor = ({ isOpen, onChange, onDismiss }: EditorProps) => (
  <BottomCard isVisible={isOpen} title="Visibility" onDismiss={onDismiss}>
    <Text style={[type.detail, styles.question]}>who can see your plan</Text>
    {planVisibilityConfig.map(({ value, text, icon }) => (
      <MenuCell
        key={value}
        icon={icon}
        title={text}
        onPress={() => {
          // The choice is reported before the card closes. Picking the current value again reports
          // it too.
          onChange(value);
          onDismiss();
        }}
      />
    ))}
  </BottomCard>
);

/** Who can see a story. */
export function PlanVisibilityWidget({ visibility, onChange }: Props) {
  const [isOpen, setIsOpen] = useState(false);
  // A value that the config doesn't list has neither text nor icon, so the whole widget, card
  // included, renders nothing.
  const current = planVisibilityConfig.find(({ value }) => value === visibility);
  if (!current) return null;
  return (
    <>
      <PressableOpacity
        aria-label={`Visibility: ${current.text}`}
        onPress={() => {
          // Puts the keyboard away first, so that it doesn't stay up along with the card.
          Keyboard.dismiss();
          setIsOpen(true);
        }}
        style={styles.chip}
      >
        <Icon name={current.icon} size={20} color={palette.text} />
        <Text style={type.body}>{current.text}</Text>
      </PressableOpacity>
      <PlanVisibilityEditor isOpen={isOpen} onChange={onChange} onDismiss={() => setIsOpen(false)} />
    </>
  );
}

const styles = StyleSheet.create({
  chip: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44, paddingHorizontal: 12 },
  question: { paddingHorizontal: 12 },
});
