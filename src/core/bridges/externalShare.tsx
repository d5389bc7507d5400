import { createContext, type PropsWithChildren, useContext, useState } from 'react';
import { EMPTY, type Observable, of } from 'rxjs';
import type { MessagingUserPermissionStatus } from '@/platform/permissions/MessagingUserPermissionStatus';
import type { Attachment } from '@/shared/records/attachment';

export interface InstagramShare {
  isInstagramAppInstalled: () => Observable<boolean>;
  shareOnInstagram: (
    shareType: 'feed' | 'story',
    appId: string,
    isVideo: boolean,
    savedAddress?: string,
    sourceAddress?: string,
  ) => void;
}

export interface TikTokShare {
  isTikTokAppInstalled: () => Observable<boolean>;
  shareOnTikTok: (isVideo?: boolean, savedAddress?: string, sourceAddress?: string) => unknown;
}

/** The photo-library address of a saved medium, or the error that stopped it. */
type DownloadResult = string | (Error & { code?: string });

export interface MediaDownload {
  requestUserPermission: () => Observable<MessagingUserPermissionStatus | undefined>;
  /** One result for each attachment, in their order. */
  downloadMedia: (attachments: Attachment[]) => Observable<DownloadResult[]>;
}

const InstagramShareContext = createContext<InstagramShare>({
  isInstagramAppInstalled: () => of(false),
  shareOnInstagram: () => {},
});

const TikTokShareContext = createContext<TikTokShare>({
  isTikTokAppInstalled: () => of(false),
  shareOnTikTok: () => {},
});

const MediaDownloadContext = createContext<MediaDownload>({
  requestUserPermission: () => EMPTY,
  downloadMedia: () => of([]),
});

export const useInstagramShare = () => useContext(InstagramShareContext);
export const useTikTokShare = () => useContext(TikTokShareContext);
export const useMediaDownload = () => useContext(MediaDownloadContext);

// Each provider keeps its first operations, so that screens may depend on them.

export const InstagramShareContextProvider = ({ children, ...given }: PropsWithChildren<InstagramShare>) => {
  const [operations] = useState(given);
  return <InstagramShareContext.Provider value={operations}>{children}</InstagramShareContext.Provider>;
};

export const TikTokShareContextProvider = ({ children, ...given }: PropsWithChildren<TikTokShare>) => {
  const [operations] = useState(given);
  return <TikTokShareContext.Provider value={operations}>{children}</TikTokShareContext.Provider>;
};

export const MediaDownloadContextProvider = ({ children, ...given }: PropsWithChildren<MediaDownload>) => {
  const [operations] = useState(given);
  return <MediaDownloadContext.Provider value={operations}>{children}</MediaDownloadContext.Provider>;
};
