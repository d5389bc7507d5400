/*
 * Follows single posts from a link, a list or a notification through approval, rejection, recall,
 * deletion, notes and sharing by hand. The tests compare three things: what the member sees, what
 * the service's record holds, and which requests were received, since a decision may be shown
 * rightly and still be sent twice or not at all. Faults hold or lose answers at chosen moments,
 * and a colleague's requests through the service change a post while the member looks at it.
 */
import type { Fault } from '../../service/faults';
import { ACCOUNT } from '../../service/world/demo';
import { expect, test } from '../journey';
import { everywhere, onPhones } from '../phoneJourney';

/**
 * Names space_world for whichever id it is given, which the test with a post of another space
 * relies on.
 */
const linkTo = (id: string) => `/space_world/posts/${id}`;
const EMMA = 'emma@hoshino.example';
const PRIYA = 'priya@hoshino.example';
/** Waits for Priya's yes, then for Aiko's. */
const ASKED = 'post_en_319';
/**
 * Serves as a pattern for faults and counted requests, and as the very request that a colleague
 * makes.
 */
const APPROVE = `POST /v1/publish_posts/${ASKED}/approve`;
const REJECT = `POST /v1/publish_posts/${ASKED}/reject`;

test('an approval counts once, whoever else decides and whatever becomes of its answer', async ({
  app,
  page,
  service,
}) => {
  const { control, world } = service;
  // The service's own record, so its step tells what was counted there and not what the page
  // claims.
  const held = world.posts.get(ASKED)!;
  const approve = page.getByRole('button', { name: 'Approve', exact: true });
  await app.openAs(ACCOUNT.mail, linkTo(ASKED));
  await app.expectToSee(/\(1\/2\)/);
  // Nobody has read what has only just come.
  await app.pass(1_000);
  // The answer takes 300 ms, long enough for both clicks of the double click to fall before it.
  // One request and step 1 show that the second click was not taken for the second approval.
  control.fault({ request: APPROVE, wait: 300, times: 1 });
  await approve.dblclick();
  await app.expectToSee(/\(2\/2\)/);
  await app.expectToSee(/still needs further approval/);
  expect([held.step, control.requests(APPROVE).length]).toEqual([1, 1]);

  await app.pass(1_000);
  // The service carries the approval out, but its answer is lost. The app has to find out that the
  // post is scheduled and must not report an error. The count of 2 covers both approvals of this
  // test, so nothing was sent again.
  control.fault({ request: APPROVE, drop: true, isCarriedOut: true, times: 1 });
  await approve.click();
  await app.expectToSee('Scheduled');
  await app.expectNotToSee(/error occured/);
  expect([held.state, control.requests(APPROVE).length]).toEqual(['SCHEDULED', 2]);
});

test('what the member decides counts, also when its answer is lost or they have gone on', async ({
  app,
  page,
  service,
}) => {
  const { control, world } = service;
  // Indexes 0 to 2 are used below, so the demo world has to hold at least three such posts.
  const planned = world.posts.where(
    ({ state, spaceId, type }) => state === 'SCHEDULED' && spaceId === 'space_world' && type === 'post',
  );
  await app.openAs(ACCOUNT.mail);
  // Opens one planned post, puts its id in place of ":id" so that the fault meets this post alone,
  // and then makes the taps in their order. The fault is set before the sheet opens and works
  // once.
  const decide = async (index: number, request: string, fault: Partial<Fault>, ...taps: string[]) => {
    await app.open(linkTo(planned[index].id));
    control.fault({ request: request.replace(':id', planned[index].id), ...fault, times: 1 });
    await app.tap('Select option');
    // The page below its sheet has buttons of the same names.
    await app.expectToSee('Duplicate post');
    for (const name of taps) await app.tap(name);
  };
  const lost = { drop: true, isCarriedOut: true };
  await decide(0, 'POST /v1/publish_posts/:id/recall', lost, 'Recall post');
  await app.expectToSee('Recalled');
  await decide(1, 'DELETE /v1/publish_posts/:id', lost, 'Delete post', 'Delete');
  await app.expectTabs(3);
  await decide(2, 'POST /v1/publish_posts/:id/send_now', { wait: true }, 'Send now', 'Confirm');
  // The member leaves while the answer is still held. The release below then has to bring the
  // message to a page that is no longer the post's.
  await page.getByRole('button', { name: 'To navigate to previous screen' }).click();
  await app.expectTabs(3);
  control.release();
  await app.expectToSee('Post published successfully.');
  await app.expectTabs(3);

  // Gives true for a deleted post and the state for the others, so one list can check all three
  // decisions.
  expect(planned.slice(0, 3).map(({ state, isDeleted }) => isDeleted || state)).toEqual([
    'RECALLED',
    true,
    'QUEUED',
  ]);
  // Three decisions must make three requests, even though two answers were lost. The slash in the
  // pattern keeps out the lists, whose path ends in publish_posts_query.
  expect(
    control.received.filter(({ verb, path }) => verb !== 'GET' && /publish_posts\//.test(path)),
  ).toHaveLength(3);
});

everywhere('an approval counts for the text that was read, and for no other', async (member, service) => {
  const { control, world } = service;
  await member.openAs(PRIYA, linkTo(ASKED));
  await member.expectToSee('The post is awaiting approval');
  // A tap in the same moment could be the second half of one that led here.
  await member.pass(1_000);
  await member.tap('Open media');
  // Nobody follows the post behind its picture.
  await member.expectNotToSee('The post is awaiting approval');
  // The text changes while the picture covers the post, so the member has not read what the tap on
  // "Approve" would now be about.
  await control.act(EMMA, `PATCH /v1/publish_posts/${ASKED}`, { content: { text: 'Half price today!' } });
  await member.tap('Close');
  await member.tap('Approve');
  await member.expectToSee(/^This post has changed/);
  await member.expectToSee('Half price today!');
  // The app itself has to stop the approval: no request may have left it, not even one that the
  // service would refuse.
  expect(control.requests(APPROVE)).toEqual([]);
  await member.pass(1_000);
  await member.tap('Approve');
  // Asked repeatedly, because the record changes only once the request has arrived.
  await expect.poll(() => world.posts.get(ASKED)!.step).toBe(1);
});

everywhere(
  'a pin whose options say nothing shows the words that are to be approved',
  async (member, service) => {
    const asked = service.world.posts.get(ASKED)!;
    asked.channelId = 'ch_pinterest';
    // With no options of its own to show, the pin has to fall back on the text of the post.
    asked.content = { ...asked.content, text: 'Half price today!', pinterestOptions: {} };
    await member.openAs(PRIYA, linkTo(ASKED));
    await member.expectToSee('Description: Half price today!');
  },
);

onPhones('a question about one post decides nothing over another', async (phone, service) => {
  await phone.openAs(ACCOUNT.mail, linkTo('post_first_flush'));
  await phone.tap('Select option');
  await phone.tap('Delete post');
  await phone.expectToSee(/^Are you sure you want to delete/);
  // The tapped notification leads to a second post while the question about deleting the first is
  // open.
  const other = { spaceId: 'space_world', entityId: ASKED, entityType: 'publishPost' };
  await phone.receiveNotification(other, { isTapped: true });
  await phone.expectToSee('The post is awaiting approval');
  await phone.tap('Delete');
  await phone.pass(1_000);
  // The star covers every path, so a deletion of either post would be found here.
  expect(service.control.requests('DELETE *')).toEqual([]);
});

everywhere('the words of a rejection stay until it counts', async (member, service) => {
  const { control, world } = service;
  const held = world.posts.get(ASKED)!;
  await member.openAs(PRIYA, linkTo(ASKED));
  await member.tap('Reject');
  await member.tap(/^Select rejection reason/);
  await member.tap('Not on this day');
  await member.type('Add some extra info', 'It is a holiday.');
  // A colleague is faster, and says yes to both steps.
  for (const _step of [1, 2]) await control.act(ACCOUNT.mail, APPROVE);
  await member.tap('Reject');
  // By the service, or by the app, when that has heard of it.
  await member.expectToSee(/^(You may not do this with the post|This post has changed)/);
  await member.expectToSee('Scheduled');
  await member.expectField('Add some extra info', 'It is a holiday.');
  await member.expectToSee('Not on this day');

  // Is 0 if the app refused the rejection by itself and 1 if the service did. Which one happens
  // depends on who hears first, so the last line counts from this number.
  const refused = control.requests(REJECT).length;
  // Puts the record back to its first step without telling the app, which is why the post is
  // opened again below.
  Object.assign(held, { state: 'APPROVAL', step: 0, approvedBy: [] });
  await member.open(linkTo(ASKED));
  await member.tap('Reject');
  await member.expectField('Add some extra info', 'It is a holiday.');
  await control.act(EMMA, `PATCH /v1/publish_posts/${ASKED}`, { content: { text: 'See you on Monday!' } });
  // The sheet has a button of the same name as the page below.
  await member.pass(1_000);
  await member.tap('Reject');
  await member.expectToSee(/^This post has changed/);
  await member.expectToSee('See you on Monday!');
  // The sheet has to be gone, so that the new text can be read before the member decides again.
  await member.expectNotToSee('Not on this day');
  expect(held.state).toBe('APPROVAL');

  await member.pass(1_000);
  await member.tap('Reject');
  // The reason chosen at the start is still there after two refusals, although the sheet was
  // closed in between.
  await member.expectToSee('Not on this day');
  await member.pass(1_000);
  await member.tap('Reject');
  await member.expectTabs(3);
  expect(held.state).toBe('REJECTED');
  expect(world.entities.get(ASKED)!.stories.at(-1)).toMatchObject({
    text: 'It is a holiday.',
    publishPostRejected: { rejectionReason: 'Not on this day' },
  });
  // Just one more request than before: the attempt on the changed text was stopped within the app,
  // and only the last one went out.
  expect(control.requests(REJECT)).toHaveLength(refused + 1);
});

test('a post that is gone leads back and says so, also when it goes while it is read', async ({
  app,
  page,
  service,
}) => {
  const gone = 'This post does not exist.';
  await app.openAs(ACCOUNT.mail, linkTo('nothing'));
  await app.expectTabs(3);
  await app.expectToSee(gone);
  // The same words are awaited again below. Time has to pass first, or the earlier message could
  // be taken for the later one.
  await app.pass(10_000);

  await app.open(linkTo('post_first_flush'));
  await app.expectToSee('Scheduled');
  await app.pass(3_000);
  await service.control.act(EMMA, 'DELETE /v1/publish_posts/post_first_flush');
  await app.expectToSee(gone);
  await expect(page).not.toHaveURL(/posts/);
});

test('a link to a post of another space leads into that space', async ({ app, page }) => {
  // The link names space_world although the post belongs elsewhere. The app has to correct the
  // space and, for the longer links, keep what follows the id.
  await app.openAs(ACCOUNT.mail, linkTo('post_ja_306'));
  await expect(page).toHaveURL(/space_tokyo\/posts\/post_ja_306$/);
  for (const share of ['instagram-share', 'tiktok-share']) {
    await app.open(`${linkTo('post_ja_306')}/${share}`);
    await expect(page).toHaveURL(new RegExp(`space_tokyo/posts/post_ja_306/${share}$`));
  }
});

test('the tags of a post from a list can be changed once they are known', async ({ app, page, service }) => {
  const { control } = service;
  const add = page.getByRole('button', { name: 'Add', exact: true });
  await app.openAs(ACCOUNT.mail, '/space_world/dashboard/publish');
  await app.expectToSee(/^View more posts/);
  await app.pass(1_000);
  await app.tap(/^View more posts/);
  // Quicker, the next tap could be the second half of this one.
  await app.pass(1_000);
  // Holds the full answer for one post, so that the page has to begin with what the list knew of
  // it.
  control.fault({ request: 'GET /v1/publish_posts/*', wait: true, times: 1 });
  await app.tap(/^Hoshino Tea/);
  await app.expectToSee('Post tags');
  // Comes after "Post tags" is on the screen, so the missing button cannot be due to a page that
  // is not drawn yet.
  await expect(add).toHaveCount(0);
  control.release();
  await expect(add).toBeVisible();
});

test('the team talks about a post below it, and hears each other at once', async ({ app, page, service }) => {
  const id = 'post_first_flush';
  const stories = () => service.world.entities.get(id)!.stories;
  await app.openAs(ACCOUNT.mail, linkTo(id));
  const note = page.getByRole('textbox', { name: /@/ });
  await note.fill('Is this the right cup, @emm');
  await page.getByRole('button', { name: 'Emma Clarke', exact: true }).click();
  await app.tap('Send now');
  await expect.poll(() => stories().at(-1)?.text).toMatch(/^Is this the right cup, .*emma/);
  await expect(note).toHaveValue('');

  await app.pass(3_000);
  await service.control.act(EMMA, `POST /v1/entity/${id}/stories`, { text: 'The blue one.', medias: [] });
  await app.expectToSee('The blue one.');
});

onPhones('a post is shared by hand: ten pictures, and one of them late', async (phone, service) => {
  const { world, port } = service;
  const post = world.posts.get('post_first_flush')!;
  // Ten pictures, of which number 3 points to a file that the service does not have until later in
  // the test.
  post.content.medias = Array.from({ length: 10 }, (_, index) => `media_space_world_${index}`);
  const late = world.medias.find(({ id }) => id === 'media_space_world_3')!;
  late.previewUrl = `http://localhost:${port}/files/late`;

  phone.haveSession(ACCOUNT.mail);
  const asked = { spaceId: 'space_world', entityType: 'publishPost', type: 'postShareToInstagram' };
  await phone.openByNotification({ ...asked, entityId: post.id });
  await phone.tap('Feed');
  await phone.expectToSee(/^An error occured/);
  // Nine pictures are saved without the missing one, and the text is not copied as long as the set
  // is incomplete.
  expect([phone.belongings.photos.length, phone.belongings.clipboard]).toEqual([9, '']);

  world.files.set('late', { type: 'image/jpeg', bytes: Buffer.from('late') });
  await phone.tap('Feed');
  await expect.poll(() => phone.opened.join()).toContain('instagram://share');
  // Ten and not nineteen: the second try adds the late picture alone and does not save the other
  // nine again.
  expect([phone.belongings.photos.length, phone.belongings.clipboard]).toEqual([10, post.content.text]);
  // Nothing that was fetched for the sharing may stay behind on the disk of the phone.
  expect(phone.disk.files.size).toBe(0);
});

onPhones(
  'a post is not shared without the photo library, or without the other app',
  async (phone, service) => {
    const { world, control } = service;
    const tiktok = world.channels.filter(({ network }) => network === 'tiktok').map(({ id }) => id);
    const post = world.posts
      .all()
      .find(
        ({ state, channelId, spaceId }) =>
          state === 'SENT' && spaceId === 'space_world' && tiktok.includes(channelId),
      )!;
    await phone.change({ androidVersion: 29 });
    phone.belongings.photoAccess = 'never_ask_again';
    await phone.openAs(ACCOUNT.mail, linkTo(post.id));
    await phone.tap('Select option');
    await phone.tap('Share on TikTok');
    await phone.tap('Done');
    await phone.tap('Share on TikTok');
    await phone.expectToSee('Access denied');
    await phone.tap('OK');

    phone.belongings.photoAccess = 'granted';
    await phone.tap('Share on TikTok');
    await phone.expectToSee(/^• Make sure you are logged .*\n• The media/);
    await phone.tap('I am ready to post');
    // Either scheme counts, as the test runs on more than one kind of phone.
    await expect.poll(() => phone.opened.join()).toMatch(/tiktok|snssdk1180/);

    // With no other app installed, the member is pointed to a store, whose name depends on the
    // phone.
    phone.belongings.apps = [];
    await phone.tap('Share on TikTok');
    await phone.expectToSee(/Google Play Store|App Store/);
    await phone.tap('OK');
    // Still one picture after the app was shared to twice, and the refused tries saved none.
    expect(phone.belongings.photos).toHaveLength(1);
    // Sharing by hand must not look to the service like a decision about the post.
    expect(control.requests('POST *publish_posts*')).toEqual([]);
  },
);
