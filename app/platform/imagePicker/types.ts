export interface PickedFile {
  uri: string;
  /** The file's own type, such as "image/jpeg" or "video/quicktime". */
  type: string;
  name: string;
  width: number;
  height: number;
  sizeBytes?: number;
  durationMs?: number;
}

export interface PickOptions {
  source: 'camera' | 'library';
  mediaType: 'photo' | 'video' | 'mixed';
  /** Lets the user crop a photo, to this size or, in free style, to any shape. */
  crop?: { width?: number; height?: number; freeStyle?: boolean };
  maxWidth?: number;
  maxHeight?: number;
}

/** In the words of the phones' picker. */
export const UNREADABLE = 'E_NO_IMAGE_DATA_FOUND';
export const UNREADABLE_VIDEO = 'E_CANNOT_PROCESS_VIDEO';

export interface ImagePicker {
  /** Whether it can take a photo: a laptop's browser would only ask for a file. */
  hasCamera(): boolean;
  /** Gives nothing when the user cancels. Fails with one of the codes above for what can’t be read. */
  pick(options: PickOptions): Promise<PickedFile | null>;
}

/** A part of a picture, in its own pixels. */
export interface PicturePart {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** Lets the user choose the part to keep, and cuts it out; null when they changed their mind. */
export type Cropper = (
  file: PickedFile,
  shape: NonNullable<PickOptions['crop']>,
  cut: (part: PicturePart) => Promise<PickedFile>,
) => Promise<PickedFile | null>;
