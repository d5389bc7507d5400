import type { ComposePageValueV1, PinterestExtras } from '@/shared/records/composeValue';
import type { PinterestOptions } from '@/shared/records/networkOptions';
import type { PublishPostOf } from '@/shared/records/publishPost';
import { definedFields } from '@/shared/utils/presentFields';

export const PINTEREST_EXTRAS_V1_INITIAL_VALUE: PinterestExtras = {
  pinTitle: null,
  pinLink: null,
  profileBoards: [],
};

/** A stored post's options, as the composer keeps them. */
export const extractPinterestExtras = ({ content, channel }: PublishPostOf<unknown>) => {
  const stored = content?.pinterestOptions;
  return {
    pinterestExtras: {
      pinTitle: stored?.pinTitle ?? '',
      pinLink: stored?.pinLink ?? null,
      profileBoards: channel ? [{ socialProfileId: channel.id, board: stored?.board ?? null }] : [],
    } satisfies PinterestExtras,
  };
};

/** Each channel pins to a board of its own. */
export const toPinterestOptions = (
  { pinterestExtras }: Partial<ComposePageValueV1>,
  channel: { id: string },
): PinterestOptions =>
  definedFields({
    pinTitle: pinterestExtras?.pinTitle ?? '',
    pinLink: pinterestExtras?.pinLink ?? undefined,
    board: pinterestExtras?.profileBoards?.find(({ socialProfileId }) => socialProfileId === channel.id)
      ?.board,
  });
