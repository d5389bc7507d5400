import { View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { GmbConstants } from '@/shared/constants/GmbConstants';
import { deepMemo } from '@/ui/shared/deepMemo';
import { ChoiceSelect } from '../../controls/ChoiceSelect';
import type { ComposeFieldProps } from '../../shared/ComposeFieldProps';
import { GmbTitle } from './GmbTitle';

const { GMB_TOPIC_TYPES } = GmbConstants;

/** Whether the post tells news, announces an event or makes an offer. */
export const TopicType = deepMemo(({ value, onChange, disabled }: ComposeFieldProps<string>) => {
  const { formatMessage } = useIntl();
  const title = formatMessage({ id: 'compose.gmb.topicType.title' });
  return (
    <View>
      <GmbTitle title={title} />
      <ChoiceSelect<string>
        title={title}
        choices={GMB_TOPIC_TYPES}
        value={value || GMB_TOPIC_TYPES[0]}
        onChange={onChange}
        toLabel={(item) => formatMessage({ id: 'compose.gmb.topicType.items' }, { item })}
        disabled={disabled}
      />
    </View>
  );
});
