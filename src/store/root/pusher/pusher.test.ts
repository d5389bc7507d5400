import { NEVER, of, Subject } from 'rxjs';
import type { StoreAction } from '../../core/actions';
import type { PusherService } from '../../core/realtime/PusherService';
import { pusherActions } from '../../core/realtime/pusherActions';
import { spacesActions } from '../../workspace/spaces/actions';
import { pusherEpics } from './epics';

const enter = (id: string) => [
  `@pusher/subscribeSpace ${id}`,
  `@spaces/syncInit ${id}`,
  '@entityTaggings/syncInit',
  '@entityWatchers/syncInit',
  '@entityStories/syncInit',
  '@asset/syncInit',
];
const leave = (id: string) => [
  `@pusher/unsubscribeSpace ${id}`,
  `@spaces/syncCancel ${id}`,
  '@entityTaggings/syncCancel',
  '@entityWatchers/syncCancel',
  '@entityStories/syncCancel',
  '@asset/syncCancel',
];

it.each([
  ['a first space', ['a'], enter('a')],
  ['another one', ['a', 'b'], [...enter('a'), ...leave('a'), ...enter('b')]],
  ['the same one again', ['a', 'a'], [...enter('a'), ...enter('a')]],
  ['none, then a first one', ['a', undefined, 'a'], [...enter('a'), ...leave('a'), ...enter('a')]],
])('the live updates follow the space: %s', (_what, spaceIds, expected) => {
  const action$ = new Subject<StoreAction>();
  const sent: string[] = [];
  pusherEpics
    .selectActiveSpace(action$)
    .subscribe(({ type, payload }) => sent.push(payload === undefined ? type : `${type} ${payload}`));
  for (const id of spaceIds) action$.next(spacesActions.setCurrentItemId(id));
  expect(sent).toEqual(expected);
});

it('joins the latest space although the channel of an earlier one never comes, or is refused', () => {
  const action$ = new Subject<StoreAction>();
  const channels = [
    () => NEVER,
    () => {
      throw new Error('refused');
    },
    () => of({}),
  ];
  const spaceChannel = jest.fn(() => channels.shift()?.());
  pusherEpics.subscribeSpace(action$, { spaceChannel } as unknown as PusherService).subscribe();
  for (const id of ['a', undefined, 'b', 'c']) action$.next(pusherActions.subscribeSpace(id));
  expect(spaceChannel.mock.calls).toEqual([['a'], ['b'], ['c']]);
});
