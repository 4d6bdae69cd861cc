/**
 * The contract for copying text: await the promise before telling anybody that it worked, as a
 * refused copy shows itself by rejecting.
 */
export interface ClipboardService {
  setText(text: string): Promise<void>;
}
