import type { Service } from '../../service/server';
import { type App, expect, test } from '../journey';

const EMMA = 'emma@hoshino.example';
const soon = '2030-04-05T09:30:00.000Z';
const later = '2030-04-06T09:30:00.000Z';
const place = { id: 'place_Leeds', name: 'Leeds' };

/** Posts with every option, of the networks whose blocks write something by themselves, and whether they show a film. */
const POSTS: { channelId: string; isFilm?: boolean; options: object; more?: object }[] = [
  {
    channelId: 'ch_instagram',
    isFilm: true,
    options: {
      instagramOptions: {
        disableComments: true,
        collaborators: ['tea.friends'],
        shareToFeed: false,
        audioName: 'Rain on tea leaves',
        trialParams: { graduationStrategy: 'MANUAL' },
        isPaidPartnership: true,
        brandedContentSponsors: [{ id: 'person_1', username: 'cups' }],
        isAiGenerated: true,
        mediaType: 'REELS',
        location: place,
        linkInBio: { link: 'https://hoshino.example/bio' },
      },
    },
    more: { isDeliveryTypeNotification: true, mobileNotifyUsers: ['emma'] },
  },
  {
    channelId: 'ch_youtube',
    isFilm: true,
    options: {
      youTubeOptions: {
        youTubeTags: ['tea'],
        privacyStatus: 'unlisted',
        license: 'youtube',
        madeForKids: false,
        ageRestricted: true,
        embeddable: false,
        notifySubscribers: false,
        playlist: [{ id: '1', name: 'How to brew' }],
        category: { id: '2', name: 'How-to & style' },
      },
    },
  },
  {
    channelId: 'ch_google',
    options: {
      gmbOptions: {
        topicType: 'OFFER',
        event: { title: 'First flush', startDate: soon, endDate: later },
        offer: { couponCode: 'TEA', redeemOnlineUrl: null, termsConditions: 'One each.' },
      },
    },
  },
  {
    channelId: 'ch_pinterest',
    options: {
      pinterestOptions: {
        pinTitle: 'First flush',
        pinLink: 'https://hoshino.example/pin',
        board: { id: 'ch_pinterest_board_1', name: 'Recipes', description: '' },
      },
    },
  },
];

const spaceOf = ({ world }: Service, channelId: string) =>
  world.channels.find(({ id }) => id === channelId)!.spaceIds?.[0] ?? 'space_world';

const plan = async (service: Service, { channelId, isFilm, options, more }: (typeof POSTS)[0]) => {
  const spaceId = spaceOf(service, channelId);
  const content = {
    text: '新茶の季節です',
    textEntities: [],
    medias: [`media_${spaceId}_${isFilm ? 16 : 3}`],
    link: null,
    ...options,
  };
  const post = {
    type: 'post',
    channelId,
    isDeliveryTypeNotification: false,
    mobileNotifyUsers: [],
    scheduler: { type: 'SCHEDULED', scheduled: soon },
    approval: { type: 'USERS', users: ['priya'], suppressNotification: true },
    isDraft: false,
    icon: { type: 'color', color: 'purple' },
    visibility: { visibleToAll: false, userOrGroupIds: ['emma', 'priya'] },
    watchers: ['oliver'],
    content,
    ...more,
  };
  const request = `POST /v1/spaces/${spaceId}/publish_posts`;
  const { publishPosts } = (await service.control.act(EMMA, request, { publishPosts: [post] })) as {
    publishPosts: { id: string }[];
  };
  return { id: publishPosts[0].id, link: `/${spaceId}/posts/${publishPosts[0].id}` };
};

/** What is absent, off or empty says the same. */
const told = (value: unknown): unknown => {
  if (Array.isArray(value)) return value.length > 0 ? value.map(told) : undefined;
  if (typeof value !== 'object' || !value) return value || undefined;
  const fields = Object.entries(value).flatMap(([name, field]) =>
    told(field) === undefined ? [] : [[name, told(field)]],
  );
  return fields.length > 0 ? Object.fromEntries(fields) : undefined;
};

const held = ({ world }: Service, id: string) => {
  const { updatedAt: _time, ...post } = world.posts.get(id)!;
  return structuredClone(told({ ...post, watchers: world.entities.get(id)?.watchers }));
};

/** Through both steps of the composer, as a member who looks and saves. */
const saveUnchanged = async (app: App, id: string) => {
  await app.tap(/^Edit/);
  await app.expectToSee('Edit post');
  // Lists and previews are there by then, and whatever a block would write by itself.
  await app.pass(5_000);
  await app.tap('Next');
  await app.pass(1_000);
  await app.tap('Schedule');
  await expect.poll(() => app.service.control.requests(`PUT /v1/publish_posts/${id}`).length).toBe(1);
};

for (const post of POSTS) {
  test(`a post of ${post.channelId} with every option is the same after it was opened and saved`, async ({
    app,
    service,
  }) => {
    const { id, link } = await plan(service, post);
    const before = held(service, id);
    await app.openAs(EMMA, link);
    await saveUnchanged(app, id);
    expect(held(service, id)).toEqual(before);
  });
}

test('an edit that goes on after a restart holds a colleague’s new time, and asks nothing about it', async ({
  app,
  service,
}) => {
  const { id, link } = await plan(service, POSTS[2]);
  const text = "What's on your mind?";
  await app.openAs(EMMA, link);
  await app.tap(/^Edit/);
  await app.type(text, '新茶の季節です。');
  await app.pass(5_000);
  const scheduler = { type: 'SCHEDULED' as const, scheduled: later };
  const updatedAt = service.clock.stamp();
  Object.assign(service.world.posts.get(id)!, { scheduler, deliveryAt: later, updatedAt });
  await app.open(link);
  await app.tap(/^Edit/);
  await app.expectField(text, '新茶の季節です。');
  await app.pass(5_000);
  await app.tap('Next');
  await app.pass(1_000);
  await app.tap('Schedule');
  await expect.poll(() => service.control.requests(`PUT /v1/publish_posts/${id}`).length).toBe(1);
  expect(service.world.posts.get(id)).toMatchObject({
    deliveryAt: later,
    content: { text: '新茶の季節です。' },
  });
});
