import type { Observable } from 'rxjs';
import type { PickedFile } from './PickedFile';

export interface FileForm {
  url: string;
  /** They stand before the file. */
  fields: Record<string, string>;
  /** Under this name. */
  name: string;
  file: PickedFile;
  onProgress: (progress: { loaded: number; total: number }) => void;
}

/** Sends a form without reading its file into memory, where the system's ordinary request would. */
export const sendFromFile: ((form: FileForm) => Observable<void>) | undefined = undefined;
