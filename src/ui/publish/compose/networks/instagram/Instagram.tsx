import { View } from 'react-native';
import {
  getInstagramExtrasV1InnerToOuter,
  getInstagramExtrasV1OuterToInner,
  hasFacebookPage,
} from '@/shared/compose/networks/instagram';
import type { MediaEntity } from '@/shared/records/media';
import type { Member } from '@/shared/records/member';
import type { InstagramExtras } from '@/shared/records/networkOptions';
import type { SocialProfile } from '@/shared/records/profile';
import type { UserGroup } from '@/shared/records/userGroup';
import { canShareToFeed } from '@/shared/utils/media/mediaDisplay';
import { definedFields } from '@/shared/utils/presentFields';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Blocks } from '../../controls/Blocks';
import { RefusingChannels } from '../../controls/RefusingChannels';
import { useBlockForm } from '../../controls/useBlockForm';
import { IsDeliveryTypeNotification } from '../../shared/IsDeliveryTypeNotification';
import { MobileNotifyUsers } from '../../shared/MobileNotifyUsers';
import { DisableComments } from '../DisableComments';
import { AudioName } from './AudioName';
import { BrandedContentSponsors, type InstagramSponsorItem } from './BrandedContentSponsors';
import { Collaborators } from './Collaborators';
import { IsAiGenerated, IsPaidPartnership, ShareToFeed } from './checkboxes';
import { TrialReel } from './TrialReel';

interface Props {
  value?: InstagramExtras | null;
  onChange: (value: InstagramExtras) => void;
  disabled?: boolean;
  medias?: readonly MediaEntity[];
  profiles?: readonly SocialProfile[];
  users: readonly Member[];
  groups: readonly UserGroup[];
}

type Converted = ReturnType<typeof getInstagramExtrasV1OuterToInner>;
type Inner = Omit<Converted, 'collaborators' | 'brandedContentSponsors'> & {
  collaborators: string[];
  brandedContentSponsors: InstagramSponsorItem[];
};

// The space's defaults count for new posts only, which already carry them.
const toInner = (extras: InstagramExtras | null | undefined) =>
  getInstagramExtrasV1OuterToInner(extras, {}) as Inner;
const DEFAULTS = toInner(null);

/** What Instagram wants to know of a post. */
export const Instagram = deepMemo(({ value, onChange, disabled, medias, profiles, users, groups }: Props) => {
  const isSingleVideo = canShareToFeed(medias);
  const { values, field } = useBlockForm<InstagramExtras | null | undefined, Inner>({
    value,
    onChange: onChange as (value: InstagramExtras | null | undefined) => void,
    disabled,
    defaultValues: DEFAULTS,
    outerToInner: toInner,
    innerToOuter: (inner) =>
      definedFields({
        ...getInstagramExtrasV1InnerToOuter(inner, isSingleVideo),
        // What makes a stored post a reel is nothing that can be chosen here.
        mediaType: value?.mediaType,
      }),
    surroundings: isSingleVideo && 'film',
  });
  const channel = profiles?.find(hasFacebookPage);
  const refusing = profiles?.filter((profile) => !hasFacebookPage(profile)) ?? [];
  const notice = <RefusingChannels message="compose.instagram.goesOutWithout" channels={refusing} />;
  return (
    <Blocks>
      {isSingleVideo && <ShareToFeed {...field('shareToFeed')} />}
      <DisableComments {...field('disableComments')} />
      {isSingleVideo && (
        <View>
          <AudioName {...field('audioName')} />
          {notice}
        </View>
      )}
      <Collaborators {...field('collaborators')} />
      <View>
        <IsPaidPartnership {...field('isPaidPartnership')} />
        {notice}
      </View>
      {values.isPaidPartnership && channel && (
        <BrandedContentSponsors {...field('brandedContentSponsors')} channel={channel.id} />
      )}
      {isSingleVideo && <TrialReel {...field('trialParams')} />}
      <IsAiGenerated {...field('isAiGenerated')} />
      <IsDeliveryTypeNotification {...field('isDeliveryTypeNotification')} socialNetwork="instagram" />
      {values.isDeliveryTypeNotification && (
        <MobileNotifyUsers {...field('mobileNotifyUsers')} users={users} groups={groups} />
      )}
    </Blocks>
  );
});
