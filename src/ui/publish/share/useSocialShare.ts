import * as Clipboard from 'expo-clipboard';
import { useCallback, useMemo, useRef, useState } from 'react';
import { Platform } from 'react-native';
import { defaultIfEmpty, EMPTY, finalize, map, mergeMap, type Observable } from 'rxjs';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import { useAuth } from '@/core/auth/AuthProvider';
import { useInstagramShare, useMediaDownload, useTikTokShare } from '@/core/bridges/externalShare';
import { useConfig } from '@/core/config/useConfig';
import { useIntl } from '@/i18n/useIntl';
import { showAlert } from '@/platform/alert';
import { PHOTO_LIBRARY_DENIED } from '@/platform/mediaDownload/MediaDownload';
import { MessagingUserPermissionStatus } from '@/platform/permissions/MessagingUserPermissionStatus';
import type { Attachment } from '@/shared/records/attachment';
import { getMediaAttachments, isVideo } from '@/shared/utils/attachments';
import { SnackbarDuration, useSnackbarV2 } from '@/ui/shared/feedback/useSnackbar';

export interface SocialShareInput {
  socialNetwork: 'instagram' | 'tiktok';
  /** Where on Instagram. */
  shareType?: 'feed' | 'story';
  /** The caption, for pasting there. An empty one takes the place of what was copied before; none leaves it alone. */
  text?: string;
  attachments: Attachment[];
  /** The post waits as a draft in the TikTok account already. */
  uploadToDraft?: boolean;
}

type Saved = string | (Error & { code?: string });

const sourceOf = (attachment: Attachment | undefined) =>
  attachment && isVideo(attachment) ? attachment.media?.source : attachment?.media?.imageSrc;

/** Saves what belongs to a picture once, also when others could not be saved and the member tries again. */
const useSaving = () => {
  const { downloadMedia } = useMediaDownload();
  const saved = useRef(new Map<Attachment, string>()).current;
  return useCallback(
    (media: Attachment[]): Observable<Saved[]> => {
      const missing = media.filter((one) => !saved.has(one));
      return downloadMedia(missing).pipe(
        defaultIfEmpty([]),
        map((results) => {
          const all = media.map(
            (one) => saved.get(one) ?? results[missing.indexOf(one)] ?? new Error('Nothing was saved'),
          );
          saved.clear();
          const isComplete = all.every((result) => typeof result === 'string');
          all.forEach((result, index) => {
            if (!isComplete && typeof result === 'string') saved.set(media[index], result);
          });
          return all;
        }),
      );
    },
    [downloadMedia, saved],
  );
};

/**
 * Hands a post over to another app, where the member finishes it: its media lie in the photo library by then, and its
 * text in the clipboard.
 */
export const useSocialShare = ({
  socialNetwork,
  shareType = 'feed',
  text,
  attachments,
  uploadToDraft = false,
}: SocialShareInput) => {
  const { formatMessage } = useIntl();
  const { track } = useAnalytics();
  const { getAccessToken } = useAuth();
  const { FACEBOOK_APP_ID } = useConfig();
  const { isInstagramAppInstalled, shareOnInstagram } = useInstagramShare();
  const { isTikTokAppInstalled, shareOnTikTok } = useTikTokShare();
  const { requestUserPermission } = useMediaDownload();
  const save = useSaving();
  const [, showError] = useSnackbarV2({ duration: SnackbarDuration.LONG });
  const [isBusy, setBusy] = useState(false);
  const isRunning = useRef(false);
  const isInstagram = socialNetwork === 'instagram';
  const media = useMemo(() => getMediaAttachments(attachments), [attachments]);

  const tellMissing = () =>
    showAlert({
      title: formatMessage({ id: 'socialShare.appNotInstalled.alert.title' }),
      message: formatMessage(
        { id: 'socialShare.appNotInstalled.alert.content' },
        {
          type: socialNetwork,
          store: formatMessage({
            id:
              Platform.OS === 'ios'
                ? 'socialShare.accessDenied.appStore'
                : 'socialShare.accessDenied.googleStore',
          }),
        },
      ),
    });
  const tellDenied = () =>
    showAlert({
      title: formatMessage({ id: 'socialShare.accessDenied.alert.title' }),
      message: formatMessage({ id: 'socialShare.accessDenied.alert.content' }, { socialNetwork }),
    });
  const remind = (
    content: 'socialShare.tiktokShare.content' | 'socialShare.tiktokShare.draftContent',
    onReady: () => void,
  ) =>
    showAlert({
      title: formatMessage({ id: 'socialShare.tiktokShare.title' }),
      // The catalog writes a line break as two characters.
      message: formatMessage({ id: content }).replace(/\s*\\n\s*/g, '\n'),
      buttons: [{ text: formatMessage({ id: 'socialShare.tiktokShare.cta' }), onPress: onReady }],
    });

  const handOver = async (saved: Saved[]) => {
    if (saved.some((result) => typeof result !== 'string' && result.code === PHOTO_LIBRARY_DENIED)) {
      tellDenied();
      return;
    }
    const [first] = saved;
    if (typeof first !== 'string' || saved.some((result) => typeof result !== 'string')) {
      showError(formatMessage({ id: 'error.default' }));
      return;
    }
    if (text !== undefined) {
      try {
        await Clipboard.setStringAsync(text);
      } catch {
        // The member can still write it there.
      }
    }
    const isFilm = isVideo(media[0]);
    const source = sourceOf(media[0]);
    if (isInstagram) {
      track('Instagram Post Shared', { category: 'External Share', props: { shareType } });
      shareOnInstagram(shareType, FACEBOOK_APP_ID, isFilm, first, source);
      return;
    }
    remind('socialShare.tiktokShare.content', () => shareOnTikTok(isFilm, first, source));
  };

  const prepare = (isInstalled: boolean): Observable<Saved[]> => {
    if (!isInstalled) {
      tellMissing();
      return EMPTY;
    }
    if (!isInstagram && uploadToDraft) {
      remind('socialShare.tiktokShare.draftContent', () => shareOnTikTok());
      return EMPTY;
    }
    return requestUserPermission().pipe(
      mergeMap((permission) => {
        if (permission === MessagingUserPermissionStatus.DENIED) {
          tellDenied();
          return EMPTY;
        }
        setBusy(true);
        return save(media);
      }),
    );
  };

  const share = () => {
    // A second tap would save everything twice.
    if (isRunning.current) return;
    isRunning.current = true;
    const session = getAccessToken?.();
    (isInstagram ? isInstagramAppInstalled() : isTikTokAppInstalled())
      .pipe(
        mergeMap(prepare),
        finalize(() => {
          isRunning.current = false;
          setBusy(false);
        }),
      )
      .subscribe({
        next: (saved) => {
          // Whoever uses the phone by then has shared nothing.
          if (getAccessToken?.() === session) void handOver(saved);
        },
        error: () => showError(formatMessage({ id: 'error.default' })),
      });
  };

  return { isBusy, share };
};
