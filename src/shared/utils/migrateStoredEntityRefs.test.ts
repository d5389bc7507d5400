import { migrateStoredEntityRefs } from './migrateStoredEntityRefs';

const hex = 'a1'.repeat(16);

it.each([
  ['urn:tl:conversation:c1:2', 'c1:2'],
  [`urn:tl:user:${hex}`, `user_${hex}`],
  [`urn:tl:user:${hex.toUpperCase()}`, hex.toUpperCase()],
  ['urn:tl:user:', 'urn:tl:user:'],
  ['see urn:tl:user:1', 'see urn:tl:user:1'],
  [{ a: [{ URNs: ['urn:tl:group:g1'] }] }, { a: [{ userOrGroupIds: ['g1'] }] }],
  [{ URNs: ['urn:tl:group:g1'], userOrGroupIds: ['g2'] }, { userOrGroupIds: ['g2'] }],
])('%j becomes %j', (stored, migrated) => {
  const result = migrateStoredEntityRefs<unknown>(stored);
  expect(result).toEqual(migrated);
  expect(migrateStoredEntityRefs(result)).toBe(result);
});
