import { useRef } from 'react';
import { Platform } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { PostDecision } from '@/shared/records/postDecision';
import type { PublishPost } from '@/shared/records/publishPost';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Appbar } from '@/ui/shared/page/Appbar';
import { SelectBottomSheet } from '@/ui/shared/selectList/SelectBottomSheet';
import { useReadPress } from './useReadPress';

export interface PostDetailAppbarActionsProps {
  value: PublishPost;
  onDuplicate?: () => void;
  onSendNow?: () => void;
  onRecall?: () => void;
  onDelete?: () => void;
  onShareOnInstagram?: () => void;
  onShareOnTikTok?: () => void;
  /** The decision that is on its way: others have to wait. */
  deciding?: PostDecision;
  /** False while another page lies over this one. */
  isInFront?: boolean;
}

type Item = 'duplicate' | 'sendNow' | 'recall' | 'delete' | 'shareInsta' | 'shareTikTok';

const GLYPHS: Record<Item, string> = {
  duplicate: 'duplicate',
  sendNow: 'send-now',
  recall: 'recall',
  delete: 'delete',
  shareInsta: 'instagram',
  shareTikTok: 'tiktok',
};
const DECISIONS: (Item & PostDecision)[] = ['sendNow', 'recall', 'delete'];
const isDecision = (item: string | undefined) => DECISIONS.some((decision) => decision === item);

const toItems = ({ type, permission, channel, state }: PublishPost): Item[] => {
  const isOut = state === 'SENT' || state === 'SENT_VIA_NOTIFICATION';
  const items: [Item, boolean | undefined][] = [
    ['duplicate', type === 'post'],
    ['sendNow', permission?.canSendNow],
    ['recall', permission?.canRecall],
    ['delete', permission?.canDelete],
    ['shareInsta', isOut && channel?.network === 'instagram'],
    ['shareTikTok', isOut && channel?.network === 'tiktok'],
  ];
  return items.filter(([, isPresent]) => isPresent).map(([item]) => item);
};

/** The button at the end of the header, and the sheet with all that can be done with the post. */
export const PostDetailAppbarActions = deepMemo(
  ({ value, deciding, isInFront, ...handlers }: PostDetailAppbarActionsProps) => {
    const { formatMessage } = useIntl();
    const title = formatMessage({ id: 'postDetail.appbar.actionsBottomSheet.title' });
    const actions: Record<Item, (() => void) | undefined> = {
      duplicate: handlers.onDuplicate,
      sendNow: handlers.onSendNow,
      recall: handlers.onRecall,
      delete: handlers.onDelete,
      shareInsta: handlers.onShareOnInstagram,
      shareTikTok: handlers.onShareOnTikTok,
    };
    // The sheet covers the post: what is chosen there is about what stood on the page before.
    const offered = useRef(actions);
    const whenRead = useReadPress(value, isInFront);
    return (
      <SelectBottomSheet<Item>
        mode="custom"
        base={({ onPress }) => (
          <Appbar.Action
            icon={Platform.OS === 'ios' ? 'dots-horizontal' : 'dots-vertical'}
            accessibilityLabel={title}
            // The sheet has closed by then, and nothing else would tell that something goes on.
            loading={isDecision(deciding)}
            {...whenRead(() => {
              offered.current = actions;
              onPress();
            })}
          />
        )}
        bottomSheetTitle={title}
        items={toItems(value)}
        renderItemLabel={(item) =>
          formatMessage({ id: 'postDetail.appbar.actionsBottomSheet.actions' }, { item })
        }
        itemLeft={(item) => GLYPHS[item]}
        isItemDisabled={(item) => !!deciding && isDecision(item)}
        onItemPress={(item) => offered.current[item]?.()}
      />
    );
  },
);
