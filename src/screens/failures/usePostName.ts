import { useIntl } from '@/i18n/useIntl';
import type { PublishPost } from '@/shared/records/publishPost';
import { cutText } from '@/shared/utils/cutText';
import { useSocialNetworkLabel } from '@/ui/shared/channels/SocialNetwork';

const FIRST_WORDS = 40;

/** What tells one post from the others in a message: its channel and its first words. */
export const usePostName = ({ channel, content, twitterThreads }: PublishPost) => {
  const { formatMessage } = useIntl();
  const toLabel = useSocialNetworkLabel();
  const text = (content?.text ?? twitterThreads?.posts[0]?.content.text ?? '').replace(/\s+/g, ' ').trim();
  const words = text.length > FIRST_WORDS ? `${cutText(text, FIRST_WORDS).trim()}…` : text;
  return formatMessage(
    { id: 'failure.post' },
    { network: channel ? toLabel(channel.network) : '', channel: channel?.name ?? '', words },
  );
};
