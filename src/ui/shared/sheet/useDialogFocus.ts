import { type Ref, useRef } from 'react';
import type { View } from 'react-native';

/** On phones the system itself takes a screen reader into what has just covered the page. */
export const useDialogFocus = (): Ref<View> => useRef<View>(null);
