export interface DateTimePickerProps {
  /** Null until something is chosen; a control that can't be empty shows the present then. */
  value: Date | null;
  mode: 'date' | 'time' | 'datetime';
  minimumDate?: Date;
  maximumDate?: Date;
  minuteInterval?: 1 | 5 | 10 | 15 | 30;
  accessibilityLabel?: string;
  onChange(value: Date): void;
  /** Android's dialog was closed without a choice. */
  onDismiss?(): void;
  /** What has been typed so far is no time, or one beyond the limits. Only browsers let people type. */
  onIncomplete?(isTooEarly: boolean): void;
}
