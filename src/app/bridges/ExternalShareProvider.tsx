import { type PropsWithChildren, useState } from 'react';
import { Platform } from 'react-native';
import { defer, filter, from } from 'rxjs';
import {
  type InstagramShare,
  InstagramShareContextProvider,
  type MediaDownload,
  MediaDownloadContextProvider,
  type TikTokShare,
  TikTokShareContextProvider,
} from '@/core/bridges/externalShare';
import { useLogger } from '@/core/logger/logger';
import { externalShare } from '@/platform/externalShare';
import { mediaDownload } from '@/platform/mediaDownload';
import { toDownloadItem } from './toDownloadItem';
import { toPermission } from './toPermission';

const createInstagramShare = (): InstagramShare => ({
  isInstagramAppInstalled: () => defer(() => externalShare.isInstalled('instagram')),
  shareOnInstagram: (shareType, _appId, isVideo, _savedAddress, sourceAddress) =>
    externalShare.shareOnInstagram(shareType, isVideo, sourceAddress),
});

const createTikTokShare = (): TikTokShare => ({
  isTikTokAppInstalled: () => defer(() => externalShare.isInstalled('tiktok')),
  shareOnTikTok: (_isVideo, _savedAddress, sourceAddress) => externalShare.shareOnTikTok(sourceAddress),
});

const createMediaDownload = (): MediaDownload => ({
  requestUserPermission: () => toPermission(mediaDownload.requestPermission()),
  // Begun at the call, and once only, however many listen. Nothing to save has no result.
  downloadMedia: (attachments) =>
    from(mediaDownload.save(attachments.map(toDownloadItem))).pipe(filter((results) => results.length > 0)),
});

const useOperations = <T,>(name: string, create: () => T) => {
  const logger = useLogger();
  const [operations] = useState(() => {
    logger.info(name, Platform.OS);
    return create();
  });
  return operations;
};

export const InstagramShareProvider = ({ children }: PropsWithChildren) => (
  <InstagramShareContextProvider {...useOperations('InstagramShareProvider', createInstagramShare)}>
    {children}
  </InstagramShareContextProvider>
);

export const TikTokShareProvider = ({ children }: PropsWithChildren) => (
  <TikTokShareContextProvider {...useOperations('TikTokShareProvider', createTikTokShare)}>
    {children}
  </TikTokShareContextProvider>
);

export const MediaDownloadProvider = ({ children }: PropsWithChildren) => (
  <MediaDownloadContextProvider {...useOperations('MediaDownloadProvider', createMediaDownload)}>
    {children}
  </MediaDownloadContextProvider>
);

export const ExternalShareProvider = ({ children }: PropsWithChildren) => (
  <MediaDownloadProvider>
    <TikTokShareProvider>
      <InstagramShareProvider>{children}</InstagramShareProvider>
    </TikTokShareProvider>
  </MediaDownloadProvider>
);
