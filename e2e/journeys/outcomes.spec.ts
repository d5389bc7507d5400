import type { Fault } from '../../service/faults';
import { ACCOUNT, PASSWORD } from '../../service/world/demo';
import { expect } from '../journey';
import type { Member } from '../member';
import { everywhere } from '../phoneJourney';

// What the app says has happened, has happened, and what has not is told: wherever the member is by then.

const POST = 'post_first_flush';
const LINK = `/space_world/posts/${POST}`;
const FIELD = 'Type your message here';
const ANSWER = 'It is, until six.';
const WARNING = 'Check your reply to Uma Reed';
const SEND = 'POST /v1/conversations/*/send';

const back = (member: Member) => member.tap('To navigate to previous screen');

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
    await expect.poll(() => control.requests(recall).length).toBe(1);
    await back(member);
    await member.signOut();
    await signInAgain(member);
    await member.expectToSee(/^Check Instagram/);
    expect(world.posts.get(POST)!.state).toBe('SCHEDULED');
  },
);

/** A reply to a customer, up to the tap that sends it. */
const reply = async (member: Member, fault: Partial<Fault>) => {
  const { control } = member.service;
  control.arrive({ spaceId: 'space_world', type: 'ig_dm', name: 'Uma Reed', text: 'Is the shop open?' });
  await member.openAs(ACCOUNT.mail, '/space_world/dashboard/engage');
  await member.tap('Uma Reed');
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
  await member.pass(3_000);
  await member.expectNotToSee(WARNING);
  service.control.release(SEND);
  await member.expectToSee(WARNING);
  await member.pass(1_000);
  await member.tap('Open');
  await member.expectField(FIELD, ANSWER);
});

everywhere('a reply that met the end of the session is told after the next sign-in', async (member) => {
  await reply(member, { status: 401, body: { title: 'Your session has ended.' } });
  await signInAgain(member);
  await member.expectToSee(WARNING);
});
