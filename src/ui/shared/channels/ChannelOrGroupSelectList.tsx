import { type ReactNode, useCallback, useMemo } from 'react';
import { View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { ChannelOrGroup, ProfileGroup, SocialProfile } from '@/shared/records/profile';
import { deepMemo } from '../deepMemo';
import type { ListSlotProps } from '../list/ListItem';
import { ListSubheader } from '../list/ListSection';
import { selectAllHandlers } from '../pickers/selectAll';
import { NothingFound } from '../selectList/NothingFound';
import { SelectListItem } from '../selectList/SelectListItem';
import { SelectSectionList, type SelectSectionListProps } from '../selectList/SelectSectionList';
import type { SelectRowInfo } from '../selectList/useSelectListProps';
import { ChannelOrGroupIcon } from './ChannelOrGroupItem';
import { SocialNetworkTitle } from './SocialNetwork';

interface ChannelSection {
  title: ReactNode;
  data: readonly ChannelOrGroup[];
}

type ListProps = SelectSectionListProps<ChannelOrGroup, ChannelSection>;

export interface ChannelOrGroupSelectListProps
  extends Omit<ListProps, 'sections' | 'renderItem' | 'typeahead'> {
  profiles: readonly SocialProfile[];
  groups: readonly ProfileGroup[];
  /** Without them: a section for each network, then the groups. */
  sections?: readonly ChannelSection[];
  /** The field that stands for a channel or group in the value. */
  valueProperty?: string;
  renderItem?: ListProps['renderItem'];
}

type RowProps = Pick<SelectRowInfo<ChannelOrGroup>, 'item' | 'isChecked' | 'disabled' | 'onPress'>;

const Row = deepMemo(({ item, ...rest }: RowProps) => (
  <SelectListItem
    {...rest}
    title={item.name}
    left={({ style }: ListSlotProps) => (
      <View style={style}>
        <ChannelOrGroupIcon item={item} size={32} />
      </View>
    )}
  />
));

const renderRow = ({ item, isChecked, disabled, onPress }: SelectRowInfo<ChannelOrGroup>) => (
  <Row item={item} isChecked={isChecked} disabled={disabled} onPress={onPress} />
);
const renderHeader = ({ section }: { section: ChannelSection }) => (
  <ListSubheader>{section.title}</ListSubheader>
);
const toKey = ({ id }: ChannelOrGroup) => id;
const TYPEAHEAD = { searchKeys: ['name'], hideSectionIfEmpty: true, ListEmptyComponent: NothingFound };

const getNetworkSections = (profiles: readonly SocialProfile[]) => {
  const channels = new Map<string, SocialProfile[]>();
  for (const profile of profiles) {
    const known = channels.get(profile.network);
    if (known) known.push(profile);
    else channels.set(profile.network, [profile]);
  }
  return [...channels].map(([network, data]) => ({ network, data }));
};

/** A searchable list of channels by network, followed by channel groups. */
export const ChannelOrGroupSelectList = deepMemo(
  ({
    profiles,
    groups,
    sections,
    valueProperty = 'id',
    itemValueExtractor,
    renderItem = renderRow,
    ...rest
  }: ChannelOrGroupSelectListProps) => {
    const intl = useIntl();
    const ownSections = useMemo<ChannelSection[]>(
      () => [
        ...getNetworkSections(profiles).map(({ network, data }) => ({
          title: <SocialNetworkTitle socialNetwork={network} />,
          data,
        })),
        { title: intl.formatMessage({ id: 'groups' }), data: groups },
      ],
      [profiles, groups, intl],
    );
    const readValue = useCallback(
      (item: ChannelOrGroup) => (item as Record<string, unknown>)[valueProperty],
      [valueProperty],
    );
    const toValue = itemValueExtractor ?? readValue;
    return (
      <SelectSectionList<ChannelOrGroup, ChannelSection>
        renderSectionHeader={renderHeader}
        keyExtractor={toKey}
        {...rest}
        {...selectAllHandlers({ ...rest, getValues: () => [...profiles, ...groups].map(toValue) })}
        sections={sections ?? ownSections}
        itemValueExtractor={toValue}
        renderItem={renderItem}
        typeahead={TYPEAHEAD}
      />
    );
  },
);
