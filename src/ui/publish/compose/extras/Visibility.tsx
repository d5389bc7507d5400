import type { ComponentProps } from 'react';
import { View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { deepMemo } from '@/ui/shared/deepMemo';
import { VisibilitySelect } from '@/ui/shared/people/VisibilitySelect';

/** Which members of the organization may see the post. */
export const Visibility = deepMemo((props: ComponentProps<typeof VisibilitySelect>) => {
  const { formatMessage } = useIntl();
  return (
    <View>
      <BlockTitle left="global" title={formatMessage({ id: 'compose.visibility.title' })} />
      <VisibilitySelect {...props} />
    </View>
  );
});
