/*
 * Renders PostPreview with real providers and compares the texts on screen, in the order they are
 * drawn. A table covers what each network shows for a given post. Two longer tests then follow one
 * mounted preview through changes of its post: one for the folding of long texts, one for which
 * addresses get opened.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Linking } from 'react-native';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { shownTexts } from '@/ui/shared/testing/shownTexts';
import { PaperProviderWrapper } from '@/ui/shared/theme/PaperProviderWrapper';
import { PostPreview } from './PostPreview';
import type { PreviewPost } from './previewPost';

type Content = PreviewPost['content'];

/**
 * Builds the whole tree anew for each value, so that a rerender meets the same component types and
 * keeps the state inside the preview.
 */
const page = (value: PreviewPost | PreviewPost[]) => (
  <TranslateMessageProvider locale="en">
    <PaperProviderWrapper dark={false}>
      <PostPreview value={value} />
    </PaperProviderWrapper>
  </TranslateMessageProvider>
);
const textsOf = (value: PreviewPost | PreviewPost[]) => {
  render(page(value));
  return shownTexts(screen.toJSON());
};

/**
 * The extra fields are spread last and can replace the channel: the case with a channel alone
 * drops the name 'Tea' this way.
 */
const on = (network: string, content: Content, more: object = {}) =>
  ({ channel: { network, name: 'Tea', username: 'tea' }, content, ...more }) as PreviewPost;
/**
 * A record shaped like a tweet, not like a post; the name of its user is expected where a
 * channel's name would be.
 */
const tweet = (text: string | undefined) => ({ text, user: { name: 'Ann' }, medias: null as never });
const ACTIONS = ['Like', 'Comment', 'Share'];
/**
 * A null previewText has to fall through to processedText, so 'Second' is expected and 'Third' is
 * not.
 */
const comment = { fComment: { previewText: null as never, processedText: 'Second', text: 'Third' } };
const offer = { couponCode: 'TEA', termsConditions: 'One each', redeemOnlineUrl: 'https://a.example' };

// Each row holds a title, the input and the expected texts. In the first, 'A' wins over 'B' and
// 'C'; without previewText 'B' wins; and an empty previewText still counts as given, so the third
// post shows no 'C', only its author and actions.
it.each<[string, PreviewPost | PreviewPost[], string[]]>([
  [
    'the text as it will be read, where an empty one counts',
    [
      on('facebook', { previewText: 'A', processedText: 'B', text: 'C', ...comment }),
      on('facebook', { processedText: 'B', text: 'C' }),
      on('facebook', { previewText: '', text: 'C' }),
    ],
    ['Tea', 'A', ...ACTIONS, 'Tea', 'Second', 'Tea', 'B', ...ACTIONS, 'Tea', ...ACTIONS],
  ],
  [
    'nothing for a network without a preview',
    [on('bluesky', { text: 'B' }), on('threads', { text: 'T' })],
    ['Tea', 'T'],
  ],
  ['markup as text', on('linkedin', { text: '<b>1 < 2</b> & <3' }), ['Tea', '<b>1 < 2</b> & <3', ...ACTIONS]],
  [
    'a post of Instagram behind a username',
    on('instagram', { text: 'A', ...comment }),
    ['tea A', 'tea Second'],
  ],
  ['only the author over a story', on('instagram', { text: 'A', ...comment }, { type: 'stories' }), ['Tea']],
  [
    'the link of a pin above its title',
    on('pinterest', { text: 'Text', pinterestOptions: { pinTitle: 'Title', pinLink: 'https://a.example' } }),
    ['https://a.example', 'Title', 'Text'],
  ],
  [
    'no offer without an event, and a button for everything',
    on('gmb', { text: 'A', gmbOptions: { offer, cta: 'CALL' } }),
    ['Tea', 'A', 'Call now'],
  ],
  [
    'an offer with an event that has no dates',
    on('gmb', { gmbOptions: { event: { title: 'Tasting' }, offer } }),
    [
      'Tea',
      'Tasting',
      'REDEEM ONLINE',
      'Show this code at the shop',
      'TEA',
      'Terms and Conditions',
      'One each',
    ],
  ],
  [
    'a repeated post in place of the own one',
    on('twitter', { text: 'Own', twitterOptions: { retweetTweet: tweet('Hers'), quotedTweet: tweet('No') } }),
    ['Tea Retweeted', 'Ann', 'Hers'],
  ],
  [
    'an answer below what it answers, a quote inside of it',
    on('twitter', {
      text: 'Own',
      twitterOptions: { replyTweet: tweet('First'), quotedTweet: tweet('Last') },
    }),
    ['Ann', 'First', 'Tea', 'Own', 'Ann', 'Last'],
  ],
  [
    'each post of a thread, with a way to the published one',
    on('twitter', null, {
      permalink: 'https://x.example/1',
      twitterThreads: { posts: [{ content: { text: 'One' } }, { content: { text: 'Two' } }] },
    }),
    ['Tea', 'One', 'View attached tweet', 'Tea', 'Two', 'View attached tweet'],
  ],
  ['a channel alone', on('youtube', null, { channel: { network: 'youtube' } }), []],
])('shows %s', (_why, value, texts) => {
  // Compares order and number too, so a text that should have stayed hidden fails the row.
  expect(textsOf(value)).toEqual(texts);
});

it('folds a long post of X, and again after a short one', () => {
  // 270 letters, a space and a link of 23 characters make 294. The fold is expected to leave out
  // the whole link, while a text of 280 stays in one piece.
  const long = `${'a'.repeat(270)} https://example.com/cut`;
  // Drops the first text, the author's name.
  const shown = () => shownTexts(screen.toJSON()).slice(1);
  render(page(on('twitter', { text: 'b'.repeat(280) })));
  expect(shown()).toEqual(['b'.repeat(280)]);
  screen.rerender(page(on('twitter', { text: long })));
  expect(shown()).toEqual([`${'a'.repeat(270)}…`, 'See more']);
  fireEvent.press(screen.getByRole('button', { expanded: false }));
  expect(shown()).toEqual([`${'a'.repeat(270)} example.com/cut`, 'See less']);
  // The short text must clear the expanded state; otherwise the long one would come back with 'See
  // less'.
  screen.rerender(page(on('twitter', { text: 'short' })));
  screen.rerender(page(on('twitter', { text: long })));
  expect(shown()[1]).toBe('See more');
});

it('opens no address that starts apps, and none from a text', async () => {
  // Replaces the real call, so nothing leaves the test and each attempt is counted.
  const open = jest.spyOn(Linking, 'openURL').mockResolvedValue(undefined);
  const card = { type: 'link', url: 'https://example.com/card', title: 'A card' };
  const content = { text: 'https://example.com', attachments: [card] };
  render(page(on('twitter', content, { permalink: 'intent://x' })));
  fireEvent.press(screen.getByText('example.com'));
  fireEvent.press(screen.getByText('A card'));
  fireEvent.press(screen.getByText('View attached tweet'));
  expect(open).not.toHaveBeenCalled();
  // The message appears after the press has returned, so the test waits for it.
  expect(await screen.findByText('Unable to open link')).toBeTruthy();
  screen.rerender(page(on('twitter', { text: '' }, { permalink: 'https://x.example/1' })));
  fireEvent.press(screen.getByText('View attached tweet'));
  // The spy had no calls up to here, so this one comes from the press on the https permalink.
  expect(open).toHaveBeenCalledWith('https://x.example/1');
});
