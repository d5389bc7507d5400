import { getComposeV2WickAiTarget, writeComposeV2WickAiText } from './aiWriter';
import { applyComposeV2AttachedPostSwitch, applyComposeV2AttachedPostTransition } from './attachedPosts';
import {
  getComposeV2EffectiveContent,
  isComposeV2ContentEquivalent,
  writeComposeV2ActiveContent,
  writeComposeV2ProviderContent,
} from './contents';
import {
  getComposeV2SharedMobileReminder,
  toComposeV2MobileReminder,
  writeComposeV2MobileReminder,
} from './mobileReminders';
import { toComposeV2PlainTextName } from './postName';
import {
  getComposeV2NextDayScheduler,
  getComposeV2ScheduleCategory,
  writeComposeV2Schedulers,
} from './schedulers';
import { getComposeV2StorySequence, withComposeV2Format } from './value';
import { channel, content, planned, SOON, value } from './valuesForTests';

const LINK = 'https://x.com/tea/status/123';
const quoting = { link: LINK, twitterOptions: { quotedTweet: { id: '123' } } };

describe('a channel that takes the content for all', () => {
  it.each<[string, object, string, string | null]>([
    ['a quoted post', { ...quoting, text: `See ${LINK} and ${LINK}` }, `See  and ${LINK}`, null],
    [
      'a repeated post',
      { link: LINK, twitterOptions: { retweetTweet: { id: '123' } }, text: 'See' },
      '',
      null,
    ],
    [
      'a post known by its address',
      { link: LINK, twitterOptions: { replyTweet: { id: 'x', permalink: LINK } }, text: LINK },
      '',
      null,
    ],
    [
      'another post than the linked one',
      { link: LINK, twitterOptions: { quotedTweet: { id: '9' } } },
      'Hello',
      LINK,
    ],
    ['no post', { link: 'https://tea.example', twitterOptions: {} }, 'Hello', 'https://tea.example'],
  ])('on X does not repeat the address of %s', (_what, more, text, link) => {
    const post = value(['x'], { globalContent: content(more) });
    expect(getComposeV2EffectiveContent(post, 'x', 'twitter')).toMatchObject({ text, link });
    expect(getComposeV2EffectiveContent(post, 'x', 'facebook')).toBe(post.globalContent);
  });

  it('on Pinterest has the pin with its own board, the others have none', () => {
    const pinterestExtras = {
      pinTitle: null,
      pinLink: null,
      profileBoards: [
        { socialProfileId: 'p', board: { id: 'b' } },
        { socialProfileId: 'q', board: null },
      ],
    };
    const post = value(['p', 'q'], { globalContent: content({ pinterestExtras }) });
    expect(getComposeV2EffectiveContent(post, 'p', 'pinterest')).toEqual({
      ...content(),
      pinterestOptions: { board: { id: 'b' }, pinTitle: '' },
    });
    expect(getComposeV2EffectiveContent(post, 'q', 'pinterest')).toEqual(content());
  });

  it('goes on taking it when an editor writes back what it got', () => {
    const post = value(['x'], { globalContent: content({ ...quoting, text: LINK }) });
    const shown = getComposeV2EffectiveContent(post, 'x', 'twitter');
    expect(writeComposeV2ProviderContent(post, 'x', { ...post.globalContent })).toBe(post);
    expect(writeComposeV2ProviderContent(post, 'x', shown, [shown])).toBe(post);
    const own = writeComposeV2ProviderContent(post, 'x', shown);
    expect(own.channels[0]?.content).toEqual(shown);
    expect(writeComposeV2ActiveContent(own, 'x', null)).toEqual(post);
    expect(writeComposeV2ActiveContent(post, null, null)).toBe(post);
  });
});

it.each<[string, object, object, boolean]>([
  ['a missing field and one without a value', {}, { title: undefined }, true],
  ['a missing field and null', {}, { link: null }, false],
  [
    'the names of one category',
    { youTubeOptions: { category: { id: '1', name: 'Music' } } },
    { youTubeOptions: { category: { id: '1', name: '音楽' } } },
    true,
  ],
  ['the order of media', { mediaIds: ['a', 'b'] }, { mediaIds: ['b', 'a'] }, false],
  ['fields that nobody knows', { later: { a: 1 } }, { later: { a: 2 } }, false],
])('contents are compared by %s', (_what, one, other, isEqual) => {
  expect(isComposeV2ContentEquivalent(content(one), content(other))).toBe(isEqual);
});

describe('an attached post', () => {
  const tweet = { id: '7' };

  it('takes the place of the media and the link', () => {
    const before = content({ text: `${LINK}!`, link: LINK, mediaIds: ['m'], twitterOptions: { poll: {} } });
    expect(applyComposeV2AttachedPostTransition(before, { type: 'quotedTweet', tweet })).toEqual({
      text: '!',
      link: null,
      mediaIds: [],
      linkSettingsExtras: [],
      twitterOptions: { poll: null, quotedTweet: tweet },
    });
    expect(applyComposeV2AttachedPostTransition(before, { type: 'retweetTweet', tweet }).text).toBe('');
  });

  it('for one channel leaves the content for all alone, and for all only what is of X', () => {
    const post = value(['x', 'f'], { globalContent: content({ link: LINK, mediaIds: ['m'] }) });
    const transition = { type: 'replyTweet' as const, tweet };
    const one = applyComposeV2AttachedPostSwitch(post, 'x', ['x'], transition);
    expect([one.globalContent, one.channels[1]]).toEqual([post.globalContent, post.channels[1]]);
    expect(one.channels[0]?.content).toMatchObject({ mediaIds: [], twitterOptions: { replyTweet: tweet } });
    expect(applyComposeV2AttachedPostSwitch(post, null, ['x'], transition).globalContent).toEqual({
      ...post.globalContent,
      twitterOptions: { poll: null, replyTweet: tweet },
    });
    expect(applyComposeV2AttachedPostSwitch(post, 'f', ['x'], transition)).toBe(post);
    expect(applyComposeV2AttachedPostSwitch(post, null, [], transition)).toBe(post);
  });
});

it('the writer says whom it reaches and what keeps it from that', () => {
  const post = value(['a', channel('b', { content: content() }), 'c']);
  const context = { documentEditable: true, profiles: [{ id: 'b', name: 'Tea' }], editableProfileIds: ['b'] };
  const target = (more: object) => getComposeV2WickAiTarget(post, { ...context, ...more });
  expect(target({})).toEqual({ kind: 'global', inheritingProfileCount: 2, blocker: null });
  expect(target({ activeProfileId: 'b' })).toMatchObject({
    kind: 'customized',
    profileName: 'Tea',
    blocker: null,
  });
  expect(target({ activeProfileId: 'a' })).toMatchObject({
    kind: 'inheriting',
    profileName: '',
    blocker: 'profileReadOnly',
  });
  expect(target({ activeProfileId: 'a', documentEditable: false }).blocker).toBe('readOnly');
  expect(writeComposeV2WickAiText(post, 'a', 'New').channels[0]?.content).toEqual(content({ text: 'New' }));
  expect(writeComposeV2WickAiText(post, null, 'New').globalContent.text).toBe('New');
});

it('a reminder is shared when each channel has one, and written only when it has changed', () => {
  const mobileReminder = { isDeliveryTypeNotification: true, mobileNotifyUsers: ['u'] };
  const none = { isDeliveryTypeNotification: false, mobileNotifyUsers: [] };
  const post = value([channel('a', { mobileReminder }), 'b']);
  expect(toComposeV2MobileReminder({ mobileNotifyUsers: ['u'] })).toEqual(none);
  expect(getComposeV2SharedMobileReminder(post, ['a'])).toEqual(mobileReminder);
  expect(getComposeV2SharedMobileReminder(post, ['a', 'b'])).toEqual(none);
  expect(getComposeV2SharedMobileReminder(post, [])).toEqual(none);
  expect(writeComposeV2MobileReminder(post, ['b'], none, { mobileNotifyUsers: ['v'] })).toBe(post);
  const both = writeComposeV2MobileReminder(post, ['b', 'gone'], mobileReminder, none);
  expect(getComposeV2SharedMobileReminder(both, ['b', 'a'])).toEqual(mobileReminder);
});

it.each<[string | null | undefined, string | null]>([
  [undefined, null],
  ['', null],
  ['\u200b\u200b', null],
  ['  新茶 \t\t の季節  ', '新茶 の季節'],
  ['two  spaces', 'two spaces'],
  ['two\u00a0\u00a0blanks', 'two\u00a0\u00a0blanks'],
  ['\ud83d\udc68\u200d\ud83c\udf73', '\ud83d\udc68\ud83c\udf73'],
  ['🍵'.repeat(70), '🍵'.repeat(64)],
  [`${'a'.repeat(63)} b`, 'a'.repeat(63)],
])('the name %j is kept as %j', (name, kept) => {
  expect(toComposeV2PlainTextName(name)).toBe(kept);
});

it('changing the format drops what the other one held', () => {
  const stories = { global: { stories: [] }, overrides: { a: { stories: [{ media: { id: 'm' } as any }] } } };
  const post = value(['a'], { stories });
  expect(withComposeV2Format(post, 'stories')).toBe(post);
  const thread = withComposeV2Format(post, 'twitterThreads');
  expect([thread.stories, thread.twitterThread?.length]).toEqual([undefined, 1]);
  expect(withComposeV2Format(thread, 'stories').stories).toEqual({ global: { stories: [] }, overrides: {} });
  expect(withComposeV2Format(thread, 'post')).toEqual(value(['a']));
  expect(getComposeV2StorySequence(post, 'a')).toBe(stories.overrides.a);
  expect(getComposeV2StorySequence(post, 'toString')).toBe(stories.global);
});

it('schedules are written by channel, and the first category counts for all', () => {
  const post = value([
    'a',
    channel('b', { scheduler: { type: 'CATEGORY', category: 'first' } }),
    channel('c', { scheduler: { type: 'CATEGORY', category: 'second' } }),
  ]);
  expect(getComposeV2ScheduleCategory(post)).toBe('first');
  const { scheduler } = planned(SOON);
  expect(writeComposeV2Schedulers(post, { a: scheduler, gone: scheduler }).channels[0]?.scheduler).toEqual(
    scheduler,
  );
  expect(writeComposeV2Schedulers(post, { gone: scheduler })).toBe(post);
});

it('writing once more what is there gives back the same value', () => {
  const post = value(['a', channel('b', { content: content({ link: LINK }) })]);
  const again: typeof post = JSON.parse(JSON.stringify(post));
  const schedulers = Object.fromEntries(again.channels.map((one) => [one.profileId, one.scheduler]));
  expect(writeComposeV2Schedulers(post, schedulers)).toBe(post);
  expect(writeComposeV2ActiveContent(post, 'b', again.channels[1]!.content)).toBe(post);
  expect(writeComposeV2ActiveContent(post, null, again.globalContent)).toBe(post);
});

it('the next day has the same time of the clock', () => {
  const [date] = getComposeV2NextDayScheduler(new Date(2027, 0, 31, 9, 30)).publishingDates!;
  expect(new Date(date!)).toEqual(new Date(2027, 1, 1, 9, 30));
});
