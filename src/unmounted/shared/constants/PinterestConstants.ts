export const PinterestConstants = {
  PIN_TITLE_MAXLENGTH: 100,
  BOARD_PRIVACIES: ['PUBLIC', 'PROTECTED', 'SECRET'],
} as const;
