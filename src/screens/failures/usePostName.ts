import { useIntl } from '@/i18n/useIntl';
import type { PublishPost } from '@/shared/records/publishPost';
import { cutText } from '@/shared/utils/cutText';
import { useSocialNetworkLabel } from '@/ui/shared/channels/SocialNetwork';

const FIRST_WORDS = 40;

export const toFirstWords = (text = '') => {
  const line = text.replace(/\s+/g, ' ').trim();
  return line.length > FIRST_WORDS ? `${cutText(line, FIRST_WORDS).trim()}…` : line;
};

/** What tells one post from the others in a message: its channel and its first words. */
export const usePostName = ({ channel, content, twitterThreads }: PublishPost) => {
  const { formatMessage } = useIntl();
  const toLabel = useSocialNetworkLabel();
  const words = toFirstWords(content?.text ?? twitterThreads?.posts[0]?.content.text);
  return formatMessage(
    { id: 'failure.post' },
    { network: channel ? toLabel(channel.network) : '', channel: channel?.name ?? '', words },
  );
};
