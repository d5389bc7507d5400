import { type Ref, useRef } from 'react';
import type { View } from 'react-native';

/**
 * An iPhone itself takes a screen reader into what has just covered the page. On Android everything else is hidden from it
 * (`SheetStack`).
 */
export const useDialogFocus = (_isShown?: boolean): Ref<View> => useRef<View>(null);
