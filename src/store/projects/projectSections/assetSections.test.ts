import { of, Subject } from 'rxjs';
import type { Asset } from '@/shared/records/asset';
import type { StoreAction } from '@/store/core/actions';
import { spaceEntityActions } from '@/store/core/contextActions';
import { reportWidgetsActions } from '@/unmounted/store/reportWidgets/actions';
import { assetsActions } from '../assets/actions';
import { projectSectionsActions } from './actions';
import { inSectionScope } from './assetSectionEpics';
import { projectSectionsEpics } from './epics';
import type { AssetsSectionEntity } from './sectionEntities';
import { projectSectionsReducer } from './slice';

const { fetchSectionAssets, fetchSectionWidgets } = projectSectionsActions;
const folders = {
  top: { id: 'top', parent: null },
  in: { id: 'in', parent: 'top' },
  other: { id: 'other', parent: null },
};

it.each([
  ['one level: the open folder', 'in', 'in', { folderId: 'top', view: 'folders' }, true],
  [
    'one level: not its own folder while another is open',
    'top',
    'in',
    { folderId: 'top', view: 'folders' },
    false,
  ],
  ['everything below the folder', 'in', null, { folderId: 'top', view: 'assets' }, true],
  ['nothing beside it', 'other', null, { folderId: 'top', view: 'assets' }, false],
  ['the top of the library counts everywhere', null, null, { folderId: 'top', view: 'assets' }, true],
  ['a section of the whole library', 'other', null, {}, true],
] as const)('an asset section shows %s', (_what, folderId, openFolderId, assets, isShown) =>
  expect(inSectionScope(folderId, { openFolderId }, assets, folders)).toBe(isShown),
);

const run = () => {
  const action$ = new Subject<StoreAction>();
  const sent: StoreAction[] = [];
  return {
    action$,
    sent,
    send: (...actions: StoreAction[]) => {
      for (const action of actions) action$.next(action);
    },
  };
};

const listed: AssetsSectionEntity = {
  id: 'section',
  projectId: 'p',
  type: 'assets',
  assetIds: ['held'],
  folderIds: [],
  pathIds: [],
  openFolderId: null,
  exhausted: true,
  loading: false,
  failed: false,
  stale: false,
};

describe('a change of an asset', () => {
  const held: Asset = { id: 'held', type: 'photo', folderId: 'top', isArchived: false };
  const assets = { folderId: 'top', view: 'assets' } as const;
  const project = { id: 'p', spaceId: 's', sections: [{ id: 'section', type: 'assets', assets }] };

  it.each([
    ['moved away', { ...held, folderId: 'other' }, 1],
    ['archived in place', { ...held, isArchived: true }, 1],
    ['renamed', { ...held, title: 'new' }, 0],
    ['new here', { ...held, id: 'new', folderId: 'in' }, 1],
    ['new elsewhere', { ...held, id: 'new', folderId: 'other' }, 0],
    ['new and archived', { ...held, id: 'new', isArchived: true }, 0],
  ])('%s', (_how, asset, count) => {
    const { action$, sent, send } = run();
    projectSectionsEpics
      .invalidateOnAssetMove(action$, of({ section: listed }), of({ held }), of(folders), of({ p: project }))
      .subscribe((action) => sent.push(action));
    const start = assetsActions.fetchItem(asset.id);
    send(start, assetsActions.fetchItem.success(asset, start));
    expect(sent).toEqual(
      Array(count).fill(
        projectSectionsActions.invalidateSectionAssets({ sectionId: 'section', projectId: 'p' }),
      ),
    );
  });
});

it('a further page of assets joins the list, which stays out of date when it was', () => {
  const { action$, sent, send } = run();
  const answer = {
    data: [
      { id: 'held', type: 'photo' },
      { id: 'next', type: 'photo' },
    ],
  };
  projectSectionsEpics
    .fetchSectionAssets(action$, { getSectionAssets: () => of(answer) } as never)
    .subscribe((action) => sent.push(action));
  const start = fetchSectionAssets({ sectionId: 'section', projectId: 'p', request: { limit: 2, skip: 1 } });
  send(start);
  const success = sent.at(-1) as StoreAction;
  const state = [
    projectSectionsActions.setAll([listed]),
    start,
    projectSectionsActions.invalidateSectionAssets({ sectionId: 'section', projectId: 'p' }),
    success,
  ].reduce(projectSectionsReducer, undefined as never);
  expect(state.entities.section).toMatchObject({
    assetIds: ['held', 'next'],
    stale: true,
    exhausted: false,
    loading: false,
  });
});

it('a dashboard is listed once and by one request, and never in the next space', () => {
  const { action$, sent, send } = run();
  let answer$ = new Subject<{ id: string; sectionId: string }[]>();
  const getWidgets = jest.fn(() => answer$);
  const sectionLoaded = (id: string) => of(id === 'loaded');
  projectSectionsEpics
    .fetchSectionWidgets(action$, { getWidgets } as never, sectionLoaded)
    .subscribe((action) => sent.push(action));
  const wish = (sectionId: string) => fetchSectionWidgets({ sectionId, projectId: 'p' });
  send(wish('loaded'), wish('d'), wish('d'));
  expect(getWidgets.mock.calls).toEqual([['d']]);
  answer$.next([{ id: 'w', sectionId: 'd' }]);
  answer$.complete();
  expect(sent.map(({ type }) => type)).toEqual([
    projectSectionsActions.stateLoading.type,
    reportWidgetsActions.upsertMany.type,
    fetchSectionWidgets.success.type,
    projectSectionsActions.stateLoaded.type,
    projectSectionsActions.stateLoading.type,
  ]);

  answer$ = new Subject();
  sent.length = 0;
  send(wish('late'), spaceEntityActions.setCurrentItemId('s2'));
  expect([answer$.observed, sent.length]).toEqual([false, 1]);
});
