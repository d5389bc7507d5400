import { useCallback } from 'react';
import { View } from 'react-native';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { FacebookApiService } from '@/api/socialNetworkServices';
import { useIntl } from '@/i18n/useIntl';
import { FacebookConstants } from '@/shared/constants/FacebookConstants';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { deepMemo } from '@/ui/shared/deepMemo';
import { FieldHints } from '../../controls/FieldHints';
import { FoundItemsSelect } from '../../controls/FoundItemsSelect';
import { useNetworkSearch } from '../../controls/useNetworkSearch';
import type { ComposeFieldProps } from '../../shared/ComposeFieldProps';

/** Kept as the search gives it. */
export type FacebookPage = { id: string; name: string; picture?: unknown };

const { ALLOWED_COLLABORATORS: allowedCount } = FacebookConstants;
const toPage = (page: FacebookPage) => page;
const toName = ({ name }: FacebookPage) => name;
const toPicture = ({ picture }: FacebookPage) => (typeof picture === 'string' ? picture : null);

/** Pages that are invited to show a reel as their own. */
export const Collaborators = deepMemo(
  ({ value, onChange, disabled, spaceId }: ComposeFieldProps<FacebookPage[]> & { spaceId: string }) => {
    const { formatMessage } = useIntl();
    const facebookApi = useApiService(FacebookApiService);
    const find = useCallback((text: string) => facebookApi.pageSearch(spaceId, text), [facebookApi, spaceId]);
    const search = useNetworkSearch<FacebookPage>({ find });
    const title = formatMessage({ id: 'compose.collaborators.title' });
    const count = value?.length ?? 0;
    return (
      <View>
        <BlockTitle left="user" title={title} />
        <FoundItemsSelect
          title={title}
          placeholder={formatMessage({ id: 'compose.collaborators.placeholder' })}
          value={value}
          onChange={onChange}
          disabled={disabled}
          search={search}
          allowedCount={allowedCount}
          toItem={toPage}
          toName={toName}
          toPicture={toPicture}
        />
        <FieldHints
          type={count > allowedCount ? 'error' : 'info'}
          helper={formatMessage({ id: 'compose.collaborators.helperText' }, { allowedCount })}
          counter={formatMessage(
            { id: 'compose.collaborators.helperTextCollaboratorCount' },
            { count, allowedCount },
          )}
        />
      </View>
    );
  },
);
