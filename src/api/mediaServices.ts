import type { Observable } from 'rxjs';
import type { PickedFile } from '@/platform/uploadFile/PickedFile';
import type { MediaEntity, MediaType } from '@/shared/records/media';
import { AbstractModelApiService } from './http/AbstractModelApiService';
import { AS_FILE } from './http/requestOptions';
import { type Data, toItems } from './http/toData';

export interface MediaCredentialsRequest {
  /** MIME type. */
  contentType: string;
  fileName: string;
  context: string;
}

/** What the caller registers once the file has arrived at its storage. */
type MediaRegistration = Record<string, unknown>;

export interface MediaCredentials {
  /** Where the file is posted. */
  url: string;
  /** What the storage asks for ahead of the file. */
  fields: Record<string, string>;
  media?: MediaRegistration;
}

export interface MediaLibraryItem {
  mediaType: MediaType;
  name?: string;
  thumbnail?: { url: string };
  original?: { url: string };
}

interface InstagramAudioSearch {
  q?: string;
  audioType?: string;
}

interface TikTokAudioSearch {
  genre?: string;
  countryCode?: string;
  dateRange?: string;
}

export class MediaApiService extends AbstractModelApiService {
  getById(mediaId: string) {
    return this.api.get<MediaEntity>('/v1/medias/{mediaId}', { mediaId });
  }

  createMediaCredentials(spaceId: string, request: MediaCredentialsRequest) {
    return this.api.post<MediaCredentials>('/v1/spaces/{spaceId}/media_credentials', { spaceId }, request);
  }

  registerMedia(spaceId: string, { media }: Pick<MediaCredentials, 'media'>) {
    return this.api.post<MediaEntity>('/v1/spaces/{spaceId}/medias', { spaceId }, { ...media });
  }

  registerThumbnailMedia(spaceId: string, thumbnail: MediaRegistration, mediaId: string) {
    const path = '/v1/spaces/{spaceId}/medias/{mediaId}/thumbnail_media';
    return this.api.post<MediaEntity>(path, { spaceId, mediaId }, thumbnail);
  }

  uploadMediaByUrl(spaceId: string, url: string) {
    return this.api.post<MediaEntity>('/v1/spaces/{spaceId}/media_byurl', { spaceId }, { url });
  }

  uploadSubtitle(spaceId: string, mediaId: string, subtitle: object) {
    const path = '/v1/spaces/{spaceId}/medias/{mediaId}/subtitles';
    return this.api.post<MediaEntity>(path, { spaceId, mediaId }, subtitle);
  }

  removeSubtitle(spaceId: string, mediaId: string, subtitleId: string) {
    const path = '/v1/spaces/{spaceId}/medias/{mediaId}/subtitles/{subtitleId}';
    return this.api.delete<MediaEntity>(path, { spaceId, mediaId, subtitleId });
  }

  removeThumbnail(spaceId: string, mediaId: string) {
    const path = '/v1/spaces/{spaceId}/medias/{mediaId}/thumbnail_media';
    return this.api.delete<MediaEntity>(path, { spaceId, mediaId });
  }

  updateItem(spaceId: string, mediaId: string, changes: Partial<MediaEntity>) {
    return this.api.put<MediaEntity>('/v1/spaces/{spaceId}/medias/{mediaId}', { spaceId, mediaId }, changes);
  }

  download(mediaId: string) {
    return this.api.get<Blob>('/v1/medias/{mediaId}/download', { mediaId }, {}, AS_FILE);
  }

  /** `normal` is the suggested text. */
  generateAltText(mediaId: string) {
    return this.api.get<{ normal?: string }>('/v1/medias/{mediaId}/ai/generate/alt_text', { mediaId });
  }

  createSmartCrops(mediaId: string, crops: object) {
    return this.api.post<unknown>('/v1/medias/{mediaId}/smart_crops', { mediaId }, crops);
  }

  searchInstagramAudio(channelId: string, { q, audioType }: InstagramAudioSearch) {
    const text = q?.trim();
    const query = { ...(audioType !== undefined && { audioType }), ...(text && { q: text }) };
    return this.api
      .get<Data<unknown[]>>('/v1/channels/{channelId}/instagram_audio_search', { channelId }, query)
      .pipe(toItems());
  }

  searchTikTokAudio(channelId: string, { genre, countryCode, dateRange }: TikTokAudioSearch = {}) {
    const query = {
      ...(genre && { genre }),
      ...(countryCode && { countryCode }),
      ...(dateRange && { dateRange }),
    };
    return this.api
      .get<Data<unknown[]>>('/v1/channels/{channelId}/tiktok_audio_search', { channelId }, query)
      .pipe(toItems());
  }

  getTikTokAudioGenres() {
    return this.api.get<unknown>('/v1/tiktok_audio_genres');
  }
}

/** Pictures that others offer freely. */
export class MediaLibraryApiService extends AbstractModelApiService {
  getMedia({ query, source }: { query: string; source: string }) {
    return this.api
      .get<Data<MediaLibraryItem[]>>('/v1/media-library/source/{source}', { source }, { query })
      .pipe(toItems());
  }

  getMediaForFolder(path: string, source: string) {
    return this.api
      .get<Data<MediaLibraryItem[]>>('/v1/media-library/source/{source}', { source }, { path })
      .pipe(toItems());
  }
}

/** Told of whole percents; a value may come more than once. */
export type UploadProgressCallback = (percent: number) => void;

const notImplemented = (): never => {
  throw new Error('Method not implemented.');
};

/** What an uploader offers. Each platform binds one of its own in its place. */
export class FileUploaderApiService extends AbstractModelApiService {
  uploadFile(
    _spaceId: string,
    _file: Blob,
    _onProgress?: UploadProgressCallback,
    _context?: string,
  ): Observable<MediaCredentials> {
    return notImplemented();
  }

  uploadToStorage(
    _credentials: MediaCredentials,
    _file: Blob,
    _onProgress?: UploadProgressCallback,
  ): Observable<unknown> {
    return notImplemented();
  }

  uploadAsset(
    _spaceId: string,
    _asset: PickedFile,
    _onProgress?: UploadProgressCallback,
  ): Observable<MediaCredentials> {
    return notImplemented();
  }

  uploadFileToUrl(
    _pathTpl: string,
    _pathParams: Record<string, string>,
    _form: FormData,
    _onProgress?: UploadProgressCallback,
  ): () => Observable<unknown> {
    return notImplemented();
  }
}

export const MEDIA_SERVICES = [MediaApiService, MediaLibraryApiService, FileUploaderApiService];
