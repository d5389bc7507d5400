import { BehaviorSubject, map, NEVER, type Observable, of, Subject, skip } from 'rxjs';
import type { StoreAction } from '@/store/core/actions';
import { organizationEntityActions } from '@/store/core/contextActions';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import { PusherConstants } from '@/store/core/realtime/PusherConstants';
import { associatedMessagesActions } from '@/store/engage/associatedMessages/actions';
import { associatedMessagesEpics } from '@/store/engage/associatedMessages/epics';
import { contactsActions } from '@/store/engage/contacts/actions';
import { contactsEpics } from '@/store/engage/contacts/epics';
import { inboxCollisionsActions } from '@/store/engage/inboxCollisions/actions';
import { inboxCollisionsEpics } from '@/store/engage/inboxCollisions/epics';
import { macrosActions } from '@/store/engage/macros/actions';
import { macrosEpics } from '@/store/engage/macros/epics';
import { projectSectionsActions } from '@/store/projects/projectSections/actions';
import { projectSectionsEpics } from '@/store/projects/projectSections/epics';
import { projectsActions } from '@/store/projects/projects/actions';
import { projectsEpics } from '@/store/projects/projects/epics';
import { plannerPostsActions } from '@/store/publish/plannerPosts/actions';
import { plannerViewsActions } from '@/store/publish/plannerViews/actions';
import { plannerViewsEpics } from '@/store/publish/plannerViews/epics';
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

const thread = { projectId: 'p', sectionId: 's', conversationId: 'c' };
const heldThread = { id: 'c', messageIds: ['m'], paging: { cursor: {} } };
const approvals = {
  currentItemId: 'approval',
  entities: { approval: { id: 'approval', postIds: [] } },
  sortOptions: {},
};
const macros = { revision: 0, organizationId: 'o' };
const readMacros = macrosActions.fetchItems('s');

// What this app does beside it, to miss nothing, would surprise them.
it.each<[string, (action$: Observable<StoreAction>) => Observable<StoreAction>, StoreAction[], string[]]>([
  [
    'a page of approvals that a decision comes before ends',
    (action$) =>
      plannerViewsEpics.fetchPostsByView(
        action$,
        of('s'),
        of(approvals) as never,
        {
          getPostsByView: () => NEVER,
        } as never,
      ),
    [
      plannerViewsActions.fetchPostsByView({}),
      plannerPostsActions.approveItem.success(
        { id: 'a', type: 'post', spaceId: 's' },
        plannerPostsActions.approveItem('a'),
      ),
    ],
    [plannerViewsActions.setViewLoading.type, plannerViewsActions.setViewLoading.type],
  ],
  [
    'a changed message of a project has newer ones read',
    (action$) => {
      const on = (eventName: string) =>
        eventName === 'messageUpdated' ? of({ eventName, data: { id: 'm' } }) : NEVER;
      const service = { engageChannel: () => of({}), on };
      const threadById = () => of(heldThread) as never;
      return projectSectionsEpics.syncSectionThreadMessages(action$, service as never, of('s'), threadById);
    },
    [projectSectionsActions.syncSectionThreadInit(thread)],
    [projectSectionsActions.fetchSectionConversationMessages.type],
  ],
  [
    'a conversation of a project that is opened again is not read for that',
    projectSectionsEpics.refreshSectionConversation,
    [
      projectSectionsActions.syncSectionThreadInit(thread),
      projectSectionsActions.syncSectionThreadCancel(thread),
      projectSectionsActions.syncSectionThreadInit(thread),
    ],
    [],
  ],
  [
    'projects come from a service that does no more than list them',
    (action$) =>
      projectsEpics.fetchItems(action$, of({ currentItemId: 'open' }) as never, { getAll: () => of([]) }),
    [projectsActions.fetchItems({ spaceId: 's' })],
    [
      projectsActions.stateLoading.type,
      projectsActions.fetchItems.success.type,
      projectsActions.stateLoaded.type,
      projectsActions.stateLoading.type,
    ],
  ],
  [
    'macros of an organization that was left are told nobody',
    (action$) => {
      const state = { ...macros, requests: { 'list:space:s': { action: readMacros, revision: 0 } } };
      const fetchItems = () =>
        action$.pipe(
          skip(1),
          map(() => []),
        );
      return macrosEpics.fetchItems(action$, of(state) as never, { fetchItems } as never);
    },
    [readMacros, organizationEntityActions.setCurrentItemId('other'), macrosActions.fetchActiveSpaceItems()],
    [],
  ],
])('%s, and no more follows', (_what, epic, starts, told) => {
  jest.useFakeTimers();
  const action$ = new Subject<StoreAction>();
  const types: string[] = [];
  epic(action$).subscribe(({ type }) => types.push(type));
  for (const start of starts) action$.next(start);
  jest.advanceTimersByTime(1_000);
  jest.useRealTimers();
  expect(types).toEqual(told);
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
