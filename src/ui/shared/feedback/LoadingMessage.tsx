import { FormattedMessage } from '@/i18n/FormattedMessage';
import { Text } from '../Text';

export const LoadingMessage = () => (
  <Text>
    <FormattedMessage id="loading" />
  </Text>
);
