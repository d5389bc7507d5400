import type { SocialNetwork } from '@/shared/constants/EntityConstants';
import type { ComposeFormValue, ComposePageValueV1 } from '@/shared/records/composeValue';
import type { PublishPost } from '@/shared/records/publishPost';
import { changeComposePage, hasContent } from './composePage';
import { composeFormInnerToOuter, composeFormOuterToInner } from './formConverters';
import { COMPOSE_V1_INITIAL_VALUE } from './initialValues';
import { buildComposePostBodies } from './postBodies';
import { getComposeStartValue } from './startValue';

type Tab = 'global' | SocialNetwork;

const formOf = (page: ComposePageValueV1, tab: Tab) =>
  tab === 'global' ? page.composeFormGlobal : page.composeFormSn[tab];

/** What a tab reports: the whole form, with what it fills in by itself. */
const edit = (page: ComposePageValueV1, tab: Tab, fields: ComposeFormValue): ComposePageValueV1 => {
  const form = composeFormInnerToOuter(composeFormOuterToInner({ ...formOf(page, tab), ...fields }));
  return changeComposePage(
    page,
    tab === 'global'
      ? { ...page, composeFormGlobal: form }
      : { ...page, composeFormSn: { ...page.composeFormSn, [tab]: form } },
  );
};

type Edit = [tab: Tab, fields: ComposeFormValue];

const afterwards = (edits: Edit[]) =>
  edits.reduce((page, [tab, fields]) => edit(page, tab, fields), COMPOSE_V1_INITIAL_VALUE);

const tracking = { urlParams: [], shortenDomain: 'd1' };

it.each<[string, Edit[], ComposeFormValue]>([
  ['a text for all', [['global', { text: 'Tea' }]], { text: 'Tea' }],
  [
    'its own text, once it has one',
    [
      ['facebook', { text: 'Fresh tea' }],
      ['global', { text: 'Tea', medias: ['m1'] }],
    ],
    { text: 'Fresh tea', medias: ['m1'] },
  ],
  [
    'no text, where the member has deleted it',
    [
      ['global', { text: 'Tea' }],
      ['facebook', { text: '' }],
      ['global', { text: 'Tea!' }],
    ],
    { text: '' },
  ],
  [
    'the text for all again, once both were the same',
    [
      ['global', { text: 'Tea' }],
      ['facebook', { text: 'Teas' }],
      ['facebook', { text: 'Tea' }],
      ['global', { text: 'Tea?' }],
    ],
    { text: 'Tea?' },
  ],
  [
    'the text for all again, once that has become the same',
    [
      ['facebook', { text: 'Tea' }],
      ['global', { text: 'Tea' }],
      ['global', { text: 'Tea!' }],
    ],
    { text: 'Tea!' },
  ],
  [
    'the first comment for all, although its text is its own',
    [
      ['global', { text: 'Tea', linkTrackingContext: tracking }],
      ['facebook', { text: 'Fresh tea' }],
      ['global', { fComment: { text: 'More here' } }],
    ],
    { text: 'Fresh tea', fComment: { text: 'More here' } },
  ],
])('a network shows %s', (_what, edits, expected) => {
  expect(formOf(afterwards(edits), 'facebook')).toMatchObject(expected);
});

it('a card that the member wrote goes with its link, and not with another', () => {
  const card = { socialProfileId: 'c1', linkSettings: { title: 'Ours' }, baseline: { title: null } };
  const linked = { link: 'https://a.example', linkSettingsExtras: [card] };
  const page = {
    ...COMPOSE_V1_INITIAL_VALUE,
    composeFormGlobal: linked,
    composeFormSn: { facebook: linked },
  };
  const retold = edit(page, 'global', { text: 'New words' });
  expect(formOf(retold, 'facebook').linkSettingsExtras).toEqual([card]);
  const relinked = edit(retold, 'global', { link: 'https://b.example' });
  expect(formOf(relinked, 'facebook')).toMatchObject({ link: 'https://b.example', linkSettingsExtras: [] });
});

it('the link of a text for all ends no poll', () => {
  const extras = { poll: { options: ['Sencha', 'Hojicha'] } };
  const page = { ...COMPOSE_V1_INITIAL_VALUE, twitterExtras: extras, linkedInExtras: extras };
  const linked = edit(page, 'global', { text: 'See a.example', link: 'a.example' });
  const links = (['facebook', 'twitter', 'linkedin'] as const).map((network) => formOf(linked, network).link);
  expect(links).toEqual(['a.example', null, null]);
});

it('the title of a film goes with it', () => {
  const titles = (medias: string[]) =>
    formOf(
      afterwards([
        ['global', { medias: ['film'] }],
        ['youtube', { title: 'How to brew' }],
        ['global', { medias }],
      ]),
      'youtube',
    ).title;
  expect([titles(['film', 'm2']), titles(['other']), titles([])]).toEqual(['How to brew', null, null]);
});

it.each<[string, Partial<ComposePageValueV1>, boolean]>([
  ['a new post', {}, false],
  [
    'an event without a title, whose dates are filled in',
    { gmbExtras: { event: { startDate: 'now' } } },
    false,
  ],
  ['channels and choices', { socialProfiles: ['c1'], youTubeExtras: { privacyStatus: 'private' } }, false],
  ['a text', { composeFormGlobal: { text: 'Tea' } }, true],
  ['the terms of an offer', { gmbExtras: { offer: { termsConditions: 'Once a day' } } }, true],
  ['the title of a pin', { pinterestExtras: { pinTitle: 'Tea' } }, true],
  ['a place', { locationExtras: { facebook: { id: 'bristol' } } }, true],
  ['a place on X, which has its own', { twitterExtras: { location: { id: 'bristol' } } }, true],
])('whether something would be missed of %s', (_what, page, expected) => {
  expect(hasContent({ ...COMPOSE_V1_INITIAL_VALUE, ...page })).toBe(expected);
});

const stored = {
  id: 'p1',
  type: 'post',
  channel: { id: 'c1', network: 'facebook' },
  content: {
    text: 'With @[12]',
    formattedText: 'With <b>Café</b>',
    textEntities: [{ network: 'facebook', id: '12', name: 'Café' }],
    medias: [{ id: 'm1', mediaType: 'photo' }],
  },
} as PublishPost;

it('a copied post keeps its mentions as it is written on, and gives the other networks no marks of them', () => {
  const { value, mediasToNormalize } = getComposeStartValue({ mode: 'duplicatePost', value: stored });
  expect(mediasToNormalize).toEqual(stored.content?.medias);
  expect(value).not.toHaveProperty('mediasToNormalize');
  expect(formOf(value, 'twitter').text).toBe('With Café');
  const texts = (text: string) => {
    const page = edit(value, 'global', { text });
    return [formOf(page, 'facebook').text, formOf(page, 'twitter').text];
  };
  expect(texts('With Café, today')).toEqual(['With @[12], today', 'With Café, today']);
  expect(texts('Café: now with Café')).toEqual(['Café: now with @[12]', 'Café: now with Café']);
  expect(texts('Cafés close')).toEqual(['Cafés close', 'Cafés close']);
  const again = edit(edit(value, 'global', { text: 'With Café, today' }), 'global', { text: 'Closed' });
  expect(formOf(again, 'facebook').text).toBe('Closed');
});

it('what is written into a stored thread changes its first part, and goes to no channel that is gone', () => {
  const parts = ['1/2', '2/2'].map((text) => ({ content: { text } }));
  const thread: PublishPost = { ...stored, type: 'twitterThreads', twitterThreads: { posts: parts } };
  for (const mode of ['postId', 'duplicatePost'] as const) {
    const { value } = getComposeStartValue({ mode, value: thread });
    expect(formOf(value, 'twitter').text).toBe('1/2');
    const changed = edit(value, 'twitter', { text: 'One of two' });
    const bodies = buildComposePostBodies(changed, { twitter: [{ id: 'x', type: 'tw_profile' }] });
    expect(bodies.map(({ channelId }) => channelId)).toEqual(['x']);
    expect(bodies[0]?.twitterThreads?.posts.map(({ content }) => content.text)).toEqual([
      'One of two',
      '2/2',
    ]);
    expect(buildComposePostBodies(changed, { twitter: [] })).toEqual([]);
  }
});

it('an edited post has no field that it did not bring', () => {
  const { value } = getComposeStartValue({ mode: 'postId', value: stored });
  expect(value.tags).toBeUndefined();
  expect(value.composeFormSn.facebook.text).toBe('With @[12]');
});

it.each([{ facebook: { text: null, medias: null } }, { facebook: null }, null])(
  'a damaged draft opens with what is whole (%j)',
  (composeFormSn) => {
    const draft = { composeFormSn, tags: null, twitterThreads: [{}], visibility: null };
    const { value } = getComposeStartValue({
      mode: 'composeValueV2',
      value: draft as unknown as ComposePageValueV1,
    });
    expect(value).toMatchObject({ tags: [], socialProfiles: [], type: 'post', visibility: null });
    expect(value.composeFormSn.facebook).toMatchObject({ text: '', medias: [] });
    expect(value.twitterThreads[0]?.composeBase.text).toBe('');
  },
);
