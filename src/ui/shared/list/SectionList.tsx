import type { Ref } from 'react';
import {
  SectionList as NativeSectionList,
  type SectionListProps as NativeSectionListProps,
} from 'react-native';
import '@/platform/listRows';
import { type ListLoadingProps, useListLoading } from './listLoading';
import { swipedRow } from './swipedRow';

export type SectionListProps<Item, Section = object> = Omit<
  NativeSectionListProps<Item, Section>,
  'onRefresh' | 'refreshing'
> &
  ListLoadingProps & { ref?: Ref<NativeSectionList<Item, Section>> };

/** The toolkit's sectioned list, which also shows that it loads. */
export const SectionList = <Item, Section = object>({
  loading,
  onRefresh,
  onRetry,
  ...props
}: SectionListProps<Item, Section>) => {
  const isEmpty = props.sections.every(({ data }) => data.length === 0);
  const { emptyList, endOfList, refreshControl } = useListLoading(
    { loading, onRefresh, onRetry },
    { isEmpty, canGrow: !!props.onEndReached },
  );
  return (
    <NativeSectionList
      keyboardShouldPersistTaps="handled"
      windowSize={7}
      stickySectionHeadersEnabled={false}
      refreshControl={refreshControl}
      {...props}
      onScroll={(event) => {
        swipedRow.scrolledTo(event.nativeEvent.contentOffset.y);
        props.onScroll?.(event);
      }}
      ListEmptyComponent={emptyList ?? props.ListEmptyComponent}
      ListFooterComponent={endOfList ?? props.ListFooterComponent}
    />
  );
};
