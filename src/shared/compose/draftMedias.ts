import { EntityConstants } from '@/shared/constants/EntityConstants';
import type { ComposeFormValue, ComposePageValueV1 } from '@/shared/records/composeValue';
import type { MediaEntity } from '@/shared/records/media';
import { createComposeForm } from './initialValues';

const isMedia = (entry: MediaEntity | string): entry is MediaEntity =>
  typeof entry === 'object' && entry !== null && Boolean(entry.id);

/** Older drafts hold whole media, today's hold ids. */
export const normalizeStoredComposeMedias = (
  medias: readonly (MediaEntity | string)[] | null | undefined,
) => ({
  mediaIds: (medias ?? []).map((entry) => (isMedia(entry) ? entry.id : entry)),
  mediasToNormalize: (medias ?? []).filter(isMedia),
});

export const migratePageValueV1ToV2 = (stored: ComposePageValueV1) => {
  const mediasToNormalize: MediaEntity[] = [];
  const withIds = (form: ComposeFormValue): ComposeFormValue => {
    const medias = normalizeStoredComposeMedias(form.medias);
    mediasToNormalize.push(...medias.mediasToNormalize);
    return { ...form, medias: medias.mediaIds };
  };
  const value: ComposePageValueV1 = {
    ...stored,
    composeFormGlobal: withIds(stored.composeFormGlobal ?? createComposeForm()),
    composeFormSn: Object.fromEntries(
      EntityConstants.SOCIAL_NETWORKS.map((network) => [
        network,
        withIds(stored.composeFormSn?.[network] ?? createComposeForm()),
      ]),
    ),
    twitterThreads: (stored.twitterThreads ?? []).map((item) => ({
      ...item,
      composeBase: withIds(item.composeBase ?? createComposeForm()),
    })),
  };
  return { value, mediasToNormalize };
};
