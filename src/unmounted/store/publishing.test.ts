/*
 * Runs the epics, reducers and selectors of the publishing slices together in a test workspace,
 * with the service calls answered by hand. A test dispatches an action, looks at the calls that
 * wait, answers or refuses them, and then checks the state or the recorded actions. The open
 * function does the wiring for nearly all of them and leaves organization o and space s chosen.
 * Answers must be given in the order the epics ask, since a later call may not exist until an
 * earlier one is answered.
 */
import { of, throwError } from 'rxjs';
import { ConversationMessagesApiService } from '@/api/engageServices';
import { LinkInBioPageApiService } from '@/api/linkInBioServices';
import { FileUploaderApiService, MediaApiService } from '@/api/mediaServices';
import { ProjectApiService } from '@/api/projectServices';
import { CalendarApiService, CalendarEventApiService } from '@/api/publishServices';
import { refusal } from '@/api/testing/refusal';
import type { StoreAction } from '@/store/core/actions';
import { bindEpic, service, watch, watchEach } from '@/store/core/bindEpic';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import { currentSpaceId$ } from '@/store/core/operators';
import { associatedMessagesSelectors } from '@/store/engage/associatedMessages/slice';
import { mediasActions } from '@/store/publish/medias/actions';
import { mediasSelectors } from '@/store/publish/medias/slice';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { createdBysSelectors } from '@/store/workspace/createdBys/slice';
import { organizationsActions } from '@/store/workspace/organizations/actions';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { userActions } from '@/store/workspace/user/actions';
import { bindAll } from './bindAllForTests';
import { boardItemsActions } from './boardItems/actions';
import { boardItemsEpics } from './boardItems/epics';
import { createBoardItemsReducer } from './boardItems/reducer';
import { calendarEventsActions } from './calendarEvents/actions';
import { calendarEventsEpics } from './calendarEvents/epics';
import { createCalendarEventsReducer } from './calendarEvents/reducer';
import { calendarsActions } from './calendars/actions';
import { calendarsEpics } from './calendars/epics';
import { createCalendarsReducer } from './calendars/reducer';
import { CalendarsSelectors } from './calendars/selectors';
import { mediasEpics } from './medias/epics';
import { postMessagesActions } from './postMessages/actions';
import { postMessagesEpics } from './postMessages/epics';
import { createPostMessagesReducer } from './postMessages/reducer';
import { PostMessagesSelectors } from './postMessages/selectors';
import { wicklinksActions } from './wicklinks/actions';
import { wicklinksEpics } from './wicklinks/epics';
import { createDezovuzisReducer } from './wicklinks/reducer';
import { DezovuzisSelectors } from './wicklinks/selectors';

const adapter = createEntityAdapter<any>();
const emptyState: any = adapter.getInitialState({ loading: false, loaded: false });
const initialCalendars = { selectedCalendars: [], isSelectionDirty: false, subscribedCalendars: [] };

/**
 * The name must be the key the reducer has under unmounted in open; the state is looked up at each
 * read, not when the selectors are built.
 */
const slice = (name: string) => (state: any) => state[name];
const calendars = new CalendarsSelectors(slice('calendars'), createdBysSelectors);
const pages = new DezovuzisSelectors(slice('wicklinks'));
const comments = new PostMessagesSelectors(slice('postMessages'), associatedMessagesSelectors);

/**
 * These epics are bound to the id of the current space, the rest of their group to the API
 * service.
 */
const ofCurrentSpace = ['fetchActiveSpaceItems', 'updateSelectedCalendars', 'updateDates'];
/**
 * Gives the named epics first and the others second, so that each half can be bound to its own
 * arguments. With the names a and c, an object of a and b gives one object with a and one with b;
 * the name c, which is not there, does no harm.
 */
const split = (epics: object, names: string[]) => {
  const isNamed = ([name]: [string, unknown]) => names.includes(name);
  const all = Object.entries(epics);
  return [
    Object.fromEntries(all.filter(isNamed)),
    Object.fromEntries(all.filter((one) => !isNamed(one))),
  ] as const;
};

/** A host with the publishing slices that the app does not mount. */
const open = () => {
  const events = service(CalendarEventApiService);
  const messages = service(ConversationMessagesApiService);
  // The epics taken out here need other arguments than the rest of their group, which bindAll
  // binds alike. An epic added to one of these groups falls into the rest and gets those common
  // arguments unless it is taken out too.
  const { fetchItems: fetchEvents, createItem: createEvent, ...otherEvents } = calendarEventsEpics;
  const { fetchItems: fetchComments, ...otherComments } = postMessagesEpics;
  const { uploadFile, ...otherMedia } = mediasEpics;
  const [calendarsOfSpace, otherCalendars] = split(calendarsEpics, ofCurrentSpace);
  const [pagesOfSpace, otherPages] = split(wicklinksEpics, ofCurrentSpace);
  const media = watch(mediasSelectors.state);
  const host = createTestWorkspace(
    {
      calendars: {
        ...bindAll(calendarsOfSpace, currentSpaceId$),
        ...bindAll(otherCalendars, service(CalendarApiService)),
      },
      events: {
        fetch: bindEpic(
          fetchEvents,
          watch(calendars.state),
          () => of(['a filter']),
          events,
          service(ProjectApiService),
        ),
        create: bindEpic(createEvent, watch(calendars.selectedCalendars), events),
        ...bindAll(otherEvents, events),
      },
      wicklinks: {
        ...bindAll(pagesOfSpace, currentSpaceId$),
        ...bindAll(otherPages, service(LinkInBioPageApiService)),
      },
      postMessages: {
        fetch: bindEpic(
          fetchComments,
          watchEach((id) => comments.itemById(id)),
          messages,
        ),
        ...bindAll(otherComments, messages),
      },
      medias: {
        uploadFile: bindEpic(uploadFile, service(MediaApiService), service(FileUploaderApiService), media),
        ...bindAll(otherMedia, service(MediaApiService), media),
      },
      boards: bindAll(boardItemsEpics),
    },
    {
      unmounted: {
        calendars: createCalendarsReducer({ ...emptyState, ...initialCalendars }, adapter) as any,
        calendarEvents: createCalendarEventsReducer(emptyState, adapter) as any,
        wicklinks: createDezovuzisReducer(emptyState, adapter) as any,
        postMessages: createPostMessagesReducer(emptyState, adapter) as any,
        boardItems: createBoardItemsReducer(emptyState, adapter) as any,
      },
    },
  );
  // Tests count on this start: calls are expected with space s, and a change to s2 or o2 has to be
  // a real change.
  host.dispatch(organizationsActions.setCurrentItemId('o'), spacesActions.setCurrentItemId('s'));
  // Both ids and root are functions that ask the host for its state at each call, so a test can
  // take them out once and still see later changes.
  return { ...host, ids: (name: string) => (host.state() as any)[name].ids, root: () => host.state() as any };
};

describe('calendars', () => {
  const CALENDARS = 'CalendarApiService.getAllCalendars';
  const EVENTS = 'CalendarEventApiService.getCalendarEvents';
  const { fetchActiveSpaceItems, setDefault, subscribeItem, updateDates, updateSelectedCalendars } =
    calendarsActions;
  const calendar = (id: string, more?: object): any => ({ id, createdBy: { id: 'u', name: 'Mio' }, ...more });

  // Leaves calendars a and b stored, b as the default, and a request for the events of January
  // 2027 waiting. The dates come last, so the calendars are known by the time the events are asked
  // for.
  const openWithCalendars = () => {
    const host = open();
    host.dispatch(fetchActiveSpaceItems());
    host.answer(CALENDARS, { data: [calendar('a'), calendar('b', { isDefault: true })] });
    host.dispatch(updateDates({ startDate: '2027-01-01T10:00:00', endDate: '2027-01-31T10:00:00' }));
    return host;
  };

  it('the default one is shown until the member chooses, and their choice outlives a new read', () => {
    const { answer, dispatch, read, waiting, ids } = openWithCalendars();
    expect(read(calendars.all)[0]?.createdBy).toMatchObject({ name: 'Mio' });
    // Nothing was chosen, so the default b is the one calendar asked for. The times of day are cut
    // from the dates, and the last argument is the filter that open supplies.
    expect(waiting(EVENTS)).toEqual([['s', '2027-01-01', '2027-01-31', ['b'], ['a filter']]]);
    answer(EVENTS, [{ id: 'e', calendarId: 'b' }]);
    expect(ids('calendarEvents')).toEqual(['e']);

    dispatch(updateSelectedCalendars(['a']), fetchActiveSpaceItems());
    // The answer still names b as default, which must not undo the choice of a. It also has null
    // for the subscribed calendars, which the slice has to bear.
    answer(CALENDARS, {
      data: [calendar('a'), calendar('b', { isDefault: true })],
      subscribedCalendars: null,
    });
    expect(read(calendars.selectedCalendars)).toEqual(['a']);
    // The stored event e belongs to b, so it leaves the slice once a is the calendar shown.
    expect(ids('calendarEvents')).toEqual([]);
  });

  it('of two wishes for events only the newer counts, and none after another space was chosen', () => {
    const { answer, dispatch, waiting, ids } = openWithCalendars();
    dispatch(calendarEventsActions.fetchItems({ sectionId: 'p' }));
    // The wish for the events of a section takes the place of the calendar read that
    // openWithCalendars left waiting.
    expect(waiting(EVENTS)).toEqual([]);
    dispatch(spacesActions.setCurrentItemId('s2'));
    // Choosing s2 has ended the section read too, so there is no call left to answer and the
    // helper throws.
    expect(() => answer('ProjectApiService.getSectionEvents', [{ id: 'e' }])).toThrow();
    expect(ids('calendars')).toEqual([]);
  });

  it('one calendar is the default, and one that is no longer followed is no longer shown', () => {
    const { answer, dispatch, read } = openWithCalendars();
    dispatch(setDefault({ id: 'a' }));
    answer('CalendarApiService.setDefault', calendar('a', { isDefault: true }));
    // The service returns a alone, so the flag on b has to be taken away by the store. The values
    // stand in the order a, b.
    expect(read(calendars.all).map(({ isDefault }) => !!isDefault)).toEqual([true, false]);

    const managed = calendar('m');
    dispatch(subscribeItem({ spaceId: 's', calendar: managed, subscribe: true }));
    answer('CalendarApiService.subscribeCalendar', undefined);
    dispatch(updateSelectedCalendars(['m', 'a']));
    // The three are a and b of the space and the followed m.
    expect(read(calendars.allCalendars)).toHaveLength(3);
    dispatch(subscribeItem({ spaceId: 's', calendar: managed, subscribe: false }));
    answer('CalendarApiService.unsubscribeCalendar', undefined);
    // Unfollowing m removes it from the list, from three to two, and from the selection as well,
    // where m and a become a.
    expect([read(calendars.allCalendars).length, read(calendars.selectedCalendars)]).toEqual([2, ['a']]);
  });

  it('a new one that comes back without an id was not saved', () => {
    const { actions, answer, dispatch, ids } = openWithCalendars();
    const create = calendarsActions.createItem({ spaceId: 's', item: { name: 'Launches' } });
    dispatch(create);
    answer('CalendarApiService.createItem', {});
    // An outcome carries the action it answers as its meta, and the comparison is by identity.
    // That is why the action is kept in a variable instead of being built again for the check.
    expect(actions.find(({ meta }) => meta === create)?.type).toBe(calendarsActions.createItem.fail.type);
    expect(ids('calendars')).toEqual(['a', 'b']);
  });

  // With no choice made, the default b is shown. Both new events are answered alike, so the one in
  // a is left out because of its calendar, while its taggings are stored as an empty list.
  it('an event of a calendar that is not shown is not shown either, but has its tags', () => {
    const { answer, dispatch, ids, root } = openWithCalendars();
    for (const calendarId of ['a', 'b']) {
      dispatch(calendarEventsActions.createItem({ calendarId }));
      answer('CalendarEventApiService.createItem', { id: `in ${calendarId}`, calendarId });
    }
    expect(ids('calendarEvents')).toEqual(['in b']);
    expect(root().entityTaggings.entities['in a']).toEqual({ id: 'in a', taggings: [] });
  });
});

// The page has the id p, but the actions name it by its channel c, so each of them has to find the
// page through the channel.
it('a page of links goes by its channel', () => {
  const { answer, dispatch, read } = open();
  const { deleteHeroImage, deleteItem, fetchActiveSpaceItems, uploadHeroImage } = wicklinksActions;
  const page = () => read(pages.byChannelId('c'));
  dispatch(fetchActiveSpaceItems());
  answer('LinkInBioPageApiService.fetchItems', [{ id: 'p', channelId: 'c', heroText: 'Hi' }]);
  // The second upload is for a channel without a page. Its answer must leave the page of c
  // untouched, so the image still has the url c afterwards.
  for (const channelId of ['c', 'unknown']) {
    dispatch(uploadHeroImage({ channelId, file: {} as Blob }));
    answer('LinkInBioPageApiService.uploadHeroImage', { url: channelId });
  }
  expect(page()?.heroImage).toEqual({ url: 'c' });
  dispatch(deleteHeroImage('c'));
  answer('LinkInBioPageApiService.deleteHeroImage', undefined);
  // Deleting the image clears that one field; the text of the page stays.
  expect(page()).toMatchObject({ heroText: 'Hi', heroImage: undefined });
  dispatch(deleteItem('c'));
  answer('LinkInBioPageApiService.deleteItem', undefined);
  expect(page()).toBeUndefined();
});

it('a page that the service does not give back was not saved', () => {
  const { actions, answer, dispatch, ids } = open();
  const enable = wicklinksActions.enableItem('c');
  dispatch(enable);
  // The call succeeds but brings no page, and that counts as a failure: the fail action is sent
  // and nothing is stored.
  answer('LinkInBioPageApiService.enableItem', undefined);
  expect(actions.find(({ meta }) => meta === enable)?.type).toBe(wicklinksActions.enableItem.fail.type);
  expect(ids('wicklinks')).toEqual([]);
});

describe('messages under a message', () => {
  const COMMENTS = 'ConversationMessagesApiService.fetchPostMessages';
  const CHANGE = 'ConversationMessagesApiService.bulkActions';
  const { bulkActions, fetchItems, resyncPostMessages } = postMessagesActions;
  // One action object serves several tests; each of them dispatches it into a workspace of its
  // own.
  const wish = fetchItems({ id: 'post', isPost: true });

  it('are read once in a space, in the order of the service', () => {
    const { answer, dispatch, read, sentCount } = open();
    dispatch(wish);
    answer(COMMENTS, [{ id: 'm2' }, { id: 'm1' }, { id: 'm2' }]);
    dispatch(fetchItems({ id: 'post', isPost: true }));
    // The service names m2 twice and the list has it once, at its first place. The second wish
    // finds the relation loaded, so the count of calls stays at one.
    expect(read(comments.postMessages('post')).map(({ id }) => id)).toEqual(['m2', 'm1']);
    expect(sentCount(COMMENTS)).toBe(1);
    // Choosing s2 marks the relation as not loaded, so the same wish now sends a second call.
    dispatch(spacesActions.setCurrentItemId('s2'), fetchItems({ id: 'post', isPost: true }));
    expect(sentCount(COMMENTS)).toBe(2);
    dispatch(organizationsActions.setCurrentItemId('o2'));
    // A change of organization drops the relations altogether, unlike a change of space, which
    // keeps the ids.
    expect(read(comments.postMessages('post'))).toEqual([]);
  });

  it('that were asked for in another space are read again', () => {
    const { answer, dispatch, sentCount } = open();
    dispatch(wish, spacesActions.setCurrentItemId('s2'));
    // The call outlives the change of space, and its answer is stored with loaded as false. Were
    // it marked as loaded, the wish that follows would be dropped and the count would stay at one.
    answer(COMMENTS, [{ id: 'm1' }]);
    dispatch(fetchItems({ id: 'post', isPost: true }));
    expect(sentCount(COMMENTS)).toBe(2);
  });

  it.each([
    ['all', { isAllSelected: true, selectedMessageIds: ['m1'] }, undefined],
    ['the chosen ones', { isAllSelected: false, selectedMessageIds: ['m1'] }, ['m1']],
    ['none, where the choice is missing', { isAllSelected: false }, []],
    ['none, where the choice is null', { isAllSelected: false, selectedMessageIds: null as never }, []],
  ])('a change of %s says so, and the list is read again', (_what, choice, ids) => {
    const { answer, dispatch, waiting } = open();
    dispatch(bulkActions({ messageId: 'post', action: { action: 'HIDE' }, ...choice }));
    // To the service, undefined means all messages and an empty list means none, so a missing or
    // null selection has to arrive as an empty list. In the first row the chosen m1 is left out
    // because all are selected.
    expect(waiting(CHANGE)).toEqual([['post', { action: 'HIDE' }, ids]]);
    answer(CHANGE, undefined);
    // No wish to read was dispatched here; the bulk epic asks for the list itself once the change
    // is answered.
    expect(waiting(COMMENTS)).toEqual([['post']]);
  });

  it('a refused resync leaves the next one alone', () => {
    const { answer, dispatch, refuse, waiting } = open();
    const RESYNC = 'ConversationMessagesApiService.resyncPostComments';
    dispatch(resyncPostMessages('post'));
    refuse(RESYNC, refusal(500));
    dispatch(resyncPostMessages('post'));
    answer(RESYNC, undefined);
    // The one read belongs to the second resync. The refused one asks for none, and it has not
    // stopped the epic from hearing the next.
    expect(waiting(COMMENTS)).toHaveLength(1);
  });
});

describe('requests for media', () => {
  const UPLOAD = 'FileUploaderApiService.uploadFile';
  const ONE = 'MediaApiService.getById';
  const { generateAltText, getById, uploadFile, uploadFileCancel, uploadSubtitle } = mediasActions;
  const film = { id: 'm', mediaType: 'video' };
  const upload = (cancellationId?: string) => uploadFile({ spaceId: 's', file: {}, cancellationId });

  // The flag says whether the medium ends up in the store. Changing space or cancelling another
  // upload lets this one finish; the other four events end it.
  it.each<[string, StoreAction, boolean]>([
    ['another space', spacesActions.setCurrentItemId('s2'), true],
    ['another organization', organizationsActions.setCurrentItemId('o2'), false],
    ['the end of all spaces', spacesActions.removeAll(), false],
    ['sign-out', userActions.logout(), false],
    ['the end of that upload', uploadFileCancel('one'), false],
    ['the end of another upload', uploadFileCancel('two'), true],
  ])('an upload and %s', (_what, then, isStored) => {
    const { answer, dispatch, ids, waiting } = open();
    dispatch(upload('one'), then);
    // An upload takes two calls, the file first and then its registration. An upload that was
    // ended has no call waiting and answering it would throw, so each answer is given only where a
    // call waits.
    if (waiting(UPLOAD).length > 0) answer(UPLOAD, { media: { name: 'film' } });
    if (waiting('MediaApiService.registerMedia').length > 0) answer('MediaApiService.registerMedia', film);
    expect(ids('medias')).toEqual(isStored ? ['m'] : []);
  });

  it('an upload that fails at once is answered, and leaves nothing behind', () => {
    // The stub fails synchronously, as soon as it is subscribed to, which answers given by hand
    // cannot do. The failure thus comes while the request is still being started, and the list of
    // open requests must be empty all the same.
    const epic = bindEpic(
      mediasEpics.uploadFile,
      () => ({}) as MediaApiService,
      () => ({ uploadFile: () => throwError(() => refusal(413)) }) as never,
      watch(mediasSelectors.state),
    );
    const { actions, dispatch, state } = createTestWorkspace({ medias: { epic } });
    dispatch(upload());
    expect(actions.map(({ type }) => type)).toContain(uploadFile.fail.type);
    expect(state().medias.requests).toEqual([]);
  });

  it('one medium is read once, and what runs for one that is gone counts no more', () => {
    const { actions, dispatch, refuse, answer, sentCount } = open();
    dispatch(getById({ mediaId: 'm' }), getById({ mediaId: 'm' }));
    // The second wish finds the first still running and sends nothing.
    expect(sentCount(ONE)).toBe(1);
    dispatch(uploadSubtitle({ spaceId: 's', mediaId: 'm', data: {} }));
    // The 404 tells that m does not exist. The subtitle upload for m is then dropped, so answering
    // it throws and no success is sent.
    refuse(ONE, refusal(404));
    expect(() => answer('MediaApiService.uploadSubtitle', film)).toThrow();
    expect(actions.some(({ type }) => type === uploadSubtitle.success.type)).toBe(false);
  });

  it('without a text no alternative text is stored, and the member can be told', () => {
    const { actions, answer, dispatch, sentCount } = open();
    dispatch(generateAltText({ spaceId: 's', mediaId: 'm' }));
    // The service answers, but with an empty text. That is turned into a failure with a message to
    // show, and the update that would store the text is not sent.
    answer('MediaApiService.generateAltText', { normal: '' });
    expect(actions.at(-1)).toMatchObject({
      type: generateAltText.fail.type,
      payload: { message: 'No alt text was generated' },
    });
    expect(sentCount('MediaApiService.updateItem')).toBe(0);
  });
});

it('a board is filled by its host alone', () => {
  const { actions, dispatch, ids } = open();
  const { fetchItems } = boardItemsActions;
  dispatch(fetchItems('s'));
  // The wish is the last action recorded, so no epic has answered it with a success or a failure.
  expect(actions.at(-1)?.type).toBe(fetchItems.type);
  // The items come from outside as a success action, and they stay when another space is chosen.
  dispatch(fetchItems.success([{ id: 'b' }]), spacesActions.setCurrentItemId('s2'));
  expect(ids('boardItems')).toEqual(['b']);
});
