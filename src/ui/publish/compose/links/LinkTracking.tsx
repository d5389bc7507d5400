import { View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { LinkTrackingContextValue } from '@/shared/records/networkOptions';
import type { Tag } from '@/shared/records/tag';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Unsupported } from '../shared/Unsupported';

interface Props {
  value?: LinkTrackingContextValue['urlParams'];
  tags?: readonly Tag[];
  displayLink?: string;
  disabled?: boolean;
}

/** Tells of campaign parameters that the post carries. They stay as they are. */
export const LinkTracking = deepMemo(({ value }: Props) => {
  const { formatMessage } = useIntl();
  if (!value?.length) return null;
  return (
    <View>
      <BlockTitle left="utm" title={formatMessage({ id: 'compose.linkExtras.tracking.title' })} />
      <Unsupported>{formatMessage({ id: 'compose.linkExtras.tracking.unsupported' })}</Unsupported>
    </View>
  );
});
