/** The apps in which a post can be finished by hand. */
export type ShareTarget = 'instagram' | 'tiktok';

export interface ExternalShare {
  isInstalled: (target: ShareTarget) => Promise<boolean>;
  shareOnInstagram: (shareType: string, isVideo: boolean, sourceAddress?: string) => void;
  /** False when the app could not be opened. */
  shareOnTikTok: (sourceAddress?: string) => Promise<unknown>;
}
