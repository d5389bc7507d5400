import type { RefObject } from 'react';
import type { FlatList } from 'react-native';

const KEEP_PLACE = { minIndexForVisible: 0, autoscrollToTopThreshold: 48 };

/**
 * For `maintainVisibleContentPosition` of a list: rows that come, go or move above do not shift those being looked at. At
 * the top, the newest show.
 */
export const useKeptPlace = (_list: RefObject<FlatList | null>, _data: unknown) => KEEP_PLACE;
