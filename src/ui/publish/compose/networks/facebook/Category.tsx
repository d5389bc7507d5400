import { View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { FacebookConstants } from '@/shared/constants/FacebookConstants';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { deepMemo } from '@/ui/shared/deepMemo';
import { ChoiceSelect } from '../../controls/ChoiceSelect';
import type { ComposeFieldProps } from '../../shared/ComposeFieldProps';

/** What a film is about. */
export const Category = deepMemo(({ value, onChange, disabled }: ComposeFieldProps<string>) => {
  const { formatMessage } = useIntl();
  const title = formatMessage({ id: 'compose.facebook.category.title' });
  return (
    <View>
      <BlockTitle left="video" title={title} />
      <ChoiceSelect<string>
        title={title}
        placeholder={formatMessage({ id: 'compose.facebook.category.label' })}
        choices={FacebookConstants.VIDEO_CATEGORIES}
        value={value ?? undefined}
        onChange={onChange}
        toLabel={(item) => formatMessage({ id: 'compose.facebook.category.itemLabel' }, { item })}
        isLong
        disabled={disabled}
      />
    </View>
  );
});
