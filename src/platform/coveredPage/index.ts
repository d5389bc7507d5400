import type { RefObject } from 'react';
import type { View } from 'react-native';

/** Whether a view has no size because its page lies under another one. Phones go on laying such a page out. */
export const useIsCovered = (_view: RefObject<View | null>): boolean => false;
