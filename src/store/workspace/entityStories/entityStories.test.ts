import { refusal } from '@/api/testing/refusal';
import type { Story } from '@/shared/records/story';
import { PusherConstants } from '@/store/core/realtime/PusherConstants';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { createdBysActions } from '../createdBys/actions';
import { createdBysSelectors } from '../createdBys/slice';
import { entityTaggingsActions } from '../entityTaggings/actions';
import { entityTaggingsEpicBindings, entityTaggingsUpkeepBindings } from '../entityTaggings/slice';
import { organizationsActions } from '../organizations/actions';
import { spacesActions } from '../spaces/actions';
import { entityStoriesActions } from './actions';
import { entityStoriesEpicBindings, entityStoriesSelectors, entityStoriesUpkeepBindings } from './slice';

const { createItem, deleteItem, fetchItem, fetchStoryItem, syncCancel, syncInit } = entityStoriesActions;
const { STORY_CREATED_EVENT_NAME, STORY_DELETED_EVENT_NAME, STORY_UPDATED_EVENT_NAME } = PusherConstants;
const READ = 'EntityApiService.getEntityStories';
const READ_ONE = 'EntityApiService.getEntityStory';

const story = (id: string, time: string, changes: Partial<Story> = {}): Story => ({
  id,
  type: 'commentAdded',
  entity: 'post',
  actor: { id: `actor of ${id}`, name: id },
  createdAt: `2025-01-01T${time}:00Z`,
  ...changes,
});

const entityStories = { ...entityStoriesEpicBindings, ...entityStoriesUpkeepBindings };

const createWorkspace = () => {
  const workspace = createTestWorkspace({ entityStories });
  const shown = (entityId = 'post') =>
    workspace.read(entityStoriesSelectors.storiesByEntityRef(entityId)).map(({ id }) => id);
  return { ...workspace, shown };
};

it('shows a feed by time, each story with its author', () => {
  const { dispatch, answer, read, shown } = createWorkspace();
  dispatch(fetchItem('post'));
  answer(READ, [
    story('late failure', '12:00', { type: 'postFailed' }),
    story('early failure', '09:00', { type: 'postFailed', actor: null }),
    story('note', '10:00'),
    story('note', '10:00'),
    story('undated', '', { createdAt: undefined }),
  ]);
  expect(shown()).toEqual(['early failure', 'note', 'late failure', 'undated']);
  expect(read(entityStoriesSelectors.storiesByEntityRef('post')).map(({ actor }) => actor?.name)).toEqual([
    undefined,
    'note',
    'late failure',
    'undated',
  ]);
  expect(read(entityStoriesSelectors.commentStories('post')).map(({ id }) => id)).toEqual([
    'note',
    'undated',
  ]);
  expect(read(entityStoriesSelectors.postFailedStory('post'))?.id).toBe('late failure');
});

it('adds up stories whose answers cross each other, and takes a deleted one out', () => {
  const { dispatch, answer, shown } = createWorkspace();
  dispatch(
    createItem({ id: 'post', story: { text: 'mine' } }),
    fetchStoryItem({ id: 'post', storyId: 'theirs' }),
  );
  answer(READ_ONE, story('theirs', '09:00'));
  answer('EntityApiService.createStory', story('mine', '08:00'));
  expect(shown()).toEqual(['mine', 'theirs']);
  dispatch(deleteItem(story('mine', '08:00')));
  answer('EntityApiService.deleteStory', {});
  expect(shown()).toEqual(['theirs']);
});

it('reads again what others change in the feeds it holds, and nothing else', () => {
  const { dispatch, answer, emit, waiting, shown } = createWorkspace();
  dispatch(fetchItem('post'));
  answer(READ, [story('old', '08:00')]);
  // Started twice, as a space change and a focused screen do: one listener is left.
  dispatch(spacesActions.setCurrentItemId('a'), syncInit(), syncInit());
  emit('stories a', STORY_CREATED_EVENT_NAME, { story: 'new', entity: 'other', parentEntity: 'post' });
  emit('stories a', STORY_UPDATED_EVENT_NAME, { story: 'x', entity: 'post', isEntityDeleted: true });
  expect(waiting(READ_ONE)).toEqual([['post', 'new']]);
  emit('stories a', STORY_DELETED_EVENT_NAME, { story: 'old', entity: 'post', isEntityDeleted: true });
  expect(shown()).toEqual([]);
});

it('tells that the note of a colleague was refused, and asks for it again', () => {
  jest.useFakeTimers();
  const { dispatch, answer, emit, refuse, shown, actions } = createWorkspace();
  dispatch(spacesActions.setCurrentItemId('a'), syncInit(), fetchItem('post'));
  answer(READ, []);
  emit('stories a', STORY_CREATED_EVENT_NAME, { story: 'theirs', entity: 'post' });
  refuse(READ_ONE, refusal(503));
  expect(actions.at(-1)?.type).toBe(fetchStoryItem.fail.type);
  jest.advanceTimersByTime(10_000);
  answer(READ_ONE, story('theirs', '08:00'));
  expect(shown()).toEqual(['theirs']);
  jest.useRealTimers();
});

it('keeps a new note, and a deleted one out, whatever a late answer says', () => {
  const { dispatch, answer, emit, sentCount, shown } = createWorkspace();
  dispatch(spacesActions.setCurrentItemId('a'), syncInit(), fetchItem('post'));
  dispatch(createItem({ id: 'post', story: { text: 'mine' } }));
  answer('EntityApiService.createStory', story('mine', '08:00'));
  answer(READ, [story('mine', '08:00')]);
  expect([shown(), sentCount(READ)]).toEqual([['mine'], 2]);
  emit('stories a', STORY_UPDATED_EVENT_NAME, { story: 'mine', entity: 'post' });
  emit('stories a', STORY_DELETED_EVENT_NAME, { story: 'mine', entity: 'post' });
  answer(READ_ONE, story('mine', '08:00'));
  expect(shown()).toEqual([]);
});

it.each(['has come', 'is on its way', 'was refused'])(
  'hears afterwards of notes that were written between two screens, while the feed %s',
  (progress) => {
    const { dispatch, answer, refuse, shown, state } = createWorkspace();
    dispatch(spacesActions.setCurrentItemId('a'), fetchItem('post'));
    if (progress === 'has come') answer(READ, []);
    if (progress === 'was refused') refuse(READ, refusal(503));
    dispatch(syncCancel(), syncInit());
    expect(state().entityStories.loading).toBe(progress === 'is on its way');
    answer(READ, [story('theirs', '08:00')]);
    expect(shown()).toEqual(['theirs']);
  },
);

it('asks no more for the notes of a record that is gone', () => {
  const { dispatch, refuse, waiting } = createWorkspace();
  dispatch(spacesActions.setCurrentItemId('a'), fetchItem('post'));
  refuse(READ, refusal(404));
  dispatch(syncCancel(), syncInit());
  expect(waiting(READ)).toEqual([]);
});

it('asks in another space for neither the notes nor the tags of the record that was left', () => {
  const { answer, dispatch, sentCount } = createTestWorkspace({
    entityStories,
    entityTaggings: { ...entityTaggingsEpicBindings, ...entityTaggingsUpkeepBindings },
  });
  const listen = () => dispatch(syncInit(), entityTaggingsActions.syncInit());
  dispatch(spacesActions.setCurrentItemId('a'), fetchItem('post'), entityTaggingsActions.fetchItem('post'));
  answer(READ, []);
  answer('EntityApiService.getTags', []);
  const counts = () => [sentCount(READ), sentCount('EntityApiService.getTags')];
  listen();
  expect(counts()).toEqual([2, 2]);
  dispatch(syncCancel(), entityTaggingsActions.syncCancel(), spacesActions.setCurrentItemId('b'));
  listen();
  expect(counts()).toEqual([2, 2]);
});

it('shows no other note in the place of one that was asked for', () => {
  const { dispatch, answer, shown } = createWorkspace();
  dispatch(fetchStoryItem({ id: 'post', storyId: 'note' }));
  answer(READ_ONE, story('of somebody else', '08:00'));
  expect(shown()).toEqual([]);
});

it('ends with the latest words of a note that is edited twice in a moment', () => {
  const { answer, dispatch, read, sentCount } = createWorkspace();
  const edited = () => fetchStoryItem({ id: 'post', storyId: 'note' });
  dispatch(edited(), edited());
  answer(READ_ONE, story('note', '08:00', { text: 'second' }));
  // What was asked for before the second edit arrives last.
  answer(READ_ONE, story('note', '08:00', { text: 'first' }));
  expect(read(entityStoriesSelectors.storiesByEntityRef('post')).map(({ text }) => text)).toEqual(['second']);
  expect(sentCount(READ_ONE)).toBe(2);
});

it('never shows what was asked for in another organization', () => {
  const { dispatch, answer, read, shown, waiting, state } = createWorkspace();
  dispatch(fetchItem('post'), createdBysActions.addMany([{ id: 'c' }]));
  dispatch(organizationsActions.setCurrentItemId('a'));
  expect(read(createdBysSelectors.empty)).toBe(true);
  answer(READ, [story('first organization', '08:00')]);
  expect(shown()).toEqual(['first organization']);

  dispatch(fetchItem('post'), fetchStoryItem({ id: 'post', storyId: 's' }));
  dispatch(organizationsActions.setCurrentItemId('b'));
  expect(waiting(READ)).toEqual([]);
  expect(waiting(READ_ONE)).toEqual([]);
  expect(state()).toMatchObject({ actors: { ids: [] }, stories: { ids: [] } });
  expect(state().entityStories).toMatchObject({ ids: [], loading: false, organizationId: 'b' });
});

it('adds to a feed that is whole, and replaces one that another space left behind', () => {
  const { dispatch, answer, read, shown } = createWorkspace();
  const readInBulk = (id: string) =>
    entityStoriesActions.getBulkEntityStories.success({ post: [story(id, '08:00')] });
  dispatch(fetchItem('post'));
  answer(READ, [story('known', '08:00')]);
  dispatch(readInBulk('more'));
  expect(read(entityStoriesSelectors.itemById('post'))?.storyIds).toEqual(['known', 'more']);
  dispatch(spacesActions.setCurrentItemId('a'));
  expect(shown()).toEqual(['known']);
  expect(read(entityStoriesSelectors.fetchedById('post'))).toBe(false);
  dispatch(readInBulk('new'));
  expect(read(entityStoriesSelectors.itemById('post'))?.storyIds).toEqual(['new']);
});
