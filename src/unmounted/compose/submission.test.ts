/*
 * Pins down how the composer refuses or prepares a submission, places link previews, takes uploads
 * and starts from other records. Values come from the shared builders, and wherever a result
 * depends on time the fixed NOW is passed in, so the outcome does not move with the clock. Tables
 * cover the refusals, and several rows break more than one rule at once to fix the order of the
 * checks. Some expectations use toBe, since handing back the very same object is how the code says
 * that nothing changed.
 */
import { applyComposeV2PreviewLinkSettings } from './previews';
import { fromComposeV2SourceInitializer, toComposeV2AttachedPostSource } from './sources';
import { getComposeV2SubmissionBlocker, prepareComposeV2Submission } from './submission';
import {
  applyComposeV2UploadDelivery,
  applyComposeV2UploadStart,
  toComposeV2UploadScopeParams,
} from './uploads';
import { channel, content, frozen, LATER, NOW, PAST, planned, SOON, value } from './valuesForTests';

/**
 * Two profiles are on twitter so that a pair can meet the limit of one. The ids 'a', 'b' and
 * 'unknown' used below are not in the map and so have no network.
 */
const profileNetworks = {
  x: 'twitter',
  y: 'twitter',
  f: 'facebook',
  i: 'instagram',
  l: 'linkedin',
  g: 'gmb',
};

describe('a submission', () => {
  // The network check passes over a channel with this scheduler, unless a category plans the whole
  // value.
  const none = { scheduler: { type: 'NONE' as const } };
  const byCategory = { scheduler: { type: 'CATEGORY' as const, category: 'k' } };
  const group = { target: 'new-group' as const, profileNetworks };

  // Columns: the rest of the title, the channels, the options laid over the group defaults, and
  // the expected reason, where null means it can be sent. The first row has no channels either,
  // yet expects 'stale'; the second also has a format that does not fit its target, yet expects
  // 'no-channels'.
  it.each<[string, any[], object, string | null]>([
    ['is out of date, before all else', [], { isStale: true }, 'stale'],
    ['has no channel, before its format is looked at', [], { format: 'stories' }, 'no-channels'],
    ['is a new post by itself', ['f'], { target: 'new-individual' }, 'format-target-mismatch'],
    ['is a group of stories', ['f'], { format: 'stories' }, 'format-target-mismatch'],
    ['is one post for two channels', ['a', 'b'], { target: 'individual' }, 'individual-requires-one-profile'],
    ['has no frame', ['f'], { format: 'stories', target: 'new-individual' }, 'story-requires-item'],
    ['goes to an unknown network', ['f', 'unknown'], {}, 'missing-profile-network'],
    ['goes nowhere on an unknown network', ['f', channel('unknown', none)], {}, null],
    [
      'goes there by category',
      [channel('f', byCategory), channel('unknown', none)],
      {},
      'missing-profile-network',
    ],
    ['goes twice to X', ['x', 'y'], {}, 'single-profile-network-limit'],
    ['goes once to X', ['x', channel('y', none)], {}, null],
  ])('that %s', (_what, channels, more, blocker) => {
    const post = value(channels);
    expect(getComposeV2SubmissionBlocker(post, { ...group, ...more }, NOW)).toBe(blocker);
    // Preparing has to give the same reason as the blocker alone. The rows that expect null keep
    // the default options, so their success can be written out as a 'new-group' with a post body.
    expect(prepareComposeV2Submission(post, { ...group, ...more }, NOW)).toMatchObject(
      blocker ? { ok: false, reason: blocker } : { ok: true, target: 'new-group', body: { type: 'post' } },
    );
  });

  it('of a single post takes what the stored one keeps', () => {
    // Both fields reach the body through the options; the form value below does not set them.
    const individualPost = { draft: true, visibility: { visibleToAll: true } };
    // One of the two dates is past, which leaves SOON as the one date to send. With two dates
    // still ahead the post would be refused, as the last test shows.
    const post = value([channel('f', planned(PAST, SOON))]);
    const options = { target: 'individual' as const, profileNetworks, individualPost };
    expect(prepareComposeV2Submission(post, options, NOW)).toMatchObject({
      ok: true,
      body: {
        channelId: 'f',
        isDraft: true,
        visibility: { visibleToAll: true },
        scheduler: { scheduled: SOON },
      },
    });
  });
});

describe('the previews of a link', () => {
  const link = 'https://tea.example';
  const linkSettings = { title: 'Shop' };
  // The extra fields are spread last and so replace the defaults: { linkSettings: null } is a
  // preview of the same link without a card.
  const preview = (id: string, more: object = {}) => ({
    channel: { id },
    content: { link, linkSettings, ...more },
  });
  // 'a' and 'b' have no content of their own and show the content for all. 'own' has the same link
  // in a content of its own.
  const post = value(['a', 'b', channel('own', { content: content({ link }) })], {
    globalContent: content({ link }),
  });

  it('go to the contents that show it, and those without a card last', () => {
    const shown = applyComposeV2PreviewLinkSettings(post, [
      preview('a', { linkSettings: null }),
      preview('b'),
    ]);
    // 'a' was delivered first but comes last, because its preview has no card.
    expect(shown.globalContent.linkSettingsExtras?.map(({ socialProfileId }) => socialProfileId)).toEqual([
      'b',
      'a',
    ]);
    // No preview names 'own', so its content stays as it was although the link is the same.
    expect(shown.channels[2]).toEqual(post.channels[2]);
    // The same previews in the other order change nothing, and the very same object comes back.
    // The order of delivery therefore leaves no trace.
    expect(
      applyComposeV2PreviewLinkSettings(frozen(shown), [preview('b'), preview('a', { linkSettings: null })]),
    ).toBe(shown);
  });

  it('count for nothing once the link is another one', () => {
    // This is the value as it stood with the old link. Passed as the third argument, it voids a
    // preview even though that preview names the current link.
    const sent = value(['a'], { globalContent: content({ link: 'https://old.example' }) });
    expect(applyComposeV2PreviewLinkSettings(post, [preview('a')], sent)).toBe(post);
    // Without a third argument the link in the preview itself is compared, and the old one does
    // not match.
    expect(applyComposeV2PreviewLinkSettings(post, [preview('a', { link: 'https://old.example' })])).toBe(
      post,
    );
  });
});

describe('an upload', () => {
  // With none of the type flags set, a medium counts as a photo.
  const photo: any = { id: 'm', mediaType: 'photo' };
  const document: any = { id: 'd', isDocument: true };
  // By default the member may edit and no other media are known; the last argument overrides this,
  // as the rows with editable: false do.
  const deliver = (post: any, profileId: string | null, media = photo, more: object = {}) =>
    applyComposeV2UploadDelivery(
      post,
      { profileId, media, editable: true, mediaById: {}, ...more },
      profileNetworks,
    );
  // The poll is in the content for all, which 'x' inherits, so it stands in the way both on that
  // channel and globally.
  const withPoll = value(['x'], { globalContent: content({ twitterOptions: { poll: {} } }) });

  it('gives a channel a content of its own as it starts there', () => {
    const start = (post: any, profileId: string | null, editable = true) =>
      applyComposeV2UploadStart(post, { profileId, editable }, profileNetworks);
    const started: any = start(value(['f']), 'f');
    // The channel had null and now holds what it was inheriting, here an empty content.
    expect([started.status, started.value.channels[0].content]).toEqual(['applied', content()]);
    // In order: the channel already has its own content, the member may not edit, the channel is
    // not in the value, the content for all needs no change at the start, and a poll keeps the
    // upload out of the content for all.
    const statuses = [
      start(started.value, 'f'),
      start(value(['f']), 'f', false),
      start(value(['f']), 'unknown'),
      start(value(), null),
      start(withPoll, null),
    ];
    expect(statuses.map(({ status }) => status)).toEqual([
      'dropped',
      'dropped',
      'dropped',
      'dropped',
      'not-posted',
    ]);
  });

  it('takes the place of the link on one channel, and stands beside it in the content for all', () => {
    const globalContent = content({ link: 'https://tea.example', videoDescription: 'x' });
    // The three channels stand for three rules: facebook gives up the link, gmb keeps it, and
    // linkedin is given the document.
    const post = value(['f', 'g', 'l'], { globalContent });
    const contentOf = (id: string, media?: any) => {
      const outcome: any = deliver(post, id, media);
      return outcome.value.channels.find(({ profileId }: any) => profileId === id).content;
    };
    // The link goes, but the video description stays because a photo is not a document.
    expect(contentOf('f')).toMatchObject({ mediaIds: ['m'], link: null, videoDescription: 'x' });
    expect(contentOf('g')).toMatchObject({ mediaIds: ['m'], link: 'https://tea.example' });
    // A document as the first medium removes the description altogether, so the key itself must be
    // gone.
    expect(contentOf('l', document)).not.toHaveProperty('videoDescription');
    // The content for all is written without a network, so its link stays even though 'f' and 'l'
    // would lose it in a content of their own.
    expect((deliver(post, null) as any).value.globalContent).toMatchObject({
      mediaIds: ['m'],
      link: globalContent.link,
    });
  });

  // Columns: the reason, the value, the profile or null for all, the medium, the overrides and the
  // status. The row with a poll everywhere also forbids editing and still expects 'not-posted',
  // which fixes that check as the earlier one.
  it.each<[string, any, string | null, any, object, string]>([
    [
      'it is there already',
      value([], { globalContent: content({ mediaIds: ['m'] }) }),
      null,
      photo,
      {},
      'dropped',
    ],
    ['the channel is gone', value(['f']), 'unknown', photo, {}, 'dropped'],
    ['a poll stands there', withPoll, 'x', photo, {}, 'dropped'],
    ['a poll stands everywhere', withPoll, null, photo, { editable: false }, 'not-posted'],
    ['nobody may edit', value(['f']), 'f', photo, { editable: false }, 'not-delivered'],
    ['the network takes none of it', value(['i']), 'i', { id: 'g', isGif: true }, {}, 'not-allowed'],
    [
      'all networks together take none of it',
      value(['i']),
      null,
      { id: 'g', isGif: true },
      {},
      'not-allowed',
    ],
  ])('comes to nothing when %s', (_why, post, profileId, media, more, status) => {
    // An upload that comes to nothing carries a status and no value.
    expect(deliver(post, profileId, media, more)).toEqual({ status });
  });

  it('says where it belongs', () => {
    // null is a name in its own right and means the content for all; an absent name is 'unknown'.
    expect([null, 'f', '', undefined].map((name) => toComposeV2UploadScopeParams(name).scope)).toEqual([
      'global',
      'profile',
      'unknown',
      'unknown',
    ]);
  });
});

describe('the composer starts from', () => {
  // The source goes through frozen, as the initializer must not write to it. The result is
  // asserted to exist because some sources give undefined, as 'postId' does further down.
  const start = (mode: any, source: any, options?: any) =>
    fromComposeV2SourceInitializer({ mode, value: frozen(source) }, { referenceTime: NOW, ...options })!;
  // The overrides replace whole fields: a test that passes its own content loses the text and the
  // attachment given here.
  const post = (more: object): any => ({
    id: 'p',
    type: 'post',
    channel: { id: 'f' },
    content: { text: 'Hi', medias: [], attachments: [{ id: 'a' }] },
    scheduler: { type: 'SCHEDULED', scheduled: SOON },
    approval: { type: 'USERS', users: ['u'] },
    ...more,
  });

  // The last column says whether the member has to plan the copy anew. That is so for a date
  // already past and for a category that is not enabled; both fall back to 'NONE'.
  it.each<[string, any, any, string, boolean]>([
    ['planned', { type: 'SCHEDULED', scheduled: SOON }, {}, 'SCHEDULED', false],
    ['that has gone out', { type: 'SCHEDULED', scheduled: PAST }, {}, 'NONE', true],
    ['of a category', { type: 'CATEGORY', category: { id: 'k' } }, {}, 'NONE', true],
    [
      'of a category that is kept',
      { type: 'CATEGORY', category: { id: 'k' } },
      { categoryEnabled: true },
      'CATEGORY',
      false,
    ],
    ['sent at once', { type: 'NOW' }, {}, 'NOW', false],
  ])('a post %s', (_what, scheduler, options, type, requiresScheduling) => {
    const copy = start('duplicatePost', post({ scheduler }), options);
    expect([copy.value.channels[0]?.scheduler.type, copy.requiresScheduling]).toEqual([
      type,
      requiresScheduling,
    ]);
    // Attachments come along with the copy, but the approval by 'u' does not.
    expect([copy.attachments, copy.value.metadata.approval]).toEqual([[{ id: 'a' }], undefined]);
  });

  it('a post or an event whose lists are null', () => {
    const copy = start('duplicatePost', post({ content: { text: 'Hi', medias: null, attachments: null } }));
    expect([copy.medias, copy.attachments]).toEqual([[], []]);
    const { medias, value } = start('calendarEventId', { medias: null, tags: null });
    expect([medias, value.metadata]).toEqual([[], { tags: [] }]);
  });

  it('stories and threads, with their media', () => {
    const scheduler = { type: 'NOW' };
    // The second frame has no picture, so 'm' alone is expected among the media.
    const stories = { stories: [{ media: { id: 'm' } }, { media: null }] };
    const story = start('duplicatePost', post({ type: 'stories', scheduler, stories, visibility: {} }));
    expect(story).toMatchObject({
      medias: [{ id: 'm' }],
      attachments: [],
      value: { metadata: { visibility: {} } },
    });
    // 'NOW' does not survive in a story and becomes 'SCHEDULED', whereas the thread below keeps
    // it.
    expect(story.value.channels[0]?.scheduler.type).toBe('SCHEDULED');
    const twitterThreads = { posts: [{ content: { text: '1', medias: [{ id: 'n' }] } }] };
    const thread = start('duplicatePost', post({ type: 'twitterThreads', scheduler, twitterThreads }));
    expect([
      thread.medias,
      thread.value.twitterThread?.length,
      thread.value.channels[0]?.scheduler.type,
    ]).toEqual([[{ id: 'n' }], 1, 'NOW']);
  });

  it('the link as the member had edited it', () => {
    const linkSettings = { source: 'custom', title: 'Mine', medias: [] };
    const copy = start(
      'duplicatePost',
      post({ content: { text: '', link: 'https://tea.example', linkSettings } }),
    );
    // The stored settings are filed under the post's channel 'f'. The baseline beside them has a
    // null title where the settings say 'Mine'.
    expect(copy.value.globalContent.linkSettingsExtras).toEqual([
      {
        socialProfileId: 'f',
        linkSettings,
        baseline: { source: 'custom', title: null, description: null, medias: [] },
      },
    ]);
  });

  // Title and author are joined by a dash, and the description follows after a blank line. A null
  // author leaves no dash behind.
  it.each<[string, any, string]>([
    ['all', { title: 'Tea', author: 'Mio', description: 'New' }, 'Tea - Mio\n\nNew'],
    ['its title', { title: 'Tea', author: null }, 'Tea'],
    ['nothing', {}, ''],
  ])('a feed item that has %s', (_what, item, text) => {
    expect(start('feedId', item).value.globalContent.text).toBe(text);
  });

  it('assets, messages, events and boards', () => {
    // The tag 't' is in both assets and one tag is empty; the expected list holds 't' once.
    const status = { type: 'status', text: 'Hi', tags: ['t', ''] };
    const film = {
      type: 'video',
      title: 'Film',
      text: 'About',
      media: { id: 'v', isVideo: true },
      tags: ['t'],
    };
    expect(start('assetId', [status, film]).value).toMatchObject({
      globalContent: { text: 'Hi', mediaIds: ['v'] },
      metadata: { tags: ['t'] },
    });
    // Alone, the video gives its title and its text to the content, the text as the video
    // description.
    expect(start('assetId', [film]).value.globalContent).toMatchObject({
      title: 'Film',
      videoDescription: 'About',
    });
    const message = { text: 'Hi', channelId: 'f', photoCredit: '@mio' };
    expect(start('messageId', message).value).toMatchObject({
      globalContent: { text: 'Hi' },
      channels: [{ profileId: 'f' }],
    });
    // As stories the message loses its text, and the photo credit becomes the name in the
    // metadata.
    expect(start('messageId', message, { format: 'stories' }).value).toMatchObject({
      globalContent: { text: '' },
      metadata: { name: '@mio' },
    });
    // A name made of blanks is not carried over.
    expect(start('calendarEventId', { description: 'Day', name: ' ', tags: ['t'] }).value.metadata).toEqual({
      tags: ['t'],
    });
    // The same profile named twice gives one channel.
    expect(start('time', { board: ['f', 'f'] }).value.channels).toHaveLength(1);
    expect(start('board', { datasources: ['f', 'x'] }).value.channels).toHaveLength(2);
    expect(start('postId', {})).toBeUndefined();
  });

  it('a post that is quoted or repeated, where the network can', () => {
    const attached = { id: '1' };
    const source = (network: string, tweetType?: any) =>
      toComposeV2AttachedPostSource({ channelId: 'c', network, post: attached }, tweetType);
    // Twitter needs to be told the kind of tweet, and Instagram gives null even when told.
    expect([source('twitter'), source('instagram', 'quotedTweet')]).toEqual([null, null]);
    // Without a channel id there is no source, even on a network that can repost.
    expect(toComposeV2AttachedPostSource({ network: 'facebook', post: attached })).toBeNull();
    const optionsOf = (from: any) => start('repostPost', from).value.globalContent;
    // On Twitter the post is filed under the kind of tweet; the two networks below file it under
    // 'repost'.
    expect(optionsOf(source('twitter', 'quotedTweet')).twitterOptions).toEqual({
      poll: null,
      quotedTweet: attached,
    });
    expect(optionsOf(source('linkedin')).linkedInOptions).toEqual({ targeting: null, repost: attached });
    expect(optionsOf(source('facebook')).facebookOptions).toEqual({ repost: attached });
  });
});

it('a post planned twice is no single post', () => {
  // Both dates lie ahead of NOW, so neither falls away and two remain.
  const post = value([channel('f', planned(SOON, LATER))]);
  expect(prepareComposeV2Submission(post, { target: 'individual', profileNetworks }, NOW)).toEqual({
    ok: false,
    reason: 'individual-single-publishing-date',
  });
});
