import { type Observable, of, Subject } from 'rxjs';
import type { StoreAction } from '@/store/core/actions';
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
