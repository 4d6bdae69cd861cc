import { Component, type ReactNode } from 'react';

import { log, logError } from '../../foundation/log';

interface Props {
  /** What it holds, for the log. */
  name: string;
  /** What the content is about. Another subject, or new data about it, is worth another try. */
  subject?: unknown;
  /** Stands in the place of what broke; nothing does without it. */
  renderFallback?: (tryAgain: () => void) => ReactNode;
  children: ReactNode;
}

interface State {
  isBroken: boolean;
  subject: unknown;
}

/** What breaks while it is drawn takes everything with it, up to the nearest of these. */
export class Boundary extends Component<Props, State> {
  static getDerivedStateFromError(): Partial<State> {
    return { isBroken: true };
  }

  static getDerivedStateFromProps({ subject }: Props, state: State): Partial<State> | null {
    return Object.is(subject, state.subject) ? null : { subject, isBroken: false };
  }

  state: State = { isBroken: false, subject: this.props.subject };

  componentDidCatch(error: unknown) {
    log(`Could not draw ${this.props.name}`, true);
    logError(error, { notifyBugsnag: true });
  }

  render() {
    if (!this.state.isBroken) return this.props.children;
    return this.props.renderFallback?.(() => this.setState({ isBroken: false }));
  }
}
