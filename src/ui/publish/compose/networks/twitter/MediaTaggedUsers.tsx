import { useCallback } from 'react';
import { View } from 'react-native';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { TwitterApiService } from '@/api/socialNetworkServices';
import { useIntl } from '@/i18n/useIntl';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PaperHelperText } from '@/ui/shared/textInput/PaperHelperText';
import { FoundItemsSelect } from '../../controls/FoundItemsSelect';
import { useNetworkSearch } from '../../controls/useNetworkSearch';
import type { ComposeFieldProps } from '../../shared/ComposeFieldProps';

/** Kept as the search gives it. */
export type TwitterAccount = { id: string; name: string; username?: string };

const ALLOWED_USERS = 4;
const toAccount = (account: TwitterAccount) => account;
const toName = ({ name }: TwitterAccount) => name;

/** Who can be seen in the pictures. */
export const MediaTaggedUsers = deepMemo(
  ({ value, onChange, disabled, spaceId }: ComposeFieldProps<TwitterAccount[]> & { spaceId: string }) => {
    const { formatMessage } = useIntl();
    const twitterApi = useApiService(TwitterApiService);
    const find = useCallback((text: string) => twitterApi.searchUser(spaceId, text), [twitterApi, spaceId]);
    const search = useNetworkSearch<TwitterAccount>({ find });
    const title = formatMessage({ id: 'compose.twitter.mediaTaggedUsers.title' });
    return (
      <View>
        <BlockTitle left="branded-content" title={title} />
        <FoundItemsSelect
          title={title}
          placeholder={formatMessage({ id: 'compose.twitter.mediaTaggedUsers.placeholder' })}
          value={value}
          onChange={onChange}
          disabled={disabled}
          search={search}
          allowedCount={ALLOWED_USERS}
          toItem={toAccount}
          toName={toName}
          toChipLabel={({ username = '' }) =>
            formatMessage({ id: 'compose.twitter.mediaTaggedUsers.chipLabel' }, { username })
          }
        />
        <PaperHelperText>{formatMessage({ id: 'compose.twitter.mediaTaggedUsers.label' })}</PaperHelperText>
      </View>
    );
  },
);
