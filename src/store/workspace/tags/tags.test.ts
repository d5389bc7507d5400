import { ApiError } from '@/api/http/ApiError';
import type { Tag } from '@/shared/records/tag';
import { PusherConstants } from '@/store/core/realtime/PusherConstants';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { entityTaggingsActions } from '../entityTaggings/actions';
import { entityTaggingsEpicBindings, entityTaggingsSelectors } from '../entityTaggings/slice';
import { entityWatchersActions } from '../entityWatchers/actions';
import { entityWatchersEpicBindings, entityWatchersSelectors } from '../entityWatchers/slice';
import { organizationsActions } from '../organizations/actions';
import { spacesActions } from '../spaces/actions';
import { tagsActions } from './actions';
import { tagsEpicBindings, tagsSelectors } from './slice';

const TAGS = 'TagApiService.getTags';
const RECORD_TAGS = 'EntityApiService.getTags';
const SAVE_TAGS = 'EntityApiService.updateTags';
const WATCHERS = 'EntityApiService.updateWatchers';

const tag = (id: string, fields: Partial<Tag> = {}): Tag => ({
  id,
  name: id,
  path: id,
  scope: ['engage'],
  isActive: true,
  spaceIds: null,
  ...fields,
});

const createWorkspace = () => {
  const workspace = createTestWorkspace({
    tags: tagsEpicBindings,
    entityTaggings: entityTaggingsEpicBindings,
    entityWatchers: entityWatchersEpicBindings,
  });
  workspace.dispatch(organizationsActions.setCurrentItemId('o'));
  return workspace;
};

it('shows the tags of the current organization only, however late an answer comes', () => {
  const { dispatch, answer, waiting, read } = createWorkspace();
  dispatch(organizationsActions.setCurrentItemId('p'));
  expect(waiting(TAGS)).toEqual([['p']]);
  expect(read(tagsSelectors.stateLoading)).toBe(true);
  answer(TAGS, [tag('refund')]);
  dispatch(tagsActions.fetchItems('p'));
  expect(waiting(TAGS)).toEqual([]);
  expect(read(tagsSelectors.engageTags).map(({ id }) => id)).toEqual(['refund']);
});

it('offers a tag where it belongs, and finds its parent everywhere', () => {
  const { dispatch, answer, read } = createWorkspace();
  answer(TAGS, [tag('parent', { spaceIds: ['b'] }), tag('child', { parentId: 'parent' })]);
  dispatch(spacesActions.setCurrentItemId('a'));
  expect(read(tagsSelectors.active).map(({ id }) => id)).toEqual(['child']);
  expect(read(tagsSelectors.parentTag('child'))?.id).toBe('parent');
});

it('reads the tags of a held record again when someone changes them', () => {
  const { dispatch, answer, emit, waiting, read } = createWorkspace();
  dispatch(entityTaggingsActions.upsertOne({ id: 'post', taggings: [] }), entityTaggingsActions.syncInit());
  dispatch(spacesActions.setCurrentItemId('a'));
  emit('space a', PusherConstants.TAGGING_UPDATED_EVENT_NAME, { entity: 'other' });
  emit('space a', PusherConstants.TAGGING_UPDATED_EVENT_NAME, { entity: 'post' });
  expect(waiting(RECORD_TAGS)).toEqual([['post']]);
  answer(RECORD_TAGS, [{ tagId: 'refund' }]);
  expect(read(entityTaggingsSelectors.tagIdsByEntityRef('post'))).toEqual(['refund']);
  dispatch(entityTaggingsActions.syncCancel());
  emit('space a', PusherConstants.TAGGING_UPDATED_EVENT_NAME, { entity: 'post' });
  expect(waiting(RECORD_TAGS)).toEqual([]);
});

it('shows chosen tags at once, so that the next choice starts from them, and takes refused ones back', () => {
  const { answer, dispatch, read, refuse, waiting } = createWorkspace();
  const save = (...tags: string[]) => entityTaggingsActions.updateItem({ id: 'contact', tags });
  const shown = () => read(entityTaggingsSelectors.tagIdsByEntityRef('contact'));
  dispatch(save('vip'));
  expect(shown()).toEqual(['vip']);
  dispatch(save('vip', 'refund'));
  expect(waiting(SAVE_TAGS)).toEqual([['contact', ['vip']]]);
  answer(SAVE_TAGS, [{ tagId: 'vip' }]);
  expect(shown()).toEqual(['vip', 'refund']);
  refuse(SAVE_TAGS, new ApiError({ status: 500 }));
  expect(shown()).toEqual(['vip']);
});

it('sends the last of two quick saves although the organization was left, and keeps nothing of it', () => {
  const { dispatch, answer, waiting, state } = createWorkspace();
  const save = (name: string) => entityWatchersActions.updateItem({ id: 'post', watchers: [name] });
  dispatch(save('kim'), save('lee'), organizationsActions.setCurrentItemId('p'));
  expect(waiting(WATCHERS)).toEqual([['post', ['lee']]]);
  answer(WATCHERS, ['lee']);
  expect(state().entityWatchers.ids).toEqual([]);
});

it('saves the watchers of two records side by side, also while the space changes', () => {
  const { dispatch, answer, waiting, read } = createWorkspace();
  dispatch(
    entityWatchersActions.updateItem({ id: 'post', watchers: ['kim'] }),
    entityWatchersActions.updateItem({ id: 'asset', watchers: ['lee'] }),
    spacesActions.setCurrentItemId('b'),
  );
  expect(waiting(WATCHERS)).toHaveLength(2);
  answer(WATCHERS, ['lee']);
  answer(WATCHERS, ['kim']);
  expect(read(entityWatchersSelectors.watchersByEntityRef('post'))).toEqual(['kim']);
});
