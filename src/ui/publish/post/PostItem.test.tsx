import { render, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import type { PublishPost } from '@/shared/records/publishPost';
import { shownTexts } from '@/ui/shared/testing/shownTexts';
import { PaperProviderWrapper } from '@/ui/shared/theme/PaperProviderWrapper';
import { PostItem } from './PostItem';

const mockDrawnCards: string[] = [];
jest.mock('@/ui/shared/channels/SnAvatar', () => ({
  SnAvatar: ({ network }: { network: string }) => {
    mockDrawnCards.push(network);
    return null;
  },
}));

const page = (children: ReactNode) => (
  <TranslateMessageProvider locale="en">
    <PaperProviderWrapper dark={false}>{children}</PaperProviderWrapper>
  </TranslateMessageProvider>
);

type Content = NonNullable<PublishPost['content']>;
const post = (network: string, content: Content, more: object = {}) =>
  ({
    id: network,
    type: 'post',
    state: 'SCHEDULED',
    channel: { network, externalName: 'Tea' },
    content,
    ...more,
  }) as PublishPost;

const tweet = (text: string) => ({ text, user: { username: 'ann' } });

it.each<[string, PublishPost, string[]]>([
  ['a post without anything to say', post('facebook', { text: '' }), ['Tea']],
  ['nothing but a channel', post('facebook', null as never), ['Tea']],
  [
    'an audience: a list may be empty, an age of 0 is none',
    post('facebook', {
      facebookOptions: {
        targeting: { ageMin: 0, interests: [], countries: [{ name: 'Japan' }, { name: 'Norway' }] },
        collaborators: [],
      },
    }),
    ['Tea', 'Audience Targeting', 'Interests: ', 'Countries: Japan, Norway'],
  ],
  [
    'an audience at work',
    post('linkedin', { linkedInOptions: { targeting: { staffCountRanges: ['SIZE_1', 'SIZE_11_TO_50'] } } }),
    ['Tea', 'Audience Targeting', 'Company size: Self Emplyed, 11-50'],
  ],
  [
    'a budget in minor units',
    post('facebook', {
      facebookOptions: { boosting: { days: 2, currency: 'GBP', lifetimeBudget: 12345 } },
    }),
    ['Tea', 'Boost Post', 'Boosted for 2 days at £123.45'],
  ],
  [
    'a budget without a currency',
    post('instagram', { instagramOptions: { boosting: { days: 1, currency: null, lifetimeBudget: 5 } } }),
    ['Tea', 'Boost Post', 'Boosted for 1 day at 0'],
  ],
  [
    'tags: every medium counts, people come before products',
    post('instagram', {
      medias: [{ id: 'a' }, { id: 'b' }, { id: 'c' }] as Content['medias'],
      instagramOptions: {
        productTags: [{ mediaId: 'a', productTags: [{ product: { productName: 'Sencha' } }] }],
        mediaTags: [
          { mediaId: 'c', userTags: [{ username: 'ann' }, { username: 'bob' }] },
          { mediaId: 'c', userTags: [{ username: 'late' }] },
          { mediaId: 'gone', userTags: [{ username: 'eve' }] },
        ],
        isPaidPartnership: true,
      },
    }),
    ['Tea', 'Paid partnership', 'User tags', 'Media 3 - ann, bob', 'Product tags', 'Media 1 - Sencha'],
  ],
  [
    'a poll on X',
    post('twitter', { text: 'Which?', twitterOptions: { poll: { options: ['A', 'B'], duration: 90 } } }),
    ['Tea', 'Which?', 'A', 'B', '0 votes', '•', '1 hour'],
  ],
  [
    'a poll on LinkedIn',
    post('linkedin', { linkedInOptions: { poll: { question: 'Which?', options: ['A'], duration: 7 } } }),
    [
      'Tea',
      'Which?',
      'You can see how people vote.',
      'Learn more',
      'A',
      '0 votes',
      '•',
      '1w',
      '•',
      'view results',
    ],
  ],
  [
    'a pin tells its text as a description',
    post('pinterest', { text: 'Green', pinterestOptions: {} }),
    ['Tea', 'Description: Green'],
  ],
  [
    'tracked links, with an empty list of parameters',
    post('facebook', {
      links: [{ targetedUrl: 'https://a.example' }, {}],
      linkTrackingContext: { shortenDomain: 'd', urlParams: [] },
    }),
    ['Tea', 'Bitly | Link tracking', 'https://a.example'],
  ],
  [
    'no names that are missing, no boost without settings and no end of a poll that has none',
    post('instagram', {
      facebookOptions: { boosting: {}, collaborators: [{}], targeting: { cities: [{}, { name: 'Oslo' }] } },
      instagramOptions: { isPaidPartnership: true, brandedContentSponsors: [{ id: 'a' }] },
      linkedInOptions: { poll: { options: ['A'], duration: null as never } },
    }),
    [
      ...['Tea', 'Audience Targeting', 'Cities: Oslo', 'You can see how people vote.', 'Learn more', 'A'],
      ...['0 votes', '•', 'view results', 'Paid partnership'],
    ],
  ],
  [
    'a quote before an answer, and the first comment',
    post('twitter', {
      fComment: { text: 'First!' },
      twitterOptions: { replyTweet: tweet('Two'), quotedTweet: tweet('One') },
    }),
    ['Tea', 'Quoted Tweet', 'ann', 'One', 'Reply Tweet', 'ann', 'Two', 'First comment', 'First!'],
  ],
])('a card shows %s', (_why, value, texts) => {
  render(page(<PostItem value={value} />));
  expect(shownTexts(screen.toJSON())).toEqual(texts);
});

it('shows how a post stands, and only what tells it from others in its short form', () => {
  const thread = { type: 'twitterThreads', twitterThreads: { posts: [{ content: { text: 'One' } }] } };
  const value = post('twitter', { text: 'Hello' }, { ...thread, name: 'Spring', isDeleted: true });
  render(page(<PostItem value={value} showPostStatus showMeta />));
  expect(shownTexts(screen.toJSON())).toEqual(['Tea', 'Deleted', 'Spring']);
  screen.rerender(page(<PostItem value={{ ...value, actor: { name: 'Emma' } }} showMeta />));
  expect(shownTexts(screen.toJSON())).toEqual(['Tea', 'Spring', ' | Emma']);
  // The preview of a thread has a header of its own.
  screen.rerender(page(<PostItem value={value} showPostStatus />));
  expect(shownTexts(screen.toJSON())).toEqual(['One']);
});

it('keeps the other cards when one cannot be drawn, and draws that one once it can', () => {
  const logged = jest.spyOn(console, 'error').mockImplementation(() => {});
  const cards = (odd: Content) =>
    page(
      [post('facebook', odd), post('twitter', { text: 'Hello' })].map((one) => (
        <PostItem key={one.id} value={one} />
      )),
    );
  render(cards({ text: 'Odd', attachments: [null as never] }));
  expect(shownTexts(screen.toJSON())).toEqual(['An error occured. Please try again later.', 'Tea', 'Hello']);
  screen.rerender(cards({ text: 'Mended' }));
  expect(shownTexts(screen.toJSON())).toEqual(['Tea', 'Mended', 'Tea', 'Hello']);
  logged.mockRestore();
});

it('draws one card again when one of many posts has changed', () => {
  const list = (posts: PublishPost[]) =>
    page(posts.map((value) => <PostItem key={value.id} value={value} showPostStatus />));
  const posts = ['facebook', 'instagram', 'twitter'].map((network) => post(network, { text: network }));
  render(list(posts));
  mockDrawnCards.length = 0;
  // A reading of the same posts brings equal records, not the same ones.
  screen.rerender(
    list(posts.map((value) => ({ ...value, state: value.id === 'twitter' ? 'SENT' : value.state }))),
  );
  expect(mockDrawnCards).toEqual(['twitter']);
});
