import { View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { fillIn } from '@/shared/compose/fillIn';
import { GmbConstants } from '@/shared/constants/GmbConstants';
import { deepMemo } from '@/ui/shared/deepMemo';
import { ChoiceSelect } from '../../controls/ChoiceSelect';
import { useCorrection } from '../../controls/useCorrection';
import type { ComposeFieldProps } from '../../shared/ComposeFieldProps';
import { GmbTitle } from './GmbTitle';

type Button = string | null;

/** The button below the post. With a link it leads there, without one it can only call. */
export const Cta = deepMemo(
  ({ value = null, onChange, disabled, hasLink }: ComposeFieldProps<Button> & { hasLink: boolean }) => {
    const { formatMessage } = useIntl();
    const buttons: readonly Button[] = hasLink
      ? GmbConstants.CTA_LINK_OPTIONS
      : GmbConstants.CTA_NO_LINK_OPTIONS;
    useCorrection(!buttons.includes(value), () => fillIn(() => onChange(buttons[0] ?? null)));
    const title = formatMessage({ id: 'compose.gmb.cta.title' });
    return (
      <View>
        <GmbTitle title={title} />
        <ChoiceSelect<Button>
          title={title}
          placeholder={formatMessage({ id: 'compose.gmb.cta.label' })}
          choices={buttons}
          value={value}
          onChange={onChange}
          toLabel={(item) => formatMessage({ id: 'compose.gmb.cta.items' }, { item: String(item) })}
          disabled={disabled}
        />
      </View>
    );
  },
);
