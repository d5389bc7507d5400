import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { useSafeAreaInsets } from '@/platform/safeArea';
import type { Assignee } from '@/shared/records/conversation';
import type { Member } from '@/shared/records/member';
import type { UserGroup } from '@/shared/records/userGroup';
import { deepMemo } from '@/ui/shared/deepMemo';
import { UserOrGroupSelectList } from '@/ui/shared/people/UserOrGroupSelectList';
import { bottomSheetListStyles } from '@/ui/shared/selectList/bottomSheetListStyles';
import { BottomSheet } from '@/ui/shared/sheet/BottomSheet';
import { BottomSheetBase } from '@/ui/shared/sheet/BottomSheetBase';
import { useBottomSheet } from '@/ui/shared/sheet/useBottomSheet';

interface Props {
  assignedTo?: Assignee | null;
  users: readonly Member[];
  groups: readonly UserGroup[];
  /** The assignee's id. */
  value?: string;
  /** Receives nothing when the member takes the assignee away. */
  onChange?: (id?: string) => void;
}

/** Hands the conversation to a colleague or a group. */
export const AssignAction = deepMemo(({ assignedTo, users, groups, value, onChange }: Props) => {
  const { formatMessage } = useIntl();
  const { bottom } = useSafeAreaInsets();
  const { ref, present, dismiss } = useBottomSheet();
  const title = formatMessage({ id: 'engage.conversationDetail.actions.assign.action' });
  const choose = (id?: string | null) => {
    onChange?.(id ?? undefined);
    dismiss();
  };
  return (
    <>
      <BottomSheetBase
        mode="checkedList"
        base={title}
        baseLeft="assigned-to"
        baseRight="navigate-next"
        baseDescription={assignedTo?.name}
        onPress={present}
      />
      <BottomSheet ref={ref} title={title} snapPoints={SNAP_POINTS} contentHeight={false}>
        <View style={[styles.list, { paddingBottom: bottom }]}>
          <UserOrGroupSelectList
            nullable
            contentContainerStyle={bottomSheetListStyles.row}
            users={users}
            groups={groups}
            valueProperty="id"
            value={value}
            onChange={onChange && choose}
          />
        </View>
      </BottomSheet>
    </>
  );
});

const SNAP_POINTS = ['90%'];
const styles = StyleSheet.create({ list: { flex: 1 } });
