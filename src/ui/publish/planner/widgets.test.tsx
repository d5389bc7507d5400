import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import type { PlannerMyView } from '@/shared/constants/PlannerConstants';
import type { PlannerView } from '@/shared/records/plannerView';
import { shownTexts } from '@/ui/shared/testing/shownTexts';
import { PaperProviderWrapper } from '@/ui/shared/theme/PaperProviderWrapper';
import { BoardAppbarTitle } from './BoardAppbarTitle';
import { PlannerActionbar, type PlannerListing } from './PlannerActionbar';
import { PlannerDrawer } from './PlannerDrawer';
import { PlannerViewMoreItem } from './PlannerViewMoreItem';

jest.mock('@/ui/shared/sheet/BottomSheet');
jest.useFakeTimers();

const draw = (part: ReactNode) =>
  render(
    <TranslateMessageProvider locale="en">
      <PaperProviderWrapper dark={false}>{part}</PaperProviderWrapper>
    </TranslateMessageProvider>,
  );
const texts = () => shownTexts(screen.toJSON());
const tap = (text: string) => {
  fireEvent.press(screen.getAllByText(text).at(-1)!);
  act(() => jest.runAllTimers());
};

it.each<[PlannerMyView, PlannerListing, string[]]>([
  ['all', {}, []],
  ['shared_with_me', {}, ['Scheduled time soonest']],
  ['failed', { sortOption: { orderDir: 'DESC' } }, ['Scheduled time furthest']],
  ['draft', { viewFilter: null }, ['Scheduled time soonest', 'All my drafts']],
  [
    'approval',
    { sortOption: { orderBy: 'updatedAt', orderDir: 'DESC' }, viewFilter: { includeAllApprovals: true } },
    ['Last modified newest', "All of my team's approval"],
  ],
])('the bar above "%s" tells how %j lists it', (plannerView, value, shown) => {
  draw(<PlannerActionbar plannerView={plannerView} value={value} onUpdate={() => {}} />);
  expect(texts()).toEqual(shown);
});

it('reports only what was chosen', () => {
  const onUpdate = jest.fn();
  const sortOption = { orderBy: 'updatedAt', orderDir: 'ASC' } as const;
  draw(<PlannerActionbar plannerView="draft" value={{ sortOption }} onUpdate={onUpdate} />);
  tap('All my drafts');
  tap("All my team's drafts");
  tap('Last modified oldest');
  tap('Scheduled time furthest');
  expect(onUpdate.mock.calls).toEqual([
    [{ viewFilter: { includeAllDrafts: true } }],
    [{ sortOption: { orderBy: 'scheduledAt', orderDir: 'DESC' } }],
  ]);
});

it('the drawer names each list, says when there is no project, and reports what was tapped', () => {
  const onSelectMyView = jest.fn();
  const views = ['all', 'recall'].map((id) => ({ id }) as PlannerView);
  draw(
    <PlannerDrawer
      items={[
        { type: 'planner_my_views', items: views },
        { type: 'projects', items: [] },
      ]}
      selectedMyViewId="recall"
      onSelectMyView={onSelectMyView}
      onSelectProject={() => {}}
    />,
  );
  expect(texts()).toEqual(['All Posts', 'All Posts', 'Recalled', 'Projects', 'No items found!']);
  expect(screen.getAllByRole('button', { selected: true })).toHaveLength(1);
  tap('Recalled');
  expect(onSelectMyView).toHaveBeenCalledWith('recall');
});

it('the title of a project whose section is gone still leads to the others', () => {
  const onSectionChange = jest.fn();
  const sections = [{ id: 'a', name: 'Ideas', type: 'list' }] as never;
  draw(
    <BoardAppbarTitle
      boardTitle="Spring"
      sections={sections}
      currentSectionId="gone"
      onSectionChange={onSectionChange}
    />,
  );
  expect(texts()).toEqual(['Spring']);
  fireEvent.press(screen.getByLabelText('Select section'));
  act(() => jest.runAllTimers());
  tap('Ideas');
  expect(onSectionChange).toHaveBeenCalledWith(sections[0]);
});

it.each([
  [1, ['View more post', '1']],
  [5, ['View more posts', '5']],
])('counts %i more posts of a day', (count, shown) => {
  draw(<PlannerViewMoreItem count={count} onPress={() => {}} />);
  expect(texts()).toEqual(shown);
});
