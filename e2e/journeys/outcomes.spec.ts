/*
 * Lets sends, recalls, deletions and macros fail or hang, moves the member elsewhere or signs them
 * out, and checks that the outcome still reaches them. The pattern is mostly the same: set a fault
 * on one request, act, wait until the service has received it, leave, then let the answer go and
 * look for the warning. Many tests run through a shared member interface, the last two in the
 * browser app alone. The world's records show what was really done, which the screen's words have
 * to match.
 */
import type { Fault } from '../../service/faults';
import { ACCOUNT, PASSWORD } from '../../service/world/demo';
import { expect, test } from '../journey';
import type { Member } from '../member';
import { everywhere } from '../phoneJourney';

// What the app says has happened, has happened, and what has not is told: wherever the member is by then.

const EMMA = 'emma@hoshino.example';
const POST = 'post_first_flush';
const LINK = `/space_world/posts/${POST}`;
const FIELD = 'Type your message here';
const ANSWER = 'It is, until six.';
const WARNING = 'Check your reply to Uma Reed';
/**
 * The asterisk takes the place of the conversation's id, so the fault and the count of requests
 * work for whichever conversation is answered.
 */
const SEND = 'POST /v1/conversations/*/send';

/**
 * Applies to a single request, so the sign-in that follows and what it loads are not refused as
 * well.
 */
const ENDED = { status: 401, body: { title: 'Your session has ended.' }, times: 1 };

const back = (member: Member) => member.tap('To navigate to previous screen');

/**
 * Expects the signed-out state first, so it serves after a deliberate sign-out as well as after a
 * session that ended by itself.
 */
const signInAgain = async (member: Member) => {
  await member.expectSignedOut();
  await member.signIn(ACCOUNT.mail, PASSWORD);
  await member.expectHome();
};

everywhere(
  'a recall that a sign-out has overtaken is told after the next sign-in',
  async (member, service) => {
    const { control, world } = service;
    const recall = `POST /v1/publish_posts/${POST}/recall`;
    await member.openAs(ACCOUNT.mail, LINK);
    control.fault({ request: recall, wait: true, times: 1 });
    await member.tap('Select option');
    await member.tap('Recall post');
    // Leaving before the request is out could cancel the recall instead of overtaking it, so the
    // test waits until the service has it.
    await expect.poll(() => control.requests(recall).length).toBe(1);
    await back(member);
    await member.signOut();
    await signInAgain(member);
    await member.expectToSee(/^Check Instagram/);
    // The held recall was never carried out: the post is still scheduled, which is why the member
    // is asked to check it.
    expect(world.posts.get(POST)!.state).toBe('SCHEDULED');
  },
);

/** A reply to a customer, up to the tap that sends it. */
const reply = async (member: Member, fault: Partial<Fault>) => {
  const { control } = member.service;
  // The message arrives before the app opens, so the conversation is in the inbox from the first
  // load.
  control.arrive({ spaceId: 'space_world', type: 'ig_dm', name: 'Uma Reed', text: 'Is the shop open?' });
  await member.openAs(ACCOUNT.mail, '/space_world/dashboard/engage');
  await member.tap('Uma Reed');
  // The count comes after the spread and wins over one in the given fault. A second try at sending
  // therefore gets through.
  control.fault({ request: SEND, ...fault, times: 1 });
  await member.type(FIELD, ANSWER);
  await member.tap('Send now');
  await expect.poll(() => control.requests(SEND).length).toBe(1);
};

everywhere('a reply that is refused after a sign-out is told as soon as it is', async (member, service) => {
  await reply(member, { wait: true, status: 422 });
  await back(member);
  await member.signOut();
  await signInAgain(member);
  // While the answer is held nothing is known to have failed, so three seconds after the new
  // sign-in there must be no warning yet. It may appear only once the 422 is let go.
  await member.pass(3_000);
  await member.expectNotToSee(WARNING);
  service.control.release(SEND);
  await member.expectToSee(WARNING);
  await member.pass(1_000);
  await member.tap('Open');
  // The warning leads back to the conversation, and the refused words are in its field again,
  // although a sign-out lay between.
  await member.expectField(FIELD, ANSWER);
});

everywhere('a reply that met the end of the session is told after the next sign-in', async (member) => {
  await reply(member, ENDED);
  await signInAgain(member);
  await member.expectToSee(WARNING);
});

everywhere(
  'a recall that met the end of the session is told after the next sign-in',
  async (member, service) => {
    await member.openAs(ACCOUNT.mail, LINK);
    // The page has shown its post before the fault is set, so the 401 meets the recall and not the
    // opening of the page.
    await member.expectToSee('Post tags');
    service.control.fault({ request: `POST /v1/publish_posts/${POST}/recall`, ...ENDED });
    await member.tap('Select option');
    await member.tap('Recall post');
    await signInAgain(member);
    await member.expectToSee(/^Check Instagram/);
  },
);

everywhere(
  'a new post that met the end of the session is told after the next sign-in',
  async (member, service) => {
    await member.openAs(ACCOUNT.mail, '/space_tokyo');
    await member.openTab(1);
    await member.tap('Create post');
    await member.type("What's on your mind?", '新茶 is here');
    await member.tap('Choose profiles');
    await member.tap('Hoshino Tea');
    await member.closeSheet();
    await member.pass(5_000);
    await member.tap('Next');
    await member.pass(1_000);
    service.control.fault({ request: 'POST /v1/spaces/*/publish_posts', ...ENDED });
    await member.tap('Send now');
    await signInAgain(member);
    // The warning names the new post by the words that were typed.
    await member.expectToSee('Check your post “新茶 is here”');
  },
);

everywhere('a post is not deleted unseen, and the member reads why', async (member, service) => {
  const { control, world } = service;
  // The fault is set when the question is already on the screen, so it meets the read that follows
  // the tap on Delete and not an earlier one. With a waiting fault the helper returns once that
  // read is held, which lets the caller leave in between.
  const remove = async (fault?: Partial<Fault>) => {
    await member.tap('Select option');
    await member.tap('Delete post');
    await member.expectToSee(/^Are you sure you want to delete/);
    if (fault) control.fault({ request: `GET /v1/publish_posts/${POST}`, ...fault, times: 1 });
    await member.tap('Delete');
    if (fault?.wait) await expect.poll(() => control.waiting).toBe(1);
  };
  await member.openAs(ACCOUNT.mail, LINK);
  await remove({ status: 403, body: { title: 'Not at the moment.' } });
  await member.expectToSee('Not at the moment.');
  await member.expectTabs(3);
  // The deletion depends on a fresh read of the post. When that read is refused, no delete request
  // may go out.
  expect(control.requests('DELETE *')).toEqual([]);

  // Whoever has gone on reads of which post it was.
  await member.open(LINK);
  await member.expectToSee('Post tags');
  // The page reads its post once more when it has begun to listen for changes.
  await member.pass(3_000);
  // The member is gone from the page before the refusal arrives, so the message has to name the
  // post as well as the reason.
  await remove({ status: 403, body: { title: 'Not at the moment.' }, wait: true });
  await back(member);
  control.release();
  await member.expectToSee(/^Check Instagram/);
  await member.expectToSee('Not at the moment.');
  expect(control.requests('DELETE *')).toEqual([]);

  // On its network it is gone already.
  world.posts.get(POST)!.isDeleted = true;
  await member.open(LINK);
  await member.expectToSee('Deleted');
  // Its news are faster than the answer: nobody waits before an empty page.
  control.fault({ request: 'DELETE *', wait: true, isCarriedOut: true, times: 1 });
  await remove();
  // The post has left the world while the answer to the deletion is still held. The page must go
  // on showing "Deleted" until the release, and then give way to the tabs.
  await expect.poll(() => world.posts.get(POST)).toBeUndefined();
  await member.pass(3_000);
  await member.expectToSee('Deleted');
  control.release();
  await member.expectTabs(3);
});

everywhere(
  'a reply that failed is found where a colleague has moved its conversation',
  async (member, service) => {
    const { control, world } = service;
    await member.openAs(ACCOUNT.mail, '/space_world/dashboard/publish');
    await member.tap('Open menu');
    await member.pass(500);
    await member.tap('Spring harvest');
    await member.tap('Select section: All posts');
    await member.tap('Questions about orders');
    await member.tap(/^Finn Fernandes/);
    control.fault({ request: SEND, wait: true, status: 500, times: 1 });
    await member.type(FIELD, ANSWER);
    await member.tap('Send now');
    await expect.poll(() => control.requests(SEND).length).toBe(1);
    const [{ path }] = control.requests(SEND);
    // Cutting "/v1/conversations/ID/send" at the slashes gives an empty first part, "v1",
    // "conversations" and then the id, at index 3.
    const conversation = world.conversations.get(path.split('/')[3])!;
    await back(member);
    // Emma moves the conversation while the reply hangs, so the failure is told when the inbox
    // that the member opened it from no longer holds it.
    await control.act(EMMA, `PATCH /v1/conversations/${conversation.id}`, {
      engageInboxId: 'inbox_social',
      format: 'detailed',
    });
    control.release(SEND);
    await member.expectToSee(/^Check your reply to Finn Fernandes/);
    await member.pass(1_000);
    await member.tap('Open');
    await member.expectField(FIELD, ANSWER);
    await member.pass(1_000);
    // The fault was good for one request, so this second send gets through. The field empties, and
    // the text still has to be in the thread 15 seconds later.
    await member.tap('Send now');
    await member.expectField(FIELD, '');
    await member.pass(15_000);
    await member.expectToSee(ANSWER);
  },
);

test('a macro that did not run after a sign-out is told after the next sign-in', async ({
  app,
  page,
  service,
}) => {
  const { control } = service;
  const stories = 'POST /v1/entity/*/stories';
  await app.openAs(ACCOUNT.mail, '/space_world/conversations/conversation_en_13');
  await app.tap('Add note');
  await app.tap('Macros');
  await app.tap(/^Parcel is late/);
  // The choice of macros has to be closed before the note is sent, or the tap could meet the
  // dialog.
  await expect(page.getByRole('dialog')).toHaveCount(0);
  // The service saves the note but holds back its answer until the member has signed in again.
  // Hence the message at the end: the note is there, while the macro's actions are in doubt.
  control.fault({ request: stories, wait: true, isCarriedOut: true, times: 1 });
  await app.tap('Send now');
  await expect.poll(() => control.requests(stories)).toHaveLength(1);
  await back(app);
  await app.signOut();
  await signInAgain(app);
  control.release(stories);
  await app.expectToSee(/^Check your note about/);
  await app.pass(1_000);
  await app.tap('Open');
  await app.expectToSee(/^Your note is saved, but the actions of its macro may not have run: /);
});

test('the page of a day shows what was approved meanwhile, and the planner what was refused once', async ({
  app,
  service,
}) => {
  const { control, world, clock, realtime } = service;
  const noon = new Date(clock.now());
  noon.setHours(12, 0, 0, 0);
  // Seven posts become Cup 0 to Cup 6. The space needs at least seven that are scheduled or
  // awaiting approval, because cups[6] is approved below.
  const cups = world.posts
    .where(
      ({ spaceId, type, state }) =>
        spaceId === 'space_world' && type === 'post' && ['SCHEDULED', 'APPROVAL'].includes(state),
    )
    .slice(0, 7);
  for (const [index, cup] of cups.entries()) {
    const name = `Cup ${index}`;
    const approval = { type: 'USERS', users: ['aiko'] };
    const asked = {
      state: 'APPROVAL',
      approval,
      deliveryAt: noon.toISOString(),
      name,
      content: { text: name },
    };
    // Writes into the world's own records. With the same noon and channel they fall together on
    // one day, which leaves some of them behind "View more posts".
    Object.assign(cup, { ...asked, channelId: 'ch_facebook' });
  }
  await app.openAs(ACCOUNT.mail, '/space_world/dashboard/publish');
  await app.tap('Open menu');
  await app.pass(500);
  await app.tap('Spring harvest');
  await app.tap('Select section: All posts');
  await app.tap('To approve');
  await app.pass(3_000);
  await app.expectToSee('Cup 0');
  // The service refuses Cup 0 once and then tells of a change to it, so the app reads it, gets the
  // 404 and drops it. As the post still exists, it has to be back after the next 12 seconds.
  control.fault({ request: `GET /v1/publish_posts/${cups[0].id}`, status: 404, times: 1 });
  realtime.tell('post', cups[0]);
  await app.expectNotToSee('Cup 0');
  await app.pass(12_000);
  await app.expectToSee('Cup 0');

  await app.tap(/^View more posts/);
  await app.pass(1_000);
  await app.expectToSee('Cup 6');
  // Cup 6 is approved past the app while its day is open. It no longer waits for approval, yet the
  // page of the day has to list it, also when opened afresh.
  await control.act(ACCOUNT.mail, `POST /v1/publish_posts/${cups[6].id}/approve`);
  await app.pass(3_000);
  await back(app);
  await app.pass(12_000);
  await app.tap(/^View more posts/);
  await app.pass(1_000);
  await app.expectToSee('Cup 6');
});
