import { useIntl } from '@/i18n/useIntl';
import { EntityConstants, type Sentiment } from '@/shared/constants/EntityConstants';
import { getSentimentIcon } from '@/shared/utils/sentiments';
import { deepMemo } from '@/ui/shared/deepMemo';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { SelectBottomSheet } from '@/ui/shared/selectList/SelectBottomSheet';
import type { AppTheme } from '@/ui/shared/theme/theme';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { GlyphBadge } from './GlyphBadge';

interface Props {
  sentiment?: string | null;
  /** A chip that only shows it, in place of the row that opens the choice. */
  compact?: boolean;
  onSentimentChange?: (sentiment: Sentiment) => void;
}

const COLOR_ROLES = { POSITIVE: 'success', NEGATIVE: 'error', MIXED: 'primary' } as const;

const getColor = ({ colors }: AppTheme, sentiment: string) =>
  colors[
    Object.hasOwn(COLOR_ROLES, sentiment) ? COLOR_ROLES[sentiment as keyof typeof COLOR_ROLES] : 'onSurface'
  ];

/** How the customer feels, as the service understood it or a member corrected it. */
export const SentimentAction = deepMemo(({ sentiment, compact = false, onSentimentChange }: Props) => {
  const intl = useIntl();
  const theme = useTheme();
  const toLabel = (value: string) =>
    intl.formatMessage({ id: 'engage.conversationDetail.sentiment' }, { sentiment: value });

  if (compact) {
    return sentiment ? (
      <GlyphBadge
        name={getSentimentIcon(sentiment)}
        color={getColor(theme, sentiment)}
        accessibilityLabel={toLabel(sentiment)}
      />
    ) : (
      <GlyphBadge />
    );
  }
  return (
    <SelectBottomSheet<Sentiment>
      mode="checkedList"
      base={intl.formatMessage({ id: 'engage.conversationDetail.actions.sentiment.listLabel' })}
      baseLeft="sentiment"
      baseRight="navigate-next"
      baseDescription={sentiment ? toLabel(sentiment) : undefined}
      bottomSheetTitle={intl.formatMessage({ id: 'engage.conversationDetail.actions.sentiment.action' })}
      items={EntityConstants.SENTIMENTS}
      renderItemLabel={toLabel}
      itemLeft={(item) => <TlWebIcon name={getSentimentIcon(item)} color={getColor(theme, item)} />}
      isItemSelected={(item) => item === sentiment}
      onItemPress={onSentimentChange}
    />
  );
});
