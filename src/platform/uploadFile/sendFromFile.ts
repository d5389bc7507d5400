import type { Observable } from 'rxjs';
import type { PickedFile } from './PickedFile';

export interface FileForm {
  url: string;
  /** The fields of the form. They stand before the file, in any order: no storage asks for more. */
  fields: Record<string, string>;
  /** The name under which the file goes out. */
  name: string;
  file: PickedFile;
  onProgress: (progress: { loaded: number; total: number }) => void;
}

/** Sends a form without reading its file into memory, where the system's ordinary request would. */
export const sendFromFile: ((form: FileForm) => Observable<void>) | undefined = undefined;
