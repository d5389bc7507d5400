import { useIntl } from '@/i18n/useIntl';
import { Button } from '@/ui/shared/buttons/Button';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PageAppbar } from '@/ui/shared/page/PageAppbar';
import { usePostStatus } from '../post/usePostStatus';
import { PostDetailAppbarActions, type PostDetailAppbarActionsProps } from './PostDetailAppbarActions';

interface Props extends PostDetailAppbarActionsProps {
  onBackPress: () => void;
  onEditPress: () => void;
}

/** How the post stands, and what can be done with it. */
export const PostDetailAppbar = deepMemo(({ onBackPress, onEditPress, ...actions }: Props) => {
  const { formatMessage } = useIntl();
  const { type, state, isDeleted, permission } = actions.value;
  return (
    <PageAppbar title={usePostStatus(state, isDeleted)} onBackPress={onBackPress}>
      {permission?.canEdit && type === 'post' && (
        <Button mode="contained" onPress={onEditPress}>
          {formatMessage({ id: 'edit' })}
        </Button>
      )}
      <PostDetailAppbarActions {...actions} />
    </PageAppbar>
  );
});
