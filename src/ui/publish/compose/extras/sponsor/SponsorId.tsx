import { useCallback } from 'react';
import { View } from 'react-native';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { FacebookApiService } from '@/api/socialNetworkServices';
import { useIntl } from '@/i18n/useIntl';
import type { SocialProfile } from '@/shared/records/profile';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { deepMemo } from '@/ui/shared/deepMemo';
import { FoundItemSelect } from '../../controls/FoundItemSelect';
import { RefusingChannels } from '../../controls/RefusingChannels';
import { useNetworkSearch } from '../../controls/useNetworkSearch';
import type { ComposeFieldProps } from '../../shared/ComposeFieldProps';
import { useSponsorEligibility } from './useSponsorEligibility';

/** A page, kept as the search gives it. */
export type Sponsor = { id: string; name: string };

interface Props extends ComposeFieldProps<Sponsor, Sponsor | null> {
  spaceId: string;
  /** The Facebook pages that the post goes to. */
  profiles: readonly SocialProfile[];
}

const toRow = ({ name }: Sponsor) => ({ title: name });

/** The page that pays for the post. */
export const SponsorId = deepMemo(({ value, onChange, disabled, spaceId, profiles }: Props) => {
  const { formatMessage } = useIntl();
  const facebookApi = useApiService(FacebookApiService);
  const find = useCallback(
    (text: string) => facebookApi.pageSearch(spaceId, text, true),
    [facebookApi, spaceId],
  );
  const search = useNetworkSearch<Sponsor>({ find, kept: value });
  const eligibility = useSponsorEligibility(profiles);
  const refused = profiles.filter(({ id }) => eligibility[id] === false);
  const title = formatMessage({ id: 'compose.facebook.sponsorId.label' });
  return (
    <View>
      <BlockTitle left="branded-content" title={title} />
      <FoundItemSelect
        title={title}
        placeholder={formatMessage({ id: 'compose.facebook.sponsorId.placeholder' })}
        value={value}
        onChange={onChange}
        disabled={disabled || !Object.values(eligibility).includes(true)}
        search={search}
        toRow={toRow}
      />
      <RefusingChannels message="compose.facebook.sponsorId.helperText" channels={refused} />
    </View>
  );
});
