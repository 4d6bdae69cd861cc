export interface Position {
  lat: number;
  lng: number;
  alt?: number;
}

export interface Location {
  /** The device's present position; rejects when it is switched off or refused. */
  getPosition(): Promise<Position>;
}
