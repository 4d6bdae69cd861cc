export interface Media {
  /** Downloads a file and puts it into the device's photo library (a browser saves it as a download). */
  saveToLibrary(url: string): Promise<void>;
  videoThumbnail(uri: string): Promise<string>;
}
