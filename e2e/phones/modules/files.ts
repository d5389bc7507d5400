// The files of the phone, as its newer module offers them: an iPhone sends them from there.
import type { Props } from '../views';
import { NativeObject } from './expo';
import type { Disk } from './storage';

const CACHE = 'file:///cache/';

interface UploadOptions {
  httpMethod: string;
  parameters?: Record<string, string>;
  fieldName: string;
  mimeType: string;
}

export const createFiles = ({ files }: Disk, isOnline: () => boolean): Props => {
  class FileSystemPath extends NativeObject {
    constructor(readonly uri: string) {
      super();
    }

    validatePath() {}
  }

  class FileSystemDirectory extends FileSystemPath {
    private isMade = false;

    get exists() {
      return this.isMade || [...files.keys()].some((address) => address.startsWith(`${this.uri}/`));
    }

    create() {
      this.isMade = true;
    }

    delete() {
      this.isMade = false;
      for (const address of files.keys()) if (address.startsWith(`${this.uri}/`)) files.delete(address);
    }
  }

  class FileSystemFile extends FileSystemPath {
    get exists() {
      return files.has(this.uri);
    }

    get size() {
      return files.get(this.uri)?.length ?? null;
    }

    async copy(target: FileSystemFile) {
      const bytes = files.get(this.uri);
      if (!bytes) throw new Error(`The phone has no file ${this.uri}`);
      files.set(target.uri, bytes);
    }
  }

  class FileSystemUploadTask extends NativeObject {
    private readonly leaving = new AbortController();

    async start(url: string, { uri }: FileSystemFile, options: UploadOptions) {
      const { httpMethod, parameters = {}, fieldName, mimeType } = options;
      const bytes = files.get(uri);
      if (!bytes) throw new Error(`The phone has no file ${uri}`);
      if (!isOnline()) throw new Error('The Internet connection appears to be offline.');
      const body = new FormData();
      // An iPhone writes them in any order.
      for (const [name, value] of Object.entries(parameters).reverse()) body.append(name, value);
      body.append(
        fieldName,
        new Blob([new Uint8Array(bytes)], { type: mimeType }),
        decodeURIComponent(uri.split('/').at(-1) ?? ''),
      );
      const answer = await fetch(url, { method: httpMethod, body, signal: this.leaving.signal });
      this.emit('progress', { bytesSent: bytes.length, totalBytes: bytes.length });
      return {
        body: await answer.text(),
        status: answer.status,
        headers: Object.fromEntries(answer.headers),
      };
    }

    cancel() {
      this.leaving.abort();
    }
  }

  return {
    FileSystem: {
      cacheDirectory: CACHE,
      documentDirectory: 'file:///documents/',
      bundleDirectory: 'file:///bundle/',
      FileSystemDirectory,
      FileSystemFile,
      FileSystemUploadTask,
      FileSystemDownloadTask: class extends NativeObject {},
      FileSystemWatcher: class extends NativeObject {},
    },
  };
};
