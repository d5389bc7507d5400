import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { Member } from '@/shared/records/member';
import type { UserGroup } from '@/shared/records/userGroup';
import { deepMemo } from '@/ui/shared/deepMemo';
import { UserOrGroupSelectList } from '@/ui/shared/people/UserOrGroupSelectList';
import { useBottomSheetListContentContainerStyle } from '@/ui/shared/selectList/bottomSheetListStyles';
import { SelectBase } from '@/ui/shared/selectList/SelectBase';
import { BottomSheet } from '@/ui/shared/sheet/BottomSheet';
import { useBottomSheet } from '@/ui/shared/sheet/useBottomSheet';
import type { ComposeFieldProps } from '../../shared/ComposeFieldProps';

interface Props extends ComposeFieldProps<string[]> {
  users: readonly Member[];
  groups: readonly UserGroup[];
}

const NOBODY: string[] = [];
const SNAP_POINTS = ['55%', '90%'];

/** The people and groups who decide on the post. */
export const Approvers = deepMemo(({ value, onChange, disabled, users, groups }: Props) => {
  const { formatMessage } = useIntl();
  const { ref, present } = useBottomSheet();
  const contentContainerStyle = useBottomSheetListContentContainerStyle();
  const ids = value ?? NOBODY;
  const title = formatMessage({ id: 'publish.post.approval.approvers.title' });
  return (
    <View>
      <SelectBase
        label={title}
        value={formatMessage({ id: 'publish.post.approval.approvers.value' }, { count: ids.length })}
        disabled={disabled}
        onPress={present}
        style={styles.field}
      />
      <BottomSheet ref={ref} title={title} snapPoints={SNAP_POINTS} contentHeight={false}>
        <UserOrGroupSelectList
          multiple
          typeahead
          users={users}
          groups={groups}
          value={ids}
          onChange={onChange}
          disabled={disabled}
          contentContainerStyle={contentContainerStyle}
        />
      </BottomSheet>
    </View>
  );
});

const styles = StyleSheet.create({ field: { marginHorizontal: 16, marginTop: 8 } });
