import { COMPOSE_V1_INITIAL_VALUE } from '@/shared/compose/initialValues';
import { COMPOSE_STORIES_INITIAL_VALUE } from '@/unmounted/shared/compose/initialValues';
import {
  importLegacyComposeRecoveryDraft,
  importLegacyStoriesRecoveryDraft,
  importLegacyTwitterThreadsRecoveryDraft,
} from './legacyDrafts';
import {
  decodeComposeV2RecoveryDraft,
  encodeComposeV2RecoveryDraft,
  isComposeV2RecoveryDraftEmpty,
  parseComposeV2RecoveryDraft,
} from './recoveryDrafts';
import { createEmptyComposeV2FormValue, createEmptyComposeV2ThreadValue, withComposeV2Format } from './value';
import { channel, content, frozen, LATER, planned, SOON, value } from './valuesForTests';

describe('a kept draft', () => {
  const post = value(
    [channel('a', { content: content({ later: { a: 1 } } as object) }), channel('b', planned(SOON))],
    {
      metadata: {
        name: 'Tea',
        icon: null,
        approval: { type: 'WORKFLOW', workflow: 'w', suppressNotification: true },
      },
    },
  );

  it.each(['post', 'stories', 'twitterThreads'] as const)(
    'of the format %s is the same once it is read',
    (format) => {
      const kept = withComposeV2Format(post, format);
      const read = parseComposeV2RecoveryDraft(encodeComposeV2RecoveryDraft(kept, true, false, format));
      expect(read).toEqual({ version: 1, value: kept, draft: true, ...(format !== 'post' && { format }) });
    },
  );

  const stored = (change: (draft: any) => void) => {
    const draft = JSON.parse(encodeComposeV2RecoveryDraft(post, false));
    change(draft);
    return draft;
  };

  it('of a thread needs no options for its parts', () => {
    const thread = { ...createEmptyComposeV2FormValue(), twitterThread: [{ composeBase: { text: '新茶' } }] };
    const text = encodeComposeV2RecoveryDraft(thread as any, false, false, 'twitterThreads');
    expect(parseComposeV2RecoveryDraft(text)?.value).toEqual(thread);
  });

  it.each<[string, (draft: any) => void]>([
    ['another version', (draft) => Object.assign(draft, { version: 2 })],
    ['the format of a post written out', (draft) => Object.assign(draft, { format: 'post' })],
    ['stories without any', (draft) => Object.assign(draft, { format: 'stories' })],
    ['a thread in a post', (draft) => Object.assign(draft.value, { twitterThread: [] })],
    ['a channel twice', (draft) => draft.value.channels.push(draft.value.channels[0])],
    ['no channels', (draft) => Object.assign(draft.value, { channels: null })],
    ['a content without media', (draft) => Object.assign(draft.value.globalContent, { mediaIds: undefined })],
    ['no dates', (draft) => Object.assign(draft.value.channels[0], { scheduler: { type: 'SCHEDULED' } })],
    ['no category', (draft) => Object.assign(draft.value.channels[0], { scheduler: { type: 'CATEGORY' } })],
    [
      'a category for now',
      (draft) => Object.assign(draft.value.channels[0], { scheduler: { type: 'NOW', category: 'k' } }),
    ],
    ['half a reminder', (draft) => Object.assign(draft.value.channels[0], { mobileReminder: {} })],
    ['custom fields in a list', (draft) => Object.assign(draft.value.metadata, { customFields: [] })],
  ])('with %s is none', (_why, change) => {
    expect(decodeComposeV2RecoveryDraft(stored(change))).toBeNull();
  });

  it.each([undefined, null, '', '{', 'null', '[]', '7', '{"version":1}', `${'['.repeat(1e5)}`])(
    '%.20s is none',
    (text) => {
      expect(parseComposeV2RecoveryDraft(text)).toBeNull();
    },
  );

  it('is read without fields that nobody knows, except in contents', () => {
    const draft = stored((kept) => {
      kept.later = 1;
      kept.value.later = 1;
      kept.value.channels[0].later = 1;
      kept.value.channels[1].scheduler = { type: 'CATEGORY', publishingDates: ['x'], category: 'k' };
    });
    const read = decodeComposeV2RecoveryDraft(draft);
    expect(read).not.toHaveProperty('later');
    expect(read?.value.channels).toEqual([
      post.channels[0],
      { ...post.channels[1], scheduler: { type: 'CATEGORY', publishingDates: [], category: 'k' } },
    ]);
  });

  it('cannot change what every record inherits', () => {
    const text = encodeComposeV2RecoveryDraft(
      withComposeV2Format(post, 'stories'),
      false,
      false,
      'stories',
    ).replace('"overrides":{}', '"overrides":{"__proto__":{"stories":[]},"a":{"stories":[]}}');
    const overrides = parseComposeV2RecoveryDraft(text)?.value.stories?.overrides;
    expect(overrides).toEqual({ a: { stories: [] } });
    expect(Object.getPrototypeOf(overrides)).toBe(Object.prototype);
  });
});

it('a value is empty when nothing was entered', () => {
  const empty = createEmptyComposeV2FormValue();
  const twitterThread = createEmptyComposeV2ThreadValue();
  expect(isComposeV2RecoveryDraftEmpty(empty)).toBe(true);
  expect(isComposeV2RecoveryDraftEmpty({ ...empty, twitterThread })).toBe(true);
  expect(isComposeV2RecoveryDraftEmpty({ ...empty, globalContent: content({ text: ' ' }) })).toBe(false);
  expect(isComposeV2RecoveryDraftEmpty(value(['a'], { globalContent: content({ text: '' }) }))).toBe(false);
});

describe('a draft of the other composer', () => {
  const known = [
    { id: 'i', network: 'instagram' },
    { id: 'f', network: 'facebook' },
    { id: 'p', network: 'pinterest' },
  ] as any[];
  const item = (socialProfileId: string) => ({ socialProfileId, linkSettings: null, baseline: null });
  const form = { ...COMPOSE_V1_INITIAL_VALUE.composeFormGlobal, text: '新茶', medias: ['m'] };
  const draft: any = frozen({
    ...COMPOSE_V1_INITIAL_VALUE,
    socialProfiles: ['gone', 'f', 'i', 'p', 'f'],
    customFields: [],
    composeFormGlobal: form,
    composeFormSn: {
      facebook: { ...form, linkSettingsExtras: [item('f')] },
      instagram: { ...form, text: 'Own' },
      pinterest: form,
    },
    instagramExtras: { isDeliveryTypeNotification: true, mobileNotifyUsers: ['u'], shareToFeed: true },
    pinterestExtras: {
      pinTitle: null,
      pinLink: null,
      profileBoards: [{ socialProfileId: 'p', board: { id: 'b' } }],
    },
    boostingExtras: { facebook: { days: 3 }, instagram: null },
    schedulerExtras: {
      scheduler: {
        type: 'SCHEDULED',
        scheduled: SOON,
        additionalTimes: [LATER],
        scheduledByNetwork: true,
        networkSchedules: [{ network: 'instagram', scheduled: LATER }],
      },
    },
  });

  it('brings its own texts, times and reminders to each channel', () => {
    const post = importLegacyComposeRecoveryDraft(draft, known)!;
    expect(post.globalContent).toMatchObject({
      text: '新茶',
      mediaIds: ['m'],
      linkSettingsExtras: [item('f')],
      facebookOptions: { boosting: { days: 3 } },
      instagramOptions: { shareToFeed: true },
    });
    expect(post.globalContent.instagramOptions).not.toHaveProperty('mobileNotifyUsers');
    expect(post.channels).toMatchObject([
      { profileId: 'f', content: null, scheduler: { publishingDates: [SOON, LATER] } },
      {
        profileId: 'i',
        content: { text: 'Own' },
        scheduler: { publishingDates: [LATER] },
        mobileReminder: { mobileNotifyUsers: ['u'] },
      },
      { profileId: 'p', content: { text: '新茶', pinterestOptions: { board: { id: 'b' }, pinTitle: '' } } },
    ]);
    expect(parseComposeV2RecoveryDraft(encodeComposeV2RecoveryDraft(post, false))?.value).toEqual(
      JSON.parse(JSON.stringify(post)),
    );
  });

  it('follows the text for all where a network only spells it in another way', () => {
    const { title: _absent, fComment: _none, ...spelled } = { ...form, link: '', videoDescription: null };
    const textEntities = [{ id: 'page', name: '新茶' }];
    const read = (facebook: object) =>
      importLegacyComposeRecoveryDraft(
        { ...draft, composeFormSn: { ...draft.composeFormSn, facebook } },
        known,
      )?.channels[0]?.content;
    expect(read(spelled)).toBeNull();
    expect(read({ ...form, text: '@[page]', textEntities })).toMatchObject({ text: '@[page]' });
  });

  it.each([undefined, { type: 'NATIVE' }, { type: 'CATEGORY', category: null }])(
    'planned by %j is planned for no time',
    (scheduler) => {
      const post = importLegacyComposeRecoveryDraft({ ...draft, schedulerExtras: { scheduler } }, known);
      expect(post?.channels[0]?.scheduler).toEqual({ type: 'NONE', publishingDates: [], category: null });
    },
  );

  it.each([
    { socialProfiles: null },
    { composeFormGlobal: null },
    { composeFormSn: null },
    { schedulerExtras: null },
    { schedulerExtras: { scheduler: { type: 'SCHEDULED', scheduled: SOON, additionalTimes: null } } },
    { twitterThreads: [null] },
    { stories: null },
    { stories: { stories: [null] } },
  ])('with %j breaks nothing', (broken) => {
    const kept: any = { ...draft, ...broken };
    for (const read of [importLegacyComposeRecoveryDraft, importLegacyStoriesRecoveryDraft] as any[]) {
      const post = read(kept, known);
      const text =
        post && encodeComposeV2RecoveryDraft(post, false, false, post.stories ? 'stories' : 'post');
      expect(post === null || parseComposeV2RecoveryDraft(text) !== null).toBe(true);
    }
    expect(() =>
      importLegacyTwitterThreadsRecoveryDraft({ ...kept, type: 'twitterThreads' }, known),
    ).not.toThrow();
  });

  it('is none when nothing is in it, or it is of another kind', () => {
    const thread: any = { ...draft, type: 'twitterThreads' };
    expect(importLegacyComposeRecoveryDraft(thread, known)).toBeNull();
    expect(importLegacyTwitterThreadsRecoveryDraft(draft, known)).toBeNull();
    expect(importLegacyTwitterThreadsRecoveryDraft(thread, [])).toBeNull();
    expect(importLegacyTwitterThreadsRecoveryDraft(thread, known)?.twitterThread).toHaveLength(1);
    expect(importLegacyStoriesRecoveryDraft(COMPOSE_STORIES_INITIAL_VALUE, known)).toBeNull();
  });

  it('of stories reminds on Instagram alone', () => {
    const stories = { stories: [{ media: { id: 'm' } }] };
    const kept: any = {
      ...COMPOSE_STORIES_INITIAL_VALUE,
      socialProfiles: ['f', 'i'],
      isDeliveryTypeNotification: true,
      stories,
    };
    const post = importLegacyStoriesRecoveryDraft(frozen(kept), known)!;
    expect(post.channels.map(({ mobileReminder }) => !!mobileReminder)).toEqual([false, true]);
    expect(post.stories).toEqual({ global: stories, overrides: {} });
  });
});
