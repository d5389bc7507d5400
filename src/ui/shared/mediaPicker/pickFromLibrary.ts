import type { Logger } from '@/core/logger/logger';
import { launchImageLibrary } from '@/platform/mediaPicker';
import { expectSecondTap, isSecondTap } from '../secondTap';
import type { PickedMedia } from './PickedMedia';

interface Options {
  mediaType: 'photo' | 'video';
  logger: Logger;
  onSelected: (picked: PickedMedia) => void;
  dismiss: () => void;
}

/** Lets the member choose one photo or video of the device. The sheet closes in any case. */
export const pickFromLibrary = ({ mediaType, logger, onSelected, dismiss }: Options) => {
  // A double tap would open the library twice.
  if (isSecondTap()) return;
  expectSecondTap();
  launchImageLibrary({ mediaType }).subscribe({
    next: ({ errorCode, errorMessage, assets }) => {
      if (errorCode) logger.error('Media picker error', errorCode, errorMessage);
      const { fileName, uri, type, ...rest } = assets?.[0] ?? {};
      if (fileName && uri && type) onSelected({ asset: { ...rest, fileName, uri, type }, mediaType });
      dismiss();
    },
    error: (error) => {
      logger.error('Media picker error', error);
      dismiss();
    },
  });
};
