import { View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { InstagramConstants } from '@/shared/constants/InstagramConstants';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { deepMemo } from '@/ui/shared/deepMemo';
import { FieldHints } from '../../controls/FieldHints';
import { WrittenItemsSelect } from '../../controls/WrittenItemsSelect';
import type { ComposeFieldProps } from '../../shared/ComposeFieldProps';

const { ALLOWED_COLLABORATORS: allowedCount } = InstagramConstants;

/** Members write an account as they would mention it, with a Japanese keyboard too. */
const toAccount = (written: string) => written.trim().replace(/^[@＠]\s*/, '');

/** Accounts that are invited to show the post as their own. Instagram itself refuses those beyond the limit. */
export const Collaborators = deepMemo(({ value, onChange, disabled }: ComposeFieldProps<string[]>) => {
  const { formatMessage } = useIntl();
  const title = formatMessage({ id: 'compose.collaborators.title' });
  const count = value?.length ?? 0;
  const hasTooMany = count > allowedCount;
  return (
    <View>
      <BlockTitle left="user" title={title} />
      <WrittenItemsSelect
        title={title}
        placeholder={formatMessage({ id: 'compose.collaborators.placeholder' })}
        value={value}
        onChange={onChange}
        toItem={toAccount}
        needsReturn
        error={hasTooMany}
        disabled={disabled}
      />
      <FieldHints
        type={hasTooMany ? 'error' : 'info'}
        helper={formatMessage({ id: 'compose.collaborators.helperText' }, { allowedCount })}
        counter={formatMessage(
          { id: 'compose.collaborators.helperTextCollaboratorCount' },
          { count, allowedCount },
        )}
      />
    </View>
  );
});
