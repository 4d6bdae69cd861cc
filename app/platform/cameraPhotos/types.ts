export interface CameraPhotos {
  /**
   * Android may end the app while the camera is open. A photo that was taken all the same goes into the library; true
   * when there was one.
   */
  rescue(): Promise<boolean>;
  /** What is left at the next start is a photo that nobody got. */
  forget(): void;
}
