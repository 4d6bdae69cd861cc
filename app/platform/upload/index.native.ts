import type { AppendFile } from './types';

export * from './types';

// React Native's form reads the file itself when it is sent; the DOM's types know only blobs.
export const appendFile: AppendFile = async (form, field, file) =>
  form.append(field, file as unknown as Blob);
