export const POST_MEDIA_OPTIONS = { isReel: false, isNotification: false };

export const isMediaThumbnailUnsupported = (network: string | null | undefined) => network === 'bluesky';
