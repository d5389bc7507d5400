import type { LinkInBioPage } from '@/shared/records/linkInBioPage';
import { AbstractModelApiService } from './http/AbstractModelApiService';
import { HTTP_BAD_REQUEST } from './http/HttpApiService';
import type { ApiRequestOptions } from './http/MobileApiService';
import { type Data, toItems } from './http/toData';
import { FileUploaderApiService, type UploadProgressCallback } from './mediaServices';

const PAGE = '/v1/channels/{channelId}/link_in_bio_page';

/** The public page of each channel. What visitors see is found by the page's user name. */
export class LinkInBioPageApiService extends AbstractModelApiService {
  fetchItems(spaceId: string) {
    return this.api
      .get<Data<LinkInBioPage[]>>('/v1/spaces/{spaceId}/link_in_bio_pages', { spaceId })
      .pipe(toItems());
  }

  fetchItem(channelId: string) {
    return this.api.get<LinkInBioPage>(PAGE, { channelId }, {});
  }

  enableItem(channelId: string) {
    return this.api.post<LinkInBioPage>(PAGE, { channelId }, {});
  }

  deleteItem(channelId: string) {
    return this.api.delete<unknown>(PAGE, { channelId }, {});
  }

  updateItem(channelId: string, updates: Partial<LinkInBioPage>) {
    return this.api.put<LinkInBioPage>(PAGE, { channelId }, updates);
  }

  uploadHeroImage(channelId: string, file: Blob, onProgress?: UploadProgressCallback) {
    const form = new FormData();
    form.append('file', file);
    const uploader = this.injector.get(FileUploaderApiService);
    return uploader.uploadFileToUrl(`${PAGE}/hero_image`, { channelId }, form, onProgress)();
  }

  deleteHeroImage(channelId: string) {
    return this.api.delete<unknown>(`${PAGE}/hero_image`, { channelId }, {});
  }

  fetchInsights(
    channelId: string,
    query: object,
    handledErrorStatuses?: ApiRequestOptions['handledErrorStatuses'],
  ) {
    const options = handledErrorStatuses && { handledErrorStatuses };
    return this.api.get<unknown>(`${PAGE}/insights`, { channelId }, query, options);
  }

  /** Where visits are counted. */
  getExternalViewsUrl(username: string) {
    return this.api.getUrl('/link_in_bio/{username}/views', { username });
  }

  fetchExternalProfile(username: string) {
    return this.api.get<unknown>('/link_in_bio/{username}/profile', { username });
  }

  fetchExternalPosts(username: string) {
    return this.api.get<Data<unknown[]>>('/link_in_bio/{username}/posts', { username }).pipe(toItems());
  }

  /** Takes over the page that the channel has with another service. */
  importSproutProfile(channelId: string, request: object) {
    const options = { handledErrorStatuses: [HTTP_BAD_REQUEST] };
    return this.api.post<unknown>(`${PAGE}/sprout_import`, { channelId }, request, options);
  }
}

export const DEZOVUZI_SERVICES = [LinkInBioPageApiService];
