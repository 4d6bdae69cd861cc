export interface CrashReports {
  start(onError: () => void): void;
  leaveBreadcrumb(message: string, isError: boolean): void;
  /** A caught error, kept without bothering anybody. */
  recordError(error: Error): void;
  /** `sections` adds named groups of details to the report. */
  notify(error: Error, sections?: Record<string, Record<string, unknown>>): void;
  /** The two crash services learn the user one after the other. */
  setGoogleUserId(id: string): Promise<void>;
  setUser(id: string): Promise<void>;
}
