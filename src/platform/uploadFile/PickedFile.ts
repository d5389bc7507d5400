/** A file that the member picked on the device. */
export interface PickedFile {
  /** MIME type. */
  type: string;
  fileName: string;
  uri: string;
  /** The file itself, where the picker hands it over (browsers do). */
  file?: Blob;
}
