import type { Service } from '../../service/server';
import { ACCOUNT, PASSWORD } from '../../service/world/demo';
import { drawPicture } from '../composing/Ledger';
import { type App, expect, test } from '../journey';
import { everywhere, onAndroid, onPhones } from '../phoneJourney';

const FIELD = "What's on your mind?";
/** After this the app has asked how each channel will show the post. */
const REST_MS = 3_500;

onPhones(
  'a post waits for the member who was called away, and then goes out once',
  async (phone, service) => {
    await phone.openAs(ACCOUNT.mail, '/space_tokyo');
    await phone.openTab(1);
    await phone.tap('Create post');
    await phone.type(FIELD, '新茶 is here');
    const uri = 'file:///photos/tea.jpg';
    phone.picks = [{ uri, fileName: 'tea.jpg', mimeType: 'image/jpeg', type: 'image', width: 4, height: 3 }];
    service.control.fault({ request: 'POST /storage', times: 1, wait: true });
    await phone.tap('Add media');
    await phone.tap('Image upload');
    await expect.poll(() => service.control.waiting).toBe(1);
    await phone.tap('Choose profiles');
    await phone.tap('Hoshino Tea');
    await phone.pass(1_000);
    // The system ends the app behind them.
    await phone.restart();
    service.control.release();
    await phone.openTab(1);
    await phone.tap('Create post');
    await phone.expectToSee(/^Some media were still being uploaded when the app was closed/);
    await phone.expectField(FIELD, '新茶 is here');
    await phone.pass(REST_MS);
    await expect
      .poll(() => service.control.requests('POST /v1/spaces/*/publish_post_previews').length)
      .toBeGreaterThan(0);
    await phone.tap('Next');
    await phone.pass(1_000);
    // It is refused when nobody is there to hear of it.
    service.control.fault({ request: 'POST /v1/spaces/*/publish_posts', times: 1, wait: true, status: 422 });
    await phone.tap('Send now');
    await expect.poll(() => service.control.waiting).toBe(1);
    await phone.restart();
    service.control.release();
    await phone.expectToSee('Check your post “新茶 is here”');
    await phone.tap('Open');
    await phone.expectField(FIELD, '新茶 is here');
    await phone.expectNotToSee(/^Check your post/);
    await phone.pass(REST_MS);
    await phone.tap('Next');
    await phone.pass(1_000);
    // It arrives, and nobody is there to hear of it either.
    const isCarriedOut = true;
    service.control.fault({ request: 'POST /v1/spaces/*/publish_posts', times: 1, wait: true, isCarriedOut });
    await phone.tap('Send now');
    await expect.poll(() => service.control.waiting).toBe(1);
    await phone.restart();
    await phone.openTab(1);
    await phone.pass(5_000);
    await phone.expectNotToSee(/^Check your post/);
    await phone.tap('Create post');
    await phone.expectField(FIELD, '');
    const posts = service.world.posts.where(({ content }) => content.text === '新茶 is here');
    expect(posts.map(({ channelId }) => channelId)).toEqual(['ch_facebook']);
  },
);

onPhones(
  'the late answer to a post takes no picture from the member who signed in meanwhile',
  async (phone, service) => {
    const { control } = service;
    const compose = '/space_tokyo/compose';
    await phone.openAs(ACCOUNT.mail, compose);
    await phone.type(FIELD, '新茶 is here');
    await phone.tap('Choose profiles');
    await phone.tap('Hoshino Tea');
    await phone.pass(1_000);
    await phone.open(compose);
    await phone.expectField(FIELD, '新茶 is here');
    await phone.pass(REST_MS);
    await phone.tap('Next');
    await phone.pass(1_000);
    control.fault({ request: 'POST /v1/spaces/*/publish_posts', times: 1, wait: true, isCarriedOut: true });
    await phone.tap('Send now');
    await expect.poll(() => control.waiting).toBe(1);
    control.expireSessions();
    await phone.openLink('tallowmere://space_tokyo/contacts/contact_ja_0');
    await phone.expectSignedOut();
    await phone.signIn('emma@hoshino.example', PASSWORD);
    await phone.expectHome('emma@hoshino.example');
    await phone.openLink(`tallowmere:/${compose}`);
    await phone.expectField(FIELD, '');
    const uri = 'file:///photos/tea.jpg';
    phone.picks = [{ uri, fileName: 'tea.jpg', mimeType: 'image/jpeg', type: 'image', width: 4, height: 3 }];
    control.fault({ request: 'POST /storage', times: 1, wait: true });
    await phone.tap('Add media');
    await phone.tap('Image upload');
    await expect.poll(() => control.waiting).toBe(2);
    control.release('POST /v1/spaces/*/publish_posts');
    await expect.poll(() => control.waiting).toBe(1);
    await phone.pass(1_000);
    control.release();
    await phone.tap('Media options');
  },
);

onAndroid('what was changed of a post waits for the member whose app was ended', async (phone, service) => {
  const post = service.world.posts.get('post_first_flush')!;
  const { text } = post.content;
  await phone.openAs(ACCOUNT.mail, `/space_world/posts/${post.id}`);
  await phone.tap('Edit');
  await phone.expectField(FIELD, text);
  await phone.type(FIELD, 'Better words');
  await phone.pass(1_000);
  await phone.open(`/space_world/posts/${post.id}`);
  await phone.tap('Edit');
  await phone.expectToSee('Your unsaved changes from earlier are back.');
  await phone.expectField(FIELD, 'Better words');
  /** The app ends again before the answer. */
  const saveUnheard = async (fate: { status: number } | { isCarriedOut: boolean }) => {
    await phone.pass(REST_MS);
    await phone.tap('Next');
    await phone.pass(1_000);
    service.control.fault({ request: 'PUT /v1/publish_posts/*', times: 1, wait: true, ...fate });
    await phone.tap('Schedule');
    await expect.poll(() => service.control.waiting).toBe(1);
    await phone.restart();
    service.control.release();
  };
  await saveUnheard({ status: 422 });
  await phone.expectToSee('Check your post “Better words”');
  await phone.tap('Open');
  await phone.expectField(FIELD, 'Better words');
  await phone.expectNotToSee(/^Check your post/);
  await saveUnheard({ isCarriedOut: true });
  await phone.openTab(1);
  await phone.pass(5_000);
  await phone.expectNotToSee(/^Check your post/);
  expect(post.content.text).toBe('Better words');
  // What is saved comes back no more, whatever becomes of it.
  post.content = { ...post.content, text: 'The last word' };
  await phone.open(`/space_world/posts/${post.id}`);
  await phone.tap('Edit');
  await phone.expectField(FIELD, 'The last word');
  // It goes out while the app is ended behind who corrects it: their words begin another post.
  await phone.type(FIELD, 'One word more');
  await phone.change({ isInFront: false });
  await service.control.act(ACCOUNT.mail, `POST /v1/publish_posts/${post.id}/send_now`);
  await phone.restart();
  await phone.change({ isInFront: true });
  await phone.expectToSee('Check your post “One word more”');
  await phone.tap('Open');
  await phone.expectToSee('Create post');
  await phone.expectField(FIELD, 'One word more');
});

onPhones(
  'a link to the composer of another space begins a post there, and the first one waits',
  async (phone) => {
    await phone.openAs(ACCOUNT.mail, '/space_world/compose');
    await phone.type(FIELD, 'For the world');
    await phone.openLink('tallowmere://space_tokyo/compose');
    await phone.expectField(FIELD, '');
    await phone.type(FIELD, 'For Tokyo');
    await phone.openLink('tallowmere://space_world/compose');
    await phone.expectField(FIELD, 'For the world');
  },
);

test('a text too long for one network is shortened there, and stays while that of the others is corrected', async ({
  app,
  service,
}) => {
  const { page } = app;
  const long = `Kettles are on. ${'Come and taste it! '.repeat(20)}`.trim();
  await app.openAs(ACCOUNT.mail, '/space_world/dashboard/publish');
  await app.tap('Create post');
  await app.type(FIELD, long);
  await app.tap('Choose profiles');
  for (const name of ['Hoshino Tea Co.', 'Hoshino Tea Help']) await app.tap(name);
  await page.keyboard.press('Escape');
  await app.pass(REST_MS);
  await app.tap('Errors in this post');
  await app.expectToSee('Hoshino Tea Help: The text is longer than 280 characters.');
  await app.tap(/previous screen/);

  await app.tap('X');
  await app.type(FIELD, 'Kettles are on.');
  await app.tap('Global');
  // A new ending for all: in between, both texts are the same.
  const field = page.getByPlaceholder(FIELD).filter({ visible: true });
  await field.click();
  await field.evaluate((input: HTMLTextAreaElement) => input.setSelectionRange(15, input.value.length));
  await page.keyboard.press('Backspace');
  await expect(field).toHaveValue('Kettles are on.');
  await page.keyboard.type(' Come on Friday!');
  await app.type('First comment', 'Until Sunday');
  await app.pass(REST_MS);
  await app.expectNotToSee('Errors in this post');
  // A second tap on the same place, too late for a double tap, publishes nothing.
  const { x, y } = (await page.getByRole('button', { name: 'Next' }).boundingBox())!;
  await page.touchscreen.tap(x + 20, y + 20);
  await page.waitForTimeout(600);
  await page.touchscreen.tap(x + 20, y + 20);
  await app.tap('Select option');
  await app.tap('Show post previews');
  await app.expectToSee('Previews');
  await page.getByRole('button', { name: /previous screen/ }).dblclick();
  service.control.fault({ request: 'POST /v1/spaces/*/publish_posts', times: 1, wait: true });
  await app.tap('Send now');
  await expect.poll(() => service.control.waiting).toBe(1);
  await page.getByText('Custom time').click({ force: true });
  await app.expectToSee('Send now');
  service.control.release();
  await app.expectToSee(/created/);
  const posts = service.world.posts.where(({ content }) => content.text.startsWith('Kettles are on.'));
  expect(posts.map(({ channelId, content }) => [channelId, content.text, content.fComment])).toEqual([
    ['ch_x_help', 'Kettles are on.', undefined],
    ['ch_linkedin', 'Kettles are on. Come on Friday!', { text: 'Until Sunday' }],
  ]);
});

const pick = async ({ page }: App, name: string) => {
  await page.getByRole('button', { name: 'Add media' }).filter({ visible: true }).click();
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Image upload' }).click();
  await (await chooser).setFiles(drawPicture(name));
  await expect(page.getByRole('button', { name: 'Image upload' })).toBeHidden();
};

test('pictures go out in the order in which they were picked, and never without one that failed on its way', async ({
  app,
  service,
}) => {
  const { page } = app;
  await app.openAs(ACCOUNT.mail, '/space_world/compose');
  await app.type(FIELD, 'Three cups');
  await app.tap('Choose profiles');
  await app.tap('Hoshino Tea Co.');
  await page.keyboard.press('Escape');
  // The sheet that is still closing has a row of this name.
  await page.getByRole('tab', { name: 'LinkedIn', exact: true }).click();
  service.control.fault({ request: 'POST /storage', times: 1, wait: true, status: 413 });
  await pick(app, 'p1x');
  await expect.poll(() => service.control.waiting).toBe(1);
  await pick(app, 'p2x');
  await expect(page.getByRole('button', { name: 'Media options' })).toHaveCount(1);
  await app.tap('Global');
  await app.pass(REST_MS);
  await app.tap('Next');
  await app.pass(1_500);
  // Once the previews are there, nothing but the upload holds it back.
  await expect(page.getByRole('button', { name: 'Select option' }).last()).toBeEnabled();
  await expect(page.getByRole('button', { name: 'Send now' })).toBeDisabled();
  service.control.release();
  await app.tap('Send now');
  await app.expectToSee('Media are missing');
  // Leads to the form that has the picture.
  await app.tap('Cancel');
  await app.tap('Retry');
  await expect(page.getByRole('button', { name: 'Media options' })).toHaveCount(2);
  await app.pass(REST_MS);
  await app.tap('Next');
  await app.pass(1_500);
  await app.tap('Send now');
  await app.expectTabs(3);
  const [post] = service.world.posts.where(({ content }) => content.text === 'Three cups');
  const nameOf = (mediaId: string) => service.world.medias.find(({ id }) => id === mediaId)?.name;
  expect(post?.content.medias?.map(nameOf)).toEqual(['p1x.svg', 'p2x.svg']);
});

everywhere(
  'a post goes out with what was written about its picture, or says so before',
  async (member, service) => {
    const { control, world } = service;
    const post = world.posts.get('post_first_flush')!;
    const photo = world.medias.find(({ mediaType }) => mediaType === 'photo')!;
    post.content.medias = [photo.id];
    const saved = () => control.requests('PUT /v1/publish_posts/*').length;
    const openText = async () => {
      await member.tap('Media options');
      await member.tap('Edit Alt text');
    };
    /** The member does not wait for the answer. */
    const saveText = async (fate: { status?: number; body?: object }) => {
      control.fault({ request: 'PUT /v1/spaces/*/medias/*', times: 1, wait: true, ...fate });
      await member.tap('Save');
      await expect.poll(() => control.waiting).toBe(1);
      for (const _sheet of [1, 2]) await member.closeSheet();
      await member.pass(REST_MS);
      await member.tap('Next');
      await member.pass(1_500);
    };
    await member.openAs(ACCOUNT.mail, `/space_world/posts/${post.id}`);
    await member.tap('Edit');
    await member.expectField(FIELD, post.content.text);
    await openText();
    await member.type('Add alternate text', 'A cup');
    await saveText({ status: 422, body: { title: 'Not now' } });
    control.release();
    await member.expectToSee('Not now');
    await member.tap('Schedule');
    await member.expectToSee('A text is not saved');
    await member.tap('Cancel');
    expect(saved()).toBe(0);

    // It is the member's also after the app has ended.
    await member.open(`/space_world/posts/${post.id}`);
    await member.tap('Edit');
    await member.expectField(FIELD, post.content.text);
    await openText();
    await member.expectField('Add alternate text', 'A cup');
    await saveText({});
    const sending = member.tap('Schedule');
    await new Promise((resolve) => setTimeout(resolve, 1_000));
    expect(saved()).toBe(0);
    control.release();
    await sending;
    await expect.poll(saved).toBe(1);
    expect(photo.altText).toBe('A cup');
  },
);

/** Answers how the member comes back. */
const takeFromSpace = ({ world }: Service, userId: string, lostId: string) => {
  const member = world.members.find((one) => one.userId === userId)!;
  const { userGroups, spaceMemberships } = member;
  member.userGroups = [];
  member.spaceMemberships = spaceMemberships.filter(({ spaceId }) => spaceId !== lostId);
  return () => Object.assign(member, { userGroups, spaceMemberships });
};

test('whoever was taken from the space while they wrote is led on, and finds the text once they are back', async ({
  app,
  service,
}) => {
  const { page } = app;
  await app.openAs('emma@hoshino.example', '/space_world/compose');
  await app.type(FIELD, 'Half a post');
  await app.tap('Choose profiles');
  await app.tap('Hoshino Tea Co.');
  await page.keyboard.press('Escape');
  await app.pass(REST_MS);
  await app.tap('Next');
  await app.pass(1_000);
  const comeBack = takeFromSpace(service, 'emma', 'space_world');
  await app.tap('Send now');
  await app.expectToSee('You are not a member of this space.');
  await expect(page).toHaveURL(/space_tokyo\/dashboard/);
  comeBack();
  await app.open('/space_world/compose');
  await app.expectField(FIELD, 'Half a post');
});

test('whoever was taken from the space while they edited a post stays with their words', async ({
  app,
  service,
}) => {
  await app.openAs('emma@hoshino.example', '/space_world/posts/post_first_flush');
  await app.tap(/^Edit/);
  await app.type(FIELD, 'Better words');
  await app.pass(REST_MS);
  await app.tap('Next');
  await app.pass(1_000);
  await expect(app.page.getByRole('button', { name: 'Schedule', exact: true })).toBeEnabled();
  // A refused read beside the save would lead the member on, as in the journey above.
  service.control.fault({ request: 'GET /v1/spaces', wait: true });
  takeFromSpace(service, 'emma', 'space_world');
  await app.tap('Schedule');
  await app.expectToSee('You are not a member of this space.');
  await app.pass(REST_MS);
  await app.tap('Edit post');
  await app.pass(1_000);
  await app.tap(/previous screen/);
  await app.expectField(FIELD, 'Better words');
});

test('each copy is a post of its own, also while another one is on its way', async ({ app, service }) => {
  const { page } = app;
  const texts = () => service.world.posts.where(({ content }) => content.text.startsWith('Copy')).length;
  const copy = async () => {
    const detail = { spaceId: 'space_world', entityId: 'post_first_flush', entityType: 'publishPost' };
    await page.evaluate(
      (opened) => dispatchEvent(new CustomEvent('tallowmere:push-opened', { detail: opened })),
      detail,
    );
    await app.tap('Select option');
    await app.tap('Duplicate post');
    await app.pass(1_000);
    await expect(page.getByRole('textbox', { name: FIELD })).not.toHaveValue('');
  };
  await app.openAs(ACCOUNT.mail, '/space_world/compose');
  await app.type(FIELD, 'Not yet finished');
  await app.pass(1_000);
  await app.tap('Close');
  await copy();
  await app.type(FIELD, 'Copy one');
  await app.pass(REST_MS);
  service.control.fault({ request: 'POST /v1/spaces/*/publish_posts', times: 1, wait: true });
  await app.tap('Next');
  await app.pass(1_000);
  await app.tap('Schedule');
  await expect.poll(() => service.control.waiting).toBe(1);
  // It waits until it is out: nobody asks whether to let it go.
  await copy();
  await app.type(FIELD, 'Copy two');
  service.control.release();
  await expect.poll(texts).toBe(1);
  await app.pass(1_000);
  await app.expectField(FIELD, 'Copy two');
});

everywhere(
  'what is written for one network alone is an unsent post, which no copy replaces',
  async (member) => {
    await member.openAs(ACCOUNT.mail, '/space_world/compose');
    await member.tap('Choose profiles');
    await member.tap('Tea tables');
    await member.pass(1_000);
    await member.open('/space_world/compose');
    await member.tap(/^Pinterest/);
    await member.type('Pin title', 'Tables for two');
    await member.pass(1_000);

    await member.open('/space_world/posts/post_first_flush');
    await member.tap('Select option');
    await member.tap('Duplicate post');
    await member.pass(1_000);
    await member.type(FIELD, 'A copy');
    await member.pass(1_000);
    await member.open('/space_world/compose');
    await member.expectField(FIELD, '');
    await member.tap(/^Pinterest/);
    await member.expectField('Pin title', 'Tables for two');
  },
);

everywhere(
  'what was changed of a post that a colleague has deleted goes on as another one',
  async (member, service) => {
    const post = service.world.posts.get('post_first_flush')!;
    const link = `/space_world/posts/${post.id}`;
    await member.openAs(ACCOUNT.mail, link);
    await member.tap('Edit');
    await member.expectField(FIELD, post.content.text);
    await member.type(FIELD, 'Better words');
    await member.pass(1_000);
    service.world.posts.remove(post.id);
    await member.open(link);
    await member.expectToSee(/^The post is gone/);
    await member.tap('Open');
    await member.expectToSee('Create post');
    await member.expectField(FIELD, 'Better words');
  },
);

everywhere(
  'what was changed of a post that is published meanwhile goes on as another one',
  async (member, service) => {
    const post = service.world.posts.get('post_first_flush')!;
    await member.openAs(ACCOUNT.mail, `/space_world/posts/${post.id}`);
    await member.tap('Edit');
    await member.expectField(FIELD, post.content.text);
    await member.type(FIELD, 'Better words');
    await member.pass(1_000);
    await member.tap('Next');
    await member.pass(1_500);
    post.state = 'SENT';
    await member.tap('Schedule');
    await member.expectToSee(/^This post can no longer be edited/);
    await member.tap('Create post');
    await member.expectField(FIELD, 'Better words');
  },
);

everywhere(
  'a copied poll never goes out without its poll: what stands in its way is told',
  async (member, service) => {
    const post = service.world.posts.get('post_first_flush')!;
    const { text, textEntities, linkTrackingContext } = post.content;
    const medias = [service.world.medias.find(({ mediaType }) => mediaType === 'photo')!.id];
    const twitterOptions = { poll: { options: ['Sencha', 'Hojicha'], duration: 60 } };
    post.channelId = 'ch_x';
    post.content = { text, textEntities, linkTrackingContext, medias, link: null, twitterOptions };
    await member.openAs(ACCOUNT.mail, `/space_world/posts/${post.id}`);
    await member.tap('Select option');
    await member.tap('Duplicate post');
    await member.expectField(FIELD, text);
    await member.pass(REST_MS);
    await member.expectToSee('Errors in this post');
  },
);

test('a copy leaves an unsent post alone, and is not thrown away without a word', async ({ app }) => {
  const { page } = app;
  await app.openAs(ACCOUNT.mail, '/space_world/compose');
  await app.type(FIELD, 'Not yet finished');
  await app.restart();
  await app.expectField(FIELD, 'Not yet finished');
  await app.tap('Close');

  await app.openTab(1);
  await page.evaluate(() =>
    dispatchEvent(
      new CustomEvent('tallowmere:push-opened', {
        detail: { spaceId: 'space_world', entityId: 'post_first_flush', entityType: 'publishPost' },
      }),
    ),
  );
  await app.tap('Select option');
  await app.tap('Duplicate post');
  await app.pass(1_000);
  await expect(page.getByRole('textbox', { name: FIELD })).not.toHaveValue('');
  await app.type(FIELD, 'A copy');
  await app.tap('Close');
  await app.tap("Don't leave");
  await app.expectField(FIELD, 'A copy');
  await app.tap('Close');
  await app.tap('Discard');
  await app.tap(/previous screen/);
  await app.openTab(1);
  await app.tap('Create post');
  await app.expectField(FIELD, 'Not yet finished');
});

onPhones('a post goes out at the day and the time that were picked', async (phone, service) => {
  // In the morning of the phone's own zone, wherever that is.
  const morning = new Date(service.clock.now() + 3 * 86_400_000);
  morning.setHours(9, 0, 0, 0);
  const deliveryAt = morning.toISOString();
  const scheduler = { type: 'SCHEDULED', scheduled: deliveryAt } as const;
  Object.assign(service.world.posts.get('post_first_flush')!, { deliveryAt, scheduler });
  await phone.openAs(ACCOUNT.mail, '/space_world/posts/post_first_flush');
  await phone.tap(/^Edit/);
  await phone.expectToSee('Edit post');
  await phone.pass(REST_MS);
  await phone.tap('Next');
  await phone.pass(1_000);
  await phone.tap(/^Date,/);
  // The calendar ends with the month after the one that is looked at.
  await phone.tap('20');
  await phone.expectNotToSee('Select date');
  await phone.tap(/^Time,/);
  await phone.tap('PM');
  await phone.tap('7');
  await phone.tap('Done');
  // A colleague was faster.
  const correction = { content: { text: 'The first flush is here!' } };
  await service.control.act('emma@hoshino.example', 'PATCH /v1/publish_posts/post_first_flush', correction);
  await phone.tap('Schedule');
  await phone.expectToSee(/^Somebody has changed this post/);
  expect(service.control.requests('PUT *')).toEqual([]);
  await phone.tap('Replace');
  await expect.poll(() => service.control.requests('PUT /v1/publish_posts/post_first_flush')).toHaveLength(1);
  const goesOut = new Date(service.world.posts.get('post_first_flush')!.deliveryAt ?? '');
  expect([goesOut.getDate(), goesOut.getHours(), goesOut.getMinutes()]).toEqual([20, 19, 0]);
});
