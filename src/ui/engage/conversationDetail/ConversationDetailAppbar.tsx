import { deepMemo } from '@/ui/shared/deepMemo';
import { PageAppbar } from '@/ui/shared/page/PageAppbar';
import { AppbarTitle, type AppbarTitleProps } from './AppbarTitle';
import { ConversationActions, type ConversationActionsProps } from './ConversationActions';

interface Props extends AppbarTitleProps, ConversationActionsProps {
  onBackPress: () => void;
  /** False in a project, whose members settle conversations and do not sort them. */
  showActions?: boolean;
}

/** The header of an open conversation. */
export const ConversationDetailAppbar = deepMemo(
  ({ onBackPress, onContactDetailOpen, onStateUpdate, showActions = true, ...actions }: Props) => (
    <PageAppbar onBackPress={onBackPress}>
      <AppbarTitle
        conversation={actions.conversation}
        onContactDetailOpen={onContactDetailOpen}
        onStateUpdate={onStateUpdate}
      />
      {showActions && <ConversationActions {...actions} />}
    </PageAppbar>
  ),
);
