import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Avatar } from '@/ui/shared/Avatar';
import { bottomSheetListStyles } from '@/ui/shared/bottomSheetListStyles';
import { SelectFlatList } from '@/ui/shared/SelectFlatList';
import { Text } from '@/ui/shared/Text';
import type { SelectRowInfo } from '@/ui/shared/useSelectListProps';

interface Member {
  id: string;
  name: string;
}

const MEMBERS: Member[] = Array.from({ length: 10_000 }, (_, index) => ({
  id: `${index}`,
  name: `Member ${index + 1}`,
}));

const toId = (member: Member) => member.id;
const renderAvatar = () => <Avatar text="Member" size={32} />;
const renderMember = ({ item, isChecked, onPress }: SelectRowInfo<Member>) => ({
  title: item.name,
  left: renderAvatar,
  isChecked,
  onPress,
});

/** 10,000 members that open at once, scroll without gaps and are searched while typing. */
export const LongListSamples = () => {
  const [value, setValue] = useState<string[]>([]);
  return (
    <View style={styles.page}>
      <Text testID="chosen" style={styles.count}>{`Chosen: ${value.length}`}</Text>
      <SelectFlatList
        multiple
        typeahead={{ searchKeys: ['name'] }}
        data={MEMBERS}
        value={value}
        onChange={setValue}
        itemValueExtractor={toId}
        keyExtractor={toId}
        renderItem={renderMember}
        onSelectAll={() => setValue(MEMBERS.map(toId))}
        onClearAll={() => setValue([])}
        contentContainerStyle={bottomSheetListStyles.row}
      />
    </View>
  );
};

const styles = StyleSheet.create({ page: { flex: 1 }, count: { padding: 16 } });
