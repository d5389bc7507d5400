import type { LinkSettingsItem } from '@/shared/records/composeValue';
import { guessTimezone } from '@/shared/utils/dateTexts';
import { awaitServiceTime } from '@/shared/utils/serviceClock';
import { composeApprovalInnerToOuter, getApprovalSignature, toComposePostApproval } from './approval';
import { showFirstComment } from './composeNetworks';
import {
  composeFormInnerToOuter,
  composeFormOuterToInner,
  COMPOSE_FORM_V1_INITIAL_VALUE_INNER as EMPTY,
} from './formConverters';
import { COMPOSE_SCHEDULER_EXTRAS_INNER, COMPOSE_V1_INITIAL_VALUE } from './initialValues';
import { getComposeSnLinkSettingsMap, getLinkSettingsOverrides } from './linkSettings';
import {
  composeFormExtractSchedulerExtras,
  composeSchedulerInnerToOuter,
  composeSchedulerOuterToInner,
  isOverdue,
} from './scheduler';

const now = new Date('2027-03-01T12:00:30.500Z');
beforeEach(() => jest.useFakeTimers({ now }));
afterEach(() => jest.useRealTimers());

it('starts every form with lists of its own', () => {
  const { composeFormGlobal, composeFormSn, twitterThreads } = COMPOSE_V1_INITIAL_VALUE;
  const forms = [
    composeFormGlobal,
    ...Object.values(composeFormSn),
    ...twitterThreads.map((t) => t.composeBase),
  ];
  expect(forms).toHaveLength(12);
  expect(new Set(forms.map(({ medias }) => medias)).size).toBe(12);
});

it('offers a first comment where the network has one', () => {
  expect(
    ['instagram', 'linkedin', 'facebook', 'twitter', undefined].map((n) => showFirstComment(n, true)),
  ).toEqual([false, false, true, false, true]);
});

const linkExtras = { ...EMPTY.linkExtras, link: 'https://example.com', linkSettingsExtras: [] };
const withMedia = { linkExtras, postMedia: { ...EMPTY.postMedia, medias: ['m1'] } };

it.each<[string, Parameters<typeof composeFormInnerToOuter>, object]>([
  [
    'a link beside media on the form for all',
    [withMedia],
    { link: 'https://example.com', linkSettingsExtras: [] },
  ],
  ['and on Google', [withMedia, 'gmb'], { link: 'https://example.com', linkSettingsExtras: [] }],
  ['not on Facebook', [withMedia, 'facebook'], { link: null }],
  ['never on Instagram', [{ linkExtras }, 'instagram'], { link: null }],
])('keeps %s', (_why, [inner, network], expected) => {
  const { link, linkSettingsExtras } = composeFormInnerToOuter(inner, network);
  expect({ link, linkSettingsExtras }).toEqual(expected);
});

it("prefers a film's titles to a document's, and reads a form back as it was", () => {
  const { postMedia } = EMPTY;
  const docExtras = { title: 'Doc' };
  const videoExtras = { title: null, videoDescription: 'About', defaultSubtitleId: null };
  expect(composeFormInnerToOuter({ postMedia: { ...postMedia, docExtras, videoExtras } })).toMatchObject(
    videoExtras,
  );
  expect(composeFormInnerToOuter({ postMedia: { ...postMedia, docExtras } })).toMatchObject({ title: 'Doc' });

  const tracking = { urlParams: [{ name: 'utm_source' }], shortenDomain: 'd1' };
  const form = {
    text: 'こんにちは',
    medias: ['m1'],
    link: 'https://a.example',
    linkTrackingContext: tracking,
  };
  const inner = composeFormOuterToInner(form);
  expect(inner.fComment).toEqual({ text: '', ...tracking });
  expect(composeFormInnerToOuter(inner)).toMatchObject(form);
});

const winter = '2027-01-15T08:30:00.000Z';
const summer = '2027-07-15T08:30:00.000Z';

it.each(['Asia/Tokyo', 'America/New_York', guessTimezone(), 'Nowhere/Land'])(
  'keeps every time in the zone %s, whatever the season',
  (timezone) => {
    const scheduler = {
      type: 'SCHEDULED' as const,
      scheduled: summer,
      additionalTimes: [winter],
      scheduledByNetwork: true,
      networkSchedules: [{ network: 'twitter', scheduled: winter, additionalTimes: [summer] }],
    };
    const inner = composeSchedulerOuterToInner({ scheduler }, timezone, ['facebook', 'twitter']);
    expect(composeSchedulerInnerToOuter(inner, timezone)).toEqual({
      scheduler: {
        ...scheduler,
        networkSchedules: [
          { network: 'facebook', scheduled: summer, additionalTimes: [] },
          ...scheduler.networkSchedules,
        ],
      },
    });
  },
);

it('shows an hour from now until a time is chosen', () => {
  const inner = composeSchedulerOuterToInner({ scheduler: { type: 'NOW' } });
  expect(inner.scheduled).toBe('2027-03-01T13:00:00.000Z');
  expect(composeSchedulerInnerToOuter(inner)).toEqual({ scheduler: { type: 'NOW' } });
  expect(composeSchedulerInnerToOuter({ ...inner, type: 'NONE' })).toBeUndefined();
});

it.each([
  [
    { type: 'SCHEDULED' as const, scheduled: summer, deliveryAt: winter },
    { type: 'SCHEDULED', scheduled: summer },
  ],
  [
    { type: 'SCHEDULED' as const, deliveryAt: winter },
    { type: 'SCHEDULED', scheduled: winter },
  ],
  [{ type: 'SCHEDULED' as const }, { type: 'SCHEDULED', scheduled: '2027-03-02T12:00:30.500Z' }],
  [
    { type: 'CATEGORY' as const, category: { id: 'c1' } },
    { type: 'CATEGORY', category: 'c1' },
  ],
  [{ type: 'NATIVE' as const }, { type: 'NOW' }],
])('the stored time %j opens as %j', (scheduler, expected) => {
  expect(composeFormExtractSchedulerExtras({ scheduler })).toEqual({ scheduler: expected });
});

it.each([
  [true, 'a time that has passed', '2027-03-01T12:00:00.000Z', {}],
  [false, 'a time ahead', '2027-03-01T12:05:00.000Z', {}],
  [false, 'a draft', '2027-03-01T12:00:00.000Z', { isDraft: true }],
  [
    false,
    'a post that waits for its approvers',
    '2027-03-01T12:00:00.000Z',
    { approval: { type: 'USERS' as const, users: ['u1'], suppressNotification: false } },
  ],
])('%s: sent now, %s is published at once', (isOut, _what, scheduled, fields) => {
  expect(isOverdue({ scheduler: { type: 'SCHEDULED', scheduled }, ...fields })).toBe(isOut);
});

it('goes by the clock of the service where that of the phone is slow', () => {
  const inTenMinutes = '2027-03-01T12:10:00.000Z';
  const hear = awaitServiceTime();
  hear('2027-03-01T14:00:00.000Z');
  expect(isOverdue({ scheduler: { type: 'SCHEDULED', scheduled: inTenMinutes } })).toBe(true);
  expect(COMPOSE_SCHEDULER_EXTRAS_INNER.scheduled).toBe('2027-03-01T15:00:00.000Z');
  hear(new Date().toISOString());
});

it('keeps who must approve', () => {
  expect(composeApprovalInnerToOuter({ type: 'USERS', users: [] })).toEqual({ type: 'NONE' });
  expect(toComposePostApproval({ type: 'USERS', users: [] })).toMatchObject({ type: 'USERS', users: [] });
  expect(toComposePostApproval({ type: 'WORKFLOW', workflow: { id: 'w1' } })).toEqual({
    type: 'WORKFLOW',
    workflow: 'w1',
    suppressNotification: false,
  });
  const [one, other] = [
    ['b', 'a', 'a'],
    ['a', 'b'],
  ].map((users) => getApprovalSignature({ type: 'USERS', users, suppressNotification: false }));
  expect(one).toEqual(other);
});

it("keeps the member's link card through new previews, until the service shows another", () => {
  const channels = { facebook: [{ id: 'c1' }], twitter: [] };
  const preview = (title: string) => [
    { channel: { id: 'c1' }, content: { linkSettings: { title, medias: [] } } },
  ];
  const edited: LinkSettingsItem = {
    socialProfileId: 'c1',
    linkSettings: { title: 'Ours', medias: [] },
    baseline: { title: 'Theirs', medias: [{ id: 'm1' }] },
  };
  const overridesAfter = (title: string, current?: { facebook: LinkSettingsItem[] }) =>
    getLinkSettingsOverrides(getComposeSnLinkSettingsMap(channels, preview(title), current).facebook[0]!);

  expect(getLinkSettingsOverrides(edited)).toEqual({ title: 'Ours', medias: [] });
  expect(overridesAfter('Ours', { facebook: [edited] })).toEqual({ title: 'Ours', medias: [] });
  expect(overridesAfter('Another page', { facebook: [edited] })).toBeUndefined();
  expect(overridesAfter('Ours')).toBeUndefined();
});
