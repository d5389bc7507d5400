import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { getGMBOfferOuterToInner } from '@/shared/compose/networks/gmb';
import type { GmbOffer } from '@/shared/records/networkOptions';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PaperTextInput } from '@/ui/shared/textInput/PaperTextInput';
import { useBlockForm } from '../../controls/useBlockForm';
import type { ComposeFieldProps } from '../../shared/ComposeFieldProps';
import { GmbTitle } from './GmbTitle';

const FIELDS = ['couponCode', 'redeemOnlineUrl', 'termsConditions'] as const;

/** What customers get, and how. */
export const TopicOffer = deepMemo(({ value, onChange, disabled }: ComposeFieldProps<GmbOffer>) => {
  const { formatMessage } = useIntl();
  const { values, field } = useBlockForm<GmbOffer, Required<GmbOffer>>({
    value: value ?? {},
    onChange,
    outerToInner: getGMBOfferOuterToInner,
  });
  return (
    <View>
      <GmbTitle title={formatMessage({ id: 'compose.gmb.topicOffer.title' })} />
      <View style={styles.fields}>
        {FIELDS.map((name) => (
          <PaperTextInput
            key={name}
            mode="outlined"
            label={formatMessage({ id: `compose.gmb.offer.${name}.label` })}
            value={values[name] ?? ''}
            onChangeText={field(name).onChange}
            disabled={disabled}
            {...(name === 'termsConditions' && { multiline: true, numberOfLines: 3 })}
          />
        ))}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({ fields: { paddingHorizontal: 16, gap: 8 } });
