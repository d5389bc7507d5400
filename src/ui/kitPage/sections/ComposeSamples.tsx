import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { FormattedMessage } from '@/i18n/FormattedMessage';
import { COMPOSE_MULTIPLE_PROFILES_DISABLED_SOCIAL_NETWORKS } from '@/shared/compose/composeNetworks';
import type { ComposeFormValue, LinkSettingsItem } from '@/shared/records/composeValue';
import type { SocialProfile } from '@/shared/records/profile';
import { ComposeForm } from '@/ui/publish/compose/form/ComposeForm';
import type { LocationOption } from '@/ui/publish/compose/location/LocationSearch';
import { NetworkLocationSearch } from '@/ui/publish/compose/location/NetworkLocationSearch';
import { ProfileSelect } from '@/ui/publish/compose/profileSelect/ProfileSelect';
import { FirstComment } from '@/ui/publish/compose/shared/FirstComment';
import { IsDeliveryTypeNotification } from '@/ui/publish/compose/shared/IsDeliveryTypeNotification';
import { MobileNotifyUsers } from '@/ui/publish/compose/shared/MobileNotifyUsers';
import { Unsupported } from '@/ui/publish/compose/shared/Unsupported';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { Button } from '@/ui/shared/buttons/Button';
import { ScreenWrapper } from '@/ui/shared/page/ScreenWrapper';
import { Text } from '@/ui/shared/Text';
import { Sample, Samples } from '../Samples';
import { pictures } from '../sampleServices';
import { CHANNEL_GROUPS, CHANNELS, GROUPS, MEMBERS } from '../sampleWorkspace';

const THIRTY_HASHTAGS = Array.from({ length: 30 }, (_, index) => `#tea${index + 1}`).join(' ');

const PROFILES: SocialProfile[] = [
  ...CHANNELS,
  { ...CHANNELS[0]!, id: 'c6', name: '京都の茶屋', isValid: false },
  { ...CHANNELS[4]!, id: 'c7', name: 'A channel with a name that is too long for any phone' },
];
const NETWORKS = ['global', 'facebook', 'instagram', 'twitter', 'gmb', 'youtube'] as const;
const DOMAINS = ['hoshi.no', 'tea.example'].map((label) => ({ id: label, label }));
const toCard = (link: string): LinkSettingsItem => {
  const linkSettings = {
    title: 'How to make cold tea, and why it needs a whole night',
    description: 'Ten grams, one litre, eight hours. Written for those who have never tried.',
    mediaUrl: pictures(1)[0]!.url!,
    canCustomize: link.length > 0,
  };
  return { socialProfileId: 'c1', linkSettings, baseline: linkSettings };
};

/** The content of a post as each network asks for it. */
export const ComposeFormSamples = () => {
  const [network, setNetwork] = useState<(typeof NETWORKS)[number]>('global');
  const [form, setForm] = useState<ComposeFormValue>({
    text: '',
    medias: pictures(5).map(({ id }) => id),
  });
  const [channels, setChannels] = useState<string[]>([]);
  const socialNetwork = network === 'global' ? undefined : network;
  const { link, linkSettingsExtras = [] } = form;
  useEffect(() => {
    if (link && linkSettingsExtras.length === 0)
      setForm((before) => ({ ...before, linkSettingsExtras: [toCard(link)] }));
  }, [link, linkSettingsExtras]);
  return (
    <ScreenWrapper>
      <View style={{ flexDirection: 'row', flexWrap: 'wrap' }}>
        {NETWORKS.map((one) => (
          <Button
            key={one}
            compact
            mode={one === network ? 'contained' : 'text'}
            onPress={() => setNetwork(one)}
          >
            {one}
          </Button>
        ))}
      </View>
      <ProfileSelect
        value={channels}
        onChange={setChannels}
        profiles={PROFILES}
        groups={CHANNEL_GROUPS}
        multiDisabledNetworks={COMPOSE_MULTIPLE_PROFILES_DISABLED_SOCIAL_NETWORKS}
      />
      <ComposeForm
        key={network}
        value={form}
        onChange={setForm}
        recordId="kit"
        spaceId="s1"
        socialNetwork={socialNetwork}
        shortenDomains={DOMAINS}
      />
      <Text testID="form">{JSON.stringify({ ...form, linkSettingsExtras: undefined })}</Text>
    </ScreenWrapper>
  );
};

/** What the options of several networks have in common. */
export const ComposeSamples = () => {
  const [comment, setComment] = useState<{ text?: string }>({ text: THIRTY_HASHTAGS });
  const [isReminder, setReminder] = useState(false);
  const [reminded, setReminded] = useState(['u3', 'g1']);
  const [location, setLocation] = useState<LocationOption | null>(null);
  return (
    <Samples>
      <Sample title="Instagram takes thirty hashtags">
        <FirstComment value={comment} onChange={setComment} socialNetwork="instagram" />
      </Sample>
      <Sample title="How a post is published">
        <IsDeliveryTypeNotification value={isReminder} onChange={setReminder} socialNetwork="tiktok" />
        <MobileNotifyUsers value={reminded} onChange={setReminded} users={MEMBERS} groups={GROUPS} />
      </Sample>
      <Sample title="A location">
        <NetworkLocationSearch
          spaceId="s1"
          socialNetwork="instagram"
          value={location}
          onChange={setLocation}
        />
      </Sample>
      <Sample title="What a phone cannot set">
        <BlockTitle title="Boosting" />
        <Unsupported>
          <FormattedMessage id="compose.facebook.boosting.unsupported" />
        </Unsupported>
      </Sample>
    </Samples>
  );
};
