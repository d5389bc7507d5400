/** Where a medium for a post can come from, and the designs that can be started for one. */
export const MediaPickerConstants = {
  PICKER_TYPES: [
    'suggestedMedia',
    'imageUpload',
    'videoUpload',
    'gifUpload',
    'docUpload',
    'uploadByUrl',
    'freeImages',
    'giphy',
    'canva',
    'assetManager',
    'gdrive',
    'dropbox',
  ],
  CANVA_OPTIONS: ['SocialMedia', 'FacebookPost', 'InstagramPost', 'InstagramStory', 'TwitterPost'],
  /** In the order in which they are shown. */
  CANVA_DISPLAY_OPTIONS: [
    'all_800',
    'fb',
    'ig_square',
    'ig_portrait',
    'ig_story',
    'tw',
    'li',
    'li_square',
    'li_potrait',
    'google_my_business',
    'custom',
  ],
} as const;

export type MediaPickerType = (typeof MediaPickerConstants.PICKER_TYPES)[number];
export type CanvaOption = (typeof MediaPickerConstants.CANVA_OPTIONS)[number];
export type CanvaDisplayOption = (typeof MediaPickerConstants.CANVA_DISPLAY_OPTIONS)[number];
