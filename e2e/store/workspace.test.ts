import { entityStoriesActions } from '@/store/workspace/entityStories/actions';
import { entityStoriesSelectors } from '@/store/workspace/entityStories/slice';
import { entityTaggingsActions } from '@/store/workspace/entityTaggings/actions';
import { entityTaggingsSelectors } from '@/store/workspace/entityTaggings/slice';
import { membersSelectors } from '@/store/workspace/members/slice';
import { onlineMembersSelectors } from '@/store/workspace/onlineMembers/slice';
import { organizationSelectors } from '@/store/workspace/organizations/slice';
import { profileGroupsSelectors } from '@/store/workspace/profileGroups/slice';
import { profilesSelectors } from '@/store/workspace/profiles/slice';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { tagsSelectors } from '@/store/workspace/tags/slice';
import { userGroupsSelectors } from '@/store/workspace/userGroups/slice';
import { type Live, startLive } from './live';

let live: Live;
beforeEach(async () => {
  live = await startLive();
});
afterEach(() => live.end());

it('chooses a space, and everything of it arrives', async () => {
  const { store, read, logger } = live.signIn('aiko@hoshino.example');
  store.dispatch(spacesActions.fetchItems());
  await live.settle();
  for (let i = 0; i < 10; i++) {
    store.dispatch(spacesActions.setCurrentItemId(i % 2 ? 'space_tokyo' : 'space_world'));
  }
  await live.settle();
  expect(read(spacesSelectors.membership)?.spaceId).toBe('space_tokyo');
  expect(read(spacesSelectors.settings)).toBeTruthy();
  expect(read(spacesSelectors.profilePermissions)).toBeTruthy();
  expect(read(organizationSelectors.currentItemId)).toBe('org_hoshino');
  expect(read(membersSelectors.all)).not.toHaveLength(0);
  expect(read(userGroupsSelectors.org)).not.toHaveLength(0);
  expect(read(profilesSelectors.all)).not.toHaveLength(0);
  expect(read(profileGroupsSelectors.org)).not.toHaveLength(0);
  expect(read(tagsSelectors.all)).not.toHaveLength(0);
  expect(logger.error).not.toHaveBeenCalled();
  expect(live.control.mistakes).toEqual([]);
});

it('shows who comes and goes, what they tag and what they say, also after the connection was lost', async () => {
  const post = 'post_first_flush';
  const aiko = live.signIn('aiko@hoshino.example');
  await aiko.enter('space_world');
  aiko.store.dispatch(entityTaggingsActions.fetchItem(post));
  aiko.store.dispatch(entityStoriesActions.fetchItem(post));
  await live.settle();
  expect(aiko.read(onlineMembersSelectors.ids)).toEqual(['aiko']);

  const emma = live.signIn('emma@hoshino.example');
  await emma.enter('space_world');
  expect(aiko.read(onlineMembersSelectors.ids)).toContain('emma');
  emma.store.dispatch(entityTaggingsActions.updateItem({ id: post, tags: [] }));
  emma.store.dispatch(entityStoriesActions.createItem({ id: post, story: { text: 'Friday it is' } }));
  await live.settle();
  expect(aiko.read(entityTaggingsSelectors.itemById(post))?.taggings).toEqual([]);
  const comments = aiko.read(entityStoriesSelectors.commentStories(post));
  expect(comments.at(-1)?.text).toBe('Friday it is');

  aiko.client.disconnect();
  emma.client.disconnect();
  await live.pass(100);
  aiko.client.connect();
  await live.settle();
  expect(aiko.read(onlineMembersSelectors.ids)).toEqual(['aiko']);
});

it('lets go of a space from which the member was taken, as soon as something in it is refused', async () => {
  const { enter, read, store } = live.signIn('kenji@hoshino.example');
  await enter('space_tokyo');
  for (const member of live.world.members.filter(({ userId }) => userId === 'kenji')) {
    member.userGroups = [];
    member.spaceMemberships = member.spaceMemberships.filter(({ spaceId }) => spaceId !== 'space_tokyo');
  }
  store.dispatch(spacesActions.fetchMembership('space_tokyo'));
  await live.settle();
  expect(read(spacesSelectors.ids)).toEqual(['space_clinic']);
});
