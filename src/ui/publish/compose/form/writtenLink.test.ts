import { extractUrlsFromText } from '@/shared/compose/linkFinder';
import { followWrittenLink, type WrittenLink } from './writtenLink';

/** The link after each of these texts has stood in the field. */
const write = (texts: string[]) => {
  let link = '';
  let written: WrittenLink | undefined;
  for (const text of texts) {
    const links = extractUrlsFromText(text);
    link ||= links[0] ?? '';
    written = link ? followWrittenLink(link, text, links, written) : undefined;
    link = written?.link ?? '';
  }
  return link;
};
const letters = (text: string) => Array.from(text, (_, index) => text.slice(0, index + 1));

it.each([
  ['typed letter by letter', letters('See example.com/tea?a=1 now'), 'example.com/tea?a=1'],
  [
    'a wrong letter put right',
    [...letters('https://example.con'), 'https://example.co', 'https://example.com', 'https://example.com x'],
    'https://example.com',
  ],
  [
    'deleted letter by letter, it stays',
    letters('https://example.com/a').concat(letters('https://example.com/a').reverse(), ''),
    'https://example.com/a',
  ],
  ['a longer one in front is another one', ['example.com', 'example.com/a example.com'], 'example.com'],
  ['replaced by another', ['https://one.com', 'https://two.com'], 'https://two.com'],
  [
    'put right in the middle, beside another',
    ['https://exmaple.com/tea x.org', 'https://example.com/tea x.org'],
    'https://example.com/tea',
  ],
  [
    'made shorter, and deleted later',
    ['x.org/offerr', 'x.org/offer', 'x.org/offer !', 'x.org/offe !', '!'],
    'x.org/offer',
  ],
  ['deleted beside another, it stays', ['https://one.com x.org', 'x.org'], 'https://one.com'],
])('a link taken from the text: %s', (_why, texts, link) => expect(write(texts)).toBe(link));
