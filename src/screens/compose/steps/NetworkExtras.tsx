import type { SocialNetwork } from '@/shared/constants/EntityConstants';
import type { SocialProfile } from '@/shared/records/profile';
import { useAppSelector, useSelectorFor } from '@/store/core/hooks';
import { mediasSelectors } from '@/store/publish/medias/slice';
import { membersSelectors } from '@/store/workspace/members/slice';
import { userGroupsSelectors } from '@/store/workspace/userGroups/slice';
import { Facebook } from '@/ui/publish/compose/networks/facebook/Facebook';
import { Gmb } from '@/ui/publish/compose/networks/gmb/Gmb';
import { Instagram } from '@/ui/publish/compose/networks/instagram/Instagram';
import { LinkedIn } from '@/ui/publish/compose/networks/LinkedIn';
import { Pinterest } from '@/ui/publish/compose/networks/pinterest/Pinterest';
import { Tiktok } from '@/ui/publish/compose/networks/tiktok/Tiktok';
import { Twitter } from '@/ui/publish/compose/networks/twitter/Twitter';
import { Youtube } from '@/ui/publish/compose/networks/youtube/Youtube';
import { networkFormOf } from '../form/ComposePageForm';
import { useComposeField, useComposeValue } from '../form/useComposeField';

interface Props {
  spaceId: string;
  /** The chosen channels of the network. */
  profiles: readonly SocialProfile[];
  disabled: boolean;
}

const NONE: string[] = [];

const useMediasOf = (network: SocialNetwork) => {
  const ids = useComposeValue(networkFormOf(network))?.medias ?? NONE;
  return useSelectorFor(() => mediasSelectors.mediaByIds(ids), [ids]);
};

const usePeople = () => ({
  users: useAppSelector(membersSelectors.active),
  groups: useAppSelector(userGroupsSelectors.all),
});

const TwitterExtras = ({ spaceId, disabled }: Props) => (
  <Twitter
    {...useComposeField('twitterExtras')}
    disabled={disabled}
    spaceId={spaceId}
    medias={useMediasOf('twitter')}
    link={useComposeValue(networkFormOf('twitter'))?.link}
    isThreadedTweet={false}
  />
);

const FacebookExtras = ({ spaceId, disabled }: Props) => (
  <Facebook
    {...useComposeField('facebookExtras')}
    disabled={disabled}
    spaceId={spaceId}
    medias={useMediasOf('facebook')}
  />
);

const InstagramExtras = ({ profiles, disabled }: Props) => (
  <Instagram
    {...useComposeField('instagramExtras')}
    {...usePeople()}
    disabled={disabled}
    profiles={profiles}
    medias={useMediasOf('instagram')}
  />
);

const TikTokExtras = ({ profiles, disabled }: Props) => (
  <Tiktok
    {...useComposeField('tikTokExtras')}
    {...usePeople()}
    disabled={disabled}
    profiles={profiles}
    medias={useMediasOf('tiktok')}
  />
);

const PinterestExtras = ({ profiles, disabled }: Props) => (
  <Pinterest {...useComposeField('pinterestExtras')} disabled={disabled} profiles={profiles} />
);

const YouTubeExtras = ({ profiles, disabled }: Props) => (
  <Youtube {...useComposeField('youTubeExtras')} disabled={disabled} profiles={profiles} />
);

const LinkedInExtras = ({ disabled }: Props) => (
  <LinkedIn {...useComposeField('linkedInExtras')} disabled={disabled} />
);

const GmbExtras = ({ disabled }: Props) => (
  <Gmb
    {...useComposeField('gmbExtras')}
    disabled={disabled}
    hasLink={!!useComposeValue(networkFormOf('gmb'))?.link}
  />
);

/** What each network wants to know; the others ask nothing. */
export const NETWORK_EXTRAS: { readonly [Network in SocialNetwork]?: (props: Props) => React.JSX.Element } = {
  twitter: TwitterExtras,
  facebook: FacebookExtras,
  instagram: InstagramExtras,
  pinterest: PinterestExtras,
  youtube: YouTubeExtras,
  linkedin: LinkedInExtras,
  gmb: GmbExtras,
  tiktok: TikTokExtras,
};
