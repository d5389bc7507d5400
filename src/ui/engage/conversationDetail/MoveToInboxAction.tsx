import { useIntl } from '@/i18n/useIntl';
import type { NavFolderItem } from '@/shared/records/navFolder';
import { deepMemo } from '@/ui/shared/deepMemo';
import { SelectBottomSheet } from '@/ui/shared/selectList/SelectBottomSheet';

export type InboxItem = Pick<NavFolderItem, 'id' | 'name' | 'icon'>;

interface Props {
  inboxes: readonly InboxItem[];
  /** The id of the inbox that holds the conversation. */
  selectedInbox?: string;
  onMoveToInboxes: (inboxId: string) => void;
}

const toId = ({ id }: InboxItem) => id;
const toName = ({ name }: InboxItem) => name;
const SEARCH_KEYS = ['name'];

/** Moves the conversation to another shared inbox. */
export const MoveToInboxAction = deepMemo(({ inboxes = [], selectedInbox, onMoveToInboxes }: Props) => {
  const { formatMessage } = useIntl();
  const noInboxes = {
    title: formatMessage({ id: 'engage.conversationDetail.actions.moveToInbox.noInboxes' }),
    hcArticleTitle: formatMessage({ id: 'engage.conversationDetail.actions.moveToInbox.createInboxTitle' }),
    hcArticleLink: formatMessage({
      id: 'engage.conversationDetail.actions.moveToInbox.createInboxHcArticle',
    }),
  };
  return (
    <SelectBottomSheet<InboxItem>
      mode="checkedList"
      base={formatMessage({ id: 'engage.conversationDetail.actions.moveToInbox.listLabel' })}
      baseLeft="engage"
      baseRight="navigate-next"
      baseDescription={inboxes.find(({ id }) => id === selectedInbox)?.name}
      bottomSheetTitle={formatMessage({ id: 'engage.conversationDetail.actions.moveToInbox.action' })}
      bottomSheetScrollable
      typeahead
      typeaheadPlaceholder={formatMessage({ id: 'engage.conversationDetail.actions.moveToInbox.search' })}
      searchKeys={SEARCH_KEYS}
      items={inboxes}
      itemKeyExtractor={toId}
      renderItemLabel={toName}
      itemLeft="engage"
      isItemSelected={({ id }) => id === selectedInbox}
      onItemPress={({ id }) => onMoveToInboxes(id)}
      // A search that finds none of them says so instead.
      emptyStateProps={inboxes.length > 0 ? undefined : noInboxes}
    />
  );
});
