import { Component, type ReactNode } from 'react';

import { checkLine } from '../../api/line';
import { log, logError } from '../../foundation/log';
import { otherPages } from '../../platform/otherPages';

interface Props {
  /** What it holds, for the log. */
  name: string;
  /** What the content is about. Another subject, or new data about it, is worth another try. */
  subject?: unknown;
  /** Stands in the place of what broke; nothing does without it. */
  renderFallback?: (tryAgain: () => void, isCodeMissing: boolean, lookAgain: () => void) => ReactNode;
  children: ReactNode;
}

interface State {
  isBroken: boolean;
  error?: unknown;
  subject: unknown;
}

const isMissingCode = (error: unknown) =>
  error instanceof TypeError && /import(ed|ing a) module/i.test(error.message);

/** What breaks while it is drawn takes everything with it, up to the nearest of these. */
export class Boundary extends Component<Props, State> {
  static getDerivedStateFromError(error: unknown): Partial<State> {
    return { isBroken: true, error };
  }

  static getDerivedStateFromProps({ subject }: Props, state: State): Partial<State> | null {
    return Object.is(subject, state.subject) ? null : { subject, isBroken: false };
  }

  state: State = { isBroken: false, subject: this.props.subject };
  /** The code that another try was to bring. */
  codeTried?: string;

  componentDidCatch(error: unknown) {
    log(`Could not draw ${this.props.name}`, true);
    logError(error, { notifyBugsnag: true });
    if (!isMissingCode(error)) return;
    void checkLine();
    // Some browsers never ask again for a script that they could not fetch, until the page is loaded anew.
    if (String(error) === this.codeTried) otherPages.startOverOnline();
  }

  tryAgain = () => {
    this.codeTried = String(this.state.error);
    this.lookAgain();
  };

  /** Another try that nobody has asked for never loads the page anew. */
  lookAgain = () => this.setState({ isBroken: false });

  render() {
    const { isBroken, error } = this.state;
    return isBroken
      ? this.props.renderFallback?.(this.tryAgain, isMissingCode(error), this.lookAgain)
      : this.props.children;
  }
}
