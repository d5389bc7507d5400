import { useIntl } from '@/i18n/useIntl';
import type { TwitterExtras } from '@/shared/records/networkOptions';
import { ElsewhereNotice } from '../../extras/ElsewhereNotice';

export const Poll = ({ value }: { value: TwitterExtras['poll'] }) => {
  const { formatMessage } = useIntl();
  return (
    <ElsewhereNotice
      value={value}
      icon="twitter-poll"
      title={formatMessage({ id: 'compose.twitter.poll.label' })}
    >
      {formatMessage({ id: 'compose.twitter.poll.unsupported' })}
    </ElsewhereNotice>
  );
};
