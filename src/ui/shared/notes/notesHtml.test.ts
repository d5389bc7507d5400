import { notesToHtml } from './notesHtml';

const chipOf = (tag: object, shown: string) =>
  `<text-tag text-tag-data="${JSON.stringify(tag).replaceAll('&', '&amp;').replaceAll('"', '&quot;').replaceAll('<', '&lt;').replaceAll('>', '&gt;')}">${shown}</text-tag>`;

describe('notes show text and nothing else', () => {
  it.each([
    ['foreign markup', '<b>hi</b> <text-tag text-tag-data="x">Ann</text-tag>', /<(b|text-tag)/],
    ['a picture', '![cat](https://example.com/pixel.png)', /<img/],
    ['a script address', '[run](javascript:alert(1)) <javascript:alert(1)>', /href/],
    ['one of the app itself', '[in](tallowmere://user/login?tokenId=1)', /href/],
    ['files and data', '[a](file:///etc/passwd) [b](data:text/html;base64,AA) [c](intent:x)', /href/],
    ['one without a scheme', '[a](//example.com) [b](/login)', /href/],
  ])('%s stays text', (_why, text, never) => expect(notesToHtml(text)).not.toMatch(never));

  it.each([
    ['https://example.com/a?b=1&c=2', 'https://example.com/a?b=1&amp;c=2'],
    ['[mail](mailto:ann@example.com)', 'mailto:ann@example.com'],
    ['[call](tel:+4912345)', 'tel:+4912345'],
    ['詳しくはhttps://example.com/aをご覧ください。', 'https://example.com/a'],
    ['（https://example.com/b）。', 'https://example.com/b'],
    ['詳しくはexample.com/cです。', 'http://example.com/c'],
    ['Sale 👉example.com/d🎉', 'http://example.com/d'],
    ['https://example.com/e※先着順…', 'https://example.com/e'],
    ['“https://example.com/f”‼️', 'https://example.com/f'],
  ])('an address can be opened: %s', (text, href) => {
    expect([...notesToHtml(text).matchAll(/href="([^"]*)"/g)].map((found) => found[1])).toEqual([href]);
  });
});

it.each([
  ['by its name', '![a cat](https://example.com/c.png)', '<a href="https://example.com/c.png">a cat</a>'],
  [
    'by its address',
    '![](https://example.com/c.png)',
    '<a href="https://example.com/c.png">https://example.com/c.png</a>',
  ],
  [
    'inside a link',
    '[![cat](https://example.com/c.png)](https://a.example)',
    '<a href="https://a.example">cat</a>',
  ],
])('a picture is a link %s', (_why, text, html) => expect(notesToHtml(text)).toBe(`<p>${html}</p>`));

it('draws the lines that were typed, and no others', () => {
  expect(notesToHtml('a\nb\n\nc\n\n- **d**\n- e\n\n```\nf\n\ng\n```')).toBe(
    '<p>a<br>b</p>\n<p>c</p><ul><li><strong>d</strong></li><li>e</li></ul><pre><code>f\n\ng\n</code></pre>',
  );
});

describe('tags in a note', () => {
  it.each([
    [
      'two of the same text',
      '{u1} and {u1}',
      [
        { length: 4, text: '{u1}', displayText: 'Ann' },
        { length: 4, text: '{u1}', displayText: 'Ann' },
      ],
      2,
    ],
    ['none where the text does not occur', 'hello', [{ length: 4, text: '{u1}', displayText: 'Ann' }], 0],
    ['none without a text', 'hello', [{ length: 0, displayText: 'Ann' }], 0],
    [
      'none in an address',
      '[x](https://example.com/Ann) **Bob**',
      [
        { length: 3, text: 'strong', displayText: 'S' },
        { length: 3, text: 'Ann', displayText: 'Ann' },
      ],
      0,
    ],
    ['one with escaped characters', 'to R&D <x>', [{ length: 7, text: 'R&D <x>', displayText: 'R&D' }], 1],
    [
      'one whose text a chip already shows',
      '{u1} Ann',
      [
        { length: 4, text: '{u1}', displayText: 'Ann' },
        { length: 3, text: 'Ann', displayText: 'A' },
      ],
      2,
    ],
  ])('%s', (_why, text, tags, count) => {
    expect(notesToHtml(text, tags).match(/<text-tag /g) ?? []).toHaveLength(count);
  });

  it('keep their whole record, whatever it holds', () => {
    const tag = { length: 2, text: '@a', displayText: `O'Neil "<b>" &` };
    expect(notesToHtml('hi @a!', [tag])).toBe(
      `<p>hi ${chipOf(tag, `O'Neil &quot;&lt;b&gt;&quot; &amp;`)}!</p>`,
    );
  });
});
