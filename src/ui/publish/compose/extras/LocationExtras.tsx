import { LOCATION_EXTRAS_NETWORKS } from '@/shared/compose/composeNetworks';
import { COMPOSE_LOCATION_EXTRAS_INITIAL_VALUE } from '@/shared/compose/initialValues';
import type { LocationExtrasMap } from '@/shared/records/composeValue';
import type { SocialProfile } from '@/shared/records/profile';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Blocks } from '../controls/Blocks';
import { useBlockForm } from '../controls/useBlockForm';
import type { LocationOption } from '../location/LocationSearch';
import { NetworkLocationSearch } from '../location/NetworkLocationSearch';

interface Props {
  value?: LocationExtrasMap | null;
  onChange: (value: LocationExtrasMap) => void;
  disabled?: boolean;
  spaceId: string;
  profiles: readonly SocialProfile[];
}

type LocationNetwork = keyof LocationExtrasMap;
type Inner = Record<LocationNetwork, LocationOption | null>;

/** Where the post was made: each network knows places of its own. */
export const LocationExtras = deepMemo(({ value, onChange, disabled, spaceId, profiles }: Props) => {
  const { field } = useBlockForm<LocationExtrasMap | null | undefined, Inner>({
    value,
    onChange: onChange as (value: LocationExtrasMap | null | undefined) => void,
    disabled,
    defaultValues: COMPOSE_LOCATION_EXTRAS_INITIAL_VALUE as Inner,
  });
  return (
    <Blocks>
      {(LOCATION_EXTRAS_NETWORKS as readonly LocationNetwork[]).map((network) => {
        const profile = profiles.find((one) => one.network === network);
        return (
          profile && (
            <NetworkLocationSearch
              key={network}
              {...field(network)}
              spaceId={spaceId}
              socialNetwork={network}
              channelId={network === 'tiktok' ? profile.id : undefined}
            />
          )
        );
      })}
    </Blocks>
  );
});
