import { useCallback } from 'react';
import { View } from 'react-native';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { InstagramApiService } from '@/api/socialNetworkServices';
import { useIntl } from '@/i18n/useIntl';
import { InstagramConstants } from '@/shared/constants/InstagramConstants';
import { deepMemo } from '@/ui/shared/deepMemo';
import { useApiErrorText } from '@/ui/shared/feedback/useApiErrorText';
import { useSnackbarV2 } from '@/ui/shared/feedback/useSnackbar';
import { FieldHints } from '../../controls/FieldHints';
import { FoundItemsSelect } from '../../controls/FoundItemsSelect';
import { useNetworkSearch } from '../../controls/useNetworkSearch';
import type { ComposeFieldProps } from '../../shared/ComposeFieldProps';

export type InstagramSponsorItem = { id: string; username: string; profilePicture?: string | null };

interface Props extends ComposeFieldProps<InstagramSponsorItem[]> {
  /** The account that looks for its partners. */
  channel: string;
}

const { ALLOWED_BRANDED_CONTENT_SPONSORS: allowedCount } = InstagramConstants;

const toSelectedItem = ({ id, username, profilePicture }: InstagramSponsorItem): InstagramSponsorItem => ({
  id,
  username,
  profilePicture,
});
const toName = ({ username }: InstagramSponsorItem) => username;
const toChipLabel = ({ username }: InstagramSponsorItem) => `@${username}`;
const toPicture = ({ profilePicture }: InstagramSponsorItem) => profilePicture;

/** The brands that a paid partnership is with. */
export const BrandedContentSponsors = deepMemo(({ value, onChange, disabled, channel }: Props) => {
  const { formatMessage } = useIntl();
  const toErrorText = useApiErrorText();
  const [, showError] = useSnackbarV2();
  const instagramApi = useApiService(InstagramApiService);
  const find = useCallback(
    (text: string) => instagramApi.brandedContentSponsorsSearch(channel, text),
    [instagramApi, channel],
  );
  const search = useNetworkSearch<InstagramSponsorItem>({
    find,
    shortestText: 2,
    onFail: (error) => showError(toErrorText(error)),
  });
  return (
    <View>
      <FoundItemsSelect
        title={formatMessage({ id: 'compose.instagram.brandedContentSponsors.title' })}
        placeholder={formatMessage({ id: 'compose.instagram.brandedContentSponsors.placeholder' })}
        value={value}
        onChange={onChange}
        disabled={disabled}
        search={search}
        allowedCount={allowedCount}
        toItem={toSelectedItem}
        toName={toName}
        toPicture={toPicture}
        toChipLabel={toChipLabel}
        hasPicturedChips
      />
      <FieldHints
        helper={formatMessage(
          { id: 'compose.instagram.brandedContentSponsors.helperText' },
          { allowedCount },
        )}
        counter={formatMessage(
          { id: 'compose.instagram.brandedContentSponsors.helperTextSponsorsCount' },
          { count: value?.length ?? 0, allowedCount },
        )}
      />
    </View>
  );
});
