import { usePresent } from '../../hooks/present';

interface Props {
  children: (nowMs: number) => string;
}

/** Words that depend on now, within any text. They alone are drawn anew when they change. */
export const AtPresent = ({ children }: Props) => usePresent(children);
