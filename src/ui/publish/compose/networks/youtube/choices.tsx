/*
 * Offers two single choices for a film, who can see it and under which licence, both through
 * ChoiceSelect. The choices come from the shared constants and their labels from one message per
 * field.
 */
import { useIntl } from '@/i18n/useIntl';
import { YouTubeConstants } from '@/shared/constants/YouTubeConstants';
import { deepMemo } from '@/ui/shared/deepMemo';
import { ChoiceSelect } from '../../controls/ChoiceSelect';
import type { ComposeFieldProps } from '../../shared/ComposeFieldProps';

const { LICENSES, PRIVACY_STATUSES } = YouTubeConstants;

/** Who can see the film. */
export const PrivacyStatus = deepMemo(({ value, onChange, disabled }: ComposeFieldProps<string>) => {
  // Without a value the select shows 'public'. That is for display: nothing is handed to onChange
  // for it here.
  const { formatMessage } = useIntl();
  const title = formatMessage({ id: 'compose.youtube.privacyStatus.title' });
  return (
    <ChoiceSelect<string>
      title={title}
      label={title}
      choices={PRIVACY_STATUSES}
      value={value ?? 'public'}
      onChange={onChange}
      toLabel={(item) => formatMessage({ id: 'compose.youtube.privacyStatus.itemLabel' }, { item })}
      disabled={disabled}
    />
  );
});

/** What others may do with the film. */
export const License = deepMemo(({ value, onChange, disabled }: ComposeFieldProps<string>) => {
  const { formatMessage } = useIntl();
  // The item goes into the message as an argument, so the wording for each licence belongs to the
  // translations and not to this code.
  const title = formatMessage({ id: 'compose.youtube.license.title' });
  return (
    <ChoiceSelect<string>
      title={title}
      label={title}
      choices={LICENSES}
      value={value ?? 'creativeCommon'}
      onChange={onChange}
      toLabel={(item) => formatMessage({ id: 'compose.youtube.license.itemLabel' }, { item })}
      disabled={disabled}
    />
  );
});
