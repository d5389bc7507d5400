/** @jest-environment <rootDir>/scripts/machineZoneEnvironment.js */

import type { AssociatedMessage } from '@/shared/records/message';
import { messageReactionIcon, messageReactionIconColor } from './messageReactions';
import {
  getDeleteContextFieldInnerToOuter,
  getMessageDeletionSource,
  isParentMessage,
  isPostMessage,
  isSecondLevelMessage,
  isStoryExpired,
  metadataValues,
  replyWindowAvailable,
  storyExpireDate,
} from './messages';
import { getMessageReplyMaxMediaCount } from './replyMedia';
import { awaitServiceTime } from './serviceClock';

declare const setMachineZone: (zone: string) => void;

const hoursAgo = (hours: number) => new Date(Date.now() - hours * 3_600_000).toISOString();
const post: AssociatedMessage = { id: 'post' };
const other: AssociatedMessage = { id: 'other' };

it.each<[string, Partial<AssociatedMessage>, string[]]>([
  ['an answer to the post', { postMessage: post, parentMessage: post }, ['post']],
  [
    'an answer to a post that did not load',
    { postMessage: { ...post, syncErrorFromNetwork: {} }, parentMessage: post },
    [],
  ],
  ['an answer to an answer', { postMessage: post, parentMessage: other }, ['parent', 'second']],
  ['an answer without a post', { parentMessage: other }, ['parent']],
  [
    "the brand's private answer",
    { messageType: 'fb_message', isBrandPost: true, postMessage: post, parentMessage: other },
    ['parent'],
  ],
  ["the brand's public answer", { isBrandPost: true, postMessage: post, parentMessage: other }, []],
])('places %s', (_why, fields, places) => {
  const message = { id: 'message', ...fields };
  expect([
    ...(isPostMessage(message) ? ['post'] : []),
    ...(isParentMessage(message) ? ['parent'] : []),
    ...(isSecondLevelMessage(message) ? ['second'] : []),
  ]).toEqual(places);
});

it('lets a story live 24 hours, also when the clocks go forward meanwhile', () => {
  setMachineZone('Europe/London');
  jest.useFakeTimers({ now: Date.parse('2027-03-28T12:30:00Z') });
  const isExpired = (createdAt: string) => isStoryExpired({ id: 'a', createdAt });
  expect(['2027-03-27T12:00:00Z', '2027-03-27T13:00:00Z'].map(isExpired)).toEqual([true, false]);
  jest.useRealTimers();
});

describe('on a phone that is three hours slow', () => {
  beforeAll(() => awaitServiceTime()(hoursAgo(-3)));
  afterAll(() => awaitServiceTime()(hoursAgo(0)));

  it('a reply window closes, and a story ends, when the service says so', () => {
    expect(replyWindowAvailable(hoursAgo(-2))).toBe(false);
    const story = { id: 'a', createdAt: hoursAgo(22) };
    expect([isStoryExpired(story), storyExpireDate(story)]).toEqual([true, 'an hour ago']);
  });
});

it('closes the reply window at its end', () => {
  expect(replyWindowAvailable(undefined)).toBe(true);
  expect(replyWindowAvailable(hoursAgo(-1))).toBe(true);
  expect(replyWindowAvailable(hoursAgo(1))).toBe(false);
});

it.each([
  ['LIKE', 'instagram', true, 'ig-like-filled', 'error'],
  ['LIKE', 'linkedin', false, 'fb-like-new', undefined],
  ['LIKE', 'linkedin', true, 'fb-like-filled', 'accent'],
  ['HAHA', 'instagram', true, 'reaction-fb-haha', 'accent'],
])('draws %s on %s', (type, network, isActive, icon, color) => {
  expect(messageReactionIcon(type, network, isActive)).toBe(icon);
  expect(messageReactionIconColor(type, network, isActive)).toBe(color);
});

it('only purges what cannot be deleted', () => {
  const form = { isPurgeRequest: false, reasonCode: 'phi', reasonNote: 'note' };
  expect(getDeleteContextFieldInnerToOuter(form, false)).toEqual({ ...form, isPurgeRequest: true });
  expect(getDeleteContextFieldInnerToOuter(form, true)).toEqual({
    isPurgeRequest: false,
    reasonCode: null,
    reasonNote: null,
  });
});

it.each([
  ['a colleague', { deletedBy: { name: 'Ann' } }, 'facebook', 'actor'],
  ['someone without a name', { deletedBy: {} }, 'facebook', 'timestamp'],
  ['the network', { reasonCode: 'network_reported_deleted' }, 'facebook', 'network'],
  ['an unknown network', { reasonCode: 'network_reported_deleted' }, 'other', 'timestamp'],
])('tells that %s deleted a message', (_who, deletedBy, network, source) =>
  expect(getMessageDeletionSource({ id: 'a', deletedBy, network })).toBe(source),
);

it.each([
  ['a film travels alone', [{ isVideo: true }], { supports: ['image'], maxImages: 4 }, 1],
  ['pictures go up to the limit', [{}], { supports: ['image'], maxImages: 4 }, 4],
  ['a link to private messages is no medium', [], { supports: ['twitterDmLink'] }, 0],
])('%s', (_why, medias, replyBox, count) =>
  expect(getMessageReplyMaxMediaCount(medias, replyBox)).toBe(count),
);

it('writes the names of metadata for people', () =>
  expect(metadataValues({ createdAt: 1, device_model: 'x' })).toEqual([
    { name: 'Created At', value: 1 },
    { name: 'Device Model', value: 'x' },
  ]));
