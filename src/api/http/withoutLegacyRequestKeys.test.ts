import { withoutLegacyRequestKeys } from './withoutLegacyRequestKeys';

it('drops a legacy key only beside the current one and shares all that stays', () => {
  const [first, last] = [{ URNs: ['u'] }, { nested: { URN: 'u' } }];
  const body = [first, { a: { userOrGroupId: undefined, URN: 'u' }, x: 1 }, last];
  const cleaned = withoutLegacyRequestKeys(body);
  expect(cleaned).toStrictEqual([first, { a: { userOrGroupId: undefined }, x: 1 }, last]);
  expect([cleaned[0], cleaned[2]]).toEqual([first, last]);
  expect(cleaned[0]).toBe(first);
  expect(cleaned[2]).toBe(last);
});

it.each([[{ URNs: ['u'], at: new Date() }], [new FormData()], [undefined]])('keeps %p as it is', (body) =>
  expect(withoutLegacyRequestKeys(body)).toBe(body),
);
