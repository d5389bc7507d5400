import { act, fireEvent, render, renderHook, screen } from '@testing-library/react-native';
import type { ComponentProps, ReactNode } from 'react';
import { AppState, Text } from 'react-native';
import { NEVER } from 'rxjs';
import { ApiError } from '@/api/http/ApiError';
import { PlannerViewApiService } from '@/api/publishServices';
import type { Conversation } from '@/shared/records/conversation';
import type { ProjectSection } from '@/shared/records/project';
import type { StoreAction } from '@/store/core/actions';
import { conversationsActions } from '@/store/engage/conversations/actions';
import { projectsActions } from '@/store/projects/projects/actions';
import { plannerPostsActions } from '@/store/publish/plannerPosts/actions';
import { plannerViewsActions } from '@/store/publish/plannerViews/actions';
import { organizationsActions } from '@/store/workspace/organizations/actions';
import { spacesActions } from '@/store/workspace/spaces/actions';
import type { ConversationList } from '@/ui/engage/conversationList/ConversationList';
import { createScreenWorkspace } from '../testing/createScreenWorkspace';
import { useCalendarPosts } from './calendar/useCalendarPosts';
import { useFetchCalendar } from './calendar/useFetchCalendar';
import { EngageInboxSection } from './EngageInboxSection';
import { useListPosts } from './list/useListPosts';
import { PlannerBody } from './PlannerBody';
import { PlannerPages } from './PlannerPages';
import { PostListPage } from './PostListPage';
import { SharePage } from './share/SharePage';
import { useEarlyPosts } from './useEarlyPosts';
import { useReadAgainOnReturn } from './useReadAgainOnReturn';

const mockNavigation = { isFocused: () => true, getState: () => undefined, getParent: () => undefined };
jest.mock('@react-navigation/native', () => ({
  useFocusEffect: (effect: () => void) => jest.requireActual('react').useEffect(effect, [effect]),
  useNavigation: () => mockNavigation,
  useRoute: () => ({ name: 'InstagramShare' }),
}));
jest.mock('@react-navigation/drawer', () => {
  const navigation = { closeDrawer: () => {} };
  const Navigator = (props: { drawerContent: (drawer: object) => ReactNode }) =>
    props.drawerContent({ navigation });
  return {
    createDrawerNavigator: () => ({ Navigator, Screen: () => null }),
    DrawerStatusContext: jest.requireActual('react').createContext('closed'),
  };
});
let mockDrawnRows: string[] = [];
jest.mock('@/ui/shared/page/DrawerItem', () => ({
  DrawerItem: ({ label }: { label: string }) => {
    mockDrawnRows.push(label);
    return null;
  },
}));
jest.mock('@/ui/shared/sheet/BottomSheet');
type ListProps = Parameters<typeof ConversationList>[0];
let mockList: ListProps;
jest.mock('@/ui/engage/conversationList/ConversationList', () => ({
  ConversationList: (props: ListProps) => {
    mockList = props;
    return null;
  },
}));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const REFUSAL = new ApiError({ status: 500 });
const open = (...actions: StoreAction[]) =>
  createScreenWorkspace(
    organizationsActions.setCurrentItemId('o'),
    spacesActions.setCurrentItemId('s'),
    plannerViewsActions.fetchActiveSpaceItems(),
    ...actions,
  );
const posts = (count: number, from = 0) =>
  Array.from({ length: count }, (_, i) => ({ id: `p${from + i}`, type: 'post', spaceId: 's' }));

it('a tap on the tab asks for the very posts that the calendar asks for later, and for none that are open', () => {
  const early = jest.spyOn(PlannerViewApiService.prototype, 'getAllPosts').mockReturnValue(NEVER);
  const planner = open();
  const { result } = renderHook(useEarlyPosts, { wrapper: planner.wrapper });
  result.current();
  planner.dispatch(plannerViewsActions.setCurrentItemId('all'));
  renderHook(() => useCalendarPosts({ onDateRangeChange: () => {} }), { wrapper: planner.wrapper });
  // An answer is known by the text of its question.
  const asked = planner.waiting('PlannerViewApiService.getAllPosts');
  expect(JSON.stringify(early.mock.calls)).toBe(JSON.stringify(asked));
  result.current();
  expect(early).toHaveBeenCalledTimes(1);
  early.mockRestore();
});

it('a calendar whose posts were refused says so, and only that one', () => {
  const ALL = 'PlannerViewApiService.getAllPosts';
  const SECTION = 'ProjectApiService.getSectionPosts';
  const sections = [{ id: 'week', type: 'week' }] as ProjectSection[];
  const planner = open(
    projectsActions.fetchItems.success(
      [{ id: 'p', spaceId: 's', sections }],
      projectsActions.fetchItems({ spaceId: 's' }),
    ),
    plannerViewsActions.setCurrentItemId('all'),
  );
  const range = { startDate: '2026-12-01', endDate: '2027-02-28' };
  const { result } = renderHook(() => useFetchCalendar(range, 'UTC'), { wrapper: planner.wrapper });
  planner.refuse(ALL, REFUSAL);
  expect([result.current.hasFailed, planner.sentCount(ALL)]).toEqual([true, 1]);
  act(() => result.current.tryAgain());
  expect(result.current).toMatchObject({ hasFailed: false, plannerPostsLoading: true });

  // The answer to this attempt comes when the member looks at a project.
  planner.dispatch(
    projectsActions.setCurrentItemId('p'),
    projectsActions.setCurrentSection({ id: 'p', sectionId: 'week' }),
  );
  planner.refuse(ALL, REFUSAL);
  expect(result.current.hasFailed).toBe(false);
  planner.refuse(SECTION, REFUSAL);
  expect([result.current.hasFailed, planner.sentCount(SECTION)]).toEqual([true, 1]);
  planner.dispatch(projectsActions.setCurrentItemId(undefined));
  expect(result.current.hasFailed).toBe(false);
  planner.answer(ALL, { posts: posts(1), nextCursor: null });
  expect(result.current).toMatchObject({ hasFailed: false, plannerPostsLoading: false });
});

it.each([
  [
    'pictures, which only the web shows',
    [{ id: 'x', type: 'assets' }],
    'You can see this section on the web.',
  ],
  ['no section', [], 'No items found!'],
])('a project with %s opens no blank page', (_what, sections, text) => {
  const planner = open(
    projectsActions.fetchItems.success(
      [{ id: 'p', spaceId: 's', sections }],
      projectsActions.fetchItems({ spaceId: 's' }),
    ),
    projectsActions.setCurrentItemId('p'),
    projectsActions.setCurrentSection({ id: 'p', sectionId: 'x' }),
  );
  render(<PlannerBody onDateRangeChange={() => {}} />, { wrapper: planner.wrapper });
  expect(screen.getByText(text)).toBeTruthy();
});

it('a planner that is in front when the phone wakes up is read again', () => {
  const ALL = 'PlannerViewApiService.getAllPosts';
  const planner = open(plannerViewsActions.setCurrentItemId('all'));
  const listen = jest.spyOn(AppState, 'addEventListener').mockReturnValue({ remove: () => {} } as never);
  const params = { startDate: '2026-12-01', endDate: '2027-02-28', timezone: 'UTC', paginate: false };
  planner.dispatch(plannerViewsActions.fetchAllPosts({ spaceId: 's', params }));
  planner.answer(ALL, { posts: posts(1), nextCursor: null });
  renderHook(() => useReadAgainOnReturn(), { wrapper: planner.wrapper });
  expect(planner.waiting(ALL)).toEqual([]);
  const [, changeAppState] = listen.mock.lastCall!;
  act(() => {
    changeAppState('background');
    changeAppState('active');
  });
  expect(planner.waiting(ALL)).toHaveLength(1);
});

it('posts that come in do not draw the closed drawer again, and another list only the rows of both', () => {
  const planner = open(plannerViewsActions.setCurrentItemId('all'));
  render(<PlannerPages onDateRangeChange={() => {}} />, { wrapper: planner.wrapper });
  expect(mockDrawnRows).toContain('Drafts');
  mockDrawnRows = [];
  const page = { viewId: 'all', postIds: ['p'], loaded: true, append: false };
  planner.dispatch(plannerViewsActions.fetchPostsSuccess(page));
  expect(mockDrawnRows).toEqual([]);
  planner.dispatch(plannerViewsActions.setCurrentItemId('draft'));
  expect(mockDrawnRows).toEqual(['All Posts', 'Drafts']);
});

it('a list of posts goes on where a page was refused', () => {
  const PAGE = 'PlannerViewApiService.getPostsByView';
  const planner = open(plannerViewsActions.setCurrentItemId('failed'));
  const { result } = renderHook(useListPosts, { wrapper: planner.wrapper });
  const shown = () => [result.current.plannerSections[0]?.data.length ?? 0, result.current.failedLoad];
  const skips = () => planner.waiting(PAGE).map(([, , query]) => (query as { skip: number }).skip);
  planner.refuse(PAGE, REFUSAL);
  expect(shown()).toEqual([0, 'refresh']);
  act(() => result.current.tryAgain());
  expect([...shown(), result.current.plannerPostsLoading]).toEqual([0, undefined, true]);
  planner.answer(PAGE, posts(50));

  act(() => result.current.onLoadMore());
  planner.refuse(PAGE, REFUSAL);
  act(() => result.current.onLoadMore());
  expect([...shown(), skips()]).toEqual([50, 'more', []]);
  act(() => result.current.tryAgain());
  expect(skips()).toEqual([50]);
  planner.answer(PAGE, posts(50, 50));
  expect(shown()).toEqual([100, undefined]);
});

it('a day shows its posts by time, in whatever order lists have brought them, and follows colleagues', () => {
  const at = (text: string) => ({
    ...posts(1)[0],
    id: text,
    content: { text },
    scheduler: { type: 'SCHEDULED', deliveryAt: `2027-01-05T${text}:00` },
  });
  const planner = open(plannerPostsActions.upsertMany(['15:00', '09:00', '12:00'].map(at) as never));
  const page = { navigation: {}, route: { params: { date: '2027-01-05' } } };
  const props = page as ComponentProps<typeof PostListPage>;
  render(<PostListPage {...props} />, { wrapper: planner.wrapper });
  const shown = () => screen.getAllByText(/:00$/).map(({ props }) => props.children);
  expect(shown()).toEqual(['09:00', '12:00', '15:00']);

  act(() => jest.advanceTimersByTime(3_000));
  act(() => planner.emit('publish s', 'postDeleted', { id: '12:00' }));
  planner.refuse('PublishPostApiService.fetchItem', new ApiError({ status: 404 }));
  expect(shown()).toEqual(['09:00', '15:00']);

  // A list that names them no longer tells only that they are not what it shows.
  planner.dispatch(plannerPostsActions.markStale(['09:00', '15:00']));
  expect(shown()).toEqual(['09:00', '15:00']);
  planner.answer('PublishPostApiService.fetchItem', at('09:00'));
  planner.refuse('PublishPostApiService.fetchItem', new ApiError({ status: 404 }));
  expect(shown()).toEqual(['09:00']);
});

it('posts of one minute keep their places when one of them is read anew', () => {
  const three = posts(3).map((post) => ({
    ...post,
    content: { text: `Tea ${post.id}` },
    scheduler: { type: 'SCHEDULED', deliveryAt: '2027-01-05T12:00:00' },
  }));
  const planner = open(plannerPostsActions.upsertMany(three as never));
  const page = { navigation: {}, route: { params: { date: '2027-01-05' } } };
  const props = page as ComponentProps<typeof PostListPage>;
  render(<PostListPage {...props} />, { wrapper: planner.wrapper });
  const shown = () => screen.getAllByText(/^Tea/).map(({ props }) => props.children);
  const before = shown();
  planner.dispatch(plannerPostsActions.fetchItem('p0'));
  planner.answer('PublishPostApiService.fetchItem', three[0]);
  expect(shown()).toEqual(before);
});

it('a reminder shares no text that was read before its last change', () => {
  const [post] = posts(1);
  const planner = open(
    plannerPostsActions.upsertOne({ ...post, state: 'SCHEDULED', content: { text: 'Tee' } } as never),
  );
  render(
    <SharePage
      postId="p0"
      title="publish.instagramShare.title"
      renderActions={({ content }) => <Text>{`Share ${content?.text}`}</Text>}
    />,
    { wrapper: planner.wrapper },
  );
  expect(screen.queryByText('Share Tee')).toBeNull();
  planner.answer('PublishPostApiService.fetchItem', { ...post, state: 'SENT', content: { text: 'Tea' } });
  screen.getByText('Share Tea');
});

it('an inbox of a project goes on page by page, also when all of one was closed', () => {
  const PAGE = 'ProjectApiService.getSectionConversations';
  const planner = open();
  const section = { id: 'inbox', type: 'engageInbox', engageInbox: { engageInboxId: 'i' } } as ProjectSection;
  const page = (from: number, after?: string, count = 50) => ({
    data: Array.from({ length: count }, (_, i) => ({ id: `c${from + i}`, state: 'OPEN' }) as Conversation),
    meta: { count: 120, after },
  });
  const asked = () => planner.waiting(PAGE).map(([, query]) => (query as { after?: string }).after);
  const shown = () => mockList.conversations.length;
  render(<EngageInboxSection projectId="p" section={section} onOpenConversation={() => {}} />, {
    wrapper: planner.wrapper,
  });
  const tryAgain = () => fireEvent.press(screen.getByText('Try again'));
  planner.refuse(PAGE, REFUSAL);
  tryAgain();
  expect(asked()).toEqual([undefined]);
  planner.answer(PAGE, page(0, 'a'));
  expect([shown(), mockList.loading]).toEqual([50, false]);

  act(() => mockList.onLoadMore?.());
  planner.refuse(PAGE, REFUSAL);
  act(() => mockList.onLoadMore?.());
  expect([shown(), asked()]).toEqual([50, []]);
  screen.getByText('We couldn’t load more conversations.');
  tryAgain();
  expect(asked()).toEqual(['a']);
  planner.answer(PAGE, page(50, 'b'));
  expect(shown()).toBe(100);

  const isClosed = ({ id }: Conversation) => ({ id, state: 'CLOSE' }) as Conversation;
  planner.dispatch(conversationsActions.bulkStateChange.success(mockList.conversations.map(isClosed)));
  expect(asked()).toEqual(['b']);
  planner.answer(PAGE, page(100, undefined, 20));
  act(() => mockList.onLoadMore?.());
  expect([shown(), asked()]).toEqual([20, []]);
});
