import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { SocialProfile } from '@/shared/records/profile';
import { SnAvatar } from '@/ui/shared/channels/SnAvatar';
import { deepMemo } from '@/ui/shared/deepMemo';
import { SelectBottomSheet } from '@/ui/shared/selectList/SelectBottomSheet';
import type { ComposeFieldProps } from '../../shared/ComposeFieldProps';

/** Kept as the list of boards gives it. */
export type Board = { id: string; name: string; description?: string | null };
export type ProfileBoard = { socialProfileId: string; board?: Board | null };

interface Props extends ComposeFieldProps<ProfileBoard> {
  profile: SocialProfile;
  /** None until they have been read. */
  boards?: Board[];
}

const NONE: Board[] = [];
const SEARCH_KEYS = ['name', 'description'];

/** The board that a channel pins the post to. */
export const Item = deepMemo(({ value, onChange, disabled, profile, boards = NONE }: Props) => {
  const { formatMessage } = useIntl();
  const title = formatMessage({ id: 'compose.pinterest.item.placeholder' });
  const chosen = boards.find(({ id }) => id === value?.board?.id);
  return (
    <View style={styles.row}>
      <SnAvatar icon={profile.icon} network={profile.network} />
      <View style={styles.select}>
        <SelectBottomSheet<Board>
          mode="select"
          base={chosen?.name}
          baseProps={{
            label: formatMessage({ id: 'compose.pinterest.item.selectBoard' }, { name: profile.name }),
            placeholder: title,
            numberOfLines: 2,
          }}
          bottomSheetTitle={title}
          bottomSheetScrollable
          typeahead
          searchKeys={SEARCH_KEYS}
          items={boards}
          itemKeyExtractor={({ id }) => id}
          renderItemLabel={({ name }) => name}
          isItemSelected={({ id }) => id === value?.board?.id}
          onItemPress={(board) => onChange({ socialProfileId: profile.id, board })}
          disabled={disabled}
        />
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16, paddingVertical: 4 },
  select: { flex: 1 },
});
