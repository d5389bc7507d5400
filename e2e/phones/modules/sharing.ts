// Other apps, the clipboard and the photo library: all that sharing a post by hand needs of a phone.
import type { Props } from '../views';
import type { Covers } from './covers';
import { NativeObject } from './expo';
import type { Disk } from './storage';

export type Belongings = {
  /** The other apps of the phone, by the names under which both systems know them. */
  apps: string[];
  /** What the member answers when the app asks for the photo library. */
  photoAccess: 'granted' | 'denied' | 'never_ask_again';
  /** What the phone's settings say. */
  mayNotify: boolean;
  /** The files that lie in the photo library. */
  photos: string[];
  clipboard: string;
};

const CACHE = 'file:///cache/';

type Parts = { belongings: Belongings; disk: Disk; covers: Covers; opened: string[] };

export const createSharing = ({ belongings, disk: { files }, covers, opened }: Parts) => {
  const has = (name: string) => belongings.apps.some((app) => name.startsWith(app));

  class Asset extends NativeObject {
    constructor(readonly id: string) {
      super();
    }

    static async create(address: string) {
      if (!files.has(address)) throw new Error(`The phone has no file ${address}`);
      belongings.photos.push(address);
      return new Asset(`photo-${belongings.photos.length}`);
    }
  }

  return {
    /** Addresses of the web belong to the system's browser. */
    canOpen: (url: string) => /^(https?|mailto|tel):/.test(url) || has(url),
    modules: {
      RNShare: {
        isPackageInstalled: async (name: string) => has(name),
        isBase64File: async () => false,
        shareSingle: async ({ url, type }: Props) => {
          opened.push(`${url} ${type}`);
          return { success: true, message: '' };
        },
      },
      TikTokShare: {
        shareOnTikTok: async () => {
          opened.push('tiktok');
          return true;
        },
      },
      PermissionsAndroid: {
        checkPermission: async (name: string) => !name.endsWith('POST_NOTIFICATIONS') || belongings.mayNotify,
        requestPermission: async (name: string) => {
          // Android shows one question at a time, and answers any other at once.
          if (covers.isAsking()) return 'never_ask_again';
          const isForPhotos = name.endsWith('WRITE_EXTERNAL_STORAGE');
          await covers.ask(isForPhotos ? 'photos' : 'notifications');
          if (isForPhotos) return belongings.photoAccess;
          return belongings.mayNotify ? 'granted' : 'denied';
        },
      },
      ExpoMediaLibraryNext: {
        Asset,
        Album: class extends NativeObject {},
        Query: class extends NativeObject {},
        requestPermissionsAsync: async () => {
          await covers.ask('photos');
          return { granted: belongings.photoAccess === 'granted' };
        },
      },
      ExponentFileSystem: {
        cacheDirectory: CACHE,
        documentDirectory: null,
        bundleDirectory: null,
        downloadResumableStartAsync: async (url: string, address: string) => {
          const answer = await fetch(url);
          files.set(address, Buffer.from(await answer.arrayBuffer()));
          return { uri: address, status: answer.status, headers: Object.fromEntries(answer.headers) };
        },
        moveAsync: async ({ from, to }: Props) => {
          files.set(to, files.get(from)!);
          files.delete(from);
        },
        deleteAsync: async (address: string) => {
          for (const file of files.keys())
            if (file === address || file.startsWith(`${address}/`)) files.delete(file);
        },
      },
      ExpoClipboard: {
        setStringAsync: async (text: string) => {
          belongings.clipboard = text;
          return true;
        },
      },
    },
  };
};
