export interface Media {
  /**
   * Downloads a file and puts it under this name into the device's photo library (a browser saves it as a download).
   */
  saveToLibrary(url: string, name: string): Promise<void>;
  videoThumbnail(uri: string): Promise<string>;
}
