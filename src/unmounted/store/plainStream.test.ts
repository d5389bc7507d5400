import { BehaviorSubject, type Observable, of, Subject } from 'rxjs';
import type { StoreAction } from '@/store/core/actions';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import { PusherConstants } from '@/store/core/realtime/PusherConstants';
import { associatedMessagesActions } from '@/store/engage/associatedMessages/actions';
import { associatedMessagesEpics } from '@/store/engage/associatedMessages/epics';
import { contactsActions } from '@/store/engage/contacts/actions';
import { contactsEpics } from '@/store/engage/contacts/epics';
import { inboxCollisionsActions } from '@/store/engage/inboxCollisions/actions';
import { inboxCollisionsEpics } from '@/store/engage/inboxCollisions/epics';
import { entityStoriesActions } from '@/store/workspace/entityStories/actions';
import { entityStoriesEpics } from '@/store/workspace/entityStories/epics';
import { onlineMembersActions } from '@/store/workspace/onlineMembers/actions';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { spacesEpics } from '@/store/workspace/spaces/epics';
import { tagsActions } from '@/store/workspace/tags/actions';
import { tagsEpics } from '@/store/workspace/tags/epics';
import { linkPresetsActions } from './linkPresets/actions';
import { linkPresetsEpics } from './linkPresets/epics';
import { createLinkPresetsReducer } from './linkPresets/reducer';
import { notificationItemsActions } from './notificationItems/actions';
import { notificationItemsEpics } from './notificationItems/epics';
import { createNotificationItemsReducer } from './notificationItems/reducer';
import { NOTIFICATION_ITEMS_INITIAL_EXTRA_STATE } from './notificationItems/state';
import { reportsActions } from './reports/actions';
import { reportsEpics } from './reports/epics';

// Other hosts run the epics on streams of their own, which tell actions and nothing else.

const presence = { members: { u1: {} }, me: { id: 'u1' } };
const pusher = {
  spaceChannel: () => of({}),
  on: (eventName: string) =>
    eventName === PusherConstants.PUSHER_SUBSCRIPTION_SUCCESS ? of({ eventName, data: presence }) : of(),
};
const view = { data: { conversationId: 'c1', collisionType: 0 }, metadata: { user_id: 'u2' } };

it.each<[string, (action$: Observable<StoreAction>) => Observable<StoreAction>, StoreAction, string]>([
  [
    'the notes of a record',
    (action$) => entityStoriesEpics.fetchItem(action$, { getEntityStories: () => of([]) } as never),
    entityStoriesActions.fetchItem('p1'),
    entityStoriesActions.fetchItem.success.type,
  ],
  [
    'the tags of an organization',
    (action$) =>
      tagsEpics.fetchItems(action$, of({ ids: [], entities: {} }), { getTags: () => of([]) } as never),
    tagsActions.fetchItems('o1'),
    tagsActions.fetchItems.success.type,
  ],
  [
    'who is online',
    (action$) => spacesEpics.syncInit(action$, pusher as never, of('s1')),
    spacesActions.syncInit('s1'),
    onlineMembersActions.upsertMany.type,
  ],
  [
    'a message',
    (action$) =>
      associatedMessagesEpics.fetchItem(action$, { fetchItem: (id: string) => of({ id }) } as never),
    associatedMessagesActions.fetchItem('m1'),
    associatedMessagesActions.fetchItem.success.type,
  ],
  [
    'the changed contact',
    (action$) => contactsEpics.updateItem(action$, { updateContact: (id: string) => of({ id }) } as never),
    contactsActions.updateItem({ id: 'c1', updates: {} }),
    contactsActions.updateItem.success.type,
  ],
  [
    'who looks at the same conversation',
    (action$) => {
      const service = { ...pusher, on: () => of(view) };
      return inboxCollisionsEpics.syncInit(action$, of('s1'), service as never, of('u1'), true);
    },
    inboxCollisionsActions.syncInit(),
    inboxCollisionsActions.addCollision.type,
  ],
])('a plain stream of actions brings %s', (_what, epic, start, answer) => {
  const action$ = new Subject<StoreAction>();
  const types: string[] = [];
  const running = epic(action$).subscribe(({ type }) => types.push(type));
  action$.next(start);
  running.unsubscribe();
  expect(types).toContain(answer);
});

it('a change of all notifications reads them again, also where nobody tells its outcome to the epic', () => {
  const adapter = createEntityAdapter<any>();
  const empty = adapter.getInitialState({ ...NOTIFICATION_ITEMS_INITIAL_EXTRA_STATE, organizationId: 'o' });
  const start = notificationItemsActions.updateAll({ organizationId: 'o', operation: 'clearAll' });
  const state$ = new BehaviorSubject(createNotificationItemsReducer(empty, adapter)(empty, start));
  const action$ = new Subject<StoreAction>();
  const types: string[] = [];
  notificationItemsEpics
    .updateAll(action$, state$, { clearAll: () => of(undefined) } as never)
    .subscribe(({ type }) => types.push(type));
  action$.next(start);
  const { fetchPage, fetchUnreadCount, updateAll } = notificationItemsActions;
  expect(types).toEqual([updateAll.success.type, fetchPage.type, fetchUnreadCount.type]);
});

it('each read of the reports is answered, but none brings back what a later one has replaced', () => {
  const asked: Subject<never[]>[] = [];
  const fetchItems = () => {
    asked.push(new Subject());
    return asked.at(-1);
  };
  const action$ = new Subject<StoreAction>();
  const answered: [start: number, isLate?: boolean][] = [];
  const starts = [0, 1, 2].map(() => reportsActions.fetchItems({ spaceId: 's', force: true }));
  reportsEpics
    .fetchItems(action$, of({}) as never, { fetchItems } as never)
    .subscribe(({ type, meta, isLate }) => {
      if (type === reportsActions.fetchItems.success.type) answered.push([starts.indexOf(meta), isLate]);
    });
  for (const start of starts) action$.next(start);
  for (const read of [0, 2, 1]) asked[read]!.next([]);
  expect(answered).toEqual([
    [0, undefined],
    [2, undefined],
    [1, true],
  ]);
});

it('a change that the slice has refused calls no service', () => {
  const adapter = createEntityAdapter<any>();
  const start = linkPresetsActions.createItem({ spaceId: 's', item: {} });
  const state = createLinkPresetsReducer(adapter.getInitialState(), adapter)(undefined, start);
  const action$ = new Subject<StoreAction>();
  const createPreset = jest.fn(() => of({}));
  linkPresetsEpics.createItem(action$, of(state), { createPreset } as never).subscribe();
  action$.next(start);
  expect(createPreset).not.toHaveBeenCalled();
});

it('an answer that nobody asked for ends no epic', () => {
  const action$ = new Subject<StoreAction>();
  const fetchItem = jest.fn((id: string) => of({ id }));
  associatedMessagesEpics.fetchItem(action$, { fetchItem } as never).subscribe();
  action$.next({
    type: associatedMessagesActions.fetchItem.success.type,
    payload: { id: 'm1' },
    meta: undefined,
  });
  action$.next(associatedMessagesActions.fetchItem('m2'));
  expect(fetchItem).toHaveBeenCalledWith('m2');
});
