import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Avatar } from '@/ui/shared/Avatar';
import { Button } from '@/ui/shared/buttons/Button';
import { bottomSheetListStyles } from '@/ui/shared/selectList/bottomSheetListStyles';
import { SelectFlatList } from '@/ui/shared/selectList/SelectFlatList';
import type { SelectRowInfo } from '@/ui/shared/selectList/useSelectListProps';
import { Text } from '@/ui/shared/Text';

interface Member {
  id: string;
  name: string;
}

const MEMBERS: Member[] = Array.from({ length: 10_000 }, (_, index) => ({
  id: `${index}`,
  name: `Member ${index + 1}`,
}));

const toId = (member: Member) => member.id;
/** Counted for the benchmark and the journeys: one changed member must cost one row. */
const draws = globalThis as { kitRowsDrawn?: number };
const renderAvatar = () => {
  draws.kitRowsDrawn = (draws.kitRowsDrawn ?? 0) + 1;
  return <Avatar text="Member" size={32} />;
};
const renderMember = ({ item, isChecked, onPress }: SelectRowInfo<Member>) => ({
  title: item.name,
  left: renderAvatar,
  isChecked,
  onPress,
});

/** 10,000 members that open at once, scroll without gaps and are searched while typing. */
export const LongListSamples = () => {
  const [members, setMembers] = useState(MEMBERS);
  const [value, setValue] = useState<string[]>([]);
  const rename = () =>
    setMembers((all) =>
      all.map((member, index) => (index === 2 ? { ...member, name: `${member.name}!` } : member)),
    );
  return (
    <View style={styles.page}>
      <View style={styles.head}>
        <Text testID="chosen">{`Chosen: ${value.length}`}</Text>
        <Button onPress={rename}>Rename one</Button>
      </View>
      <SelectFlatList
        multiple
        typeahead={{ searchKeys: ['name'] }}
        data={members}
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

const styles = StyleSheet.create({
  page: { flex: 1 },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 16,
  },
});
