/** The volume of all music on the device, from 0 to 1. */
export interface SystemVolume {
  get(): Promise<number>;
  set(volume: number): Promise<void>;
  listen(listener: (volume: number) => void): () => void;
}
