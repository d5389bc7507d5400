import { ApiError } from '@/api/http/ApiError';
import { categoriesActions } from './categories/actions';
import { mediasActions } from './medias/actions';
import { plannerPostsActions } from './plannerPosts/actions';
import { plannerViewsActions } from './plannerViews/actions';
import { postGroupsActions } from './postGroups/actions';

const { fetchItem, fetchItemFail, repostItemSuccess } = plannerPostsActions;
const { deleteFail } = postGroupsActions;

it.each([
  ['a verb of its own', repostItemSuccess, '@plannerPosts/repost/success'],
  [
    'a page is no answer to one request',
    plannerViewsActions.fetchPostsSuccess,
    '@plannerViews/fetchPostsSuccess',
  ],
  ['the only request that can be called off', mediasActions.uploadFileCancel, '@medias/uploadFile/cancel'],
  ['a reserved word', deleteFail, '@postGroups/delete/fail'],
  ['the usual case', categoriesActions.fetchItems, '@categories/fetchItems'],
])('%s', (_why, creator, type) => expect(creator.type).toBe(type));

it('answers a request with the very action that started it', () => {
  const start = fetchItem('p', { restart: true });
  expect(start).toEqual({ type: '@plannerPosts/fetchItem', payload: 'p', meta: { restart: true } });
  const error = new ApiError(new Error('no'));
  expect(fetchItemFail(error, start).meta).toBe(start);
});
