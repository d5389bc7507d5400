import { catchError, map, switchMap, throwError } from 'rxjs';
import { appendFile } from '@/platform/uploadFile';
import type { PickedFile } from '@/platform/uploadFile/PickedFile';
import { sendFromFile } from '@/platform/uploadFile/sendFromFile';
import { AbstractModelApiService, type Injector, type ServiceProvider } from './http/AbstractModelApiService';
import { ApiError } from './http/ApiError';
import { AxiosApiService } from './http/AxiosApiService';
import { sendForm } from './http/sendForm';
import {
  FileUploaderApiService,
  MediaApiService,
  type MediaCredentials,
  type UploadProgressCallback,
} from './mediaServices';

// The storage reads the form from the front: whatever follows the file is ignored.
const fillUploadForm = (form: FormData, fields: Record<string, string>, asset: PickedFile) => {
  for (const [name, value] of Object.entries(fields)) form.append(name, value);
  return appendFile(form, 'file', asset);
};

/** Uploads what the member picked on the device. */
export class MobileFileUploaderApiService extends FileUploaderApiService {
  private readonly http: AxiosApiService;

  constructor(injector: Injector) {
    super(injector);
    this.http = injector.get(AxiosApiService);
  }

  /**
   * Emits the credentials once the storage has the whole file; the caller registers the medium with them.
   * Leaving the stream stops the transfer.
   */
  override uploadAsset(spaceId: string, asset: PickedFile, onProgress?: UploadProgressCallback) {
    const { type: contentType, fileName } = asset;
    const onUploadProgress = ({ loaded, total }: { loaded: number; total?: number }) => {
      if (total) onProgress?.(Math.floor((loaded * 100) / total));
    };
    return this.injector
      .get(MediaApiService)
      .createMediaCredentials(spaceId, { contentType, fileName, context: 'compose' })
      .pipe(
        switchMap((credentials) =>
          this.store(credentials, asset, onUploadProgress).pipe(map(() => credentials)),
        ),
      );
  }

  private store(
    { url, fields }: MediaCredentials,
    file: PickedFile,
    onProgress: (progress: { loaded: number; total?: number }) => void,
  ) {
    if (sendFromFile && /^video\//i.test(file.type)) {
      return sendFromFile({ url, fields, name: 'file', file, onProgress }).pipe(
        catchError((error) => throwError(() => new ApiError(error))),
      );
    }
    return sendForm(
      (form) => fillUploadForm(form, fields, file),
      (data) =>
        this.http.post(url, {
          data,
          headers: { 'Content-Type': 'multipart/form-data' },
          onUploadProgress: onProgress,
          isAbortable: true,
        }),
    );
  }
}

export interface AppVersionReport {
  updateStatus: 'LATEST' | 'UPDATE_AVAILABLE' | 'UPDATE_REQUIRED';
  latestVersion: { version: string };
  /** Where the member gets the new version. */
  updateUrl: string;
}

export class AppVersionReportApiService extends AbstractModelApiService {
  /** The request headers name the installed version. */
  getAppVersionReport(query?: object) {
    return this.api.get<AppVersionReport>('/app-version-report', {}, query);
  }
}

export const FILE_UPLOADER_API_SERVICE_PROVIDER: ServiceProvider = {
  provide: FileUploaderApiService,
  useClass: MobileFileUploaderApiService,
};

export const APP_VERSION_REPORT_API_PROVIDER: ServiceProvider = {
  provide: AppVersionReportApiService,
  useClass: AppVersionReportApiService,
};

export const MOBILE_API_SERVICES = [FILE_UPLOADER_API_SERVICE_PROVIDER, APP_VERSION_REPORT_API_PROVIDER];
