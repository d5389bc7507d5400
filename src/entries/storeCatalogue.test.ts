import fs from 'node:fs';
import path from 'node:path';
import { slices } from '@/store/root/slices';
import * as selectorInstances from './selectorInstancesIndex';
import * as storeLib from './storeLibIndex';

jest.mock('@react-native-async-storage/async-storage', () =>
  require('@react-native-async-storage/async-storage/jest/async-storage-mock'),
);

const STORE = path.join(__dirname, '../store');

const pieces = (file: string, name: RegExp) =>
  fs
    .readdirSync(STORE, { recursive: true, encoding: 'utf8' })
    .filter((found) => /^\w+\/\w+\/\w+\.ts$/.test(found) && path.basename(found) === file)
    .flatMap((found) => fs.readFileSync(path.join(STORE, found), 'utf8').match(name) ?? []);

it.each([
  ['action sets', pieces('actions.ts', /(?<=^export const )\w+Actions\b/gm), storeLib],
  ['epics', pieces('epics.ts', /(?<=^export const )\w+Epics\b/gm), storeLib],
  ['reducer factories', pieces('reducer.ts', /(?<=^export const )create\w+Reducer\b/gm), storeLib],
  ['selector classes', pieces('selectors.ts', /(?<=^export class )\w+Selectors\b/gm), storeLib],
  [
    'selector instances',
    pieces('slice.ts', /(?<=^export const )(?!stories)\w+Selectors\b/gm),
    selectorInstances,
  ],
])('the indexes offer the %s of every slice', (_what, names, index) => {
  expect(names.length).toBeGreaterThan(0);
  expect(names.filter((name) => !(name in index))).toEqual([]);
});

it('the slices handle an action in the agreed order', () => {
  const order =
    `user actors approvalWorkflows assets associatedMessages categories contacts contactConversations
    conversationMessages conversationSummary conversations createdBys engageFolders entityStories entityWatchers
    inboxCollisionsState entityTaggings inboxConversations members onlineMembers plannerPosts postGroups
    plannerViews profileGroups profiles projects projectSections macros navFolders medias rejectionReasons
    spacePrefs spaces stories tags translate urlShortnerDomain userGroups organizations`.split(/\s+/);
  const names = Object.keys(slices);
  expect(names).toEqual(order.filter((name) => names.includes(name)));
});
