import {
  BOOSTING_EXTRAS_NETWORKS,
  LOCATION_EXTRAS_NETWORKS,
  SPONSOR_EXTRAS_NETWORKS,
  TARGETING_EXTRAS_NETWORKS,
} from '@/shared/compose/composeNetworks';
import type { SocialNetwork } from '@/shared/constants/EntityConstants';
import type { SocialProfile } from '@/shared/records/profile';
import { BoostingExtras } from '@/ui/publish/compose/extras/BoostingExtras';
import { LocationExtras } from '@/ui/publish/compose/extras/LocationExtras';
import { SponsorExtras } from '@/ui/publish/compose/extras/sponsor/SponsorExtras';
import { TargetingExtras } from '@/ui/publish/compose/extras/TargetingExtras';
import { useComposeField } from '../form/useComposeField';

interface Props {
  /** The channels that the tab is for. */
  profiles: readonly SocialProfile[];
  spaceId: string;
  disabled: boolean;
}

const Location = (props: Props) => <LocationExtras {...useComposeField('locationExtras')} {...props} />;
const Sponsor = (props: Props) => <SponsorExtras {...useComposeField('sponsorExtras')} {...props} />;
const Targeting = ({ profiles }: Props) => (
  <TargetingExtras {...useComposeField('targetingExtras')} profiles={profiles} />
);
const Boosting = ({ profiles }: Props) => (
  <BoostingExtras {...useComposeField('boostingExtras')} profiles={profiles} />
);

const BLOCKS = [
  { name: 'location', Block: Location, networks: LOCATION_EXTRAS_NETWORKS },
  { name: 'sponsor', Block: Sponsor, networks: SPONSOR_EXTRAS_NETWORKS },
  { name: 'targeting', Block: Targeting, networks: TARGETING_EXTRAS_NETWORKS },
  { name: 'boosting', Block: Boosting, networks: BOOSTING_EXTRAS_NETWORKS },
];

/** What several networks want to know. The tab for all of them and each network's own show the same answers. */
export const SharedExtras = (props: Props) =>
  BLOCKS.map(
    ({ name, Block, networks }) =>
      props.profiles.some(({ network }) => networks.includes(network as SocialNetwork)) && (
        <Block key={name} {...props} />
      ),
  );
