import { type MessageFormatElement, parse, TYPE } from '@formatjs/icu-messageformat-parser';
import { appEn } from './catalogs/appEn';
import { appJa } from './catalogs/appJa';
import { coreEn } from './catalogs/coreEn';
import { coreJa } from './catalogs/coreJa';
import { loadCatalog } from './catalogs/loadCatalog';
import type { MessageCatalog } from './catalogs/MessageCatalog';
import { mobileEn } from './catalogs/mobileEn';
import { mobileJa } from './catalogs/mobileJa';

// Japanese has one form for every number of people here.
const OWN_PLURAL = 'compose.instagram.brandedContentSponsors.helperText';

/** Every argument with its kind and the branches it is read in, in an order that word order cannot change. */
const structure = (elements: MessageFormatElement[], path = '', keepBranches = true): string[] => [
  ...new Set(
    elements
      .flatMap((element): string[] => {
        if (element.type === TYPE.argument) return [`${path}{${element.value}}`];
        if (element.type === TYPE.pound) return [`${path}#`];
        if (element.type !== TYPE.select && element.type !== TYPE.plural) return [];
        const offset = element.type === TYPE.plural ? element.offset : '';
        return Object.entries(element.options).flatMap(([key, { value }]) => {
          const branch = `${path}${element.value}${offset}:${keepBranches ? key : ''}/`;
          return [branch, ...structure(value, branch, keepBranches)];
        });
      })
      .sort(),
  ),
];

const read = (catalog: MessageCatalog, id: string) => {
  const text = catalog[id];
  if (typeof text !== 'string') return [`${text?.length ? 'a list' : 'nothing'}`];
  try {
    return structure(parse(text), '', id !== OWN_PLURAL);
  } catch (error) {
    return [`${id} cannot be read: ${error}`];
  }
};

it.each([
  ['core', coreEn, coreJa, {}],
  ['mobile', mobileEn, mobileJa, appJa],
  ['app', appEn, appJa, {}],
] as [string, MessageCatalog, MessageCatalog, MessageCatalog][])(
  'the %s texts take the same arguments and branches in both languages',
  (_name, english, japanese, further) => {
    // The tour's steps and the window's name are shown nowhere yet and have no Japanese.
    const ids = Object.keys(english).filter((id) => !/^appIntro\.(engage|publish)\.|^window$/.test(id));
    const both = { ...japanese, ...further };
    const structures = (catalog: MessageCatalog) =>
      Object.fromEntries(ids.map((id) => [id, read(catalog, id)]));
    expect(structures(both)).toEqual(structures(english));
    expect(JSON.stringify(structures(english))).not.toContain('cannot be read');
  },
);

it('a language has the texts of all its catalogs, the later ones first', () => {
  const texts = loadCatalog('en');
  expect(texts['entityStories.types']).toBe(mobileEn['entityStories.types']);
  expect(texts['copyToClipboard.fail']).toBe(coreEn['copyToClipboard.fail']);
  expect(texts.tryAgain).toBe(appEn.tryAgain);
  expect(loadCatalog('ja').reload).toBe(appJa.reload);
});
