import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text } from '@/ui/shared/Text';
import { OptionFrame } from './OptionFrame';

/** What the channel itself will write below its post. */
export const FirstComment = deepMemo(({ value }: { value: string }) => (
  <OptionFrame icon="first-comment" title={useIntl().formatMessage({ id: 'compose.firstComment.title' })}>
    <Text>{value}</Text>
  </OptionFrame>
));
