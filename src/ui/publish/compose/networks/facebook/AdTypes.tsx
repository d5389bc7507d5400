import { View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import {
  FACEBOOK_AD_TYPES_FIELDS,
  FACEBOOK_AD_TYPES_INITIAL_VALUE,
} from '@/shared/compose/networks/facebook';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { deepMemo } from '@/ui/shared/deepMemo';
import { CheckboxField } from '../../controls/CheckboxBlock';
import { useBlockForm } from '../../controls/useBlockForm';
import type { ComposeFieldProps } from '../../shared/ComposeFieldProps';

type AdTypesValue = typeof FACEBOOK_AD_TYPES_INITIAL_VALUE;

/** Ways of publishing a post as an advertisement. */
export const AdTypes = deepMemo(
  ({ value, onChange, disabled, isReel }: ComposeFieldProps<AdTypesValue> & { isReel: boolean }) => {
    const { formatMessage } = useIntl();
    const { field } = useBlockForm<AdTypesValue, AdTypesValue>({
      value: value ?? FACEBOOK_AD_TYPES_INITIAL_VALUE,
      onChange,
      disabled,
    });
    return (
      <View>
        <BlockTitle left="facebook" title={formatMessage({ id: 'compose.facebook.adTypes.title' })} />
        {FACEBOOK_AD_TYPES_FIELDS.filter((name) => name !== 'isDarkPost' || !isReel).map((name) => (
          <CheckboxField
            key={name}
            {...field(name)}
            label={formatMessage({ id: `compose.facebook.adTypes.${name}.label` })}
            description={formatMessage({ id: `compose.facebook.adTypes.${name}.description` })}
          />
        ))}
      </View>
    );
  },
);
