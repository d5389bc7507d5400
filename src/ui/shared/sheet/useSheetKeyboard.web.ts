import type { TextInputProps } from 'react-native';

/** The browser itself scrolls a focused input into view. */
export const useSheetKeyboard = (handlers: Pick<TextInputProps, 'onFocus' | 'onBlur'>) => handlers;
