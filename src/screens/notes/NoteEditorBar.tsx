import { useAppSelector } from '@/store/core/hooks';
import { membersSelectors } from '@/store/workspace/members/slice';
import { onlineMembersSelectors } from '@/store/workspace/onlineMembers/slice';
import { userGroupsSelectors } from '@/store/workspace/userGroups/slice';
import { NoteDraftEditor } from '@/ui/shared/notesEditor/NoteDraftEditor';
import type { NotesEditorValue } from '@/ui/shared/notesEditor/NotesEditor';
import { SnackbarsAbove } from '../SnackbarsAbove';

interface Props {
  recordId: string;
  loading: boolean;
  autoFocus?: boolean;
  onSubmit: (note: NotesEditorValue) => void;
}

/** Where the member writes the next note on a record, and mentions colleagues. */
export const NoteEditorBar = (props: Props) => {
  const users = useAppSelector(membersSelectors.active);
  const groups = useAppSelector(userGroupsSelectors.all);
  const onlineMembers = useAppSelector(onlineMembersSelectors.all);
  return (
    <SnackbarsAbove>
      <NoteDraftEditor {...props} users={users} groups={groups} onlineMembers={onlineMembers} />
    </SnackbarsAbove>
  );
};
