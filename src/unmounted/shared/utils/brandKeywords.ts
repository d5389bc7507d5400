/** A keyword to listen for, before the member has filled in anything. */
export const KEYWORD_PARAMS_INITIAL_VALUE = {
  keyword: '',
  excludeKeyword: null,
  lng: null,
  lat: null,
  distance: null,
  distanceUnit: '',
  lang: null,
} as const;

export const BRAND_KEYWORD_INITIAL_VALUE = {
  name: '',
  params: KEYWORD_PARAMS_INITIAL_VALUE,
  channelId: null,
  type: 'tw_keyword',
  visibility: { visibleToAll: true, userOrGroupIds: null },
  skipInbox: false,
  customNavFolderId: null,
} as const;
