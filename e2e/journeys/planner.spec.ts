/*
 * Drives the planner page from sign-in to the posts it lists: its days, its drawer of views and
 * projects, and how it takes a failing service, a colleague's change or a removed project. Each
 * test opens the same address with the demo account, then alternates taps with expectations and
 * stretches of passing time. Where the screen is not enough, a test works on the service's own
 * world or its faults and then waits for the page to follow.
 */
import { ACCOUNT } from '../../service/world/demo';
import { expect, test } from '../journey';
import { everywhere, onPhones } from '../phoneJourney';

const PLANNER = '/space_world/dashboard/publish';
/**
 * The star stands in for the space. The same string sets a fault and later releases it, so both
 * must stay alike.
 */
const ALL_POSTS = 'POST /v1/spaces/*/publish_posts_query';

everywhere('a planner sees the day, and is in the right post with two taps', async (member) => {
  await member.openAs(ACCOUNT.mail, PLANNER);
  await member.expectToSee(/^View more posts/);
  // The calendar goes to today first, and its days are drawn anew there.
  await member.pass(1_000);
  // Looked for a second time because the button seen first may have belonged to days that have
  // since been drawn anew.
  await member.expectToSee(/^View more posts/);
  await member.pass(1_000);
  await member.tap(/^View more posts/);
  // Matches a heading such as "Mar 5, 2026". The year has to begin with 202, so dates from 2030 on
  // would fail.
  await member.expectToSee(/^[A-Z][a-z]{2} \d+, 202\d$/);
  await member.pass(1_000);
  await member.tap(/^Hoshino Tea/);
  await member.expectToSee('Post tags');
});

everywhere(
  'a planner goes through what failed, and answers what customers ask about a project',
  async (member) => {
    await member.openAs(ACCOUNT.mail, PLANNER);
    const choose = async (name: string) => {
      await member.tap('Open menu');
      // Nobody chooses before the drawer has come out.
      await member.pass(500);
      await member.tap(name);
    };
    await choose('Failed');
    await member.tap('Scheduled time soonest');
    await member.tap('Last modified newest');
    await member.expectToSee('Last modified newest');
    await choose('Spring harvest');
    await member.tap('Select section: All posts');
    await member.tap('Questions about orders');
    await member.tap(/^Finn Fernandes/);
    await member.expectToSee('Tap here for more options');
    await member.tap('To navigate to previous screen');
    await member.expectToSee(/^Finn Fernandes/);
    // Quicker, the next tap could be the second half of the one that led back.
    await member.pass(500);
    await choose('All Posts');
    await member.expectToSee(/^View more posts/);
  },
);

test('a project opens at a day whose posts follow without a hole', async ({ app, page }) => {
  await app.openAs(ACCOUNT.mail, PLANNER);
  await app.expectToSee(/^View more posts/);
  await app.tap('Open menu');
  await app.pass(500);
  // Listening starts before the tap; an answer that came before the listener would be missed and
  // the wait would never end.
  const posts = page.waitForResponse(/sections\/.+\/posts/);
  await app.tap('Spring harvest');
  await posts;
  await app.pass(1_000);
  // Counts the places where two neighbouring rows on the screen do not meet, measured from their
  // drawn boxes.
  const countHoles = () =>
    page
      .getByRole('heading', { name: /^[A-Z][a-z]{2}, [A-Z][a-z]{2} \d+$/ })
      .first()
      .evaluate((day) => {
        let row = day as HTMLElement;
        // Climbs from the heading to the row that the list places by absolute position, whose
        // siblings are the other rows.
        while (getComputedStyle(row).position !== 'absolute') row = row.parentElement!;
        const rows = [...row.parentElement!.children]
          .map((one) => one.getBoundingClientRect())
          .filter(({ top, bottom }) => bottom > 0 && top < innerHeight)
          .sort((a, b) => a.top - b.top);
        // A row that ends at 300 may be followed by one at 300.5, but one at 340 counts as a hole,
        // and so does an overlap. The sort by top comes first, as the order of the elements need
        // not be that on the screen.
        return rows.filter(({ top }, i) => i > 0 && Math.abs(top - rows[i - 1].bottom) > 1).length;
      });
  // The day may be drawn anew while it is looked at.
  await expect(async () => expect(await countHoles()).toBe(0)).toPass();
});

test('a planner without an answer says so; what a colleague does shows by itself', async ({
  app,
  service,
}) => {
  // A post without either date falls to 1970 and so never counts as one of today.
  const timeOf = (post: { publishedAt: string | null; deliveryAt: string | null }) =>
    new Date(post.publishedAt ?? post.deliveryAt ?? 0);
  const [first] = service.world.posts
    .where(
      (post) =>
        post.spaceId === 'space_world' &&
        timeOf(post).toDateString() === new Date(service.clock.now()).toDateString(),
    )
    .sort((a, b) => timeOf(a).getTime() - timeOf(b).getTime());
  first.name = 'Tea at dawn';

  // For as long as it takes: the app also asks again by itself, and must have no answer before the member does.
  service.control.fault({ request: ALL_POSTS, status: 500 });
  await app.openAs(ACCOUNT.mail, PLANNER);
  await app.expectToSee('Try again');
  service.control.release(ALL_POSTS);
  service.control.fault({ request: ALL_POSTS, wait: true });
  await app.tap('Try again');
  service.control.release(ALL_POSTS);
  await app.expectToSee('Tea at dawn');
  await app.pass(3_000);
  // The record is changed before it is told, so that the message and any later answer carry the
  // same name.
  Object.assign(first, { name: 'Tea at dusk', updatedAt: service.clock.stamp() });
  service.realtime.tell('post', first);
  await app.expectToSee('Tea at dusk');
});

onPhones(
  'a project that is gone leads to all posts, beneath what is being written',
  async (phone, { world }) => {
    const text = "What's on your mind?";
    const openProject = async (name: RegExp) => {
      await phone.tap('Open menu');
      await phone.tap(name);
      await phone.pass(1_000);
    };
    await phone.openAs(ACCOUNT.mail, '/space_world/dashboard/publish');
    await openProject(/Spring harvest/);
    await phone.tap('Create post');
    await phone.type(text, 'From our spring harvest');
    // Removed behind the app's back while the composer is open; the minute in the background and
    // the return give the app its occasion to notice.
    world.projects.remove('project_spring');
    await phone.change({ isInFront: false });
    await phone.pass(60_000);
    await phone.change({ isInFront: true });
    await phone.expectToSee('This project is no longer available.');
    await phone.expectField(text, 'From our spring harvest');
    await phone.tap('Close');
    await phone.expectToSee('All Posts');

    // Deleted while the member looks at it.
    await openProject(/Tasting room/);
    world.projects.remove('project_bristol');
    await phone.openTab(0);
    await phone.openTab(1);
    await phone.expectToSee('All Posts');
  },
);
