import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from '@/platform/safeArea';

/** The paddings shared by lists inside sheets. */
export const bottomSheetListStyles = StyleSheet.create({
  container: {},
  bsContainer: { flex: 1 },
  bsInner: { paddingBottom: 16 },
  row: { paddingHorizontal: 8 },
});

/** The content style of a list in a sheet. A footer keeps clear of the device's edge in the list's place. */
export const useBottomSheetListContentContainerStyle = (footer?: ReactNode) => {
  const { bottom } = useSafeAreaInsets();
  return [bottomSheetListStyles.row, !footer && { paddingBottom: bottom }];
};
