export interface Position {
  lat: number;
  lng: number;
  alt?: number;
}

export interface Location {
  /** The device's present position; rejects when it is switched off or not allowed yet, and never asks. */
  getPosition(): Promise<Position>;
}
