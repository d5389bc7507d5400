import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { createGmbEvent, getGMBEventOuterToInner } from '@/shared/compose/networks/gmb';
import type { GmbEvent } from '@/shared/records/networkOptions';
import { dayjs } from '@/shared/utils/dayjs';
import { Datetime } from '@/ui/shared/datetime/Datetime';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text } from '@/ui/shared/Text';
import { PaperTextInput } from '@/ui/shared/textInput/PaperTextInput';
import { useBlockForm } from '../../controls/useBlockForm';
import type { ComposeFieldProps } from '../../shared/ComposeFieldProps';
import { GmbTitle } from './GmbTitle';

const datesFromNow = () => {
  const now = dayjs();
  return { validRange: { startDate: now.toDate(), endDate: now.add(6, 'month').toDate() } };
};

/** The event that a post announces, or during which an offer holds. */
export const TopicEvent = deepMemo(({ value, onChange, disabled }: ComposeFieldProps<GmbEvent>) => {
  const { formatMessage } = useIntl();
  const [defaultValues] = useState(createGmbEvent);
  const [dates] = useState(datesFromNow);
  const { field } = useBlockForm<GmbEvent, Required<GmbEvent>>({
    value: getGMBEventOuterToInner(value, defaultValues),
    onChange,
    disabled,
    defaultValues,
  });
  const { value: title, onChange: changeTitle } = field('title');
  return (
    <View>
      <GmbTitle title={formatMessage({ id: 'compose.gmb.topicEvent.title' })} />
      <View style={styles.fields}>
        <PaperTextInput
          mode="outlined"
          label={formatMessage({ id: 'compose.gmb.event.title.label' })}
          placeholder={formatMessage({ id: 'compose.gmb.event.title.placeholder' })}
          value={title ?? ''}
          onChangeText={changeTitle}
          disabled={disabled}
        />
        <Text variant="labelSmall">{formatMessage({ id: 'compose.gmb.event.startDate.label' })}</Text>
        <Datetime {...field('startDate')} datePickerOptions={dates} />
        <Text variant="labelSmall">{formatMessage({ id: 'compose.gmb.event.endDate.label' })}</Text>
        <Datetime {...field('endDate')} datePickerOptions={dates} />
      </View>
    </View>
  );
});

const styles = StyleSheet.create({ fields: { paddingHorizontal: 16, gap: 8 } });
