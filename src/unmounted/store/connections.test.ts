/*
 * Runs the slices of connected services, tasks, the contacts page and the activity log in a test
 * workspace, with their real actions, epics and reducers. API calls stay open until the test
 * settles them: it dispatches a wish, looks at `waiting` or `sentCount` to see what was asked,
 * then calls `answer` or `refuse` and checks what is held or read. Calls are named by service and
 * method. Each test opens a workspace of its own, so none depends on what another has stored.
 */
import { EntityApiService } from '@/api/commonServices';
import {
  CrmIntegrationConnectionApiService,
  CrmIntegrationContactApiService,
  CrmIntegrationServiceApiService,
} from '@/api/crmServices';
import { ContactApiService } from '@/api/engageServices';
import { MsTeamConnectorsApiService } from '@/api/msTeamConnectorServices';
import { TaskApiService } from '@/api/publishServices';
import { SlackTeamApiService } from '@/api/slackServices';
import { StorageAppApiService } from '@/api/storageAppServices';
import { refusal } from '@/api/testing/refusal';
import { bindEpic, service, watch, watchEach } from '@/store/core/bindEpic';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import { currentSpaceId$ } from '@/store/core/operators';
import { contactsActions } from '@/store/engage/contacts/actions';
import { contactsSelectors } from '@/store/engage/contacts/slice';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { storiesSelectors } from '@/store/workspace/stories/slice';
import { userActions } from '@/store/workspace/user/actions';
import { activityLogsActions } from './activityLogs/actions';
import { activityLogsEpics } from './activityLogs/epics';
import { createActivityLogsReducer } from './activityLogs/reducer';
import { ActivityLogsSelectors } from './activityLogs/selectors';
import { bindAll } from './bindAllForTests';
import { contactsPageActions } from './contactsPage/actions';
import { contactsPageEpics } from './contactsPage/epics';
import { createContactsPageReducer } from './contactsPage/reducer';
import { ContactsPageSelectors } from './contactsPage/selectors';
import { crmIntegrationConnectionsActions } from './crmIntegrationConnections/actions';
import { crmIntegrationConnectionsEpics } from './crmIntegrationConnections/epics';
import { createCrmIntegrationConnectionsReducer } from './crmIntegrationConnections/reducer';
import { crmIntegrationObjectFieldsActions } from './crmIntegrationObjectFields/actions';
import { crmIntegrationObjectFieldsEpics } from './crmIntegrationObjectFields/epics';
import { createCrmIntegrationObjectFieldsReducer } from './crmIntegrationObjectFields/reducer';
import { CrmIntegrationObjectFieldsSelectors } from './crmIntegrationObjectFields/selectors';
import { crmIntegrationObjectsActions } from './crmIntegrationObjects/actions';
import { crmIntegrationObjectsEpics } from './crmIntegrationObjects/epics';
import { createCrmIntegrationObjectsReducer } from './crmIntegrationObjects/reducer';
import { CrmIntegrationObjectsSelectors } from './crmIntegrationObjects/selectors';
import { crmIntegrationServicesActions } from './crmIntegrationServices/actions';
import { crmIntegrationServicesEpics } from './crmIntegrationServices/epics';
import { createCrmIntegrationServicesReducer } from './crmIntegrationServices/reducer';
import { msTeamConnectorsActions } from './msTeamConnectors/actions';
import { msTeamConnectorsEpics } from './msTeamConnectors/epics';
import { createMsTeamConnectorsReducer } from './msTeamConnectors/reducer';
import { slackTeamsActions } from './slackTeams/actions';
import { slackTeamsEpics } from './slackTeams/epics';
import { createSlackTeamsReducer } from './slackTeams/reducer';
import { storageAppsActions } from './storageApps/actions';
import { storageAppsEpics } from './storageApps/epics';
import { createStorageAppsReducer } from './storageApps/reducer';
import { StorageAppsSelectors } from './storageApps/selectors';
import { tasksActions } from './tasks/actions';
import { tasksEpics } from './tasks/epics';
import { createTasksReducer } from './tasks/reducer';

/**
 * Adapter and initial state are shared by all the reducers below. They have to return new objects,
 * for a change made in place would reach the other slices and tests.
 */
const adapter = createEntityAdapter<any>();
const emptyState: any = adapter.getInitialState({ loading: false, loaded: false });

/**
 * The name must be the key under which `open` mounts the reducer, or the selectors find undefined.
 */
const slice = (name: string) => (state: any) => state[name];
/**
 * Also gets the selectors of the contacts slice, because the page shows contacts as they stand
 * there and not as they were read.
 */
const contactsPage = new ContactsPageSelectors(slice('contactsPage'), contactsSelectors);
const activityLogs = new ActivityLogsSelectors(slice('activityLogs'), storiesSelectors);
const storageApps = new StorageAppsSelectors(slice('storageApps'));
const objectFields = new CrmIntegrationObjectFieldsSelectors(slice('objectFields'));
const objects = new CrmIntegrationObjectsSelectors(slice('objects'));

/** The wish for the current space, the read of its list, and the writes each have inputs of their own. */
const bindLists = (epics: Record<string, unknown>, name: string, api: any) => {
  // Whatever is left after these two counts as a write and is given the API alone. An epic that
  // needs other inputs has to be taken out here. Where a set has no `fetchActiveSpaceItems`,
  // spreading undefined adds nothing.
  const { fetchActiveSpaceItems, fetchItems, ...writes } = epics;
  return {
    ...(fetchActiveSpaceItems ? bindAll({ fetchActiveSpaceItems }, currentSpaceId$) : undefined),
    ...bindAll({ fetchItems }, watch(slice(name)), service(api)),
    ...bindAll(writes, service(api)),
  };
};

const open = () => {
  // `bindAll` hands the same inputs to all its epics. `fetchItemFields` also watches the record
  // held under an id, so it is bound on its own.
  const { fetchItemFields, ...fieldWrites } = crmIntegrationObjectFieldsEpics;
  const fieldsApi = service(CrmIntegrationConnectionApiService);
  const host = createTestWorkspace(
    {
      connections: bindLists(
        crmIntegrationConnectionsEpics,
        'connections',
        CrmIntegrationConnectionApiService,
      ),
      services: bindLists(crmIntegrationServicesEpics, 'services', CrmIntegrationServiceApiService),
      connectors: bindLists(msTeamConnectorsEpics, 'connectors', MsTeamConnectorsApiService),
      teams: bindLists(slackTeamsEpics, 'teams', SlackTeamApiService),
      storageApps: bindLists(storageAppsEpics, 'storageApps', StorageAppApiService),
      tasks: bindAll(tasksEpics, service(TaskApiService)),
      contactsPage: bindLists(contactsPageEpics, 'contactsPage', ContactApiService),
      activityLogs: bindLists(activityLogsEpics, 'activityLogs', EntityApiService),
      objectFields: {
        fetchItemFields: bindEpic(
          fetchItemFields,
          watchEach((id: any) => objectFields.itemById(id)),
          fieldsApi,
        ),
        ...bindAll(fieldWrites, fieldsApi),
      },
      objects: bindAll(
        crmIntegrationObjectsEpics,
        watchEach((id: any) => objects.itemById(id)),
        service(CrmIntegrationContactApiService),
      ),
    },
    {
      unmounted: {
        connections: createCrmIntegrationConnectionsReducer(emptyState, adapter) as any,
        services: createCrmIntegrationServicesReducer(emptyState, adapter) as any,
        connectors: createMsTeamConnectorsReducer(emptyState, adapter) as any,
        teams: createSlackTeamsReducer(emptyState, adapter) as any,
        storageApps: createStorageAppsReducer(emptyState, adapter) as any,
        tasks: createTasksReducer(emptyState, adapter) as any,
        contactsPage: createContactsPageReducer(emptyState, adapter) as any,
        activityLogs: createActivityLogsReducer(emptyState, adapter) as any,
        objectFields: createCrmIntegrationObjectFieldsReducer(emptyState, adapter) as any,
        objects: createCrmIntegrationObjectsReducer(emptyState, adapter) as any,
      },
    },
  );
  // Looks the state up anew at each call, so it can be used before and after a dispatch. `ids`
  // keeps the stored order, which several tests compare.
  const held = (name: string) => (host.state() as any)[name];
  return { ...host, held, ids: (name: string) => held(name).ids };
};

/**
 * For tests that need a current space from the start. Those that check what happens without one
 * use `open`.
 */
const openInSpace = () => {
  const host = open();
  host.dispatch(spacesActions.setCurrentItemId('s'));
  return host;
};

// Four slices under the same rules. A row holds the slice's key in `open`, its actions and the
// call that reads its list, so a further slice that keeps these rules needs just one more row.
describe.each([
  ['connections', crmIntegrationConnectionsActions, 'CrmIntegrationConnectionApiService.getIntegrations'],
  ['services', crmIntegrationServicesActions, 'CrmIntegrationServiceApiService.fetchAvailableServices'],
  ['connectors', msTeamConnectorsActions, 'MsTeamConnectorsApiService.getTeamConnectors'],
  ['teams', slackTeamsActions, 'SlackTeamApiService.getTeams'],
])('the %s of a space', (name, { fetchActiveSpaceItems }: any, LIST) => {
  it('are read once, again after a refusal, and none without a space', () => {
    const { answer, dispatch, held, ids, refuse, sentCount, waiting } = open();
    dispatch(fetchActiveSpaceItems());
    // Without a current space the wish sends nothing at all, not even a call with an undefined id.
    expect(sentCount(LIST)).toBe(0);

    dispatch(spacesActions.setCurrentItemId('s'), fetchActiveSpaceItems(), fetchActiveSpaceItems());
    // Two wishes in a row make one call, as the second comes while the first is still being read.
    expect(waiting(LIST)).toEqual([['s']]);
    refuse(LIST, refusal(500));
    // `loaded` has to stay false after a refusal, since that is what lets the next wish ask again.
    expect(held(name)).toMatchObject({ loading: false, loaded: false });

    dispatch(fetchActiveSpaceItems());
    answer(LIST, [{ id: 'b' }, { id: 'a' }]);
    dispatch(fetchActiveSpaceItems());
    // The order of the answer is kept: b before a, not sorted.
    expect(ids(name)).toEqual(['b', 'a']);
    // The two calls are the refused one and the answered one. The last wish finds the list loaded
    // and sends nothing.
    expect(sentCount(LIST)).toBe(2);
  });

  it('never show in another one', () => {
    const { answer, dispatch, ids, waiting } = openInSpace();
    dispatch(fetchActiveSpaceItems(), spacesActions.setCurrentItemId('s2'));
    // The change of space has ended the read for s, so its answer can no longer arrive among the
    // records of s2.
    expect(waiting(LIST)).toEqual([]);
    dispatch(fetchActiveSpaceItems());
    answer(LIST, [{ id: 'of s2' }]);
    expect(ids(name)).toEqual(['of s2']);
  });
});

it('an updated team shows although it was not listed, an updated connector does not', () => {
  const { answer, dispatch, ids } = openInSpace();
  // Neither list has been read at this point, so both updates concern a record that is not held.
  // The team is inserted, while the connector's answer is dropped.
  dispatch(slackTeamsActions.updateItem({ id: 'a', item: {} }));
  dispatch(msTeamConnectorsActions.updateItem({ id: 'a', item: {} }));
  answer('SlackTeamApiService.update', { id: 'a' });
  answer('MsTeamConnectorsApiService.update', { id: 'a' });
  expect([ids('teams'), ids('connectors')]).toEqual([['a'], []]);

  dispatch(msTeamConnectorsActions.createItem({ spaceId: 's', item: {} }));
  answer('MsTeamConnectorsApiService.add', { id: 'new' });
  // Removing all spaces empties the teams but leaves the connectors alone. The connector created
  // just before is there to show the difference.
  dispatch(spacesActions.removeAll());
  expect([ids('teams'), ids('connectors')]).toEqual([[], ['new']]);
});

it('the outcome of a write that comes in another space changes nothing there', () => {
  const { answer, dispatch, ids } = openInSpace();
  // Both writes start in s, and the space changes before either is answered.
  dispatch(
    tasksActions.createItem({ spaceId: 's', item: {} }),
    slackTeamsActions.updateItem({ id: 'a', item: {} }),
    spacesActions.setCurrentItemId('s2'),
  );
  // Unlike a list read, a write is still open after the change of space, or `answer` would throw.
  // What it brings is ignored, though, and both slices stay empty.
  answer('TaskApiService.createItem', { id: 'of s' });
  answer('SlackTeamApiService.update', { id: 'a' });
  expect([ids('tasks'), ids('teams')]).toEqual([[], []]);
});

describe('storage apps', () => {
  const ACCOUNT = 'StorageAppApiService.getAppAccount';
  const { fetchItem, fetchItems, removeItem } = storageAppsActions;

  it('count as connected while they have an account, and are forgotten with the member', () => {
    // No space is set here: the apps are read without one, and they go when the member logs out.
    const { answer, dispatch, ids, read } = open();
    dispatch(fetchItems());
    answer(ACCOUNT, { name: 'Mio' });
    expect(read(storageApps.connectedApps)).toEqual(['dropbox']);
    dispatch(fetchItem('dropbox'));
    answer(ACCOUNT, null);
    // An account of null means not connected, but the app stays among the entities. That is why
    // `connectedApps` is empty while the ids still hold dropbox.
    expect([read(storageApps.connectedApps), ids('storageApps')]).toEqual([[], ['dropbox']]);

    dispatch(userActions.logout());
    expect(ids('storageApps')).toEqual([]);
    dispatch(fetchItems());
    answer(ACCOUNT, { name: 'Ren' });
    dispatch(removeItem('dropbox'));
    answer('StorageAppApiService.remove', undefined);
    // A removal takes the entity away altogether, where a null account merely disconnects it.
    expect(ids('storageApps')).toEqual([]);
  });

  it('a name that is none is never asked for', () => {
    const { actions, dispatch, sentCount } = open();
    // The casts get a string past the type that lists the known apps, so that the check made at
    // run time is what is tested.
    dispatch(fetchItem('../users/me' as never), removeItem('../users/me' as never));
    // Counts can't be negative, so a sum of 0 proves that neither call was sent.
    expect(sentCount(ACCOUNT) + sentCount('StorageAppApiService.remove')).toBe(0);
    // The refused removal still ends in its fail action. It is looked for among the last three
    // actions, so its exact place doesn't matter.
    expect(actions.slice(-3).map(({ type }) => type)).toContain(removeItem.fail.type);
  });
});

it('a task that was never listed is read, but not changed into being', () => {
  const { answer, dispatch, held, ids } = openInSpace();
  const task = { spaceId: 's', id: 'a' };
  // The task isn't held yet, so the patch finds nothing to change and its answer must not create
  // an entry.
  dispatch(tasksActions.patchItem({ ...task, item: { title: 'x' } }));
  answer('TaskApiService.patchItem', { id: 'a', title: 'x' });
  expect(ids('tasks')).toEqual([]);
  dispatch(tasksActions.fetchItem(task));
  answer('TaskApiService.fetchItem', { id: 'a', title: 'x', isDone: true });
  dispatch(tasksActions.patchItem({ ...task, item: { title: 'y' } }));
  answer('TaskApiService.patchItem', { id: 'a', title: 'y' });
  // `isDone` comes from the earlier read and the title from the patch, which shows that a patch's
  // answer is merged into the held task and does not replace it.
  expect(held('tasks').entities.a).toEqual({ id: 'a', title: 'y', isDone: true });
  dispatch(tasksActions.deleteItem(task));
  answer('TaskApiService.deleteItem', undefined);
  expect(ids('tasks')).toEqual([]);
});

describe('the contacts page', () => {
  const PAGE = 'ContactApiService.fetchContacts';
  const { fetchItems, updateFilters } = contactsPageActions;
  // Ids run on from `from`: page(0, 50) gives c0 to c49, and page(50, 1) gives c50 alone. The name
  // serves to tell a contact as it was read from one changed later.
  const page = (from: number, count: number) =>
    Array.from({ length: count }, (_, i) => ({ id: `c${from + i}`, name: 'before' }));

  it('goes on until a page is short, and shows the contacts as they are now', () => {
    const { answer, dispatch, read, refuse, sentCount, waiting } = openInSpace();
    dispatch(updateFilters({ spaceId: 's', filters: { name: 'M' } }));
    // Fifty contacts fill the limit of 50, so another page may follow. The next call skips these
    // fifty and keeps the filters.
    answer(PAGE, page(0, 50));
    dispatch(fetchItems('s'));
    expect(waiting(PAGE)).toEqual([['s', { filters: { name: 'M' }, skip: 50, limit: 50 }]]);
    refuse(PAGE, refusal(500));
    dispatch(fetchItems('s'));
    // A page of one is shorter than the limit and ends the list.
    answer(PAGE, page(50, 1));
    dispatch(fetchItems('s'));
    // Three calls for four wishes: the first page, the refused second one and its repetition. The
    // last wish sends nothing because the list is complete.
    expect(sentCount(PAGE)).toBe(3);

    dispatch(contactsActions.updateOne({ id: 'c50', changes: { name: 'now' } as object }));
    // The change was made in the contacts slice and shows through here without another read of the
    // page.
    expect(read(contactsPage.all).at(-1)).toMatchObject({ id: 'c50', name: 'now' });
    // `last` keeps the contact as the page brought it, so the change does not reach it.
    expect(read(contactsPage.last)).toMatchObject({ name: 'before' });
    dispatch(contactsActions.removeOne('c0'));
    // Of the 51 contacts read, c0 to c50, the removed one no longer shows.
    expect(read(contactsPage.all)).toHaveLength(50);
  });

  it('a new filter starts afresh, whatever still runs', () => {
    const { answer, dispatch, held, waiting } = openInSpace();
    dispatch(fetchItems('s'), updateFilters({ spaceId: 's', filters: 'new' }));
    // The read without the filter has been dropped and just the filtered one waits, from the start
    // of the list. Were both open, contacts that don't match could be mixed in.
    expect(waiting(PAGE)).toEqual([['s', { filters: 'new', skip: 0, limit: 50 }]]);
    answer(PAGE, page(0, 2));
    expect(held('contactsPage')).toMatchObject({ ids: ['c0', 'c1'], loading: false, loadedOnce: true });
  });
});

describe('the activity log', () => {
  const PAGE = 'EntityApiService.getSpaceStories';
  const { fetchActiveSpaceItems, updateFilters } = activityLogsActions;
  // The actor comes inside the story. The test reads his name back through the selector, so it
  // must still be there after storing.
  const story = (id: string): any => ({ id, actor: { id: 'u', name: 'Mio' } });

  it('goes from page to page until none follows', () => {
    const { answer, dispatch, held, read, sentCount, waiting } = openInSpace();
    dispatch(updateFilters({ spaceId: 's', filters: 'mine' }));
    answer(PAGE, { data: [story('b')], meta: { after: 'x' } });
    dispatch(fetchActiveSpaceItems());
    // The `after` of the first answer comes back as the cursor, together with the filters set at
    // the start, which the wish itself doesn't carry.
    expect(waiting(PAGE)).toEqual([['s', 'mine', { cursor: { after: 'x' } }]]);
    // The page repeats story b, which must not be listed twice. Its meta has no `after`, so
    // nothing follows and the next wish sends no call.
    answer(PAGE, { data: [story('b'), story('a')], meta: { before: 'y' } });
    dispatch(fetchActiveSpaceItems());
    expect(sentCount(PAGE)).toBe(2);
    expect(read(activityLogs.all).map(({ id, actor }) => [id, (actor as any).name])).toEqual([
      ['b', 'Mio'],
      ['a', 'Mio'],
    ]);

    dispatch(updateFilters({ spaceId: 's', filters: 'all' }));
    // New filters begin at the first page: the cursor is undefined, as one from the former list
    // would not fit.
    expect(waiting(PAGE)).toEqual([['s', 'all', undefined]]);
    // The old stories are gone as soon as the filters change, before any answer, so they never
    // stand under the new ones.
    expect(held('activityLogs')).toMatchObject({ ids: [], loaded: false, loading: true });
  });
});

describe('fields of linked records', () => {
  const { fetchItemFields, reorderItemFields, updateItemField } = crmIntegrationObjectFieldsActions;
  const FIELDS = 'CrmIntegrationConnectionApiService.getIntegrationConnectionObjectFields';
  const UPDATE = 'CrmIntegrationConnectionApiService.updateConnectionField';
  const contact = { integrationConnection: 'i', objectType: 'contact' as const };
  const field = (id: string, visible = true): any => ({ id, visible });

  // Starts with three loaded fields, one of them hidden. They are held under the connection and
  // the object type joined by a hyphen, here i-contact.
  const openLoaded = () => {
    const host = openInSpace();
    host.dispatch(fetchItemFields(contact));
    host.answer(FIELDS, [field('a'), field('b'), field('hidden', false)]);
    // Gives the ids in stored order and includes the hidden fields, in spite of its name.
    const shown = () => host.read(objectFields.fieldsById('i-contact')).map(({ id }) => id);
    return { ...host, shown };
  };

  it('keep their new order, with the hidden ones behind', () => {
    const { answer, dispatch, shown } = openLoaded();
    // The new order names the visible fields alone. The hidden one is left out of it and must end
    // up behind them, not be lost.
    dispatch(reorderItemFields({ ...contact, fields: [field('b'), field('a')] }));
    answer('CrmIntegrationConnectionApiService.reorderFields', undefined);
    expect(shown()).toEqual(['b', 'a', 'hidden']);
  });

  it('two fields changed at once are both changed', () => {
    const { answer, dispatch, read, waiting } = openLoaded();
    const hide = (id: string) => updateItemField({ ...contact, id, visible: false, isReadOnly: false });
    dispatch(hide('a'), hide('b'));
    // Both updates concern the same record and have to run side by side. If the later one took the
    // place of the earlier, a single call would wait here.
    expect(waiting(UPDATE)).toHaveLength(2);
    answer(UPDATE, undefined);
    answer(UPDATE, undefined);
    // The answers are empty, so the changes come from the requests, and the second must build on
    // the outcome of the first. The third field was hidden from the start, which leaves none
    // visible.
    expect(read(objectFields.visibleFieldsById('i-contact'))).toEqual([]);
  });
});

it('what a contact is linked with is asked for once, unless it is forced', () => {
  const { answer, dispatch, held, sentCount } = openInSpace();
  const LINKS = 'CrmIntegrationContactApiService.fetchAssociation';
  const { fetchContactAssociation, unlinkContactAssociation } = crmIntegrationObjectsActions;
  const contact = { contactId: 'c', integrationConnection: 'i' };
  dispatch(fetchContactAssociation(contact), fetchContactAssociation(contact));
  // The second wish for the same contact comes while the first is being read and adds no call.
  expect(sentCount(LINKS)).toBe(1);
  dispatch(fetchContactAssociation({ ...contact, force: true }));
  answer(LINKS, { lead: { id: 'l' }, contact: { id: 'k' }, case: { id: 'n' } });
  // One answer was enough although two reads had been started: the forced one took the place of
  // the first, so nothing is left to answer.
  expect(() => answer(LINKS, {})).toThrow('was not called');

  dispatch(unlinkContactAssociation({ ...contact, objectType: 'case' }));
  // Unlinking the case drops the linked contact as well and leaves the lead. The change is there
  // right after the dispatch, with no answer given. The entry is held under the connection and the
  // contact's id, i-c.
  expect(held('objects').entities['i-c'].item).toEqual({ lead: { id: 'l' } });
});
