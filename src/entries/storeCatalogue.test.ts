import fs from 'node:fs';
import { slices } from '@/store/root/slices';
import { buildCatalogues } from '../../scripts/catalogues';

/** One export a line: the formatter breaks those that are too long. */
const linesOf = (text: string) =>
  text
    .replace(/\{\s+(\w+),\s+\}/g, '{ $1 }')
    .split('\n')
    .sort();

it('the indexes offer what the slices export; else run `npm run catalogues`', () => {
  for (const { file, text } of buildCatalogues()) {
    expect(linesOf(fs.readFileSync(file, 'utf8'))).toEqual(linesOf(text));
  }
});

it('the slices handle an action in the agreed order', () => {
  const order =
    `user actors approvalWorkflows assets associatedMessages categories contacts contactConversations
    conversationMessages conversationSummary conversations createdBys engageFolders entityStories entityWatchers
    inboxCollisionsState entityTaggings inboxConversations members onlineMembers plannerPosts postGroups
    plannerViews profileGroups profiles projects projectSections macros navFolders medias rejectionReasons
    spacePrefs spaces stories tags translate urlShortnerDomain userGroups organizations`.split(/\s+/);
  expect(Object.keys(slices)).toEqual(order);
});
