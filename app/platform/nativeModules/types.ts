// The app's own native modules. Where the build has none, the operations do nothing.
export interface NativeModules {
  session: { savePeepMetaFromResponseDict(body: unknown): void };
  audio: {
    setDanceMode(): Promise<void>;
    setMingleMode(): Promise<void>;
    setAmbient(): Promise<void>;
    /** However a room was left, other apps may go on with their music. */
    endRoom(): void;
    /** Called while a video plays; the answer ends it. Then the sound goes back to whom it was taken from. */
    playVideo(isHeard: boolean): () => void;
  };
  bridge: {
    /** Only iPhones can have it. */
    hasOkoGame: boolean;
    showOkoGame(): void;
    showMarketplaceTutorial(): void;
  };
  events: { addListener(name: string, handler: (event: unknown) => void): () => void };
}
