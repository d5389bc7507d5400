import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { deepMemo } from '@/ui/shared/deepMemo';
import { expectSecondTap, isSecondTap } from '@/ui/shared/secondTap';
import { useBottomSheetListContentContainerStyle } from '@/ui/shared/selectList/bottomSheetListStyles';
import { SelectBase } from '@/ui/shared/selectList/SelectBase';
import { SelectFlatList } from '@/ui/shared/selectList/SelectFlatList';
import { BottomSheet } from '@/ui/shared/sheet/BottomSheet';
import { useBottomSheet } from '@/ui/shared/sheet/useBottomSheet';
import { PaperSearchbar } from '@/ui/shared/textInput/PaperSearchbar';
import type { ComposeFieldProps } from '../shared/ComposeFieldProps';
import { type FetchLocations, type LocationOption, useLocations } from './useLocations';

export interface LocationSearchProps<Option extends LocationOption>
  extends Omit<ComposeFieldProps<Option, Option | undefined>, 'formRef'> {
  socialNetwork?: string;
  fetchItems: FetchLocations<Option>;
  getRenderListItemProps: (option: Option) => { title: string; description?: string };
}

const SNAP_POINTS = ['90%'];
const toId = ({ id }: LocationOption) => id;

const LocationSearchRoot = <Option extends LocationOption>({
  value,
  onChange,
  disabled,
  socialNetwork,
  fetchItems,
  getRenderListItemProps,
}: LocationSearchProps<Option>) => {
  const { formatMessage } = useIntl();
  const { ref, present, dismiss } = useBottomSheet();
  const [text, setText] = useState('');
  const { locations, isBusy } = useLocations({ text, value, fetchItems });
  const contentContainerStyle = useBottomSheetListContentContainerStyle();
  const placeholder = formatMessage({ id: 'compose.locationSearch.placeholder' });
  const title = formatMessage({ id: 'compose.locationSearch.networkLabel' }, { socialNetwork });

  const choose = (option: Option) => {
    // The row stays while the sheet closes: its second tap would take the choice back.
    if (isSecondTap()) return;
    expectSecondTap();
    onChange(option.id === value?.id ? undefined : option);
    dismiss();
    setText('');
  };
  return (
    <View>
      <BlockTitle left="location-targeting" title={title} />
      <SelectBase
        value={value?.name}
        placeholder={placeholder}
        accessibilityLabel={`${title}, ${value?.name || placeholder}`}
        numberOfLines={2}
        disabled={disabled}
        onPress={present}
        style={styles.field}
      />
      <BottomSheet
        ref={ref}
        title={formatMessage({ id: 'compose.locationSearch.label' })}
        snapPoints={SNAP_POINTS}
        contentHeight={false}
      >
        <View style={styles.column}>
          <PaperSearchbar
            placeholder={placeholder}
            value={text}
            onChangeText={setText}
            loading={isBusy}
            style={styles.search}
          />
          <SelectFlatList
            data={locations}
            nullable
            itemChecked={({ id }: Option) => id === value?.id}
            keyExtractor={toId}
            renderItem={({ item, isChecked }) => ({
              ...getRenderListItemProps(item),
              isChecked,
              onPress: () => choose(item),
            })}
            contentContainerStyle={contentContainerStyle}
          />
        </View>
      </BottomSheet>
    </View>
  );
};

/** Attaches one location to a post. */
export const LocationSearch = deepMemo(LocationSearchRoot);

const styles = StyleSheet.create({
  field: { marginHorizontal: 16 },
  column: { flex: 1 },
  search: { marginHorizontal: 16, marginBottom: 8 },
});
