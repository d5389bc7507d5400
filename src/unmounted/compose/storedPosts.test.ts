/*
 * Checks that a post survives the way from the composer to the service and back. Values are turned
 * into request bodies, reshaped by the store helpers as the service would return them, opened
 * again and compared with the start. Three tests do this with several hundred generated posts,
 * each rebuilt from its seed; the rest pin down single rules for groups, stories and threads,
 * among them the reasons for which a post is refused. The clock is not read here: NOW is handed to
 * the calls that depend on time.
 */
import { withComposeV2CreateMode } from './createModes';
import {
  fromIndividualPost,
  getComposeV2IndividualPostContext,
  toIndividualPostInbound,
} from './individualPosts';
import { fromPostGroup, toPostGroupInbound } from './postGroups';
import { encodeComposeV2RecoveryDraft, parseComposeV2RecoveryDraft } from './recoveryDrafts';
import { fromStoryPost, toStoryPostsInbound, toStoryPostUpdate } from './stories';
import { fromThreadPost, toThreadPostsInbound, toThreadPostUpdate } from './threads';
import { channel, content, frozen, LATER, NOW, PAST, planned, SOON, value } from './valuesForTests';

// What is sent comes back from the service as records: this is the way between the two.
const media = (id: string) => ({ id, mediaType: 'photo' as const });
/**
 * Media ids become records, and type, links and previewText are added, which the composer's value
 * does not have. Opening must drop them again, or the comparisons fail. Null passes through, so a
 * channel that follows the shared content still does after storing.
 */
const storeContent = (sent: any) => {
  if (!sent) return sent;
  return {
    ...sent,
    medias: sent.medias.map(media),
    type: 'photo',
    links: [],
    previewText: 'Made by the service',
  };
};
/**
 * A category is sent as its id and comes back as a record: 'k' becomes { id: 'k', name: 'Weekly'
 * }. Schedulers without a category are returned unchanged.
 */
const storeScheduler = (sent: any) =>
  sent.category ? { ...sent, category: { id: sent.category, name: 'Weekly' } } : sent;
/**
 * Tags come back as taggings and the workflow of an approval as a record with an id, so opening
 * has to undo both. The content of each channel is stored the same way as the shared one.
 */
const storeGroup = (body: any): any => ({
  ...body,
  id: 'g',
  taggings: (body.tags ?? []).map((tagId: string) => ({ tagId })),
  approval: body.approval?.workflow
    ? { ...body.approval, workflow: { id: body.approval.workflow } }
    : body.approval,
  content: storeContent(body.content),
  channelCustomizations: body.channelCustomizations.map((one: any) => ({
    ...one,
    content: storeContent(one.content),
    scheduler: storeScheduler(one.scheduler),
  })),
});
/**
 * Does for a single post what storeGroup does for a group, including the media in story frames and
 * thread parts. The workflow of an approval is left as it was sent; tests that use one turn it
 * into a record themselves.
 */
const storePost = ({ channelId, ...body }: any, network = 'twitter'): any => ({
  ...body,
  id: 'p',
  channel: { id: channelId, network },
  content: storeContent(body.content),
  scheduler: storeScheduler(body.scheduler),
  stories: body.stories && {
    stories: body.stories.stories.map((frame: any) => ({ ...frame, media: media(frame.media) })),
  },
  twitterThreads: body.twitterThreads && {
    posts: body.twitterThreads.posts.map((part: any) => ({ content: storeContent(part.content) })),
  },
});

/**
 * A small generator in place of Math.random, so that a failing seed gives the same post again.
 * Each draw moves the shared state on, which means that adding or removing a draw changes
 * everything after it for that seed.
 */
const createRandom = (seed: number) => {
  let state = seed;
  const next = () => {
    // Math.imul and | 0 keep the state within 32 bits, where a plain product would lose its low
    // digits. The next line reads it as unsigned and scales it to at least 0 and below 1, so pick
    // cannot run past its last choice. Seed 1 first gives about 0.236, which is index 0 of three
    // choices.
    state = (Math.imul(state, 1664525) + 1013904223) | 0;
    return (state >>> 0) / 2 ** 32;
  };
  const pick = <T>(...choices: T[]): T => choices[Math.floor(next() * choices.length)]!;
  return { pick, maybe: (fields: object) => (next() < 0.5 ? fields : {}) };
};

/**
 * Optional fields are sometimes absent, sometimes null and sometimes filled, because the way back
 * must keep these apart. The field called later has nested data with a null inside and must come
 * back whole.
 */
const randomContent = ({ maybe, pick }: ReturnType<typeof createRandom>) =>
  content({
    text: pick('', 'Hello', '新茶の季節です 🍵'),
    mediaIds: pick([], ['m1'], ['m1', 'm2']),
    ...maybe({ link: pick(null, 'https://tea.example') }),
    ...maybe({ title: pick(null, 'First flush') }),
    ...maybe({ fComment: pick(null, { text: 'Which one?' }) }),
    ...maybe({ defaultSubtitleId: 's' }),
    ...maybe({ facebookOptions: { isDarkPost: true } }),
    ...maybe({ youTubeOptions: { category: { id: '1', name: 'Music' } } }),
    ...maybe({ later: { added: [1, null, { deep: 'kept' }] } }),
  });

const randomMetadata = ({ maybe, pick }: ReturnType<typeof createRandom>) => ({
  name: pick(null, 'Tea week'),
  icon: { type: 'color' as const, color: 'blue' },
  customFields: pick(null, { field: ['a'] }),
  approval: pick<any>({ type: 'NONE' }, { type: 'WORKFLOW', workflow: 'w', suppressNotification: true }),
  tags: pick([], ['t1', 't2']),
  ...maybe({ visibility: { visibleToAll: true } }),
});

// Seed and result are compared as one object, so that a failure shows which seed to run again.
it('a group of posts is the same after it was sent, stored and opened', () => {
  for (let seed = 1; seed <= 300; seed++) {
    const random = createRandom(seed);
    // Drawn once for the whole group: in about one group of three all channels go by category k,
    // and in the others each channel draws its own plan.
    const isByCategory = random.pick(true, false, false);
    const scheduler = () =>
      random.pick<any>(
        planned(SOON, LATER).scheduler,
        { type: 'NOW', publishingDates: [], category: null },
        { type: 'NONE', publishingDates: [], category: null },
      );
    // The arguments of pick are evaluated before it chooses. randomContent therefore uses up its
    // draws even when null is picked, and the sequence does not depend on that choice.
    const post = value(
      ['a', 'b', 'c'].map((id) =>
        channel(id, {
          content: random.pick(null, randomContent(random)),
          scheduler: isByCategory ? { type: 'CATEGORY', publishingDates: [], category: 'k' } : scheduler(),
        }),
      ),
      { globalContent: randomContent(random), metadata: randomMetadata(random) },
    );
    const opened = fromPostGroup(frozen(storeGroup(toPostGroupInbound(post, NOW))), NOW);
    // A group without a visibility opens with null, where the generated post has undefined.
    // toEqual tells these two apart, so the expected value is brought to null first.
    const visibility = post.metadata.visibility ?? null;
    expect({ seed, opened }).toEqual({
      seed,
      opened: { ...post, metadata: { ...post.metadata, visibility } },
    });
  }
});

it('a single post is the same after it was sent, stored and opened', () => {
  for (let seed = 1; seed <= 300; seed++) {
    const random = createRandom(seed);
    // Visibility is not part of the opened value of a single post; it travels in the context,
    // which is compared separately at the end.
    const metadata = { ...randomMetadata(random), watchers: random.pick([], ['u']) };
    const post = value([channel('a', random.pick<object>(planned(SOON), {}))], {
      globalContent: randomContent(random),
      metadata: frozen({ ...metadata, visibility: undefined }),
    });
    const context = { draft: false, approval: { type: 'NONE' as const }, visibility: { visibleToAll: true } };
    const result = toIndividualPostInbound(post, context, NOW);
    // Narrows the result to its successful form and, if the post was refused, fails with the
    // reason instead of a confusing difference later.
    if (!result.ok) throw new Error(result.reason);
    const { approval } = result.body as any;
    const stored = storePost(result.body);
    // Opening must turn this record back into the bare id, since both comparisons below expect the
    // approval as it was sent.
    if (approval.workflow) stored.approval = { ...approval, workflow: { id: approval.workflow } };
    expect({ seed, opened: fromIndividualPost(frozen(stored), NOW) }).toEqual({ seed, opened: post });
    expect(getComposeV2IndividualPostContext(stored)).toEqual({ ...context, approval });
  }
});

it('stories and threads are the same after they were sent, stored and opened, and so is a kept draft', () => {
  for (let seed = 1; seed <= 200; seed++) {
    const random = createRandom(seed);
    const metadata = { ...randomMetadata(random), watchers: random.pick([], ['u']) };
    const common = {
      globalContent: content({ text: '' }),
      metadata: frozen({ ...metadata, visibility: undefined }),
    };
    // Frames may repeat the same media id, so two equal frames in one story have to stay two.
    const frame = () => ({
      media: media(random.pick('m', 'n')),
      ...random.maybe({ text: '新茶', link: 'https://a.example' }),
    });
    const stories = { global: { stories: [frame(), frame()] }, overrides: {} };
    const part = () => ({
      composeBase: {
        text: random.pick('', '1/2'),
        medias: random.pick([], ['m']),
        link: random.pick(null, 'https://a.example'),
      },
      twitterExtras: { replySettings: random.pick('everyone', 'following') },
    });
    const story = value([channel('a', planned(SOON))], { ...common, stories });
    const thread = value([channel('x', planned(SOON))], { ...common, twitterThread: [part(), part()] });
    const context = { draft: false, profileNetworks: { a: 'instagram', x: 'twitter' } };
    // Stores the update of one post and opens it again. The network is a parameter because the
    // stored channel record names it, and storePost would otherwise take twitter.
    const reopen = (result: any, open: any, network: string) => {
      const stored = storePost(result.body, network);
      const { approval } = result.body;
      if (approval.workflow) stored.approval = { ...approval, workflow: { id: approval.workflow } };
      return open(frozen(stored), NOW);
    };
    expect({
      seed,
      story: reopen(toStoryPostUpdate(story, context, NOW), fromStoryPost, 'instagram'),
    }).toEqual({ seed, story });
    expect({
      seed,
      thread: reopen(toThreadPostUpdate(thread, context, NOW), fromThreadPost, 'twitter'),
    }).toEqual({ seed, thread });
    // A kept draft does not pass the store helpers: it is encoded and parsed, and must give the
    // same value without any allowance for the service. Stories and threads name their format.
    for (const [format, kept] of [
      ['stories', story],
      ['twitterThreads', thread],
    ] as const) {
      const read = parseComposeV2RecoveryDraft(encodeComposeV2RecoveryDraft(kept, false, false, format));
      expect({ seed, kept: read?.value }).toEqual({ seed, kept });
    }
    // Here the format argument is left out, with an ordinary post of one channel that has its own
    // content and one that follows the shared one.
    const post = value([channel('a', { content: randomContent(random) }), 'b'], {
      globalContent: randomContent(random),
    });
    expect(parseComposeV2RecoveryDraft(encodeComposeV2RecoveryDraft(post, false))?.value).toEqual(post);
  }
});

describe('channels of a group', () => {
  const LINK = 'https://x.com/tea/status/123';
  const board = (id: string) => ({
    pinterestOptions: { board: { id }, pinTitle: 'Tea', pinLink: 'https://a.example' },
  });

  // The channel on X is sent with text of its own, 'See ' without the address, while the one on
  // Facebook needs none. On opening, the posts tell that x is on X, and only then is this content
  // recognised as the shared one; without them it stays the channel's own.
  it('on X lack the address of the quoted post only as long as the group is stored', () => {
    const globalContent = content({
      text: `See ${LINK}`,
      link: LINK,
      twitterOptions: { quotedTweet: { id: '123' } },
    });
    const post = value(['x', 'f'], { globalContent });
    const body = toPostGroupInbound(post, NOW, { x: 'twitter', f: 'facebook' });
    expect(body.channelCustomizations.map((one) => one.content?.text)).toEqual(['See ', undefined]);
    const posts: any = [{ channel: { id: 'x', network: 'twitter' } }];
    const ownIds = (read: any) =>
      read.channels.filter((one: any) => one.content).map((one: any) => one.profileId);
    expect(ownIds(fromPostGroup(storeGroup(body), NOW, posts))).toEqual([]);
    expect(ownIds(fromPostGroup(storeGroup(body), NOW))).toEqual(['x']);
  });

  // Folding clears the content of both channels and keeps the two boards in pinterestExtras.
  // Sending the folded post must give the same channels as sending the original, so nothing is
  // lost by it. A channel alone keeps its own content.
  it('on Pinterest that differ in their boards alone take the content for all, one by itself does not', () => {
    const two = [
      channel('p', { content: content(board('1')) }),
      channel('q', { content: content(board('2')) }),
    ];
    const open = (channels: any[]) =>
      fromPostGroup(storeGroup(toPostGroupInbound(value(channels), NOW)), NOW);
    const folded = open(two);
    expect(folded.channels.map((one) => one.content)).toEqual([null, null]);
    expect(folded.globalContent.pinterestExtras?.profileBoards).toHaveLength(2);
    const channelsOf = (post: any) => toPostGroupInbound(post, NOW).channelCustomizations;
    expect(channelsOf(folded)).toEqual(channelsOf(value(two)));
    expect(open(two.slice(0, 1)).channels[0]?.content).toEqual(content(board('1')));
  });

  // Channel a has no plan in the group and takes the times of its posts in their order, without
  // the past one. For b the past date and the unreadable 'soon' both fall away, and c names no
  // category, so both open as NONE.
  it('are planned by the posts that they have, and not for a time that has passed', () => {
    const group: any = {
      id: 'g',
      channelCustomizations: [
        { channelId: 'a', scheduler: null },
        { channelId: 'b', scheduler: { type: 'SCHEDULED', publishingDates: [PAST, 'soon'] } },
        { channelId: 'c', scheduler: { type: 'CATEGORY', category: null } },
      ],
    };
    const posts: any = [LATER, SOON, PAST].map((deliveryAt) => ({
      channel: { id: 'a', network: 'facebook' },
      scheduler: { type: 'SCHEDULED', deliveryAt },
    }));
    const opened = fromPostGroup(group, NOW, posts);
    expect(opened.channels.map(({ scheduler }) => [scheduler.type, scheduler.publishingDates])).toEqual([
      ['SCHEDULED', [LATER, SOON]],
      ['NONE', []],
      ['NONE', []],
    ]);
    // The same rule holds on the way out: of PAST and SOON only SOON is sent, and a channel left
    // with no time is sent as NONE.
    const sent = toPostGroupInbound(
      value([channel('a', planned(PAST, SOON)), channel('b', planned(PAST))]),
      NOW,
    );
    expect(sent.channelCustomizations.map(({ scheduler }) => scheduler)).toEqual([
      planned(SOON).scheduler,
      { type: 'NONE', publishingDates: [], category: null },
    ]);
  });

  // Opening gives every channel an item with the stored preview, and nothing is sent while the
  // items match it.
  it('show the stored preview of their link, of which only edits are sent', () => {
    const linkSettings = { title: 'Shop', canCustomize: true };
    const stored = { text: 'Hi', link: 'https://tea.example', linkSettings };
    const group: any = {
      id: 'g',
      content: stored,
      channelCustomizations: [{ channelId: 'a' }, { channelId: 'b' }],
    };
    const post = fromPostGroup(frozen(group), NOW);
    expect(post.globalContent.linkSettingsExtras).toHaveLength(2);
    expect(toPostGroupInbound(post, NOW).content.linkSettings).toBeUndefined();
    // Only the title differs from the stored preview here, so canCustomize must not be sent along
    // with it. The first item repeats the stored title and counts as no edit, though it lacks the
    // other field.
    post.globalContent.linkSettingsExtras![1]!.linkSettings = { ...linkSettings, title: 'Mine' };
    post.globalContent.linkSettingsExtras![0]!.linkSettings = { title: 'Shop' };
    expect(toPostGroupInbound(post, NOW).content.linkSettings).toEqual({ title: 'Mine' });
  });
});

// A split needs a new group, more than one channel and no plan by category. Where it is not
// possible the body must come back as the very same object, which toBe checks.
it('a new group is split or reviewed where that is possible', () => {
  const approval = { type: 'USERS' as const, users: ['u'], suppressNotification: false };
  const body = toPostGroupInbound(value(), NOW);
  const split = (post: any, target: any = 'new-group') =>
    withComposeV2CreateMode(body, post, target, 'separate');
  expect(split(value(['a', 'b'])).individualPosts).toBe(true);
  expect(split(value(['a']))).toBe(body);
  expect(split(value(['a', channel('b', { scheduler: { type: 'CATEGORY', category: 'k' } })]))).toBe(body);
  expect(split(value(['a', 'b']), 'existing-group-replacement')).toBe(body);
  // With reviewers the approval is added and the group stays whole. toPostGroupInbound alone sends
  // null for such an approval, so withComposeV2CreateMode is the place where it enters the body.
  const reviewed = value(['a', 'b'], { metadata: { approval } });
  expect(split(reviewed)).toEqual({ ...body, approval });
  expect(split(reviewed, 'existing-group-replacement')).toBe(body);
  expect(toPostGroupInbound(reviewed, NOW).approval).toBeNull();
});

describe('stories', () => {
  const frame = { media: media('m'), text: 'Hi', link: 'https://tea.example' };
  const other = { media: media('n') };
  const stories = { global: { stories: [frame] }, overrides: { b: { stories: [other] } } };
  const networks = { a: 'instagram', b: 'instagram', f: 'facebook', l: 'linkedin' };
  const mobileReminder = { isDeliveryTypeNotification: true, mobileNotifyUsers: ['u'] };

  // Instagram takes a frame with its text and link, and Facebook is sent the media alone. Channel
  // b has frames of its own in overrides and gets those. The reminder holds for Instagram only,
  // although f asks for it as well.
  it('are one post for each channel, as its network takes them', () => {
    const post = value(
      [
        channel('a', { ...planned(PAST, SOON, LATER), mobileReminder }),
        'b',
        channel('f', { mobileReminder }),
      ],
      { stories },
    );
    const result: any = toStoryPostsInbound(post, { draft: true, profileNetworks: networks }, NOW);
    expect(result.body.map((body: any) => body.stories.stories)).toEqual([
      [{ ...frame, media: 'm' }],
      [{ media: 'n' }],
      [{ media: 'm' }],
    ]);
    expect(result.body.map((body: any) => body.isDeliveryTypeNotification)).toEqual([true, false, false]);
    // PAST is dropped, SOON becomes the main time and LATER an additional one.
    expect(result.body[0]).toMatchObject({
      scheduler: { scheduled: SOON, additionalTimes: [LATER] },
      approval: { type: 'NONE' },
      visibility: null,
      isDraft: true,
    });
  });

  // The second row breaks two rules at once and fixes their order: the network is checked before
  // the frames. Two times are refused here because a stored post has one, unlike the new stories
  // above, which may have several.
  it.each<[string, any[], object, string]>([
    ['a channel without stories', ['l'], {}, 'story-unsupported-profile'],
    [
      'a channel without stories, and no frame',
      ['l'],
      { global: { stories: [] } },
      'story-unsupported-profile',
    ],
    ['no frame', ['a'], { global: { stories: [] } }, 'story-requires-item'],
    ['no time', [channel('a', planned(PAST))], {}, 'individual-requires-schedule'],
    ['two channels', ['a', 'b'], {}, 'individual-requires-one-profile'],
    ['two times', [channel('a', planned(SOON, LATER))], {}, 'individual-single-publishing-date'],
  ])('a stored one is not written with %s', (_why, channels, more, reason) => {
    const post = value(channels, { stories: { ...stories, ...more } });
    expect(toStoryPostUpdate(post, { profileNetworks: networks }, NOW)).toEqual({ ok: false, reason });
  });

  // overrides is empty because opening a stored post gives shared frames only. With an override
  // the opened value could not equal the start.
  it('are the same after they were written and opened', () => {
    const post = value([channel('a', { ...planned(SOON), mobileReminder })], {
      globalContent: content({ text: '' }),
      metadata: {
        name: 'Tea',
        approval: { type: 'NONE' },
        customFields: null,
        tags: [],
        watchers: [],
        icon: null,
      },
      stories: { ...stories, overrides: {} },
    });
    const result: any = toStoryPostUpdate(
      post,
      { draft: false, profileNetworks: networks, visibility: null },
      NOW,
    );
    // A null visibility in the context must be written as null and not left out, even though the
    // post's metadata has no such field.
    expect(result.body.visibility).toBeNull();
    expect(fromStoryPost(frozen(storePost(result.body, 'instagram')), NOW)).toEqual(post);
  });
});

describe('a thread', () => {
  const part = (text: string, twitterExtras: any = { replySettings: 'everyone' }) => ({
    composeBase: { text, medias: ['m'], link: null },
    twitterExtras,
  });
  const twitterThread = [part('1/2'), part('2/2')];
  const profileNetworks = { x: 'twitter', y: 'twitter', f: 'facebook' };

  // The third row fixes an order too: a thread with neither parts nor time is refused for its
  // parts. A single part that repeats another post is enough to refuse the whole thread.
  it.each<[string, any[], any, string]>([
    ['two channels', ['x', 'y'], twitterThread, 'thread-requires-one-x-profile'],
    ['another network', ['f'], twitterThread, 'thread-requires-one-x-profile'],
    ['no part, and no time', [channel('x', planned(PAST))], [], 'thread-requires-item'],
    ['a repeated post', ['x'], [part('1', { retweetTweet: { id: '1' } })], 'thread-retweet-item'],
    ['two times', [channel('x', planned(SOON, LATER))], twitterThread, 'thread-single-publishing-date'],
    ['no time', [channel('x', planned(PAST))], twitterThread, 'thread-requires-schedule'],
  ])('is not written with %s', (_why, channels, thread, reason) => {
    const post = value(channels, { twitterThread: thread });
    expect(toThreadPostsInbound(post, { profileNetworks }, NOW)).toEqual({ ok: false, reason });
  });

  it('is the same after it was written and opened', () => {
    const post = value([channel('x', planned(SOON))], {
      globalContent: content({ text: '' }),
      metadata: {
        name: null,
        approval: { type: 'NONE' },
        customFields: null,
        tags: [],
        watchers: [],
        icon: null,
      },
      twitterThread,
    });
    const result: any = toThreadPostUpdate(post, { draft: false, profileNetworks }, NOW);
    // The context has no visibility here, so the key itself must be absent. Looking at the keys
    // matters, as a key with the value undefined would slip through a check of the value.
    expect(Object.keys(result.body)).not.toContain('visibility');
    expect(fromThreadPost(frozen(storePost(result.body)), NOW)).toEqual(post);
  });
});
