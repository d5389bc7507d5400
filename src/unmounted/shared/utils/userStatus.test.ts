import { isStatusValid } from './userStatus';

it('lets a status end at its time', () => {
  expect(isStatusValid(null)).toBe(true);
  expect(isStatusValid(new Date(Date.now() + 60_000).toISOString())).toBe(true);
  expect(isStatusValid(new Date(Date.now() - 1).toISOString())).toBe(false);
});
