import { getPostError } from './postStatus';

it('tells why a post failed, and only then', () => {
  const logs = [{ type: 'INFO' }, { type: 'FAILED', text: 'Token expired' }];
  expect(getPostError({ state: 'FAILED', logs })).toBe('Token expired');
  expect(getPostError({ state: 'SENT', logs })).toBeUndefined();
});
