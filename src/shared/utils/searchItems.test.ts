import { containsTerm, defaultFilterFn, searchItemFields } from './searchItems';

const shop = { name: 'the acme shop', owner: { city: 'Osaka' }, tag: null };

it.each<[string, ('name' | 'tag')[], boolean | undefined, boolean]>([
  ['  ACME ', ['name'], undefined, true],
  ['acme', ['tag'], undefined, false],
  ['   ', ['tag'], undefined, true],
  ['   ', [], true, false],
  ['   ', ['tag'], true, true],
])('searches %j in the fields %j', (term, fields, matchWhenEmpty, found) => {
  expect(searchItemFields(fields, shop, term, matchWhenEmpty)).toBe(found);
});

it.each([
  ['ACME', ['name'], true],
  ['osaka', ['owner.city'], true],
  ['osaka', ['name', 'tag.city'], false],
  ['owner', [], true],
  ['', ['name'], true],
  ['Ａｃｍｅ\u3000ｓ', ['name'], true],
  ['\u3000shop ', ['name'], true],
])('filters a list by %j in %j', (term, keys, found) => {
  expect(defaultFilterFn(term, shop, keys)).toBe(found);
});

it.each([
  ['高橋 健二', '高橋健二', true],
  ['高橋健二', '高橋\u3000健', true],
  ['サトウ ゆい', 'ｻﾄｳゆ', true],
  ['Spring 春 2', '春２', true],
  ['Spring 春 2', 'spring 春', true],
  ['Emma Clarke', 'emmac', false],
])('finds %j by %j: %j', (name, term, found) => {
  expect(containsTerm(name, term)).toBe(found);
});
