export type EventParams = Record<string, unknown>;

// Two services side by side: `google` receives screens and user properties, `product` the product events.
export interface Analytics {
  start(productKey: string | undefined): void;
  google: {
    logEvent(name: string, params?: EventParams): void;
    logScreenView(screenName: string): void;
    setUserId(id: string | null): Promise<void>;
    setUserProperty(name: string, value: string): Promise<void>;
  };
  product: {
    track(name: string, params?: EventParams): void;
    setUserId(id: string | undefined): void;
    reset(): void;
  };
}
