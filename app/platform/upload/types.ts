export interface UploadFile {
  uri: string;
  type: string;
  name: string;
}

/** Adds a local file to a form, in the way that the platform's HTTP client sends files. */
export type AppendFile = (form: FormData, field: string, file: UploadFile) => Promise<void>;
