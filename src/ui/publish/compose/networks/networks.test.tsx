import { act, fireEvent, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { defer, type Observable, of, throwError } from 'rxjs';
import { ApiError } from '@/api/http/ApiError';
import { PinterestBoardApiService } from '@/api/publishServices';
import { FacebookApiService, YoutubeApiService } from '@/api/socialNetworkServices';
import { presence } from '@/platform/absence/presence';
import { COMPOSE_V1_INITIAL_VALUE } from '@/shared/compose/initialValues';
import { GMB_EXTRAS_INITIAL_VALUE } from '@/shared/compose/networks/gmb';
import { buildComposePostBodies } from '@/shared/compose/postBodies';
import type { SocialNetwork } from '@/shared/constants/EntityConstants';
import type { ComposePageValueV1 } from '@/shared/records/composeValue';
import type { MediaEntity } from '@/shared/records/media';
import type { SocialProfile } from '@/shared/records/profile';
import { getSocialNetworkProfilesMap } from '@/shared/utils/channelLists';
import { BottomSheet } from '@/ui/shared/sheet/BottomSheet';
import { renderField } from '../testing/renderField';
import { Facebook } from './facebook/Facebook';
import { Gmb } from './gmb/Gmb';
import { Collaborators } from './instagram/Collaborators';
import { Instagram } from './instagram/Instagram';
import { LinkedIn } from './LinkedIn';
import { Pinterest } from './pinterest/Pinterest';
import { Tiktok } from './tiktok/Tiktok';
import { Twitter } from './twitter/Twitter';
import { Youtube } from './youtube/Youtube';

jest.mock('@/ui/shared/sheet/BottomSheet');
jest.useFakeTimers();

const photo: MediaEntity[] = [{ id: 'm1', mediaType: 'photo', isPhoto: true }];
const film: MediaEntity[] = [{ id: 'm1', mediaType: 'video', isVideo: true }];
const people = { users: [], groups: [] };
const link = 'https://example.com';
const channel = (network: SocialNetwork, type = 'fb_ig_business') =>
  ({ id: network, network, type, name: network }) as SocialProfile;

type Around = { medias?: MediaEntity[]; link?: string };
type Fields = ComposePageValueV1;

/** Each network's block with the field of the page that it edits. */
const BLOCKS: Partial<
  Record<SocialNetwork, [field: keyof Fields, draw: (field: any, around: Around) => ReactElement]>
> = {
  facebook: ['facebookExtras', (field, { medias }) => <Facebook {...field} spaceId="s" medias={medias} />],
  instagram: [
    'instagramExtras',
    (field, { medias }) => (
      <Instagram {...field} {...people} medias={medias} profiles={[channel('instagram')]} />
    ),
  ],
  twitter: ['twitterExtras', (field, around) => <Twitter {...field} {...around} spaceId="s" />],
  linkedin: ['linkedInExtras', (field) => <LinkedIn {...field} />],
  youtube: ['youTubeExtras', (field) => <Youtube {...field} profiles={[channel('youtube')]} />],
  gmb: ['gmbExtras', (field, around) => <Gmb {...field} hasLink={!!around.link} />],
  pinterest: ['pinterestExtras', (field) => <Pinterest {...field} profiles={[channel('pinterest')]} />],
  tiktok: ['tikTokExtras', (field, { medias }) => <Tiktok {...field} {...people} medias={medias} />],
};

const page = { id: 'p1', name: 'Tea friends' };
const event = {
  title: 'First flush',
  startDate: '2027-05-01T00:00:00.000Z',
  endDate: '2027-05-02T00:00:00.000Z',
};
const board = { id: 'b2', name: 'Recipes' };

const services = new Map<unknown, object>([
  [FacebookApiService, { pageSearch: () => of([page]) }],
  [PinterestBoardApiService, { getBoards: () => of([{ id: 'b1', name: 'Tea tables' }, board]) }],
  [
    YoutubeApiService,
    {
      getCategories: () =>
        of([
          { id: '1', name: 'Food' },
          { id: '2', name: 'Travel' },
        ]),
      getPlaylists: () => of([{ id: '7', name: 'How to brew' }]),
    },
  ],
]);

it.each<
  // biome-ignore format: one line says what each column is
  [why: string, SocialNetwork, Around & { value?: object }, shown: string[], hidden: string[], steps: string[], body: object]
>([
  [
    'a picture is no reel',
    'facebook',
    { medias: photo },
    ['Dark post'],
    ['Facebook reels', 'Video Category'],
    ['Dark post'],
    { isDarkPost: true },
  ],
  [
    'a film that becomes a reel loses its category, and is no dark post',
    'facebook',
    { medias: film, value: { isReel: false, isDarkPost: true, contentCategory: 'NEWS' } },
    ['News', 'Dark post'],
    ['Collaborators'],
    ['Post this video as a Reel?'],
    { isReel: true, collaborators: [], isDarkPost: undefined, contentCategory: undefined },
  ],
  [
    'a reel whose film was taken out can be called off',
    'facebook',
    { medias: photo, value: { isReel: true } },
    ['Post this video as a Reel?'],
    ['Dark post', 'Collaborators'],
    ['Post this video as a Reel?'],
    { isReel: false },
  ],
  [
    'a page is found and invited to a reel',
    'facebook',
    { medias: film, value: { isReel: true, collaborators: [] } },
    ['Enter collaborator', '0 / 10'],
    [],
    ['Enter collaborator', 'Enter collaborator: tea', 'Tea friends'],
    { collaborators: [page] },
  ],
  [
    'pictures have no sound and are no trial',
    'instagram',
    { medias: photo, value: { audioName: 'Song', disableComments: true, mediaType: 'REELS' } },
    ['Disable comments'],
    ['Share To Feed', 'Audio name', 'Trial Reel', 'Enter branded content partner'],
    ['Add AI info label'],
    { isAiGenerated: true, disableComments: true, audioName: undefined, mediaType: 'REELS' },
  ],
  [
    'a reel is tried on strangers, and names its partners',
    'instagram',
    {
      medias: film,
      value: { isPaidPartnership: true, brandedContentSponsors: [{ id: '1', username: 'cup' }] },
    },
    ['cup', '1 / 2', 'Share video to your profile feed'],
    ['Publishing strategy'],
    ['Share it as a trial reel', 'Automatic', 'Manual'],
    { trialParams: { graduationStrategy: 'MANUAL' }, brandedContentSponsors: [{ id: '1', username: 'cup' }] },
  ],
  [
    'a partnership that ended has no partners',
    'instagram',
    { value: { isPaidPartnership: true, brandedContentSponsors: [{ id: '1', username: 'cup' }] } },
    [],
    [],
    ['Add paid partnership label'],
    { isPaidPartnership: false, brandedContentSponsors: [] },
  ],
  [
    'who may reply',
    'twitter',
    { link, value: { poll: { options: [] } } },
    ['Everyone'],
    ['Poll', 'Media tagged users'],
    ['Everyone', 'Following'],
    { replySettings: 'following', poll: undefined },
  ],
  [
    'a stored poll stands',
    'twitter',
    { value: { poll: { options: ['a', 'b'] } } },
    ['Poll', 'Setting poll is currently unsupported on this device.'],
    [],
    ['Everyone', 'Following'],
    { poll: { options: ['a', 'b'] } },
  ],
  [
    'a shared post takes no limits',
    'twitter',
    { value: { retweetTweet: { text: 'Hi' } } },
    [],
    ['Who can reply to this tweet?'],
    [],
    {},
  ],
  [
    'comments off, the poll as it was',
    'linkedin',
    { value: { poll: { question: 'Green?' } } },
    [],
    [],
    ['Turn off comments for this post'],
    { disableComments: true, poll: { question: 'Green?' } },
  ],
  [
    'the first category until another is chosen',
    'youtube',
    {},
    ['Food', 'Public', 'Creative Commons - Attribution'],
    [],
    ['Choose playlists', 'How to brew'],
    { category: { id: '1', name: 'Food' }, playlist: [{ id: '7', name: 'How to brew' }] },
  ],
  [
    'a film for kids asks no more for an age, and keeps its answer',
    'youtube',
    { value: { ageRestricted: true, category: { id: '2', name: 'Travel' } } },
    ['Travel'],
    [],
    ["Yes, it's made for kids"],
    { madeForKids: true, ageRestricted: true, category: { id: '2', name: 'Travel' } },
  ],
  [
    'a button leads to the link',
    'gmb',
    { link, value: { topicType: 'STANDARD', cta: 'CALL' } },
    ['Book'],
    ['Event title'],
    ['Book', 'Shop'],
    { topicType: 'STANDARD', cta: 'SHOP' },
  ],
  [
    'an offer has no button',
    'gmb',
    { value: { topicType: 'EVENT', cta: 'CALL', event } },
    ['Call'],
    ['Voucher code'],
    ['Post type, Event', 'Offer', 'Voucher code: TEA'],
    {
      topicType: 'OFFER',
      cta: undefined,
      event,
      offer: { couponCode: 'TEA', redeemOnlineUrl: null, termsConditions: null },
    },
  ],
  [
    'each channel pins to its own board',
    'pinterest',
    {},
    ["pinterest's boards", '0/100'],
    [],
    ['Select pinterest board', 'Recipes', 'Pin title: New'],
    { pinTitle: 'New', board },
  ],
  [
    'pictures have a title, and no duets',
    'tiktok',
    { medias: photo, value: { disableDuet: true, isAiGenerated: true } },
    ['0 / 90'],
    ['Allow Duets'],
    ['Allow Comments', 'Post title: Tea'],
    { disableComment: true, title: 'Tea', disableDuet: null, isAiGenerated: false },
  ],
  [
    'a film joins a campaign',
    'tiktok',
    { medias: film, value: { title: 'Old' } },
    ['Allow Duets'],
    ['Automatically add music', 'TikTok One(TTO) invite link'],
    ['Branded Content', 'TikTok One(TTO) invite link: https://a.example'],
    { isBrandedContent: true, ttoInviteLink: 'https://a.example', title: null },
  ],
])('%s', async (_why, network, { value, ...around }, shown, hidden, steps, body) => {
  const [name, draw] = BLOCKS[network]!;
  const start = value ?? COMPOSE_V1_INITIAL_VALUE[name];
  const field = await renderField((props) => draw(props, around), start, services);
  for (const text of shown) screen.getByText(text);
  for (const text of hidden) expect(screen.queryByText(text)).toBeNull();
  for (const step of steps) await field.act(step);

  const written = { ...COMPOSE_V1_INITIAL_VALUE, socialProfiles: [network], [name]: field.written.at(-1) };
  const [{ content }] = buildComposePostBodies(written, getSocialNetworkProfilesMap([channel(network)]));
  const [options] = Object.entries(content!).flatMap(([key, given]) => (/Options$/.test(key) ? [given] : []));
  const named = Object.keys(body).map((key) => [key, (options as Record<string, unknown>)[key]]);
  expect(Object.fromEntries(named)).toEqual(body);
});

it.each<[SocialNetwork, service: unknown, request: string, field: string, item: string]>([
  ['pinterest', PinterestBoardApiService, 'getBoards', 'Select pinterest board', 'Recipes'],
  ['youtube', YoutubeApiService, 'getPlaylists', 'Choose playlists', 'How to brew'],
])(
  'what %s offers can be chosen as soon as the network is back',
  async (network, service, request, name, item) => {
    const [field, draw] = BLOCKS[network]!;
    const online = services.get(service) as Record<string, () => Observable<object[]>>;
    let isOffline = true;
    const read = () => defer(() => (isOffline ? throwError(() => new ApiError({})) : online[request]!()));
    const unsteady = new Map(services).set(service, { ...online, [request]: read });
    const block = await renderField((props) => draw(props, {}), COMPOSE_V1_INITIAL_VALUE[field], unsteady);
    await block.act(name);
    expect(screen.queryByText(item)).toBeNull();
    isOffline = false;
    act(() => presence.returned$.next());
    screen.getByText(item);
  },
);

it('an event begins when its post is composed, however long the app has been open', async () => {
  const now = Date.now() + 14 * 86_400_000;
  jest.setSystemTime(now);
  const field = await renderField((props) => <Gmb {...props} />, GMB_EXTRAS_INITIAL_VALUE);
  for (const step of ["Post type, What's new", 'Event']) await field.act(step);
  expect(field.written.at(-1)?.event?.startDate).toBe(new Date(now).toISOString());
});

it.each<[SocialNetwork, object]>([
  ['facebook', { isReel: true, collaborators: [page], location: { id: 'p' } }],
  ['instagram', { collaborators: ['a'], audioName: 'Song', isPaidPartnership: true, mediaType: 'REELS' }],
  ['twitter', { replySettings: 'following', mediaTaggedUsers: null, poll: null }],
  ['linkedin', { disableComments: null, poll: { question: 'Green?' } }],
  ['youtube', { category: { id: '2', name: 'Travel' }, playlist: [{ id: 'gone', name: 'Old' }] }],
  ['gmb', { topicType: 'OFFER', event, offer: { couponCode: 'TEA' } }],
  ['pinterest', { pinTitle: 'New', profileBoards: [{ socialProfileId: 'pinterest', board }] }],
  ['tiktok', { title: 'Old', isBrandedContent: true, location: { id: 'p' } }],
])('to look at the options of a stored post changes none: %s', async (network, value) => {
  const [, draw] = BLOCKS[network]!;
  const field = await renderField((props) => draw(props, { medias: film, link }), value, services);
  expect(field.written).toEqual([]);
});

it('a stored post keeps its button when it comes in together with its link', async () => {
  let hasLink = false;
  const field = await renderField((props) => <Gmb {...props} hasLink={hasLink} />, GMB_EXTRAS_INITIAL_VALUE);
  hasLink = true;
  await field.replace({ topicType: 'EVENT', cta: 'SHOP', event });
  expect(field.written).toEqual([]);
  screen.getByText('Shop');
});

it.each<[string, SocialNetwork, object, MediaEntity[], other: MediaEntity[], steps: string[]]>([
  ['the sound of a film', 'instagram', { audioName: 'Rain' }, film, [], ['Add AI info label']],
  ['the title of pictures', 'tiktok', { title: 'Tea' }, photo, [], ['Allow Comments']],
  ['a ban on duets', 'tiktok', { disableDuet: true }, film, photo, ['Allow Comments']],
  [
    'who is in the pictures',
    'twitter',
    { mediaTaggedUsers: [{ id: 'u', name: 'Ann' }] },
    photo,
    [],
    ['Everyone', 'Following'],
  ],
])(
  '%s goes out as it is shown once the medium is replaced',
  async (_why, network, value, medias, other, steps) => {
    const [, draw] = BLOCKS[network]!;
    let around: Around = { medias };
    const field = await renderField<object>((props) => draw(props, around), value, services);
    around = { medias: other };
    await field.replace({ ...value });
    for (const step of steps) await field.act(step);
    expect(field.written.at(-1)).not.toMatchObject(value);
    around = { medias };
    await field.replace({ ...field.written.at(-1) });
    expect(field.written.at(-1)).toMatchObject(value);
  },
);

it('the name of a sound ends at its limit, in the field as soon as the member leaves it', async () => {
  const [, draw] = BLOCKS.instagram!;
  const field = await renderField<object>((props) => draw(props, { medias: film }), {}, services);
  const fitting = 'a'.repeat(61);
  await field.act(`Audio name: ${fitting}🍵 and tea`);
  expect(field.written.at(-1)).toMatchObject({ audioName: fitting });
  screen.getByText('71 / 62');
  act(() => fireEvent(screen.getByLabelText('Audio name'), 'blur'));
  screen.getByText('61 / 62');
  screen.getByDisplayValue(fitting);
});

it('an account is invited once its name is finished, not when the sheet is closed', async () => {
  const field = await renderField<string[]>((props) => <Collaborators {...props} />, []);
  await field.act('Enter collaborator');
  const { onChangeText, onSubmitEditing } = screen.getByPlaceholderText('Enter collaborator').props;
  const close = () => screen.UNSAFE_getByType(BottomSheet).props.onDismiss?.();
  act(() => {
    onChangeText('tea.frie');
    close();
  });
  expect(field.written).toEqual([]);
  act(() => {
    for (const name of ['@tea.friends', '＠matcha']) {
      onChangeText(name);
      onSubmitEditing();
    }
    onChangeText('@');
    onSubmitEditing();
  });
  expect(field.written.at(-1)).toEqual(['matcha', 'tea.friends']);
});

it.each<[string, types: string[], notices: number]>([
  ['who can have the label', ['fb_ig_business'], 0],
  ['one of two that cannot', ['fb_ig_business', 'ig_business'], 2],
  ['who cannot', ['ig_business'], 2],
])('a paid partnership names %s', async (_who, types, notices) => {
  const profiles = types.map((type) => ({ ...channel('instagram', type), id: type, name: type }));
  const partnership = { isPaidPartnership: true };
  await renderField<object>(
    (props) => <Instagram {...props} {...people} medias={film} profiles={profiles} />,
    partnership,
  );
  screen.getByRole('checkbox', { name: /paid partnership label/, checked: true, disabled: false });
  expect(
    screen.queryAllByText('Unavailable for ig_business, where the post will be published without it'),
  ).toHaveLength(notices);
});
