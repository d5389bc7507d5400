import * as ImagePicker from 'expo-image-picker';
import { defer, type Observable } from 'rxjs';
import { dropEarlierPicks } from './pickedFiles';

interface PickerOptions {
  mediaType: 'photo' | 'video' | 'mixed';
}

interface PickedAsset {
  fileName?: string;
  /** Address on the device. */
  uri?: string;
  /** MIME type. */
  type?: string;
  width?: number;
  height?: number;
  fileSize?: number;
  /** Length of a video in milliseconds. */
  duration?: number;
  /** In the browser: the file itself. */
  file?: File;
}

export interface PickerAnswer {
  errorCode?: 'permission' | 'others';
  errorMessage?: string;
  didCancel?: boolean;
  assets?: PickedAsset[];
}

const toOptions = ({ mediaType }: PickerOptions): ImagePicker.ImagePickerOptions => ({
  mediaTypes: {
    photo: ['images' as const],
    video: ['videos' as const],
    mixed: ['images' as const, 'videos' as const],
  }[mediaType],
  quality: 1,
  // An iPhone keeps its photos as HEIC, which networks refuse. Films would have to be converted for minutes.
  preferredAssetRepresentationMode:
    ImagePicker.UIImagePickerPreferredAssetRepresentationMode[
      mediaType === 'photo' ? 'Compatible' : 'Current'
    ],
});

const toAsset = (asset: ImagePicker.ImagePickerAsset): PickedAsset => ({
  // Some phones name no file; the upload needs one.
  fileName: asset.fileName ?? asset.uri.split(/[?#]/)[0].split('/').pop(),
  uri: asset.uri,
  type: asset.mimeType ?? (asset.type === 'video' ? 'video/mp4' : 'image/jpeg'),
  width: asset.width,
  height: asset.height,
  fileSize: asset.fileSize ?? undefined,
  duration: asset.duration ?? undefined,
  file: asset.file,
});

const pick = async (open: () => Promise<ImagePicker.ImagePickerResult | null>): Promise<PickerAnswer> => {
  try {
    await dropEarlierPicks();
    const { assets } = (await open()) ?? {};
    return assets ? { assets: assets.map(toAsset) } : { didCancel: true };
  } catch (error) {
    return { errorCode: 'others', errorMessage: error instanceof Error ? error.message : String(error) };
  }
};

/** Opens the phone's photo library and answers once with what the member chose. */
export const launchImageLibrary = (options: PickerOptions): Observable<PickerAnswer> =>
  defer(() => pick(() => ImagePicker.launchImageLibraryAsync(toOptions(options))));

/** Opens the camera and answers once with the picture taken. */
export const launchCamera = (options: PickerOptions): Observable<PickerAnswer> =>
  defer(async (): Promise<PickerAnswer> => {
    const { granted } = await ImagePicker.requestCameraPermissionsAsync();
    if (!granted) return { errorCode: 'permission', errorMessage: 'The camera may not be used' };
    return pick(() => ImagePicker.launchCameraAsync(toOptions(options)));
  });

/** What was chosen when Android had ended the app behind its photo library. It is told once. */
export const takePendingPick = (): Observable<PickerAnswer> =>
  defer(() =>
    pick(() => ImagePicker.getPendingResultAsync() as Promise<ImagePicker.ImagePickerResult | null>),
  );
