import { browserDevice } from '../browserDevice';
import type { ExternalShare } from './ExternalShare';

const offer = async (address?: string) => {
  if (!address) return false;
  try {
    if (navigator.share) await navigator.share({ url: address });
    else await navigator.clipboard.writeText(address);
    return true;
  } catch {
    return false;
  }
};

/**
 * A page cannot see which apps there are: none, unless it plays a phone that has them. Sharing then offers the
 * medium's address in the browser's share sheet, or copies it.
 */
export const externalShare: ExternalShare = {
  isInstalled: async (target) => browserDevice().installedApps?.includes(target) ?? false,
  shareOnInstagram: (shareType, _isVideo, sourceAddress) => {
    if (shareType === 'feed' || shareType === 'story') void offer(sourceAddress);
  },
  shareOnTikTok: offer,
};
