import { memo, useCallback, useMemo } from 'react';
import { StyleSheet } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { Organization } from '@/shared/records/organization';
import type { Space } from '@/shared/records/space';
import { deepMemo } from '@/ui/shared/deepMemo';
import { ListSubheader } from '@/ui/shared/list/ListSection';
import { NothingFound } from '@/ui/shared/selectList/NothingFound';
import { SelectSectionList } from '@/ui/shared/selectList/SelectSectionList';
import { groupSpaces, type SpaceSection } from './groupSpaces';
import { SwipeableSelectListItem } from './SwipeableSelectListItem';

interface Handlers {
  onSpaceSelected: (spaceId: string) => void;
  onSpacePinned: (pin: { id: string; isPinned: boolean }) => void;
}

interface Props extends Partial<Handlers> {
  spaces: Space[];
  organizations: Organization[];
  activeSpaceId?: string;
}

const SEARCH = { searchKeys: ['name'], hideSectionIfEmpty: true };

const getId = ({ id }: Space) => id;
const doNothing = () => {};

const renderSectionHeader = ({ section }: { section: SpaceSection }) => (
  <ListSubheader>{section.title}</ListSubheader>
);

/** Takes the same handlers as all other rows: only changed rows are drawn again. */
const Row = deepMemo(
  ({
    item,
    activeSpaceId,
    onSpaceSelected,
    onSpacePinned,
  }: Handlers & { item: Space; activeSpaceId?: string }) => (
    <SwipeableSelectListItem
      item={item}
      activeSpaceId={activeSpaceId}
      onSpaceSelected={() => onSpaceSelected(item.id)}
      onSpacePinned={(isPinned) => onSpacePinned({ id: item.id, isPinned })}
    />
  ),
);

/** The member's spaces: favourites first, then by organization. */
export const SpacesSelectList = memo(
  ({
    spaces,
    organizations,
    activeSpaceId,
    onSpaceSelected = doNothing,
    onSpacePinned = doNothing,
  }: Props) => {
    const { formatMessage } = useIntl();
    const pinnedTitle = formatMessage({ id: 'orgSpaceSelect.pinnedSpaces' });
    const sections = useMemo(
      () => groupSpaces(spaces, organizations, pinnedTitle),
      [organizations, pinnedTitle, spaces],
    );
    const renderItem = useCallback(
      ({ item }: { item: Space }) => (
        <Row
          item={item}
          activeSpaceId={activeSpaceId}
          onSpaceSelected={onSpaceSelected}
          onSpacePinned={onSpacePinned}
        />
      ),
      [activeSpaceId, onSpacePinned, onSpaceSelected],
    );
    return (
      <SelectSectionList
        sections={sections}
        keyExtractor={getId}
        typeahead={SEARCH}
        renderSectionHeader={renderSectionHeader}
        renderItem={renderItem}
        contentContainerStyle={styles.rows}
        ListEmptyComponent={NothingFound}
      />
    );
  },
);

const styles = StyleSheet.create({ rows: { paddingBottom: 16 } });
