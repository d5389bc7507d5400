import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { spacesActions } from '../spaces/actions';
import { spacePrefsActions } from './actions';
import { spacePrefsSelectors } from './slice';

const { clearEngageReply, updateComposeValue, updateEngageReply } = spacePrefsActions;
const draft = JSON.stringify({ text: '下書き' });

it('keeps the drafts of each space apart', () => {
  const { dispatch, read } = createTestWorkspace({});
  dispatch(
    spacesActions.setCurrentItemId('a'),
    updateComposeValue({ spaceId: 'a', data: { composeValueV2: draft } }),
    updateEngageReply({ spaceId: 'a', id: 'c1', data: { text: 'one', media: [] } }),
    updateEngageReply({ spaceId: 'a', id: 'c1', data: { text: 'two' } }),
    clearEngageReply({ spaceId: 'b', id: 'c1' }),
  );
  const ofA = read(spacePrefsSelectors.currentItem);
  expect(ofA).toEqual({ id: 'a', composeValueV2: draft, engageReplies: { c1: { text: 'two' } } });

  dispatch(clearEngageReply({ spaceId: 'a', id: 'unknown' }));
  expect(read(spacePrefsSelectors.currentItem)).toBe(ofA);
  dispatch(spacesActions.setCurrentItemId('b'));
  expect(read(spacePrefsSelectors.currentItem)).toEqual({ id: 'b', engageReplies: {} });
});
