import { Directory, File, Paths, UploadType } from 'expo-file-system';
import { Observable } from 'rxjs';
import type { FileForm } from './sendFromFile';

let count = 0;

/** No longer than the phone's disk takes it; the end tells the kind of the file. */
const toFileName = (name: string) => name.replace(/[/\\"\r\n]/g, '_').slice(-80);

/** An iPhone's ordinary request copies the whole file into memory, twice: a long film would end the app. */
export const sendFromFile = ({ url, fields, name, file, onProgress }: FileForm) =>
  new Observable<void>((subscriber) => {
    const leaving = new AbortController();
    // Beside the forms that the module writes: both are removed at the next pick if the app is ended midway.
    const folder = new Directory(Paths.cache, 'uploads', `${Date.now()}-${++count}`);
    const send = async () => {
      folder.create({ intermediates: true });
      // The file goes up under the name that it has on the disk, and the picker has given it one of its own. The copy
      // shares its bytes with the original.
      const copy = new File(folder, toFileName(file.fileName));
      await new File(file.uri).copy(copy);
      const task = copy.createUploadTask(url, {
        uploadType: UploadType.MULTIPART,
        parameters: fields,
        fieldName: name,
        mimeType: file.type,
        signal: leaving.signal,
        onProgress: ({ bytesSent, totalBytes }) => onProgress({ loaded: bytesSent, total: totalBytes }),
        // The other kind waits for a network for days, without a word.
        sessionType: 'foreground',
      });
      const { status } = await task.uploadAsync();
      if (status < 200 || status > 299)
        throw Object.assign(new Error('The storage refused the file'), { status });
    };
    send()
      .finally(() => folder.exists && folder.delete())
      .then(
        () => {
          subscriber.next();
          subscriber.complete();
        },
        (error) => subscriber.error(error),
      );
    return () => leaving.abort();
  });
