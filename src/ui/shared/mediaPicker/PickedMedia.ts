import type { PickedFile } from '@/platform/uploadFile/PickedFile';
import type { MediaEntity, MediaType } from '@/shared/records/media';

/** What a member chose: a file of the device, a picture on the web, or a medium that the service has already. */
export type PickedMedia =
  | { asset: PickedFile; mediaType: MediaType }
  | { url: string; mediaType: MediaType }
  | { media: MediaEntity };
