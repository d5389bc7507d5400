import type { MediaEntity } from '@/shared/records/media';
import {
  createActionFactory,
  createApiActionNames,
  entityActionsBuilder,
  requestActions,
  type StoreAction,
} from '@/store/core/actions';

/** A running request for a medium, and the slice's revision when it started. */
export type MediaRequest = { action: StoreAction; revision: number };

/** Media that were fetched outside the store, and what the store looked like when that began. */
type MediaSessionResult = {
  entities: MediaEntity[];
  revision: number;
  itemInvalidations?: Record<string, number>;
};

type OfMedia<Extra = unknown> = { spaceId: string; mediaId: string } & Extra;

type FileUpload = {
  spaceId: string;
  file: unknown;
  context?: unknown;
  progressCb?: (progress: number) => void;
  /** The medium that gets the file as its cover. */
  parentMedia?: string;
  cancellationId?: string;
};

export const mediasActions = {
  ...entityActionsBuilder('@medias')<MediaEntity>(),

  requestStarted: createActionFactory('@medias/requestStarted')<MediaRequest>(),
  upsertManyForSession: createActionFactory('@medias/upsertManyForSession')<MediaSessionResult>(),

  ...requestActions('@medias/uploadFile')<FileUpload, MediaEntity>(),
  /** Called with the `cancellationId` of the upload. */
  uploadFileCancel: createActionFactory(createApiActionNames('@medias/uploadFile').cancel)<string>(),
  ...requestActions('@medias/uploadMediaByUrl')<{ spaceId: string; mediaUrl: string }, MediaEntity>(),
  ...requestActions('@medias/uploadSubtitle')<OfMedia<{ data: unknown }>, MediaEntity>(),
  ...requestActions('@medias/removeSubtitle')<OfMedia<{ subtitleId: string }>, MediaEntity>(),
  ...requestActions('@medias/removeThumbnail')<OfMedia, MediaEntity>(),
  ...requestActions('@medias/registerThumbnailMedia')<
    { spaceId: string; credentials: unknown; parentMediaId: string },
    MediaEntity
  >(),
  ...requestActions('@medias/generateAltText')<OfMedia, MediaEntity>(),
  ...requestActions('@medias/getById')<{ mediaId: string; refetch?: boolean }, MediaEntity>(),
  ...requestActions('@medias/updateItem')<OfMedia<{ data: object }>, MediaEntity>(),
};

export default mediasActions;
