import type { ReactNode, Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from '@/platform/safeArea';
import { NothingFound } from '@/ui/shared/selectList/NothingFound';
import { SelectFlatList, type SelectFlatListProps } from '@/ui/shared/selectList/SelectFlatList';
import { BottomSheet, type BottomSheetHandle } from '@/ui/shared/sheet/BottomSheet';
import { PaperSearchbar } from '@/ui/shared/textInput/PaperSearchbar';
import type { NetworkSearch } from './useNetworkSearch';

interface Props<Item> extends Pick<SelectFlatListProps<Item>, 'renderItem' | 'itemChecked' | 'disabled'> {
  ref: Ref<BottomSheetHandle>;
  title: string;
  placeholder: string;
  search: NetworkSearch<Item>;
  /** Hears of a pressed row, whether it is chosen already or not. */
  onItemPress: (item: Item) => void;
  /** Between the search field and what was found. */
  children?: ReactNode;
}

const SNAP_POINTS = ['90%'];

/** A sheet in which a member looks for something on a network, and chooses it. */
export const SearchBottomSheet = <Item extends { id: string }>({
  ref,
  title,
  placeholder,
  search,
  onItemPress,
  children,
  ...list
}: Props<Item>) => {
  const { bottom } = useSafeAreaInsets();
  return (
    <BottomSheet ref={ref} title={title} snapPoints={SNAP_POINTS} contentHeight={false}>
      <View style={styles.column}>
        <PaperSearchbar
          autoFocus
          placeholder={placeholder}
          value={search.text}
          onChangeText={search.setText}
          loading={search.isSearching}
          style={styles.search}
        />
        {children}
        <SelectFlatList
          {...list}
          data={search.items}
          onChange={onItemPress}
          keyExtractor={({ id }: Item) => id}
          ListEmptyComponent={search.hasFoundNothing ? NothingFound : undefined}
          contentContainerStyle={[styles.list, { paddingBottom: bottom + 8 }]}
        />
      </View>
    </BottomSheet>
  );
};

const styles = StyleSheet.create({
  column: { flex: 1 },
  search: { marginHorizontal: 16, marginBottom: 8 },
  list: { paddingHorizontal: 8 },
});
