import { type ReactNode, useState } from 'react';
import { COMPOSE_V1_INITIAL_VALUE } from '@/shared/compose/initialValues';
import type { ApprovalWorkflow } from '@/shared/records/approvalWorkflow';
import type { MediaEntity } from '@/shared/records/media';
import type { SocialProfile } from '@/shared/records/profile';
import type { PublishCategory } from '@/shared/records/publishCategory';
import { Approval } from '@/ui/publish/compose/extras/approval/Approval';
import { BoostingExtras } from '@/ui/publish/compose/extras/BoostingExtras';
import { LocationExtras } from '@/ui/publish/compose/extras/LocationExtras';
import { Scheduler } from '@/ui/publish/compose/extras/scheduler/Scheduler';
import { SponsorExtras } from '@/ui/publish/compose/extras/sponsor/SponsorExtras';
import { TargetingExtras } from '@/ui/publish/compose/extras/TargetingExtras';
import { Visibility } from '@/ui/publish/compose/extras/Visibility';
import { Watchers } from '@/ui/publish/compose/extras/Watchers';
import { Facebook } from '@/ui/publish/compose/networks/facebook/Facebook';
import { Gmb } from '@/ui/publish/compose/networks/gmb/Gmb';
import { Instagram } from '@/ui/publish/compose/networks/instagram/Instagram';
import { LinkedIn } from '@/ui/publish/compose/networks/LinkedIn';
import { Pinterest } from '@/ui/publish/compose/networks/pinterest/Pinterest';
import { Tiktok } from '@/ui/publish/compose/networks/tiktok/Tiktok';
import { Twitter } from '@/ui/publish/compose/networks/twitter/Twitter';
import { Youtube } from '@/ui/publish/compose/networks/youtube/Youtube';
import { CheckboxItem } from '@/ui/shared/CheckboxItem';
import { ScreenWrapper } from '@/ui/shared/page/ScreenWrapper';
import { Text } from '@/ui/shared/Text';
import { GROUPS, MEMBERS } from '../sampleWorkspace';

const channel = (network: SocialProfile['network'], name: string, type = 'fb_page') => ({
  id: `${network}-${name}`,
  network,
  name,
  type,
  isValid: true,
  icon: { type: 'avatar' as const, avatar: { initials: name, url: null } },
});
const CHANNELS = [
  channel('facebook', 'Tea House'),
  channel('facebook', 'Tea House Osaka'),
  channel('instagram', 'teahouse', 'fb_ig_business'),
  channel('instagram', '星野茶舗', 'ig_business'),
  channel('pinterest', 'Tea tables'),
  channel('pinterest', '茶と器'),
  channel('youtube', 'Tea films'),
  channel('tiktok', 'ティーハウス'),
] as SocialProfile[];
const of = (...networks: string[]) => CHANNELS.filter(({ network }) => networks.includes(network));

const PHOTO: MediaEntity[] = [{ id: 'm1', mediaType: 'photo', isPhoto: true }];
const FILM: MediaEntity[] = [{ id: 'm2', mediaType: 'video', isVideo: true }];
const CATEGORIES: PublishCategory[] = [
  { id: 'k1', name: 'News', color: 'red', isActive: true },
  { id: 'k2', name: '季節のお茶', color: 'green', isActive: true },
];
const WORKFLOWS: ApprovalWorkflow[] = [{ id: 'w1', organizationId: 'o1', name: 'Two pairs of eyes' }];
const PEOPLE = { users: MEMBERS, groups: GROUPS };

const start = { ...COMPOSE_V1_INITIAL_VALUE, icon: null };
type Value = typeof start;
type Name = keyof Value;

interface Surroundings {
  medias: MediaEntity[];
  hasLink: boolean;
  /** The value of a field of the page, and what changes it. */
  // biome-ignore lint/suspicious/noExplicitAny: any of the page's fields
  field: (name: Name) => { value: any; onChange: (value: any) => void };
}

/** The page around the options of a network: what they depend on, and what they make of the post. */
const toSection = (title: string, draw: (surroundings: Surroundings) => ReactNode) => ({
  title: `Options: ${title}`,
  component: () => {
    const [value, setValue] = useState<Value>(start);
    const [isFilm, setFilm] = useState(true);
    const [hasLink, setLink] = useState(false);
    const [changed, setChanged] = useState<Name>();
    const field = (name: Name) => ({
      value: value[name],
      onChange: (next: unknown) => {
        setChanged(name);
        setValue((others) => ({ ...others, [name]: next }));
      },
    });
    const toggle = (label: string, isOn: boolean, set: (isOn: boolean) => void) => (
      <CheckboxItem
        label={label}
        labelVariant="bodySmall"
        status={isOn ? 'checked' : 'unchecked'}
        onPress={() => set(!isOn)}
      />
    );
    return (
      <ScreenWrapper>
        {draw({ medias: isFilm ? FILM : PHOTO, hasLink, field })}
        {toggle('A film, not a picture', isFilm, setFilm)}
        {toggle('With a link', hasLink, setLink)}
        <Text variant="bodySmall" testID="value">
          {changed ? JSON.stringify(value[changed]) : ''}
        </Text>
      </ScreenWrapper>
    );
  },
});

export const networkOptionSections = [
  toSection('Facebook', ({ medias, field }) => (
    <>
      <LocationExtras {...field('locationExtras')} spaceId="s1" profiles={of('facebook')} />
      <SponsorExtras {...field('sponsorExtras')} spaceId="s1" profiles={of('facebook')} />
      <TargetingExtras value={{ facebook: {} }} profiles={of('facebook')} />
      <BoostingExtras value={{ facebook: {} }} profiles={of('facebook')} />
      <Facebook {...field('facebookExtras')} spaceId="s1" medias={medias} />
    </>
  )),
  toSection('Instagram', ({ medias, field }) => (
    <>
      <LocationExtras {...field('locationExtras')} spaceId="s1" profiles={of('instagram')} />
      <Instagram {...field('instagramExtras')} {...PEOPLE} medias={medias} profiles={of('instagram')} />
    </>
  )),
  toSection('X', ({ medias, hasLink, field }) => (
    <Twitter
      {...field('twitterExtras')}
      spaceId="s1"
      medias={medias}
      link={hasLink ? 'https://example.com' : null}
    />
  )),
  toSection('LinkedIn', ({ field }) => (
    <>
      <TargetingExtras value={{ linkedin: {} }} profiles={of('linkedin')} />
      <LinkedIn {...field('linkedInExtras')} />
    </>
  )),
  toSection('YouTube', ({ field }) => <Youtube {...field('youTubeExtras')} profiles={of('youtube')} />),
  toSection('Google', ({ hasLink, field }) => <Gmb {...field('gmbExtras')} hasLink={hasLink} />),
  toSection('Pinterest', ({ field }) => (
    <Pinterest {...field('pinterestExtras')} profiles={of('pinterest')} />
  )),
  toSection('TikTok', ({ medias, field }) => (
    <Tiktok {...field('tikTokExtras')} {...PEOPLE} medias={medias} profiles={of('tiktok')} />
  )),
  toSection('all networks', ({ hasLink, field }) => (
    <>
      <Scheduler {...field('schedulerExtras')} categories={CATEGORIES} />
      <Approval
        {...field('approval')}
        {...PEOPLE}
        approvalWorkflows={WORKFLOWS}
        reviewersEnabled={!hasLink}
        isReviewersSettingKnown
        editingSavedPost={false}
      />
      <Visibility {...field('visibility')} {...PEOPLE} />
      <Watchers {...field('watchers')} {...PEOPLE} />
    </>
  )),
];
