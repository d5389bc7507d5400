import { View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { deepMemo } from '@/ui/shared/deepMemo';
import { RadioButtonItem } from '@/ui/shared/RadioButton';
import type { ComposeFieldProps } from './ComposeFieldProps';

interface Props extends ComposeFieldProps<boolean> {
  socialNetwork?: 'instagram' | 'tiktok';
}

/** Whether the service publishes the post itself, or reminds a member to do it on their phone. */
export const IsDeliveryTypeNotification = deepMemo(
  ({ value, onChange, onBlur, disabled, socialNetwork = 'instagram' }: Props) => {
    const { formatMessage } = useIntl();
    const title = formatMessage({ id: 'compose.common.isDeliveryTypeNotification.title' });
    return (
      <View accessibilityRole="radiogroup" accessibilityLabel={title}>
        <BlockTitle left={socialNetwork} title={title} />
        {[false, true].map((choice) => {
          const item = String(choice);
          return (
            <RadioButtonItem
              key={item}
              value={item}
              status={choice === !!value ? 'checked' : 'unchecked'}
              label={formatMessage({ id: 'compose.common.isDeliveryTypeNotification.itemLabel' }, { item })}
              description={formatMessage(
                { id: 'compose.common.isDeliveryTypeNotification.itemDescription' },
                { item, socialNetwork },
              )}
              onPress={() => onChange(choice)}
              onBlur={onBlur}
              disabled={disabled}
            />
          );
        })}
      </View>
    );
  },
);
