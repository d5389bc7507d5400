import { useEffect, useMemo, useState } from 'react';
import { StyleSheet } from 'react-native';
import type { Member } from '@/shared/records/member';
import type { UserGroup } from '@/shared/records/userGroup';
import { containsTerm } from '@/shared/utils/searchItems';
import { getUserOrGroupProps, isUserGroup, type UserOrGroup } from '@/shared/utils/usersAndGroups';
import { deepMemo } from '../deepMemo';
import { FlatList } from '../list/FlatList';
import { UserOrGroupItem } from '../people/UserOrGroupItem';
import { Touchable } from '../Touchable';
import { useTheme } from '../theme/useTheme';

export interface SuggestionsListProps {
  /** What is being typed behind the trigger. */
  keyword?: string;
  onSelect: (chosen: { id: string; name?: string }) => void;
  users?: readonly Member[];
  groups?: readonly UserGroup[];
  onlineMembers?: readonly { id: string }[];
}

const DELAY = 300;

const useMatches = <Item extends UserOrGroup>(items: readonly Item[] | undefined, keyword: string) =>
  useMemo(() => {
    if (!keyword) return [];
    return items?.filter((item) => containsTerm(getUserOrGroupProps(item).name, keyword)) ?? [];
  }, [items, keyword]);

/** The members and groups whose names match a mention that is being typed. */
export const SuggestionsList = deepMemo(
  ({ keyword = '', onSelect, users, groups, onlineMembers }: SuggestionsListProps) => {
    const { colors } = useTheme();
    const [shownKeyword, setShownKeyword] = useState(keyword);
    useEffect(() => {
      const timer = setTimeout(() => setShownKeyword(keyword), DELAY);
      return () => clearTimeout(timer);
    }, [keyword]);
    const matchingUsers = useMatches(users, shownKeyword);
    const matchingGroups = useMatches(groups, shownKeyword);
    const matches = useMemo<UserOrGroup[]>(
      () => [...matchingUsers, ...matchingGroups],
      [matchingUsers, matchingGroups],
    );
    const onlineIds = useMemo(() => new Set(onlineMembers?.map(({ id }) => id)), [onlineMembers]);
    if (!shownKeyword) return null;

    const renderItem = ({ item }: { item: UserOrGroup }) => {
      const { id, name } = getUserOrGroupProps(item);
      return (
        <Touchable
          accessibilityLabel={name}
          onPress={() => {
            setShownKeyword('');
            onSelect({ id, name });
          }}
          style={[styles.pill, { borderColor: colors.inverseSurface, backgroundColor: colors.surface }]}
        >
          <UserOrGroupItem
            item={item}
            size={24}
            showLabel
            isAway={!isUserGroup(item) && !!item.user.statusAway}
            isOnline={!isUserGroup(item) && onlineIds.has(id)}
          />
        </Touchable>
      );
    };
    return (
      <FlatList
        horizontal
        data={matches}
        keyExtractor={(item) => getUserOrGroupProps(item).id}
        renderItem={renderItem}
        // A tap is taken at once, with the keyboard open.
        keyboardShouldPersistTaps="always"
        showsHorizontalScrollIndicator={false}
        style={styles.strip}
        contentContainerStyle={matches.length > 0 && styles.content}
      />
    );
  },
);

const styles = StyleSheet.create({
  strip: { flexGrow: 0, flexShrink: 0 },
  content: { gap: 8, paddingHorizontal: 12, paddingVertical: 8 },
  pill: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 64,
    overflow: 'hidden',
  },
});
