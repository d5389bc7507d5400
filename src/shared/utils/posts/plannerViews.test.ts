import { hasPlannerViewToggles, showPlannerViewViewFilter } from './plannerViews';

it('offers sorting and filters where a list has them', () => {
  expect(['all', 'draft', 'failed', 'other'].map(hasPlannerViewToggles)).toEqual([false, true, true, false]);
  expect(['all', 'draft', 'failed', 'other'].map(showPlannerViewViewFilter)).toEqual([
    false,
    true,
    false,
    false,
  ]);
});
