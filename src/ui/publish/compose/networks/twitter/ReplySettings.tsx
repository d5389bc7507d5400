import { View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { TwitterConstants } from '@/shared/constants/TwitterConstants';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { deepMemo } from '@/ui/shared/deepMemo';
import { ChoiceSelect } from '../../controls/ChoiceSelect';
import type { ComposeFieldProps } from '../../shared/ComposeFieldProps';

const { REPLY_SETTINGS } = TwitterConstants;

/** Who may answer the post. */
export const ReplySettings = deepMemo(({ value, onChange, disabled }: ComposeFieldProps<string>) => {
  const { formatMessage } = useIntl();
  const title = formatMessage({ id: 'compose.twitter.replySettings.title' });
  return (
    <View>
      <BlockTitle left="tw-reply" title={title} />
      <ChoiceSelect<string>
        title={title}
        choices={REPLY_SETTINGS}
        value={value || REPLY_SETTINGS[0]}
        onChange={onChange}
        toLabel={(item) => formatMessage({ id: 'compose.twitter.replySettings.itemLabel' }, { item })}
        disabled={disabled}
      />
    </View>
  );
});
