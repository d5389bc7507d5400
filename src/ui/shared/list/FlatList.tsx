import type { Ref } from 'react';
import { FlatList as NativeFlatList, type FlatListProps as NativeFlatListProps } from 'react-native';
import '@/platform/listRows';
import { type ListLoadingProps, useListLoading } from './listLoading';
import { swipedRow } from './swipedRow';

export type FlatListProps<Item> = Omit<NativeFlatListProps<Item>, 'onRefresh' | 'refreshing'> &
  ListLoadingProps & { ref?: Ref<NativeFlatList<Item>> };

/** The toolkit's list, which also shows that it loads. It keeps only the rows near the screen. */
export const FlatList = <Item,>({ loading, onRefresh, onRetry, ...props }: FlatListProps<Item>) => {
  const isEmpty = !props.data?.length;
  const { emptyList, endOfList, refreshControl } = useListLoading(
    { loading, onRefresh, onRetry },
    { isEmpty, canGrow: !!props.onEndReached },
  );
  return (
    <NativeFlatList
      keyboardShouldPersistTaps="handled"
      windowSize={7}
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
