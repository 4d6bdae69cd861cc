// The app's own native modules. Where the build has none, the operations do nothing.
export interface NativeModules {
  session: { savePeepMetaFromResponseDict(body: unknown): void };
  audio: { setDanceMode(): Promise<void>; setMingleMode(): Promise<void>; setAmbient(): Promise<void> };
  bridge: {
    /** Only iPhones can have it. */
    hasOkoGame: boolean;
    showOkoGame(): void;
    showMarketplaceTutorial(): void;
  };
  events: { addListener(name: string, handler: (event: unknown) => void): () => void };
}
