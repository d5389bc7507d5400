import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { ChannelOrGroup, ProfileGroup, SocialProfile } from '@/shared/records/profile';
import { containsTerm } from '@/shared/utils/searchItems';
import { deepMemo } from '../deepMemo';
import { EmptyState } from '../feedback/EmptyState';
import { FlatList } from '../list/FlatList';
import { ListSubheader } from '../list/ListSection';
import { bottomSheetListStyles } from '../selectList/bottomSheetListStyles';
import { SelectListItem } from '../selectList/SelectListItem';
import { SearchInput } from '../textInput/SearchInput';
import { ChannelOrGroupItem } from './ChannelOrGroupItem';

interface Props {
  profiles: readonly SocialProfile[];
  profileGroups: readonly ProfileGroup[];
  value?: readonly unknown[];
  /** The field that stands for a channel or group in the value. */
  valueType?: string;
  /** Shows the labels of the two lists. */
  hasGroups?: boolean;
  /** Receives the value of the pressed row; the caller decides what it changes. */
  onChange?: (value: unknown) => void;
}

type Row = { key: string; label: string } | { key: string; item: ChannelOrGroup };

const NO_CHANNELS: number = require('../../../../assets/pictures/no-channels.png');

const withLabel = (label: string | false, items: readonly ChannelOrGroup[]): Row[] => [
  ...(label && items.length > 0 ? [{ key: label, label }] : []),
  ...items.map((item) => ({ key: item.id, item })),
];

/** A search field over a flat list of channels and groups. */
export const ChannelOrGroupSelect = deepMemo(
  ({ profiles, profileGroups, value = [], valueType = 'id', hasGroups = false, onChange }: Props) => {
    const intl = useIntl();
    const [text, setText] = useState('');
    const rows = useMemo(() => {
      const contains = (field: string | undefined) => !!field && containsTerm(field, text);
      return [
        ...withLabel(
          hasGroups && intl.formatMessage({ id: 'profile-like-select.profilesTitle' }),
          profiles.filter(({ name, network }) => contains(name) || contains(network)),
        ),
        ...withLabel(
          hasGroups && intl.formatMessage({ id: 'profile-like-select.profileGroupsTitle' }),
          profileGroups.filter(({ name }) => contains(name)),
        ),
      ];
    }, [text, profiles, profileGroups, hasGroups, intl]);

    const renderRow = ({ item: row }: { item: Row }) => {
      if ('label' in row) return <ListSubheader>{row.label}</ListSubheader>;
      const itemValue = (row.item as Record<string, unknown>)[valueType];
      return (
        <SelectListItem
          title={<ChannelOrGroupItem profile={row.item} showLabel />}
          accessibilityLabel={row.item.name}
          isChecked={value.includes(itemValue)}
          onPress={() => onChange?.(itemValue)}
        />
      );
    };
    return (
      <View style={styles.column}>
        <SearchInput
          placeholder={intl.formatMessage({ id: 'profile-like-select.placeholder' })}
          onChangeText={setText}
        />
        <FlatList
          data={rows}
          renderItem={renderRow}
          keyboardDismissMode="on-drag"
          contentContainerStyle={bottomSheetListStyles.row}
          ListEmptyComponent={
            <EmptyState
              imageSource={NO_CHANNELS}
              title={intl.formatMessage({ id: 'profile-like-select.noItems' })}
            />
          }
        />
      </View>
    );
  },
);

const styles = StyleSheet.create({ column: { flexGrow: 1, flexShrink: 1, minHeight: 0, gap: 8 } });
